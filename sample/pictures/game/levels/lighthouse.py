"""The foot of the old lighthouse, where the sea comes in through a gate. The lost boat drifts outside it."""
from pieces.fittings import *
from pieces.harbour import *
from pieces.market import barrel, bucket, crab, crate, gull, net
from pieces.searching.lessons import *
from pieces.searching.search import *
from pieces.things import *

FLOOR, HORIZON = 478, 318
GATE = "M410 480V270A155 155 0 0 1 720 270V480Z"
BASIN = "M410 478H720L748 536H384Z"


def masonry():
    rng = chance(5)

    def block(x, y):
        colour = mix("#7c7690", rng.choice((INK, "#a08878", "#6a8088")), rng.uniform(0, .3))
        return solid(box(x, y, 83, 41, 5), colour) + line(f"M{x + 5} {y + 1.5}h73", PAPER, 1.2, opacity=.16)

    return group(shape(box(0, 0, 1024, FLOOR), "#4a445e"),
                 *(block(column * 86 - row % 2 * 43, row * 44 - 6) for row in range(11) for column in range(13)), filter="url(#stone)")


def flagstones():
    rng = chance(7)
    rows = (FLOOR, 506, 540, 582, 634, 696, 770)

    def corner(column, y):
        return 540 + column * (96 + (y - FLOOR) * .3), y

    def flag(column, back, front):
        corners = corner(column, back), corner(column + .97, back), corner(column + .97, front - 2.5), corner(column, front - 2.5)
        return shape(polygon(corners), mix("#80748a", rng.choice((INK, WOOD)), rng.uniform(0, .25)))

    return shape(box(0, FLOOR, 1024, 290), "#37304a") + group(
        *(flag(column + row % 2 / 2, *rows[row:row + 2]) for row in range(6) for column in range(-7, 6)), filter="url(#stone)")


def stairs():
    """Up to the lamp room, to the left; the treads lie at 432, 384 and so on."""
    steps = [(336 - step * 54, 432 - step * 48) for step in range(7)]
    side = "M390 484" + "".join(f"V{y}H{x}" for x, y in steps) + "H-10V484Z"
    return (group(shape(side, "#6b4a44"), filter="url(#high)") + clipped(side, planks(-10, 130, 410, 356, "#7d5648", 36))
            + "".join(board(x - 2, y, 64, 10) for x, y in steps))


def cupboard(ajar):
    door = (shape(box(0, 0, 104, 138, 3), "#4f7f86", filter="url(#upright)") + line(box(13, 13, 78, 112, 2), "#2c4650", 2.5)
            + place(52, 58, shape(star(8, 24, 10), YELLOW, opacity=.8), ball(0, 0, 7, YELLOW)) + ball(94, 76, 5, YELLOW)
            + solid(box(-2, 20, 22, 6, 2) + box(-2, 112, 22, 6, 2), SOOT))
    return (shape(box(-6, -6, 116, 148, 3), "#3a2832") + shape(box(0, 0, 104, 138), "#171222")
            + group(door, transform="matrix(.74 .05 0 1 0 0)" if ajar else ""))


def great_lens():
    """The lighthouse's beehive of glass, long out of use; 190 high."""
    body = "M-44 -24C-66 -70 -62 -140 -22 -178H22C62 -140 66 -70 44 -24Z"
    ribs = "".join(f"M-70 {y}Q0 {y + 12} 70 {y}" for y in range(-176, -24, 11))
    eye = "".join(solid(oval(0, -94, size), "#b4dcdc", "ball") for size in (34, 26, 18, 10))
    return (solid(body, "#8fc0c4", "round") + clipped(body, line(ribs, "#2f5864", 2.4), place(0, 3, line(ribs, "#e8fff8", 1.4, opacity=.7)))
            + eye + rod(oval(0, -94, 35), BRASS, 3.5) + rod(body, BRASS, 4) + solid("M-26 -176Q0 -202 26 -176Z", BRASS, "round")
            + solid("M-48 -26H48L56 0H-56Z", BRASS, "round"))


