"""The fish market at closing time, its lamps already lit: two stalls, and further on the bakery, the pump and a junk cart."""
from pieces.harbour import *
from pieces.market import *
from pieces.searching.lessons import *
from pieces.searching.search import *
from pieces.things import *

QUAY, HORIZON, EAST = 428, 330, 1024  # EAST is where the second page begins.
rng = chance(21)

# The harbour behind both pages.
shore = hills(HORIZON, 80, "#6b5a80", 4)
houses = town(380, 700, HORIZON, .9, seed=8, rise=56)
evening = sky(HORIZON) + shore + mist(HORIZON - 50, 80) + sea(HORIZON, "")
paving = solid(box(0, QUAY - 8, 1024, 14), "#7d7793", "fall") + cobbles(HORIZON - 40, QUAY + 4)
NINE = [(404 + 29 * number, number < 8) for number in range(9)]
mole = shape(box(340, HORIZON + 14, 360, 9), "#343658", filter="url(#rough)") + "".join(
    place(x, HORIZON + 15, lantern(lit), size=.42) + (glow(x, HORIZON - 18, 20) + gleam(x, HORIZON + 25, 10, 34, seed=x) if lit else "")
    for x, lit in NINE)
harbour = (clipped(box(0, 0, EAST + 1, 768), evening, houses, afloat(528, 398, smack(), size=.66), paving)
           + place(2 * EAST, 0, clipped(box(0, 0, 1024, 768), evening, paving), flip=True) + place(EAST, 0, mole))

# The stalls.
blue, red, grey = fish(), fish("#b5584e", "#f0cdb4"), fish("#76809c", "#e8e6ee", 56)


def laid(kinds, across):
    """Two rows of fish, each turned a little."""
    return "".join(place(28 + column * 44 + row * 6, 13 + row * 22, rng.choice(kinds), turn=rng.uniform(-16, 10), size=.82)
                   for row in range(2) for column in range(across))


mussels = "".join(place(rng.uniform(10, 84), rng.uniform(8, 44), mussel(rng.uniform(0, 360))) for _ in range(70))
catch = place(-8, -88, grey, turn=-24, size=.8) + place(8, -90, blue, turn=18, size=.8)
fishmonger = group(
    stall(14, 436, "#a5444c", (312, ), 4),
    place(18, 392, tray(150, 50, 10, laid((blue, blue, grey), 3))), place(174, 392, tray(92, 50, 3, mussels)),
    place(272, 392, tray(158, 50, -8, laid((red, ), 3))), place(262, 177, net(150, 96)),
    *(line(f"M{x} 176v10", HEMP, 1.4) + place(x, 214, fish("#a8803c", "#ecd08c"), turn=-90, filter="url(#low)") for x in (52, 74, 118)),
    place(236, 490, sign("Fresh until nightfall", 216)))

onion = place(0, -9, line("M0 -10l-3 -8M0 -10l3 -7", GREEN, 1.8), solid("M0 -12C-1 -7 -10 -5 -10 2C-10 11 10 11 10 2C10 -5 1 -7 0 -12Z", "#e6dccb", "ball"),
              line("M-1 -7Q-8 2 -3 8M1 -7Q8 2 3 8", "#a8788c", .9))
grocer = group(
    stall(616, 1008, "#3f6a86", (300, ), 9),
    place(616, 444, heap(96, 1, place(0, 0, apple(), size=.62))), place(716, 444, heap(96, 2, place(0, 0, pear(), size=.58))),
    place(816, 444, heap(96, 3, onion, step=16)), place(916, 444, heap(92, 4, ball(0, -9, 10, "#eca040"))),
    place(652, 176, string(4)), place(674, 176, string(3, "#b4586a")), place(968, 176, string(4, "#e6dccb")),
    place(836, 490, sign("Greens and gossip", 200)))

# The second page, counted from its own left edge.
SHOP_WINDOW = box(48, 190, 290, 240)
masonry = group(*(shape(box(x - row % 2 * 32, row * 34, 61, 31, 4), mix("#9a8490", rng.choice((INK, EMBER)), rng.uniform(0, .22)))
                  for row in range(16) for x in range(0, 440, 64)), filter="url(#stone)")
