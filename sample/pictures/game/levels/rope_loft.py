"""The ropemaker's loft, its hoist door open to the harbour. One oar and the longest line are missing from the wall."""
from pieces.harbour import *
from pieces.market import *
from pieces.searching import slots
from pieces.searching.lessons import *
from pieces.searching.search import *
from pieces.things import *

HORIZON, FLOOR, CHALK = 470, 492, "#e9e3ee"
land = hills(HORIZON, 110, "#6b5a80", 7) + town(420, 800, HORIZON, 1.3, seed=5, rise=60)
evening = sky(HORIZON) + land + mist(410, 100) + sea(HORIZON, land) + afloat(420, 600, smack(), size=.9)
DOOR = "M424 400V176Q512 122 600 176V400Z"


def hank(length, colour=HEMP, width=5):
    """A coil that hangs from its peg at (0, 0)."""
    loops = (rope(f"M0 2C{-wide} 6 {-wide * 1.2} {long} 0 {long}S{wide} 6 0 2", width, colour)
             for wide, long in ((30, length), (23, length - 6), (16, length - 13)))
    return group(*loops, rope("M-9 16H9M-10 22H10", width, colour), ball(0, 0, 5, OAK), filter="url(#low)")


def reel(colour):
    """A drum of cable on its end; 130 wide, its top at -88."""
    turns = "".join(f"M-46 {y}Q0 {y + 18} 46 {y}" for y in range(-18, -84, -9))
    return group(shape(oval(0, 0, 80, 16), "url(#shadow)"), solid(oval(0, -6, 65, 15), "#8a5d45", "fall"), rope(turns, 10, colour),
                 shape("M-51 -84V-18Q0 4 51 -18V-84Z", "url(#round)", opacity=.7),
                 shape(oval(0, -81, 65, 15), "#5d3d3a"), shape(oval(0, -88, 65, 15), "#b98458", filter="url(#wood)"))


def chalked(x, y, text):
    return letters(x, y, 15, text, CHALK, style="font-style='italic'", shadow=False)


def missing(path):
    return shape(path, "none", stroke=CHALK, stroke_width=1.4, stroke_dasharray="6 4", opacity=.6)


timbers = group(shape("M0 150L130 40H164L0 182ZM1024 150L894 40H860L1024 182Z", "#6d463c", filter="url(#wood)"),
                shape(box(384, 40, 22, FLOOR - 40) + box(618, 40, 22, FLOOR - 40), "#7d5242", filter="url(#upright)"), filter="url(#low)")
door = group(clipped(DOOR, place(282, 70, evening, size=.48)), lines(DOOR, ("#2a1b28", 18), ("#8a5d45", 13)), board(406, 398, 212, 14))
ladder = group(shape(box(890, 0, 116, 48), "#0b1024"), glow(948, 0, 60, .35, "halo"), line("M888 2V49H1008V2", "#9a6a4c", 6), rod("".join(f"M{912 - y * .045} {y}h70" for y in range(76, 540, 56)), PINE, 7),
               rod("M910 20L886 560M982 20L958 560", OAK, 10), filter="url(#high)")
oars = (place(200, 76, oar(230), size=1.15, filter="url(#low)") + pegs((130, 83), (240, 83), (130, 117), (240, 117))
        + missing("M112 107H270Q292 99 332 100V120Q292 121 270 113H112Z"))
bench = group(shape(oval(190, 566, 190, 14), "url(#shadow)"), solid(box(36, 430, 18, 134) + box(330, 430, 18, 134), "#7d5242", "round"),
              board(40, 524, 304, 10, "#7d5242"), shape("M40 396H346L366 436H18Z", "#b98458", filter="url(#wood)"), board(18, 435, 348, 16))
spinner = group(shape(oval(760, 548, 100, 10), "url(#shadow)"), rod("M712 544L760 440L808 544", OAK, 10), place(760, 440, cartwheel(62)),
                board(690, 540, 140, 12))