def contact(x, y, reach):
    """The shadow where something touches the floor."""
    return (shape(oval(x + reach * .3, y, reach * 1.9, reach * .5), "url(#shadow)")
            + shape(oval(x, y, reach * 1.15, reach * .2), "#0b1024", opacity=.85, filter="url(#soft)"))


def winch(cranked):
    turns = "".join(rope(f"M{x} -60q3 14 0 28", 5) for x in range(-18, 19, 6))
    handle = place(44, -58, crank(), size=.7) if cranked else ""
    return (solid("M-38 0L-30 -66H-22L-16 0ZM16 0L22 -66H30L38 0Z", TEAL, "fall") + turns + solid(box(14, -64, 26, 36, 4), STEEL, "side")
            + solid(box(22, -51, 10, 10), SOOT) + handle + solid(box(-44, -7, 88, 9, 2), OAK, "fall"))


def telescope():
    return rod("M0 -84L-24 0M0 -84L26 0M0 -84L4 -8", OAK, 5) + ball(0, -86, 7, BRASS) + place(-4, -98, spyglass(), size=1.05, turn=-22)


def lost_boat():
    """Its lantern's flame is at (72, -76)."""
    name = '<text x="-34" y="-9" font-family="EB Garamond" font-style="italic" font-size="15" fill="#fbe3b4">Petrel</text>'
    return (rod("M94 -30V-108H70", OAK, 4) + place(72, -110, hand_lantern(False), size=.52) + place(-30, -36, oar(130), turn=12)
            + hull(220, 40, "#b4584c") + name + line("M-104 1q30 5 60 1t60 1t64 -2", "#9fb4dc", 1.6, opacity=.6))


def adrift():
    """The frames of the lost boat as it rocks. A `swing` would turn it in steps, which the telescope shows as a crack."""
    boat = lost_boat() + shape(oval(72, -76, 9, 13), "#fff4d4") + glow(72, -76, 120)
    return [place(0, 0, boat, turn=round(math.sin(math.pi * step / 6), 2)) for step in range(12)]


def tongue(lean):
    return glow(0, 0, 70 + lean * 2, .9) + shape(f"M{lean} -13C9 -2 7 10 0 10S-9 -2 {lean} -13Z", "#fff4d4")


fleet = "".join(place(x, HORIZON + 3, shape("M-9 -2H9L6 1H-7ZM-1 -3V-19L-9 -3ZM1 -3V-15L8 -3Z", "#2c2a52"), glow(0, -4, 7), size=size)
                for x, size in ((470, 1), (500, .8), (531, 1.1), (566, .75), (590, .9)))
rocks = "".join(
    place(x, y, solid("M-40 0L-34 -22L-16 -40L8 -36L26 -22L40 0Q0 6 -40 0Z", "#4c4670", "side"),
          shape("M-16 -40L8 -36L26 -22L2 -24Z", "#b9838a", opacity=.6), line("M-46 2Q0 10 48 2", "#c9c4e8", 1.5, opacity=.5),
          size=size, filter="url(#rough)") for x, y, size in ((412, 384, 1.5), (452, 398, .9), (490, 404, .4), (722, 396, 1.1)))
outside = sky(HORIZON) + sea(HORIZON, "") + gleam(540, HORIZON, 70, 110, .5) + fleet + mist(HORIZON - 30, 80, strength=.55) + rocks
arch = "M394 484V270A171 171 0 0 1 736 270V484"

stage = group(masonry(), flagstones(),
              clipped(GATE + BASIN, outside), shape(BASIN, BLUE, opacity=.12),
              group(shape(arch, "none", stroke="#3a3450", stroke_width=36),
                    shape(arch, "none", stroke="#9a90a4", stroke_width=32, stroke_dasharray="43 3"), filter="url(#stone)"),
              lines("M406 482L380 538H752L724 482", ("#3a3450", 11), ("#9a90a4", 7)),
              board(-10, -6, 1044, 46, "#5d3d3a"),
              cobweb(1012, 41, 90, 90),
              place(20, 50, net(120, 60)),
              board(170, 84, 214, 16), pegs(*((x, 92) for x in (196, 246, 300, 352)), (640, 116), (835, 274), (738, 166), (900, 184), (338, 262)),
              stairs(),
              pegs((264, 378), (146, 280), (66, 217)),
              shelf(270, 238, 104), shelf(760, 140, 230), shelf(770, 250, 100),
              rod("M800 410V500M992 410V500", OAK, 14), board(800, 462, 192, 8), board(776, 398, 240, 18),
              each(contact, (60, 577, 35), (776, 565, 48), (393, 605, 9), (421, 599, 9), (444, 605, 9), (800, 501, 9), (992, 501, 9)))

