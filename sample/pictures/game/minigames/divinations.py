"""The card games on Dame Ilka's table: "Tea House" and "Four Corners", "The Fairway" and "House of Cards"."""
from pieces.chapter import journal_scripts
from pieces.chapter import journal_scripts
from pieces.deck import *
from pieces.panels import *
from pieces.searching.tags import *
from pieces.story import *
from pieces.tea_house import *

FOLDER = "minigames/divinations/"
MARGIN, TRAY, IN_TRAY, TRAY_STEP = 9, (400, 160), (26, 30), 92
UNDER_CARD = (-MARGIN, -MARGIN)
SOUNDS = sounds("cards_deal", "card_activate", "cards_disappear", "div_card_sel", "div_card_wrong")


def card_place(*marks):
    """Stitched into the cloth where a pile lies."""
    outline = box(3, 3, CARD_WIDTH + 2 * MARGIN - 6, CARD_HEIGHT + 2 * MARGIN - 6, 11)
    return picture(CARD_WIDTH + 2 * MARGIN, CARD_HEIGHT + 2 * MARGIN, shape(outline, "#16302f", opacity=.75),
                   line(outline, TRIM, 2), place(45, 59, *marks))


def tray():
    beds = "".join(place(IN_TRAY[0] + TRAY_STEP * at, IN_TRAY[1], shape(box(-3, -3, 78, 106, 9), "#3a1c2c"),
                         place(36, 50, shape(star(4, 18, 5), TRIM, opacity=.7))) for at in range(4))
    return picture(*TRAY, frame(*TRAY), shape(box(13, 13, TRAY[0] - 26, TRAY[1] - 26, 4), "#6b2f45"), beds, corners(*TRAY))


def doily():
    """Under the four corners."""
    return picture(440, 440, place(220, 220, group(
        around(28, shape(oval(0, -196, 21), "#4a2238") + line(oval(0, -198, 12), TRIM, 1.4, opacity=.7)),
        shape(oval(0, 0, 196), "#552840"), filter="url(#low)"), shape(oval(0, 0, 190), "url(#halo)", opacity=.45),
        line(oval(0, 0, 182) + oval(0, 0, 175), TRIM, 1.6), line("M-170 0H170M0 -170V170", TRIM, 1.2, opacity=.5),
        shape(star(4, 13, 4), TRIM),
        *(place(x, y, shape(oval(0, 0, 17), PAPER), pip(suit)) for suit, (x, y) in enumerate(((0, -150), (150, 0), (0, 150), (-150, 0))))))


def layer(name, path, x=0, y=0):
    return tag("Layer", name=name, path=FOLDER + path, x=x, y=y)


def under(name, x, y, look="place"):
    return layer(name, look, x - MARGIN, y - MARGIN)


def spot(left, top, right, bottom):
    """Covers the cards whose top left corners are within these bounds."""
    return left - 14, top - 14, right - left + CARD_WIDTH + 28, bottom - top + CARD_HEIGHT + 28


def deck_at(position, **more):
    return tag("Deck", position=position, offset=(.15, -.15), threshold=(1, 1), holder="deck_place", h_offset=UNDER_CARD, **more)


def effects(*more):
    return tag("Effects", tag("Highlight", particles="ps/cards/chosen.ps", scale_loop=(1.12, 1.22, .5)), *more, move="ps/cards/trail.ps")


def sliding_tray(y):
    """Comes in from the left, and ends in the middle of the table."""
    x = 512 - TRAY[0] // 2 + IN_TRAY[0]
    return tag("Final", hidden=(-400, y), position=(x, y), final=(x, 270), offset=(TRAY_STEP, 0), holder="tray",
               h_offset=(-IN_TRAY[0], -IN_TRAY[1]))


def level(name, goal, layers, game, **lessons):
    meta = (tag("Cards", path=DECK_FILE, after="tray"), tag("Goal", id=goal), tag("Ambient", name="tea_house"), SOUNDS, game,
            journal_scripts(name))
    return {f"{name}.xml": layer("table", "table") + layers + layer("tray", "tray"), f"{name}_meta.xml": "".join(meta),
            f"{name}_story.xml": story(**lessons)}


