"""Oswin's ferry at the landing, seen from above. He has never thrown anything away."""
from pieces.fittings import *
from pieces.market import bucket, crab, fish, gull, net, pot
from pieces.searching import slots
from pieces.searching.lessons import *
from pieces.searching.search import *
from pieces.things import *


def strake(part):
    """The outline of the hull, `part` as wide as at the gunwale; it sinks towards the keel."""
    middle, half, bow, stern = 384 + (1 - part) * 50, 226 * part, 1004 - (1 - part) * 260, 34 + (1 - part) * 60
    return (f"M{stern} {middle - half * .72}C240 {middle - half * 1.1} 760 {middle - half * 1.24} {bow} {middle}"
            f"C760 {middle + half * 1.24} 240 {middle + half * 1.1} {stern} {middle + half * .72}Z")


def thwart(x, width):
    return group(shape(box(x, 140, width, 500), "#b98458", filter="url(#upright)"), filter="url(#high)")


water = gradient("deep", (0, "#27386a", 1), (1, "#3f5a94", 1)) + shape(box(0, 0, 1024, 768), "url(#deep)") + group(
    *(line(f"M-20 {y}H1044", "#8fa4d8", 2, opacity=.25) for y in range(150, 768, 19)), filter="url(#ripple)")
ribs = "".join(f"M{x} 140Q{x - 26} 400 {x} 640" for x in range(120, 960, 84))
sailcloth = group(shape("M450 250Q540 214 700 246V440Q640 470 590 440T450 456Z", "#b8a488", filter="url(#paper)"),
                  line("M470 262Q520 350 480 446M600 240Q570 340 612 444M680 250Q640 350 690 436", NIGHT, 5, opacity=.2),
                  filter="url(#low)")
ferry_boat = group(
    place(0, 30, shape(strake(1), "#2f4a78", filter="url(#high)")), place(0, 16, line(strake(1), IVORY, 4, opacity=.7)),
    group(*(shape(strake(part), mix("#5f8a96", INK, (1 - part) * 1.1), stroke="#3a2832", stroke_width=2.5)
            for part in (1, .89, .78, .67)), filter="url(#wood)"),
    clipped(strake(1), rod(ribs, "#7a5646", 11),
            clipped(strake(.67), group(*(shape(box(0, y, 1024, 36), "#64505a") for y in range(210, 600, 40)), filter="url(#wood)")),
            sailcloth, place(8, 16, line(strake(1), NIGHT, 34, opacity=.45, filter="url(#soft)")),
            thwart(30, 110), thwart(372, 84), thwart(690, 78), thwart(900, 110)),
    rod(strake(1), "#c08a5a", 17))
landing = shape(box(0, -30, 1024, 160), SOOT, filter="url(#high)") + group(*(shape(f"M{x} -4h46L{(x + 46 - 512) * 1.16 + 512} 128h-53Z", mix("#a08878", INK, x * 7 % 5 / 20)) for x in range(-24, 1040, 50)),
                filter="url(#upright)") + board(-10, 124, 1044, 14, "#6d463c") + "".join(
    ball(x, 128, 20, OAK) + line(oval(x, 128, 11), dark(OAK), 1.5) for x in (70, 930))
nets = "".join(place(x, y, net(width, height, x), turn=turn) for x, y, width, height, turn in (
    (160, 226, 200, 150, -6), (176, 330, 180, 130, 8), (486, 420, 190, 130, -4)))