lighting = lit_by("#a9a4cc", GATE + BASIN, (404, 166), (796, 351), (200, 424))

CRATE, ASIDE = (180, 584), (304, 596)
heavy = crate() + place(0, -43, crate(), size=.98)

tower = Place("lighthouse", stage, lighting, [
    Thing("glints", glints((470, 336, 200, 60), (424, 416, 280, 106)), 0, 0, shadow=False, lit=False, fps=6),
    Thing("far_boat", adrift(), 606, 378, .3, shadow=False, fps=5),
    Thing("tow_line", line("M748 504Q690 470 668 430T636 368", dark(HEMP, .2), 2), 0, 0, shadow=False, lit=False),
    Thing("lost_boat", lost_boat(), 556, 512, shadow=False, hidden=True),
    Thing("flame", [lost_boat() + place(72, -76, tongue(lean)) for lean in (0, 2, 1, -1, -3, -1)], 556, 512,
          shadow=False, lit=False, hidden=True),
    # The wall above the stairs.
    Thing("saw", saw(), 196, 128, .95, 88),
    Thing("hammer", hammer(), 246, 118, .9, -90),
    Thing("pliers", pliers(), 300, 124, .85, -90),
    Thing("spanner", spanner(), 352, 122, .85, 84),
    Thing("bat", bat("#a48ab4"), 470, 72, .95, -8),
    Thing("pulley", pulley(), 560, 38, .9, swing=4),
    Thing("spider", spider(34, "#c09078"), 684, 52, .85),
    Thing("cog_1", cog("#b0a6c4"), 640, 116, .85),
    Thing("wall_lantern", rod("M-26 0H0V8", SOOT, 3) + place(0, 4, hand_lantern(), size=.62), 404, 126),
    Thing("tin", tin(), 288, 238, .9),
    Thing("funnel", funnel(), 322, 238, .85),
    Thing("bottle", bottle(), 358, 238, .9),
    Thing("kite", kite(), 338, 262, .85, -10),
    # The stairs.
    Thing("owl", owl(), 44, 145, .95),
    Thing("nest", nest(), 100, 193, .85),
    Thing("jug", jug(), 150, 241, .9),
    Thing("boot", boot(), 202, 289, .85),
    Thing("drum", drum(), 258, 337, .85),
    Thing("mouse", mouse(), 312, 385, .8),
    Thing("glass_float", glass_float(), 366, 433),
    Thing("lifebuoy", lifebuoy(), 66, 252, .95),
    Thing("horseshoe", horseshoe(), 146, 290, .8, 180),
    Thing("cupboard", cupboard(False), 40, 334, shadow=False),
    Thing("cupboard_ajar", cupboard(True), 40, 334, shadow=False, hidden=True),
    Thing("axe", axe(), 206, 350, .9, -24),
    Thing("padlock", padlock(), 262, 412, .85, 6),
    Thing("stair_candle", candle(40), 200, 484, 1.1),
    Thing("mushroom", mushroom(), 246, 488, .9),
    Thing("bucket", bucket(), 310, 502, 1.05),
    # The gate.
    Thing("starfish", starfish("#b890a0"), 394, 330, .8, 20),
    Thing("snail", snail(), 722, 282, .8, -90),
    Thing("gull", gull(), 452, 363, .6, shadow=False),
    Thing("medal", medal(), 738, 168, .9),
    # Shelves and bench.
    Thing("sou_wester", sou_wester(), 736, 52, .8),
    Thing("kettle", kettle(), 808, 140, .95),
    Thing("bottled_ship", bottled_ship(), 874, 140, .85),
    Thing("die", die(), 934, 140, .9),
    Thing("jar", jar("#7a6a9c"), 976, 140),
    Thing("lens", great_lens(), 930, 399),
    Thing("bugle", bugle(), 900, 176, .85, -6),
    Thing("cog_2", cog(), 930, 305, .95),
    Thing("pear", pear(), 792, 250, .9),
    Thing("alarm_clock", alarm_clock(), 836, 250, .9),
    Thing("bench_lamp", oil_lamp(), 796, 399, .78),
    Thing("paintbrush", paintbrush(), 846, 364, .9, -74),
    Thing("key", key(), 838, 292, .8, 80),
    Thing("screwdriver", screwdriver(), 846, 454, .9),
    Thing("lying_books", lying((0, 58, 11, "#7d3a42"), (4, 50, 10, "#35507c")), 922, 462),
    # The floor.
    Thing("barrel", barrel(), 60, 578, 1.05),
    Thing("cog_3", cog(COPPER), 62, 536, .8),
    Thing("coil", rope_coil(44), 900, 560),
    Thing("frog", frog(), 902, 546, .85),
    Thing("spade", spade(), 976, 562, .95, 4),
    Thing("telescope", telescope(), 418, 606),
    Thing("winch", winch(False), 776, 566, shadow=False),
    Thing("winch_cranked", winch(True), 776, 566, shadow=False, hidden=True),
    Thing("fishbone", fishbone(), 524, 574, .85, 10),
    Thing("crab", crab(), 610, 566, .75),
    Thing("carrot", carrot(), 690, 580, .85, -10),
    Thing("crank", crank(), CRATE[0], CRATE[1] - 32, .9, -10),
    Thing("crate_place", shape(box(-54, -90, 108, 94, 8), GOLD, fill_opacity=.2, stroke=GOLD, stroke_width=3, stroke_dasharray="10 7"),
          *ASIDE, shadow=False, lit=False, hidden=True),
    Thing("crate", heavy, *CRATE, shadow=False),
    flicker("lantern_flame", 404, 166, 80, .4),
    flicker("lamp_flame", 796, 351, 56),
])

