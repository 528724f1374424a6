"""The attic above the rope loft. It is drawn as the lamp shows it; the game lays the dark over it."""
from pieces.harbour import sky
from pieces.market import *
from pieces.people import quillan
from pieces.searching import slots
from pieces.searching.lessons import *
from pieces.searching.search import *
from pieces.things import *

FLOOR = 470
GABLE = f"M130 {FLOOR}V330L430 20H594L894 330V{FLOOR}Z"
WINDOW = oval(512, 130, 52)


def slope():
    """The left half of the roof, seen from within."""
    laths = (shape(f"M-20 {y * 1.25 - 90}L520 {y}v27L-20 {y * 1.25 - 56}Z", mix("#6a4c50", INK, y * 7 % 5 / 22)) for y in range(-30, 600, 30))
    return shape(box(0, 0, 512, 640), SOOT) + group(*laths, filter="url(#wood)")


def rafter(path, width):
    return group(shape(path, "none", stroke="#8a5d45", stroke_width=width, filter="url(#wood)"), filter="url(#high)")


def dress_form():
    return group(rod("M0 -60V-8M-26 0L0 -14L26 0", OAK, 7), ball(0, -196, 7, OAK),
                 solid("M-8 -190C-10 -178 -34 -182 -34 -168C-32 -150 -20 -140 -18 -126C-34 -104 -42 -80 -44 -56Q0 -46 44 -56"
                       "C42 -80 34 -104 18 -126C20 -140 32 -150 34 -168C34 -182 10 -178 8 -190Z", "#5f8a86", "round"),
                 line("M-18 -126H18", PAPER, 6), dots(PAPER, 2, (0, -168), (0, -156), (0, -144)), filter="url(#low)")


def rocking_horse():
    body = "M-34 -78L-48 -72L-58 -82L-40 -108L-38 -118L-31 -110C-18 -106 -14 -88 -6 -80H30C48 -80 50 -54 34 -48H-18C-32 -52 -30 -66 -34 -78Z"
    return group(rod("M42 -72Q62 -70 58 -40", "#6a3c34", 8), rod("M-18 -54L-40 -10M-10 -54L-24 -7M32 -54L46 -11M24 -54L30 -7", "#d9c8b0", 7),
                 solid(body, "#e6d8c0", "fall"), rod("M-30 -110Q-14 -104 -8 -84", "#6a3c34", 7), dots(SOOT, 2, (-41, -97)),
                 solid("M-2 -82H24V-68Q11 -56 -2 -68Z", RED, "fall"), line("M-52 -88L-45 -76L-4 -78", RED, 1.6),
                 dots("#a8988c", 3, (34, -66), (30, -56), (-18, -64)), rod("M-70 -22Q0 14 72 -22", RED, 7), filter="url(#low)")


def armchair():
    return group(shape(oval(0, 0, 80, 9), "url(#shadow)"), rod("M-48 -20V-2M48 -20V-2", OAK, 9),
                 solid("M-48 -50V-118C-48 -156 48 -156 48 -118V-50Z", "#8a4458", "round"),
                 dots(dark("#8a4458"), 2.4, (-22, -116), (0, -122), (22, -116), (-12, -94), (12, -94)),
                 solid(box(-50, -58, 100, 40, 8), "#a05468", "fall"), mirrored(solid(box(42, -82, 24, 66, 11), "#8a4458", "round")))


def suitcase(x, y, width, height, colour):
    return group(solid(box(x, y, width, height, 5), colour, "fall"), line(f"M{x} {y + 9}h{width}", dark(colour), 1.4),
                 solid(box(x + 14, y, 8, height) + box(x + width - 22, y, 8, height), "#6a4438", "fall"),
                 rod(f"M{x + width / 2 - 11} {y + 14}q11 12 22 0", BRASS, 3), filter="url(#low)")