stage = group(planks(-20, -20, 1064, FLOOR + 20, "#74606c", 58, 6), floor(FLOOR, "#80604e", 5), board(0, FLOOR - 12, 1024, 14, "#5d3d3a"),
              place(650, 60, net(210, 110)), door, timbers, board(-10, -6, 1044, 50, "#5d3d3a"), cobweb(406, 44, 56), oars,
              board(30, 188, 346, 10, "#7d5242"), shelf(34, 338, 340),
              board(644, 172, 236, 10, "#7d5242"), place(676, 177, hank(84)), place(736, 177, hank(100, "#b4645a")),
              ball(812, 177, 5, OAK), missing("M812 182C770 190 764 290 812 290S854 190 812 182Z"), chalked(812, 244, "sixty"),
              chalked(812, 260, "fathoms"), shelf(646, 352, 230), place(64, 193, hank(88, "#8fa4b8")),
              ladder, bench, spinner, place(506, 574, reel(HEMP)), rope("M556 540C610 600 660 520 700 470", 5),
              pegs((852, 396), (848, 440), (666, 392)))

lighting = lit_by("#a9a4cc", DOOR, (356, 141), (206, 377), (668, 317))

loft = Place("rope_loft", stage, lighting, [
    Thing("glints", glints((436, 304, 150, 22), (520, 330, 70, 56)), 0, 0, shadow=False, lit=False, fps=6),
    # Above the bench.
    Thing("arrow", arrow(), 212, 144, .95, -3), Thing("horseshoe", horseshoe(), 104, 160, .85, 180), Thing("snail", snail(), 296, 188, .8),
    Thing("saw", saw(), 124, 242, .9, 90), Thing("hammer", hammer(), 174, 232, .95, -90), Thing("pliers", pliers(), 222, 230, .9, -90),
    Thing("scissors", scissors(), 268, 232, .95, 90), Thing("paintbrush", paintbrush(), 314, 232, .95, 90), Thing("spanner", spanner(), 354, 252, .85, 90),
    Thing("jar", jar("#4d7a78"), 58, 338, .85), Thing("padlock", padlock(), 102, 338, .95), Thing("tin", tin(RED), 146, 338),
    Thing("hourglass", hourglass(), 190, 338, .9), Thing("chess_knight", chess_knight(), 240, 338, .9),
    Thing("ink", ink_bottle(), 296, 338), Thing("float", glass_float(), 346, 338, .9),
    # On and under it.
    Thing("lamp", oil_lamp(), 206, 420, .7), Thing("spool", spool("#e05854", needle=False), 72, 418, 1.1), Thing("comb", comb("#c8905c"), 138, 421, .9, -4),
    Thing("knife", knife(), 284, 420, .95, -6), Thing("pipe", pipe(), 138, 402, .8), Thing("set_square", set_square(), 288, 376, .8),
    Thing("apple", apple(), 338, 410, .85), Thing("boot_1", boot("#b87848"), 92, 524, .95), Thing("oil_can", oil_can(), 176, 524, .9),
    Thing("cheese", cheese(), 232, 524, .85), Thing("drum", drum(), 292, 524, .95), Thing("long_nail", long_nail(), 216, 578, 1, -10),
    Thing("button", button(), 290, 574),
    # About the door.
    Thing("pulley", rope("M0 0V104", 3.4) + place(0, 98, pulley()), 560, 44, swing=4), Thing("spider", spider(44), 456, 44, .75, swing=7),
    Thing("key", key(), 395, 300, .9, 90), Thing("thermometer", thermometer(), 629, 196, .9), Thing("fork", fork(), 629, 420, .95, 90),
    Thing("gull", gull(), 460, 399, 1.05), Thing("bell", bell(), 570, 399, .85), Thing("sock", sock(), 446, 414, .85, 4),
    Thing("teapot", teapot(), 500, 488, .85), Thing("cup", cup(), 550, 490), Thing("umbrella", umbrella(RED), 398, 446, .95, 4),
    Thing("coil", rope_coil(42), 388, 596), Thing("mouse", mouse(), 612, 592, .9),
    # The ropemaker's side.
    Thing("starfish", starfish(), 690, 104, .9, 10), Thing("feather", feather(), 770, 108, .95, -30), Thing("fishbone", fishbone(), 828, 140, .8, 10),
    Thing("bow", bow(), 872, 238, .95), Thing("candle", candle(26), 668, 352), Thing("alarm_clock", alarm_clock(), 716, 352, .85),
    Thing("paint_pot", paint_pot(), 772, 352, 1.1), Thing("hand_mirror", hand_mirror(), 834, 332, .8, 76),
    Thing("cog", cog(), 760, 440, .85), Thing("needle", needle(), 674, 420, 1, 72), Thing("boot_2", boot("#b87848"), 852, 572, .95, flip=True),
    Thing("matches", matchbox(), 724, 578, .9, -6), Thing("spectacles", spectacles(), 852, 402, .9, 8), Thing("kite", kite(), 938, 78, .85, 3),
    Thing("black_knight", chess_knight("#5c5474"), 672, 596, .9),
    Thing("owl", [owl()] * 11 + [owl(True)], 936, 298, .8, fps=4), Thing("sou_wester", sou_wester(), 932, 350, .8),
    Thing("playing_card", playing_card(), 926, 442, .85, 8), Thing("anchor", small_anchor(), 848, 436, .9), Thing("frog", frog(), 922, 522, .8),
    Thing("lantern", line("M0 0V100", SOOT, 3) + place(0, 96, glow(0, 60, 110, .8), hand_lantern()), 356, 44, .62, shadow=False, lit=False, swing=3),
    flicker("lamp_flame", 206, 377, 70), flicker("candle_flame", 668, 317, 54),
])