boat = Place(
    "boat",
    water + ferry_boat + landing + rope("M70 146Q40 190 60 226M930 146Q1000 250 984 372", 6) + nets,
    light("#a4a2d2", (936, 368, 520), (410, 90, 640)) + glow(936, 368, 130, .7) + glow(410, 82, 120, .7),
    [Thing("glints", glints((830, 160, 110, 50), (900, 520, 110, 90), (10, 600, 120, 30)), 0, 0, shadow=False, lit=False, fps=6),
     # The landing.
     Thing("pot", pot(), 160, 108), Thing("charts", rolls(92, 3), 222, 104), Thing("wick_1", wick(), 262, 66, .75, -10),
     Thing("bottle", bottle(), 326, 112, .9, 68),
     Thing("landing_lantern", hand_lantern(), 410, 38, .74), Thing("boot", boot(), 496, 96), Thing("spool", spool(), 540, 118, .8), Thing("starfish", starfish(), 606, 100, .9, 20),
     Thing("lifebuoy", lifebuoy(), 680, 74, 1.05), Thing("tin", tin(), 744, 116, 1, 14), Thing("gull", gull(), 842, 112, 1.2),
     # The stern.
     Thing("sou_wester", sou_wester(), 88, 250, 1.05, -10), Thing("coin_1", coin(), 112, 318, .95), Thing("pipe", pipe(), 92, 366), Thing("bread", bread(), 92, 424, 1, -8),
     Thing("knife", knife(), 94, 452, .9, 20), Thing("cup", cup(), 94, 522, 1.2),
     Thing("float_1", glass_float(), 196, 300), Thing("scallop", scallop(IVORY), 268, 276, 1, 20), Thing("fish", fish(), 300, 330, 1.1, -20),
     Thing("float_2", glass_float(BLUE), 326, 420), Thing("bailer_1", bailer(), 214, 410, 1.1, 10), Thing("crab", crab(), 270, 470, .85),
     Thing("lantern_cap", lantern_cap(), 204, 538, 1.05, 12), Thing("sock", sock(), 316, 500, 1, -30),
     Thing("hook", hook(), 330, 190, .9, 30), Thing("wick_4", wick(), 320, 258, .75, 200), Thing("pan", pan(), 300, 540, .8, 100), Thing("yarn", yarn(IVORY), 250, 346, .85),
     Thing("scallop_2", scallop(), 176, 462, .9, -30), Thing("bone", bone(), 214, 216, .8, -20),
     # Amidships.
     Thing("compass", compass(), 404, 244, 1, -24), Thing("apple", apple(), 430, 322, 1, 14), Thing("playing_card", playing_card(), 402, 384, 1, -24),
     Thing("die", die(), 424, 450), Thing("spectacles", spectacles(), 414, 496, 1, 12), Thing("coin_2", coin(), 432, 548),
     Thing("oar", oar(330), 610, 204, 1.2, 3), Thing("sandwich", sandwich(), 574, 268, .95, -6), Thing("coil", rope_coil(56), 536, 330), Thing("wick_2", wick(), 538, 304, .85, -20),
     Thing("bucket", bucket(), 642, 322, 1.3), Thing("kettle", kettle(), 510, 420, 1, -8), Thing("funnel", funnel(), 580, 420, 1, 30),
     Thing("oil_can", oil_can(), 648, 408, .85, 14), Thing("pulley", pulley(), 500, 470, 1, -30), Thing("snail", snail(), 640, 500),
     Thing("fishbone", fishbone(), 590, 560, 1, -6), Thing("brush", paintbrush(), 506, 574, .8, 12),
     # The bow.
     Thing("whistle", whistle(), 730, 280, 1, 20), Thing("float_3", glass_float(GREEN), 962, 528, .9, -24), Thing("lemon", lemon(), 728, 360), Thing("mitten", mitten(), 722, 384, 1, -14),
     Thing("padlock", padlock(), 728, 472, .8), Thing("screwdriver", screwdriver(), 874, 352, .85, 78),
     Thing("bell", bell(), 730, 546, .95), Thing("anchor", small_anchor(), 826, 300, 1.5, 14), Thing("bailer_2", bailer(), 836, 450, .9, -20),
     Thing("wick_3", wick(), 560, 492, .8, 160), Thing("mouse", mouse(), 800, 506, .85, -16), Thing("bow_lantern", hand_lantern(), 936, 316, .84),
     flicker("bow_flame", 936, 370, 90, .45), flicker("landing_flame", 410, 85, 60, .4)])

# Each line of the goal is one task, so that everything it names can be taken from the start.
rummage = Search("boat", boat, meta=tag("Recharge", skip=180), together={
    "for_lantern": "oil_can lantern_cap funnel wick_1 wick_2 wick_3 wick_4",
    "for_sea": "compass hook bailer_1 bailer_2 float_1 float_2 float_3",
    "for_oswin": "pipe kettle knife coin_1 coin_2 sandwich"})
SHAPES = "anchor crab mitten fishbone bell mouse snail sock"
shapes = slots.search("boat_outlines", boat, SHAPES, attributes={name: dict(contour=boat.contour(name)) for name in SHAPES.split()})
tips = [tip("TIP_NO_LIST", band.PANEL), tip("TIP_BOAT_HINT", band.MINIGAME_HINT, "above")]

files = levels(rummage, shapes) | {"boat_story.xml": story(tutorial=tips[:1], help=tips)}
