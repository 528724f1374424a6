"""Patience: seven fans of cards on the tea table, the stock and its two piles below them."""
from pieces.deck import *
from pieces.minigame_layout import ITEMS, PANEL_PICTURE, SCORE, digits
from pieces.panels import corners, frame
from pieces.render import drawn
from pieces.searching.tags import tag
from pieces.story import story
from pieces.tea_house import *

# The middle of each fan's lowest card, and how many it holds.
FANS = [(x, y, 4) for x, y in ((182, 190), (292, 160), (402, 130), (622, 130), (732, 160), (842, 190))] + [(512, 120, 7)]
STEP = 30
STOCK, PILES = (450, 520), ((620, 520), (740, 520))


def spot(x, y, *parts):
    """Stitched into the cloth, where cards belong."""
    return place(x, y, line(box(-42, -56, 84, 112, 10), TRIM, 2), *parts, opacity=.55)


AGAIN = line("M14 -10A17 17 0 1 0 17 3", TRIM, 4) + shape("M6 -8L22 -4L19 -21Z", TRIM)


def reward():
    """It leaves room for the banner below it."""
    steam = "".join(line(f"M{x} 172q-18 -20 0 -38t0 -38", PAPER, 6, opacity=.3, filter="url(#soft)") for x in (300, 328))
    return picture(560, 310, frame(560, 310), clipped(box(16, 16, 528, 278), place(-37, -38, drawn(tea_room(table=False)), size=.62)), glow(280, 170, 190, .6, "halo"),
                   solid(box(16, 226, 528, 68), CLOTH, "fall"), line("M16 280H544", TRIM, 2), steam,
                   place(170, 256, teapot(), size=2.1, filter="url(#low)"),
                   shape(oval(318, 257, 58, 12), IVORY, filter="url(#low)"), place(316, 255, cup(IVORY), size=2.8),
                   *(place(430, 276, place(-36, -110, face(14, suit)), size=.62, turn=suit * 14 - 24, filter="url(#low)") for suit in SUITS),
                   letters(280, 62, 36, "The tea is ready"), corners(560, 310, 34))


BUTTON = tag("path", **{state: f"interface/btn_wide_{state}" for state in ("normal", "hover", "pressed")})

files = {
    "patience/table.png": tea_table(spot(*STOCK, AGAIN), *(spot(*pile) for pile in PILES), *(spot(x, y) for x, y, _ in FANS)),
    "patience/reward.png": reward(),
    "patience/layout.xml": "".join(tag("Group", *(tag("Card", x=x, y=y + STEP * at) for at in range(count))) for x, y, count in FANS),
    "patience.xml": story(
        tag("Background", path="minigames/patience/table"),
        tag("Interface", path=PANEL_PICTURE),
        tag("Cards", tag("SelectedParticles", path="ps/tiles/chosen.ps"), tag("FlopEndParticles", path="ps/tiles/trail.ps", autostop=.1),
            *(tag("card", face=face_file(value, suit), back=BACK_FILE, flop_time=.3, initial_scale=1, selected_scale=1.2)
              for suit in SUITS for value in VALUES)),
        tag("win"), tag("CardsOnTable", path="minigames/patience/layout.xml"),
        tag("DeckCards", deck_x=STOCK[0], deck_y=STOCK[1], deck_width=100, deck_height=120,
            visx1=PILES[0][0], visy1=PILES[0][1], visx2=PILES[1][0], visy2=PILES[1][1]),
        tag("RemovedSfxParticles", path="ps/tiles/trail.ps"),
        tag("leveltime", time=300), digits("items", ITEMS), digits("score", SCORE), tag("shuffles", num=2),
        tag("BackgroundParticles", tag("Particle", path="ps/ftroom/candles.ps")),
        tag("EndPics", tag("picture", path="minigames/patience/reward", x=232, y=24), color="141D3AD8", anim_time=.8),
        tag("loss_button", BUTTON, x=407, y=390)),
}
