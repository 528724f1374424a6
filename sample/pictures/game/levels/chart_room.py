"""Mirela's chart room, high above the harbour: lamps on the desk, the evening in the window."""
from pieces.fittings import *
from pieces.harbour import *
from pieces.searching import slots
from pieces.searching.lessons import *
from pieces.searching.search import *
from pieces.things import *

HORIZON = 470
land = hills(HORIZON, 130, "#6b5a80", 4) + town(500, 960, HORIZON, 1.2, rise=70) + place(300, HORIZON, lighthouse(150))
evening = sky(HORIZON) + land + mist(400, 110) + sea(HORIZON, land) + gleam(470, HORIZON, 120, 160)

pane = "M352 372V176A152 152 0 0 1 656 176V372Z"
between_curtains = ("M402 64A152 152 0 0 1 606 64C606 163 644 210 655 258C648 294 638 335 640 372"
                    "H368C370 335 360 294 353 258C364 210 402 163 402 64Z")
window = group(clipped(pane, place(264, 16, evening, size=.47)),
               lines(pane, ("#2a1b28", 24), ("#7d5242", 19)),
               line("M348 372V176A156 156 0 0 1 660 176V372", "#c08a62", 2, opacity=.7),
               lines("M504 24V372M352 176H656M352 274H656M428 44V372M580 44V372", ("#2a1b28", 8), ("#6d4638", 5)),
               place(318, 20, curtain(84, 352, "#93464f")),
               place(690, 20, curtain(84, 352, "#93464f"), flip=True),
               board(306, 370, 396, 15))

desk = group(shape(oval(500, 744, 440, 26), "url(#shadow)"),
             solid("M160 620h38l-7 126h-24ZM790 620h38l-7 126h-24Z", "#6d463c", "fall"),
             shape(box(140, 616, 708, 52), "#5d3d3a", filter="url(#wood)"),
             shape("M214 462H770L868 606H120Z", "#a8724f", filter="url(#wood)"),
             board(120, 605, 748, 16, "#7a4f41"),
             group(group(shape(box(-452, -300, 904, 604), SHEET), filter="url(#high)"), chart(),
                   transform="matrix(.36 0 -.06 .155 506 544)"))

bookcase = case(28, 284, 148, ((226, 110, 200), (306, 156), (386, 92, 212), (466, 130), (540, 110))) + "".join(
    place(x, y, content) for x, y, content in (
        (33, 226, rolls(72, 6)), (204, 226, books(36, 3, 58)), (33, 306, books(52, 7, 60)), (236, 306, rolls(44, 3)),
        (97, 386, books(48, 11, 58)), (216, 386, rolls(62, 5)), (134, 466, books(58, 5, 62)), (33, 540, rolls(72, 5))))

stage = group(planks(-20, -20, 1064, 540, "#6a5a76", 64),
              shape(box(-20, 402, 1064, 118), "#66474a", filter="url(#wood)"),
              board(0, 394, 1024),
              window,
              board(-10, -6, 1044, 46, "#5d3d3a"),
              cobweb(12, 41, 74),
              floor(520),
              solid(box(0, 508, 1024, 14), "#4a3238", "fall"),
              bookcase,
              place(912, 124, wheel(70), filter="url(#low)"),
              note(790, 62, 4), note(722, 262, -5, 36, 46),
              shelf(700, 232, 150),
              pegs((722, 58), (300, 60), (468, 413), (750, 308)),
              place(780, 530, drawers(222, 196, 4), filter="url(#low)"),
              place(930, 660, rug(190, 76)),
              desk)

lighting = (light("#9492c6", (262, 440, 540), (742, 420, 330), (822, 96, 380), (130, 180, 260), window=between_curtains)
            + glow(262, 432, 190, .75) + glow(742, 414, 110, .7) + glow(822, 96, 110, .6))

lock = solid(box(85, 3, 46, 32, 5), YELLOW, "fall") + dots(SOOT, 5, (108, 14)) + shape("M106 16h4l3 13h-10Z", SOOT)
locked = place(-4, 0, place(4, 0, drawer(216, 38, True).replace(PAPER, BRASS), lock))
ajar = shape(box(2, -2, 212, 16), "#1a1322") + shape("M10 12l8 -10H186l16 10Z", "#7f9fd0") + place(0, 11, locked)
view = shape(box(-40, -30, 80, 60), "#8fa8c4") + shape(box(-40, 10, 80, 20), BLUE) + place(0, 13, smack(), size=.2)