bricks = group(*(shape(box(606 + x - row % 2 * 17, row * 17, 32, 15, 1), mix("#a8645a", INK, (x + row * row) % 7 / 26))
                 for row in range(28) for x in range(0, 137, 34)), filter="url(#stone)")
chimney = shape(box(612, 0, 100, FLOOR + 8), "#54404a", filter="url(#high)") + clipped(box(612, 0, 100, FLOOR + 8), bricks)
moon = place(380, 60, sky(700), size=.4) + glow(526, 116, 50, .5, "halo") + shape("M530 98a19 19 0 1 0 12 30a16 16 0 0 1 -12 -30Z", "#fff3d0")
window = clipped(WINDOW, moon) + lines(WINDOW + "M460 130H564M512 78V182", ("#2a1b28", 8), ("#8a5d45", 5)) + line(oval(512, 130, 57), "#8a5d45", 9)
hatch = (shape("M440 566H600L622 640H420Z", "#e0a060") + shape("M440 566H600L603 580H437Z", "#5d3d3a") + line("M420 640L440 566H600L622 640", "#a8724f", 7)
         + rod("M484 640L488 548M556 640L552 548M486 596H554M485 630H555", OAK, 8))

stage = group(slope(), place(1024, 0, slope(), flip=True), clipped(GABLE, planks(120, 0, 790, FLOOR, "#75627a", 50, 3)),
              clipped(f"M130 {FLOOR}H894L1024 540V768H0V540Z", floor(FLOOR, "#86644e", 8)), window, chimney,
              rafter("M130 474V330L440 10M894 474V330L584 10", 20), rafter("M14 540V270L270 0M1010 540V270L754 0", 26),
              board(228, 212, 568, 18, "#8a5d45"), cobweb(250, 230, 60), cobweb(612, 230, 54, 90), cobweb(26, 290, 70, -20),
              line("M150 124Q230 150 322 132M704 132Q790 152 876 124", HEMP, 1.6), shelf(330, 336, 250), shelf(604, 330, 116),
              place(150, 520, drawers(160, 130, 3), filter="url(#low)"), place(78, 566, dress_form(), size=1.1),
              place(420, 506, sea_chest(), size=1.05), place(600, 530, armchair()),
              suitcase(760, 456, 140, 44, "#4f6a86"), suitcase(772, 418, 118, 38, "#a87a4c"), suitcase(786, 388, 92, 30, "#6a8058"),
              place(948, 540, barrel(), size=1.1), place(766, 590, rocking_horse(), size=.9), hatch)

lighting = light("#d8c4c4", (512, 600, 420), (240, 330, 420), (790, 330, 420), window=WINDOW) + glow(520, 620, 130, .5)
flutter = [place(26 * math.cos(turn), 14 * math.sin(2 * turn), group(moth(), transform=f"scale({1 - frame % 2 * .55} 1)"))
           for frame in range(16) for turn in [frame * math.pi / 8]]