OUTSIDE = 272, 70, 480, 500
inside = Place(
    "keepers_cupboard",
    shape(box(*OUTSIDE), "#4f7f86", filter="url(#upright)") + case(298, 726, 98, ((240, 520), (392, ), (540, 450)), "#56404e")
    + cobweb(302, 108, 80) + place(604, 240, books(110, 6, 100)),
    light("#b4aed0", (470, 280, 480)),
    [Thing("teapot", teapot(), 380, 240, 1.5), Thing("spool", spool(), 472, 240, 1.3), Thing("hourglass", hourglass(), 562, 240, 1.4),
     Thing("tall_bottle", bottle(), 334, 392, 1.6), Thing("blue_jug", jug(BLUE), 398, 392, 1.6), Thing("bread", bread(), 486, 392, 1.4),
     Thing("storm_lantern", hand_lantern(False), 584, 282, 1.14), Thing("old_jar", jar("#8c5a4a"), 672, 392, 1.7),
     Thing("flat_iron", flat_iron(), 372, 540, 1.6), Thing("cheese", cheese(), 510, 540, 1.4), Thing("cup", cup(), 586, 540, 1.5),
     Thing("fish_tin", tin(RED), 672, 540, 1.7), Thing("lemon", lemon(), 672, 484, 1.2), Thing("mitten", mitten(), 484, 256, 1.1, 5)],
    outline=box(*OUTSIDE, 10))

close_up = CloseUp(inside, "cupboard", "storm_lantern")
left, top = tower.silhouette("crate").area(1)[:2]


def fades(layer, visible, **attributes):
    return action("layerstate", layer=layer, visible=visible, fade_time=1, **attributes)