PAIRS = {"lock_and_key": "padlock key", "hammer_and_nail": "hammer long_nail", "bow_and_arrow": "bow arrow", "knife_and_fork": "knife fork",
         "needle_and_thread": "needle spool", "brush_and_paint": "paintbrush paint_pot", "two_boots": "boot_1 boot_2",
         "quill_and_ink": "feather ink", "mouse_and_cheese": "mouse cheese", "pot_and_cup": "teapot cup",
         "pipe_and_matches": "pipe matches", "two_knights": "chess_knight black_knight"}
partners = Search("rope_loft", loft, together=PAIRS, first="lock_and_key")

ANSWERS = ("umbrella comb hourglass snail horseshoe alarm_clock hand_mirror bell kite drum spectacles anchor "
           "scissors apple thermometer playing_card sock button starfish frog")
riddles = Search("rope_loft_again", loft, together={f"riddle_{name}": name for name in ANSWERS.split()})

VOICES = {"owl": "ambients/owl", "gull": "ambients/gulls", "alarm_clock": "ambients/clock", "bell": "sounds/things/bell",
          "frog": "sounds/things/frog", "drum": "sounds/things/drum"}
HEARD = VOICES | {"object_found": "sounds/object_found"}
noises = slots.search("rope_loft_sounds", loft, " ".join(VOICES), attributes={name: dict(contour=loft.contour(name)) for name in VOICES},
                      meta=tag("Sounds", *(tag("Sound", id=name, path=path + ".ogg") for name, path in HEARD.items())))

pairs_tip = tip("TIP_PAIRS", band.PANEL, event="tab=items")
first_pair = [tip("TIP_PAIR_FIRST", loft.spot("padlock")), tip("TIP_PAIR_SECOND", loft.spot("key")), pairs_tip]
riddle_tips = [tip("TIP_RIDDLES", band.PANEL, event="tab=items")]

files = levels(partners, riddles, noises) | {
    "rope_loft_story.xml": search_story(first_pair, [pairs_tip], interactive=True),
    "rope_loft_again_story.xml": search_story(riddle_tips, riddle_tips)}