attic = Place("rafters", stage, lighting, [
    # Under the roof.
    Thing("sock", sock(GREEN), 196, 134, .9), Thing("mitten", mitten(BLUE), 250, 138, .85), Thing("bat", bat(), 316, 76),
    Thing("kite", kite(), 96, 70, .95, 14), Thing("saw", saw(), 104, 252, .85, -44), Thing("lifebuoy", lifebuoy(), 930, 110, .95),
    Thing("onions", string(4), 752, 140), Thing("fan", fan(), 812, 158, .85, 176), Thing("bugle", bugle(), 924, 250, .9, 44),
    Thing("nest", nest(), 312, 212, .9), Thing("toy_train", toy_train(), 402, 212, .95), Thing("mouse", mouse(), 572, 212, .8),
    Thing("owl", [owl()] * 11 + [owl(True)], 686, 212, .9, fps=4),
    Thing("horseshoe", horseshoe(), 660, 84, .9, 180), Thing("moth", flutter, 440, 120, shadow=False, fps=10),
    Thing("spider", spider(50), 208, 250, .85, swing=6),
    # The gable.
    Thing("racket", racket(), 304, 240, .95, 4), Thing("books", books(52, 9, 54), 338, 336), Thing("candlestick", candlestick(), 424, 336),
    Thing("globe", globe(), 490, 336, .85), Thing("jug", jug(), 550, 336), Thing("alarm_clock", alarm_clock(), 634, 330, .9),
    Thing("pipe", pipe(), 686, 330, .75), Thing("mask", mask("#a05468"), 600, 410, .95, -8), Thing("message", message(), 764, 282, 1, 6),
    Thing("umbrella", umbrella(), 736, 368, .95), Thing("key", key(), 684, 372, .8, 80),
    Thing("scissors", scissors(), 530, 372, .85, 20), Thing("medal", medal(), 96, 384, .8),
    # On the furniture.
    Thing("birdcage", birdcage(), 186, 390), Thing("top_hat", top_hat(), 246, 390, .9), Thing("spool", spool(BLUE), 292, 390, .8),
    Thing("ruler", ruler(), 230, 466, .85), Thing("crown", crown(), 392, 411, .9, -4), Thing("drum", drum(), 452, 411, .9),
    Thing("doll", doll(), 584, 484, .85), Thing("yarn", yarn(), 622, 480, .7), Thing("model", model(), 828, 388, .6),
    Thing("kettle", kettle(), 950, 448, .9), Thing("playing_card", playing_card(), 850, 478, .75, 70),
    # The floor.
    Thing("skate", skate(), 196, 584), Thing("spinning_top", spinning_top(), 272, 574, .9, 24), Thing("toy_bear", toy_bear(), 330, 530, .9),
    Thing("spyglass", spyglass(), 366, 570, .9, -12), Thing("die", die(), 516, 520, .9), Thing("chess_knight", chess_knight(), 666, 586, .9),
    Thing("flat_iron", flat_iron(), 884, 570, .9), Thing("padlock", padlock(), 420, 492, .7),
])

# The lamp's light: warm and clear in the middle. Its corner is the dark of the rest of the screen.
LAMP, DARK = 380, "#070a1a"
lamplight = picture(LAMP, LAMP, radial("lamp", (0, GOLD, .1), (.45, AMBER, .08), (.6, "#4a2a20", .2), (.8, "#140f1e", .68), (.98, DARK, .9)),
                    shape(box(0, 0, LAMP, LAMP), "url(#lamp)"))

LUMBER = ("toy_train racket birdcage doll spinning_top globe fan top_hat toy_bear flat_iron medal yarn model drum umbrella onions "
          "alarm_clock kite lifebuoy spool die jug horseshoe")
search = Search("rafters", attic, "message " + LUMBER, after={"message": LUMBER},
                meta=tag("Spotlight", path="levels/rafters/lamplight"))
riddles = slots.search("rafters_riddles", attic, together={f"puzzle_{name}": name for name in "bat crown nest skate candlestick mask".split()})

# Quillan rocks from paw to paw, beside the trap door.
DUSK = '<filter id="dusk"><feColorMatrix values=".72 0 0 0 0  0 .56 0 0 0  0 0 .54 0 0  0 0 0 1 0"/></filter>'
DOG = {f"rafters/quillan_{at}.png": picture(130, 140, DUSK, group(place(60, 128, quillan(), size=2.1, turn=turn), filter="url(#dusk)"))
       for at, turn in enumerate((0, 1.5, 2.6, 3, 2.6, 1.5, 0, -1.5, -2.6, -3, -2.6, -1.5))}
waiting = slots.with_dog("rafters_dog", attic, ["levels/" + path for path in DOG], x=590, y=480)
lamp_tip = tip("TIP_LAMP", SCENE)

files = levels(search, riddles, waiting) | DOG | {
    "rafters/lamplight.png": lamplight, "rafters_story.xml": search_story([lamp_tip], [lamp_tip, LIST_TIP])}