def four_corners(name, goal):
    corners_at, deck, tray_at = ((420, 176), (532, 176), (420, 316), (532, 316)), (170, 246), (312, 440)
    piles = (tag("Group", position=at, offset=(.5, -.5), finish=(tray_at[0] + IN_TRAY[0] + TRAY_STEP * number, tray_at[1] + IN_TRAY[1]))
             for number, at in enumerate(corners_at))
    game = tag("Game", deck_at(deck, finish=(-140, deck[1])), *piles, effects(),
               tag("Final", holder="tray", pos=tray_at, **{"from": (1040, tray_at[1])}), tag("EndActions", delay=.4), type="2x2")
    tips = [tip("TIP_2X2_PAIR", spot(*corners_at[0], *corners_at[3]), "below"), tip("TIP_2X2_DECK", spot(*deck, *deck), "below")]
    return level(name, goal, layer("doily", "doily", 292, 76) + under("deck_place", *deck), game, help=tips,
                 events={"have_pairs": tips, "cards_found": [tip("TIP_CARDS_FOUND", (*tray_at, *TRAY))]})


def fairway():
    columns, top, deck, waste = range(176, 777, 120), 76, (410, 474), (530, 474)
    game = tag("Game", deck_at(deck, opened=waste), sliding_tray(312),
               *(tag("Group", position=(x, top), offset=(0, 19), count=6) for x in columns), effects(),
               tag("WrongClick", font="fonts/Bold36.txt", color="FFC867FF"), type="fairway", hint_time=8, hl_delay=.15)
    tips = [tip("TIP_FAIRWAY_WASTE", spot(*waste, *waste), "above"),
            tip("TIP_FAIRWAY_PILES", spot(columns[0], top, columns[-1], top + 95), "below"),
            tip("TIP_FAIRWAY_DECK", spot(*deck, *deck), "above")]
    places = under("deck_place", *deck, "again") + under("waste", *waste) + "".join(under(f"pile_{x}", x, top, "goal") for x in columns)
    return level("fairway", "GOAL_FAIRWAY", places, game, help=tips,
                 events={"start_tutorial": tips, "first_card_found": [tip("TIP_FIRST_CARD", (312, 282, *TRAY))]})


def house_of_cards():
    """Three rows of roof on four walls. A pile is locked by those of the row above that overlap it."""
    middle, step, deck, opened = 600, 84, (130, 150), ((130, 300), (220, 300), (310, 300))
    rows = [[(middle + round(step * (at - (count - 1) / 2)), y) for at in range(count)] for count, y in ((3, 104), (4, 164), (5, 224), (4, 296))]

    def pile(row, x, y):
        over = [f"{row - 1}_{other}" for other, _ in rows[row - 1] if abs(other - x) < CARD_WIDTH] if row else []
        cards = dict(goal=True, count=3, offset=(0, 10)) if row == 3 else dict(count=1)
        return tag("Group", name=f"{row}_{x}", position=(x, y), lock=",".join(over) or None, **cards)

    game = tag("Game", deck_at(deck), sliding_tray(470), *(pile(row, *at) for row in (3, 2, 1, 0) for at in rows[row]),
               *(tag("Opened", position=at, offset=(0, 1)) for at in opened),
               effects(tag("Remove", path="ps/cards/gone.ps", stop=.25)), type="mahjong", dispose=(636, 520))
    tips = [tip("TIP_HOUSE_PAIRS", spot(*rows[0][0], *rows[0][-1]), "below"), tip("TIP_HOUSE_OPENED", spot(*opened[0], *opened[-1]), "below"),
            tip("TIP_HOUSE_DECK", spot(*deck, *deck), "right"), tip("TIP_HOUSE_GOALS", spot(*rows[3][0], rows[3][-1][0], 316), "below")]
    places = (layer("house", "house", middle + 36 - 250, 62) + under("deck_place", *deck, "again")
              + "".join(under(f"opened_{x}", x, y) for x, y in opened) + "".join(under(f"goal_{x}", x, y, "goal") for x, y in rows[3]))
    return level("house_of_cards", "GOAL_HOUSE", places, game, help=tips, tutorial=tips, delay=7,
                 events={"first_card_found": [tip("TIP_FIRST_CARD", (312, 440, *TRAY))]})


def stitched_house():
    outline = "M110 26H330V4H362V26H390L492 262H430V370H70V262H8Z"
    return picture(500, 376, shape(outline, "#16302f", opacity=.4), line(outline, TRIM, 2.4, stroke_dasharray="9 7"))


ARROW = line("M14 -13A19 19 0 1 0 19 3", TRIM, 4) + shape("M22 -22V-5H5Z", TRIM)
PICTURES = {"table": tea_table(), "tray": tray(), "doily": doily(), "house": stitched_house(), "place": card_place(),
            "again": card_place(ARROW), "goal": card_place(shape(star(4, 20, 6), TRIM))}

files = ({f"divinations/{name}.png": drawing for name, drawing in PICTURES.items()} | fairway() | house_of_cards()
         | four_corners("tea_house", "GOAL_TEA_HOUSE") | four_corners("four_corners", "GOAL_FOUR_CORNERS"))