loaves = (*(place(x, 268, bread(), size=.8) for x in (86, 138)), *(place(x, 346, bun()) for x in (76, 112, 148)),
          place(94, 327, bun()), *(place(x, 386, baguette(), turn=turn, size=.9) for x, turn in ((68, -96), (84, -86), (100, -80))))
bakery = group(
    shape(oval(190, 540, 230, 14), "url(#shadow)"),
    clipped(box(8, 0, 372, 540), shape(box(0, 0, 400, 540), "#40364e"), masonry, shape(box(0, 0, 400, 540), "url(#side)")),
    *(solid(box(x, 0, 18, 540), "#6d463c", "round") for x in (6, 366)), board(0, 96, 392, 18, "#6d463c"),
    shape(SHOP_WINDOW, "#6a4440", filter="url(#upright)"), glow(193, 250, 150, .55), board(48, 268, 290, 7), board(48, 346, 290, 7),
    group(*loaves, filter="url(#low)"), lines(SHOP_WINDOW, ("#2a1b28", 15), ("#4f7a72", 11)), board(30, 428, 326, 15),
    place(193, 150, sign("Bread, buns and pies", 250), filter="url(#low)"),
    solid("M120 512h12v44h-12ZM290 512h12v44h-12Z", "#6d463c", "round"), board(104, 504, 214, 12))

pump = group(
    shape(oval(506, 534, 110, 12), "url(#shadow)"), rod("M556 376Q584 372 594 428", "#3f5a66", 6), ball(595, 432, 6, "#3f5a66"),
    rod("M546 408H518q-10 0 -10 12", "#4f7a80", 10), solid(box(538, 372, 24, 110, 3), "#4f7a80", "round"),
    solid("M533 376Q550 346 567 376Z" + box(534, 392, 32, 6, 2), "#4f7a80", "round"), ball(550, 356, 5, BRASS),
    shape("M420 474H592L582 534H430Z", "#8a86a4", filter="url(#stone)"), shape("M420 474H592L582 534H430Z", "url(#fall)"),
    shape("M430 460H582L594 476H418Z", "#4f78b0"), line("M430 460H582L594 476H418Z", "#aaa4c0", 6))
water = [line("M508 424V466", "#bcd8f4", 3.4, opacity=.55)
         + shape("M508 424V466", "none", stroke="#fff", stroke_width=2, stroke_dasharray="5 7", stroke_dashoffset=-2 * frame, opacity=.8)
         + line(oval(508, 468, 5 + 3 * frame, 1.2 + .5 * frame), "#dcecff", 1.2, opacity=.8 - .12 * frame) for frame in range(6)]

cart = group(
    shape(oval(830, 566, 190, 14), "url(#shadow)"), rod("M690 470L618 500", OAK, 9), rod("M700 480V562", OAK, 9),
    shape("M684 130H992V424H684Z", "#4a5c6a", filter="url(#paper)"), shape(box(684, 130, 308, 80), "url(#rise)"),
    *(solid(box(x, 116, 11, 310, 2), "#8a5d45", "round") for x in (676, 988)), board(680, 160, 314, 8), board(680, 328, 314, 8),
    place(838, 70, awning(350, 52, "#7a58a0", 12)),
    shape(box(668, 420, 338, 66), "#8a4a48", filter="url(#wood)"), line(box(678, 436, 318, 42, 4), "#d9ac62", 1.6), board(660, 416, 354, 12),
    letters(776, 465, 23, "Nearly new"), place(916, 506, cartwheel(56)))

stage = group(harbour, bunting((420, 70), (640, 66), 26), line("M440 140Q526 186 612 140", "#1a1a33", 2), fishmonger, grocer,
              place(466, 446, bollard(), size=.9), place(588, 446, bollard(), size=.9),
              place(EAST, 0, line("M384 70Q530 130 690 74", "#1a1a33", 2), bunting((384, 170), (678, 160), 44), bakery, pump, cart))

LAMPS = ((526, 160), (EAST + 462, 92), (EAST + 610, 93))
OPEN_AIR = ("M0 0H1030V62H625L594 134V156L624 160V388L615 420H438L428 388V160L458 156V134L425 62H0Z"
            "M1408 0H2048V70H1711L1687 122V146H1700V420H1586V372H1562V420H1408Z")
