"""Oswin's oilskin: what he wears in dialogs, and the corner that is torn off it."""
from pieces.things.stuff import *

OILSKIN, EDGING, FOLD, GLOSS, LINING = "#3c64a0", "#4b78b6", "#18244e", "#a9cdf0", "#b8a88c"


def toggle():
    """On its cord, across the coat's front."""
    return line("M-18 0H14", FOLD, 2.5) + place(0, 0, solid(box(-3.5, -11, 7, 22, 3), "#c99a66", "round"), turn=14)


def torn_corner():
    """From the foot of the coat, 260 across, with tar on it."""
    luck, ways = chance(7), ((128, 52), (112, 18), (90, -6), (82, -42), (44, -34), (14, -66), (-24, -50), (-56, -84), (-92, -72), (-122, -92))
    torn = [(x + (to_x - x) * step / 5 + luck.uniform(-4, 4), y + (to_y - y) * step / 5 + luck.uniform(-4, 4))
            for (x, y), (to_x, to_y) in zip(ways, ways[1:]) for step in range(5)]
    outline = "M-124 -92Q-134 -10 -128 70Q0 96 128 52" + polygon(torn).replace("M", "L")
    folds = "M-70 -90Q-78 0 -60 90M6 -70Q-8 0 16 90M88 -40Q70 10 92 80"
    tar = "M-10 -20C2 -32 34 -30 44 -18C62 -16 64 2 50 6C46 10 47 24 42 26C36 26 38 12 33 10C24 14 14 12 8 8C4 12 4 18 0 18C-5 18 -3 8 -8 4C-24 0 -24 -14 -10 -20Z"
    return group(blur("crease", 7), place(3, -5, shape(outline, LINING)), shape(outline, OILSKIN),
                 clipped(outline, *(place(at, 0, line(folds, colour, 22, opacity=.5, filter="url(#crease)")) for at, colour in ((0, FOLD), (24, GLOSS))),
                         line("M-128 -92Q-136 -10 -130 70Q0 98 130 54", EDGING, 32),
                         shape("M-111 -92Q-117 -10 -112 54Q0 78 128 36", "none", stroke=PAPER, stroke_width=2.2, stroke_dasharray="9 6", opacity=.85)),
                 place(-92, -14, toggle(), size=2),
                 shape(tar, SOOT) + dots(SOOT, 4.4, (-34, 8), (70, -8), (22, 34)) + dots(SOOT, 2.6, (60, 18), (-20, 26)) + shine("M-8 -12Q4 -22 20 -21", 3.4))