room = Place("chart_room", stage, lighting, [
    Thing("glints", glints((372, 240, 52, 28), (434, 240, 66, 28), (434, 280, 66, 30), (510, 280, 66, 30), (586, 280, 50, 30)),
          0, 0, shadow=False, lit=False, fps=6),
    # On and in the bookcase.
    Thing("globe", globe(), 78, 145, .95),
    Thing("top_hat", top_hat(), 156, 145),
    Thing("books", books(40, 4, 56), 192, 145),
    Thing("owl", owl(), 258, 146, .95),
    Thing("teapot", teapot(), 156, 226, .95),
    Thing("chess_knight", chess_knight(), 260, 226),
    Thing("shell_1", scallop("#ecd3a4"), 70, 200, .9),
    Thing("hourglass", hourglass(), 102, 306, .95),
    Thing("apple", apple(), 136, 306, .9),
    Thing("drum", drum(), 190, 306),
    Thing("snail", snail(), 252, 281, .85),
    Thing("jar", jar("#7a6a9c"), 60, 386, 1.1),
    Thing("notebook", notebook(), 160, 360, .95, 6),
    Thing("stamp", stamp(), 193, 386, .9),
    Thing("toy_bear", toy_bear(), 62, 466),
    Thing("padlock", padlock(), 108, 466, .9),
    Thing("pencil_2", pencil(BLUE), 207, 433, .9, -80),
    Thing("mouse", mouse(), 76, 504, .9, flip=True),
    Thing("cheese", cheese(), 142, 540, .85),
    Thing("umbrella", umbrella(), 306, 56, .95),
    Thing("spider", spider(34), 128, 42, .75, swing=7),
    # At the window.
    Thing("butterfly", butterfly("#d0606a"), 352, 122, .95, -20),
    Thing("medal", medal(), 668, 150, .95, 4),
    Thing("playing_card", playing_card(), 336, 226, .85, -14),
    Thing("flowerpot", flowerpot(), 392, 371),
    Thing("paper_boat", paper_boat(), 466, 371, .85),
    Thing("bottled_ship", bottled_ship(), 548, 371),
    Thing("spinning_top", spinning_top(), 622, 371, .9, 12),
    Thing("shell_2", scallop(), 672, 353, .9, 10),
    Thing("sock", sock(), 408, 398, .85, 6),
    Thing("horseshoe", horseshoe(), 468, 426, .9, 184),
    Thing("scissors", scissors(), 524, 420, .9, 84),
    Thing("mitten", mitten(), 576, 398, .85, -6),
    Thing("set_square", set_square(), 652, 440, .95),
    # The wall to the right.
    Thing("fiddle", fiddle(), 722, 56, 1.05, -3),
    Thing("lantern", line("M0 0V42", SOOT, 2) + place(0, 38, hand_lantern(), size=.6), 822, 40, lit=False, swing=3),
    Thing("hand_mirror", hand_mirror(), 772, 154, .85, 180),
    Thing("starfish", starfish("#d0a050"), 912, 124, 1, 14),
    Thing("key", key(), 962, 168, .95, 46),
    Thing("bell", bell(), 726, 232, .85),
    Thing("pipe", pipe(), 782, 232, .85),
    Thing("alarm_clock", alarm_clock(), 830, 232, .9),
    Thing("picture", framed(58, 44, view), 786, 250),
    Thing("thermometer", thermometer(), 984, 214),
    Thing("model", model(), 892, 334, .95),
    Thing("seahorse", seahorse(), 746, 348, .8),
    Thing("pencil_3", pencil(GREEN), 735, 390, .85),
    Thing("die", die(), 802, 334, .95),
    Thing("spool", spool(), 972, 334, .9),
    Thing("drawer", locked, 783, 391, shadow=False),
    Thing("drawer_ajar", ajar, 783, 391, shadow=False, hidden=True),
    Thing("comb", comb(), 890, 497, .85, 3),
    # The desk.
    Thing("lamp", oil_lamp(), 262, 500, 1.1),
    Thing("inkpot", inkpot(), 330, 484),
    Thing("lying_books", lying((0, 78, 13, "#7d3a42"), (6, 66, 11, "#35507c"), (2, 72, 13, "#8a6a3c")), 702, 490),
    Thing("candle", candle(26), 742, 453, .9),
    Thing("spyglass", spyglass(), 432, 478, .95, -3),
    Thing("ruler", ruler(), 570, 479, .95, 2),
    Thing("cup", cup(), 216, 548, 1.15),
    Thing("spoon", spoon(), 190, 578, .8, -12),
    Thing("letter", letter(), 284, 572, .95, 10),
    Thing("pocket_watch", pocket_watch(), 292, 530, .8, 20),
    Thing("spectacles", spectacles(), 420, 530, .95, -8),
    Thing("feather", feather("#f0dfb8"), 492, 572, .95, 8),
    Thing("dividers", dividers(), 600, 522, .42, 56),
    Thing("coin", coin(), 628, 570, .95),
    Thing("magnifier", magnifier(), 706, 538, .36),
    Thing("pencil_1", pencil(), 694, 592, .9, -3),
    Thing("pear", pear(), 770, 540, .9),
    Thing("shell_3", scallop("#e0b088"), 802, 574, .9, -20),
    # The floor.
    Thing("boot", boot(), 66, 604, .9),
    Thing("bone", bone(), 868, 548, .8, -14),
    Thing("quillan", quillan(), 944, 604, 1.7),
    flicker("lamp_flame", 262, 432, 90, .4),
    flicker("candle_flame", 742, 418, 44),
])