FLAMES = ((408, 352, 60), (806, 350, 60), (EAST + 258, 234, 50), (EAST + 774, 375, 60))
lighting = (light("#9894ca", *((x, y + 44, 360) for x, y in LAMPS), *((x, y - 20, 470) for x, y, _ in FLAMES),
                  (120, 300, 300), (520, 560, 260), (EAST + 500, 540, 240), window=OPEN_AIR, width=2 * EAST)
            + "".join(glow(x, y, 3 * reach, .6) for x, y, reach in FLAMES))


def east(name, art, x, *more, **others):
    return Thing(name, art, EAST + x, *more, **others)


market = Place("fish_market", stage, lighting, [
    # The fishmonger's.
    Thing("fishbone", fishbone(), 96, 216, .95, -90), Thing("scales", scales(), 196, 174, .8),
    Thing("starfish", starfish(), 296, 222, .9, 12), Thing("seahorse", seahorse("#c88a70"), 350, 232, .85), Thing("hook", hook(), 400, 178, .9),
    Thing("jar_1", jar("#7a6a9c"), 56, 312, .9), Thing("tin", tin(), 92, 312), Thing("bottle", bottle(), 140, 312, .85),
    Thing("mouse", mouse(), 196, 312, .85), Thing("float", glass_float(), 256, 312, .9), Thing("paper_boat", paper_boat(), 312, 312, .8),
    Thing("scallop", scallop(), 376, 294, .9),
    Thing("stall_lamp", oil_lamp(), 408, 390, .62), Thing("jug", jug(), 58, 388), Thing("octopus", octopus(), 128, 358),
    Thing("knife", knife(), 208, 340, .9, -8), Thing("flatfish", flatfish(), 286, 362, .95, -10), Thing("lemon", lemon(), 356, 388, .9),
    Thing("crab", crab(), 208, 382, .7), Thing("egg_1", egg("#c4d4dc"), 224, 436, .9, 20), Thing("lobster", lobster(), 358, 418, .9, 6),
    Thing("barrel", barrel(catch), 62, 590, 1.1), Thing("horseshoe", horseshoe(), 392, 496, .85, 180),
    Thing("crate", crate(), 196, 586, 1.05), Thing("boot", boot(), 290, 590, .9), Thing("snail", snail(), 196, 540, .8),
    Thing("bucket", bucket(), 366, 580), Thing("sock", sock(RED), 140, 96, .8, 8), Thing("butterfly", butterfly("#d0606a"), 338, 102, .85, 16),
    # Between the stalls.
    Thing("gull", [gull()] * 9 + [place(0, 0, gull(), flip=True)] * 5, 466, 408, .95, fps=2),
    Thing("slate", slate("Today", "mackerel 3", "crab 5", "advice free"), 526, 540, .95), Thing("cat", cat(), 452, 566, 1.1),
    Thing("purse", purse(), 512, 592, .95, -8), Thing("coin", coin(), 556, 578, .9), Thing("frog", frog(), 588, 406, .8),
    # The grocer's.
    Thing("grapes", grapes(), 712, 180), Thing("ham", ham(), 764, 176, .9), Thing("pan", pan(), 826, 174, .8),
    Thing("umbrella", umbrella(GREEN), 884, 172, .8), Thing("carrot", carrot(), 934, 212, .9, -90),
    Thing("jar_2", jar("#4d7a78"), 654, 300, .85), Thing("honey", honey(), 706, 300, .95), Thing("jar_3", jar("#8c5a4a"), 748, 300, .8),
    Thing("mushroom", mushroom(), 792, 300, .9), Thing("cheese", cheese(), 850, 300, .95), Thing("teapot", teapot(), 930, 300, .8),
    Thing("cabbage", cabbage(), 664, 388), Thing("corn", corn(), 740, 368, .95, -24), Thing("grocers_lamp", oil_lamp(), 806, 388, .62),
    Thing("pumpkin", pumpkin(), 868, 386), Thing("watering_can", watering_can(), 954, 386, .9),
    Thing("egg_2", egg(), 868, 428, .95, -14), Thing("spinning_top", spinning_top(), 662, 430, .75, -14),
    Thing("peas", sack("#8cb068", "Peas"), 646, 578), Thing("basket", basket(place(-14, -40, cabbage()) + place(18, -42, cabbage())), 744, 590, .9),
    Thing("leek", leek(), 836, 560, 1, -14), Thing("oats", sack("#e6d09c", "Oats"), 968, 590), Thing("die", die(), 904, 580, .9),
    Thing("feather", feather(), 784, 100, .85, -64), Thing("playing_card", playing_card(), 700, 486, .8, -12),
    # The bakery.
    east("owl", [owl()] * 11 + [owl(True)], 70, 97, .75, fps=4), east("roof_gull", gull(), 300, 97), east("flowerpot", flowerpot(), 190, 97, .7),
    east("cake", cake(), 206, 268), east("milk_can", milk_can(), 304, 268, .95), east("candle", candle(24), 258, 268),
    east("pretzel", pretzel(), 200, 318, .95), east("pie", pie(), 286, 346, .95),
    east("rolling_pin", rolling_pin(), 128, 386, .85, -74), east("cup", cup(), 168, 426), east("kettle", kettle(), 232, 426, .9),
    east("cherries", cherries(), 300, 425, .9), east("whisk", whisk(), 360, 236, .9), east("key", key(), 358, 146, .8, 90),
    east("flour", sack(IVORY, "Flour", "#d9c8a8"), 62, 572), east("toy_bear", toy_bear(), 150, 505, .85), east("yarn", yarn(), 214, 505, .85),
    east("top_hat", top_hat(), 280, 505, .9), east("bone", bone(), 206, 552, .85, 8), east("broom", broom(), 352, 560, .95, 7),
    # The pump.
    east("water", water, 0, 0, shadow=False, fps=10), east("egg_3", egg(), 446, 462, .9, 8), east("pail", bucket(), 446, 584, 1.05),
    east("mitten", mitten(), 550, 482, .8, -6), east("quillan", quillan(), 610, 594, 1.5), east("apple", apple(), 514, 586, .9, 20),
    east("kite", kite(), 534, 190, .85, swing=6),
    # The cart.
    east("fiddle", fiddle(), 716, 166, .95), east("ladle", ladle(), 772, 166), east("sausages", sausages(), 812, 166, .95),
    east("racket", racket(), 866, 166, .9), east("hand_mirror", hand_mirror(), 916, 204, .9), east("sou_wester", sou_wester(), 954, 232, .75),
    east("medal", medal(), 962, 166, .9), east("alarm_clock", alarm_clock(), 716, 328, .9), east("birdcage", birdcage(), 774, 328),
    east("matches", matchbox(), 832, 314, .85), east("books", books(44, 5, 50), 868, 328), east("chess_knight", chess_knight(), 940, 328, .9),
    east("drum", drum(), 720, 416), east("cart_lamp", oil_lamp(), 774, 416, .66), east("bottled_ship", bottled_ship(), 842, 416, .9),
    east("flat_iron", flat_iron(), 918, 416, .85), east("hourglass", hourglass(), 968, 416, .9),
    east("cog", cog(), 916, 506, .85), east("pot", pot(), 778, 570, .9), east("spoon", spoon(), 850, 584, .85, -10),
    *(Thing(f"lantern_{number}", glow(0, 60, 110, .8) + hand_lantern(), x, y, .6, shadow=False, lit=False, swing=3)
      for number, (x, y) in enumerate(LAMPS)),
    *(flicker(f"flame_{number}", *flame) for number, flame in enumerate(FLAMES)),
], pages=2)

errands = Search(
    "fish_market", market,
    "leek lemon lobster cheese honey purse carrot mushroom jug egg_1 egg_2 "
    "egg_3 pretzel milk_can pie cake sausages rolling_pin whisk kettle cherries ladle matches",
    meta=tag("Pages", scroll_dlg="Fish Market_ONWARD", fade_color="00000050", fade_time=.6))
cooks_list = Search(
    "fish_market_again", market,
    "octopus flatfish grapes ham corn pumpkin fishbone seahorse starfish snail frog crab boot sock butterfly horseshoe pan "
    "spinning_top feather knife watering_can umbrella")

pages = tip("TIP_PAGES", SCENE)
four = [tip("TIP_FOUR_NAMES", band.PANEL, event="tab=items")]

files = levels(errands, cooks_list) | {"fish_market_story.xml": search_story([pages], [LIST_TIP, pages]),
                                       "fish_market_again_story.xml": search_story(four, four)}