CHORES = {
    "crate": tag("Messages", tag("Hover", message="CRATE_HEAVY")) + tag(
        "Drag", completes("crate"), destination=(left + ASIDE[0] - CRATE[0], top + ASIDE[1] - CRATE[1]),
        drop_area=(ASIDE[0] - 70, ASIDE[1] - 130, 190, 170), drag_area=(60, 440, 400, 160), highlight="crate_place",
        sound_pickup="wood_slide", sound_drop="wood_slide"),
    "winch": states("winch", "winch_cranked") + says(("WINCH_CRANK_FOUND", done("crank")), "WINCH_BARE") + tag(
        "Apply", action("switchlayer", fade_time=0, sound="winch"), fades("far_boat", False), fades("tow_line", False),
        fades("lost_boat", True), fades("flame", True), completes("winch"), object="crank")
    + hint_waits("!" + done("crank"), "WINCH_BARE"),
    "lost_boat": says("FLAME_BARE") + tag(
        "Apply", fades("flame", False), completes("lost_boat", sound="kindle"), object="storm_lantern"),
    "telescope": tag("Click", action(
        "zoom", action("message", message="FLEET_SEEN"), action("completetask", task="telescope", once=True),
        source=(426, 220, 256, 192), dest=(0, 0, 1024, 768), time=1.2, delay=2)),
}

finale = Search(
    "lighthouse", tower, "hammer saw bat frog kettle boot nest padlock bugle paintbrush crab cog_1 cog_2 cog_3 "
    "pliers spanner lifebuoy snail jug bottle bottled_ship funnel",
    first="crate cupboard storm_lantern winch telescope",
    after={"crank": "crate", "lost_boat": "[last]"},
    close_ups=[close_up],
    scripts={**{name: HAND + script for name, script in CHORES.items()},
             "crank": tag("Tarvik") + tower.item("crank"),  # Not among the things to find, which may not be covered.
             "storm_lantern": inside.item("storm_lantern"),
             # Its picture includes the boat, so it takes all clicks there until it is the boat's turn.
             "flame": tag("Messages", tag("Click", message="FLAME_LAST")) + tag(
                 "FlagChanged", action("layerstate", layer="flame", transparent=False), state="[lost_boat_activated]", once=True),
             "cupboard": states("cupboard", "cupboard_ajar") + HAND + tag(
                 "Click", action("switchlayer", fade_time=0, once=True),
                 close_up.opens(sound="wood_slide"))},
    attributes=dict.fromkeys(("cupboard", "lost_boat", "crate"), dict(no_hint_scale=True)),
    meta=sounds("wood_slide", "winch", "kindle") + "".join(tag("Task", name=name, object=name) for name in CHORES))

MOONLIGHT = ('<filter id="moonlight" color-interpolation-filters="sRGB">'
             '<feColorMatrix values=".36 .3 .06 0 0  .28 .5 .08 0 .02  .36 .44 .24 0 .08  0 0 0 1 0"/></filter>')
UNSEEN = ("owl key drum mushroom spider axe pear die medal fishbone carrot kite alarm_clock horseshoe spade screwdriver mouse starfish "
          "gull bucket glass_float sou_wester tin")
through_lens = Search("lighthouse_again", tower, UNSEEN, meta=tag(
    "MagicGlass", tag("Mask", image="levels/lighthouse/lens_mask"), tag("Glass", image="levels/lighthouse/lens_rim"),
    tag("Effects", tag("Particles", path="ps/motes.ps")), image="levels/lighthouse/by_moonlight"))

novelties = [tip("TIP_DRAG", tower.spot("crate")), tip("TIP_TELESCOPE", tower.spot("telescope"))]
lens_use = [tip("TIP_LENS", SCENE)]

files = levels(finale, through_lens) | {
    "lighthouse_story.xml": search_story(novelties, [LIST_TIP, tip("TIP_ITEM_USE", band.TABS["inventory"])], [close_up]),
    "lighthouse_again_story.xml": search_story(lens_use, [*lens_use, LIST_TIP]),
    "lighthouse/by_moonlight.png": picture(
        1024, 768, MOONLIGHT, group(tower.composed(without=UNSEEN.split()), filter="url(#moonlight)"),
        mist(380, 300, "#aab8e4", .3)),
    "lighthouse/lens_mask.png": picture(220, 220, pierced(box(0, 0, 220, 220) + oval(110, 110, 102), INK)),
    "lighthouse/lens_rim.png": picture(240, 240, place(
        120, 120, group(rod(oval(0, 0, 104), BRASS, 11), filter="url(#low)"), around(12, ball(0, -104, 2.4, YELLOW)),
        line("M-82 -34A89 89 0 0 1 -34 -82", "#fffaf0", 4, opacity=.35)))}