OUTSIDE = 212, 110, 600, 430
inside = Place(
    "chart_drawer",
    tray_view(OUTSIDE, (236, 130, 552, 356)) + place(404, 494, lock)
    + place(400, 290, chart(), size=.3, turn=-7, filter="url(#low)") + note(690, 168, 9, 110, 140) + note(600, 340, -12, 90, 110),
    light("#b4aed0", (420, 250, 520)),
    [Thing("ribboned", tube(190), 276, 460, 1.3, 2),
     Thing("sextant", sextant(), 580, 170, 1.4, -8),
     Thing("paintbrush", paintbrush(), 400, 172, 1.4, -5),
     Thing("fan", fan(), 716, 420, 1.4, 20),
     Thing("whistle", whistle(), 352, 440, 1.3, -10),
     Thing("ring", ring(), 726, 340, 1.2, 20),
     Thing("button", button(), 430, 410, 1.2),
     Thing("old_letter", letter(), 690, 250, 1.3, -16),
     Thing("matches", matchbox(), 610, 420, 1.2, 14),
     Thing("compass", compass(), 356, 296, 1.25, -16),
     Thing("plan", plan(), 500, 380, 1.3, 9)],
    outline=box(*OUTSIDE, 10))

close_up = CloseUp(inside, "drawer", "plan whistle")
unlocks = tag("Apply", action("switchlayer", fade_time=0, sound="unlock"), action("changeflag", set="unlocked"),
              close_up.opens(), object="key")

packing = Search(
    "chart_room", room,
    "key spyglass hourglass spectacles pocket_watch scissors ruler notebook apple mitten bone sock padlock magnifier stamp "
    "thermometer spool pencil_1 pencil_2 pencil_3",
    first="key drawer plan whistle spyglass",
    close_ups=[close_up],
    scripts={"key": room.item("key"),
             "drawer": states("drawer", "drawer_ajar") + HAND + unlocks
             + tag("Click", close_up.opens(condition="unlocked and !" + done("drawer"), sound="wood_slide"))
             + says(("DRAWER_KEY_FOUND", "!unlocked and " + done("key")), ("DRAWER_LOCKED", "!unlocked"))
             + hint_waits("!" + done("key"), "HINT_KEY_FIRST")},
    attributes={"drawer": dict(no_hint_scale=True)},
    meta=sounds("unlock", "wood_slide"))

SHADOWS = ("teapot chess_knight butterfly fiddle seahorse pipe bell umbrella horseshoe mouse top_hat starfish paper_boat snail "
           "owl toy_bear alarm_clock spinning_top bottled_ship flowerpot")
shadows = Search("chart_room_again", room, SHADOWS,
                 attributes={name: dict(contour=room.contour(name)) for name in SHADOWS.split()})

tidying = slots.search("chart_room_names", room, "shell_1 shell_2 shell_3 butterfly fiddle umbrella cheese pear seahorse comb")
errand = slots.written_out("chart_room_plain", room, "paper_boat chess_knight drum starfish globe teapot")

chore = tip("TIP_SEARCH_CHORES", band.PANEL)
key_use = [tip("TIP_ITEM_TAKE", band.PANEL, event="tab=inv"), tip("TIP_KEY_USE", room.spot("drawer"), event="tab=items")]
outlines = [tip("TIP_OUTLINES", band.PANEL, event="tab=items")]

files = levels(packing, shadows, tidying, errand) | {
    "chart_room_plain_story.xml": slots.goal("chart_room_plain") + slots.LESSONS,
    "chart_room_story.xml": search_story([LIST_TIP, tip("TIP_SPYGLASS", room.spot("spyglass")), chore, SPHERE_TIP, *HINT_TIPS],
                                         [LIST_TIP, chore], [close_up], key=key_use),
    "chart_room_again_story.xml": search_story(outlines, outlines)}
