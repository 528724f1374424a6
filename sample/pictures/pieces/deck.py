"""Dame Ilka's deck. Each suit has a colour of its own, and a card can be read from its top 26 pixels alone.

game/minigames/deck.py draws all of it once, for every game: name its pictures with `face_file` and BACK_FILE."""
from pieces.look import *
from pieces.things.stuff import dots, mirrored, star

CARD_WIDTH, CARD_HEIGHT = 72, 100
VALUES, SUITS = range(2, 15), range(4)
SUIT_NAMES = ("Hearts", "Diamonds", "Clubs", "Spades")
SUIT_COLOURS = ("#c22a3c", "#d9770c", "#1f7a52", "#22306e")
BACK_FILE, DECK_FILE = "minigames/deck/back.png", "minigames/deck.xml"

_OUTLINE = box(1, 1, CARD_WIDTH - 2, CARD_HEIGHT - 2, 7)
_PIPS = ("M0 10C-4 4 -10 1 -10 -4C-10 -11 -2 -11 0 -5C2 -11 10 -11 10 -4C10 1 4 4 0 10Z",
         "M0 -11Q4 -5 9 0Q4 5 0 11Q-4 5 -9 0Q-4 -5 0 -11Z",
         oval(0, -5.5, 4.9) + oval(-5.4, 2, 4.9) + oval(5.4, 2, 4.9) + "M0 -3Q-1 7 -4 10.5H4Q1 7 0 -3Z",
         "M0 -11C4 -5 10 -2 10 3C10 8 3 9 1 5Q1.5 9 4 11H-4Q-1.5 9 -1 5C-3 9 -10 8 -10 3C-10 -2 -4 -5 0 -11Z")
# How many pips stand in each row of a number card.
_ROWS = {2: (1, 1), 3: (1, 1, 1), 4: (2, 2), 5: (2, 1, 2), 6: (2, 2, 2), 7: (2, 3, 2), 8: (3, 2, 3), 9: (3, 3, 3), 10: (2, 3, 3, 2)}
# 2 to 10, J, Q, K, A as strokes, 17 high: the game's typeface has figures too small and uneven for a card.
_INDEXES = ("M1 4C2 -2 12 -1 11 5C10 9 4 12 1 17H12", "M1 2C6 -3 17 4 5 8C18 9 9 22 1 15", "M9 17V0L0 12H13",
            "M11 0H3L2 8C15 2 15 22 1 16", "M10 0C-2 0 -2 17 6 17C14 17 14 3 1 9", "M0 0H12Q6 8 4 17",
            oval(6, 3.8, 4.4, 3.8) + oval(6, 12.4, 5.4, 4.6), "M2 17C14 17 14 0 6 0C-2 0 -2 14 11 8",
            "M0 3L4 0V17" + oval(16, 8.5, 5.6, 8.5), "M5 0H13M10 0V12C10 19 1 18 1 13", oval(7, 8.5, 7, 8.5) + "M8 12L15 18",
            "M1 0V17M12 0L2 9M5 7L13 17", "M0 17L7 0L14 17M3 12H11")
_SKIN = "#f0c49c"


def face_file(value, suit):
    return f"minigames/deck/{SUIT_NAMES[suit].lower()}_{value}.png"


def pip(suit):
    """22 high, around (0, 0)."""
    return shape(_PIPS[suit], SUIT_COLOURS[suit])


def face(value, suit):
    """Values run from 2 to 14, the ace. The top left corner is at (0, 0)."""
    colour = SUIT_COLOURS[suit]
    middle = _pips(value, suit) if value <= 10 else place(36, 62, (_knave, _queen, _king, _ace)[value - 11](suit))
    inset = box(5, 29, 62, 66, 4)
    return group(_blank("#fff6e0"), shape(inset, mix("#fff6e0", colour, .13)), clipped(inset, middle),
                 line(inset, colour, .9, opacity=.55),
                 place(10, 6.5, line(_INDEXES[value - 2], colour, 3.2)),
                 place(54, 15, pip(suit), size=.95))


def back():
    inset = box(5, 5, 62, 90, 4)
    waves = "".join(f"M{-8 + row % 2 * 6} {row * 7}" + "q6 6 12 0" * 7 for row in range(15))
    lamp = (shape("M-7 -5H7L9 12H-9Z", "url(#flame)") + shape("M0 -17L11 -5H-11ZM-11 12H11v3H-11Z", BRASS)
            + line("M0 -5V12", BRASS, 1) + line(oval(0, -19, 2.4), BRASS, 1.4))
    return group(_blank("#ecd3a0"), shape(inset, "#6b2f45"), clipped(inset, line(waves, "#b0626a", 1)), line(inset, BRASS, 1.4),
                 shape(oval(36, 50, 21, 28), NIGHT), shape(oval(36, 53, 21, 25), "url(#glow)"), line(oval(36, 50, 21, 28), GOLD, 1.6),
                 place(36, 51, lamp))


def card_picture(drawing):
    return picture(CARD_WIDTH, CARD_HEIGHT, drawing)


def _blank(colour):
    return shape(box(0, 0, CARD_WIDTH, CARD_HEIGHT, 8), "#4a3040") + shape(_OUTLINE, colour)


def _pips(value, suit):
    rows = _ROWS[value]
    size, step = {2: (1, 29), 3: (.76, 20), 4: (.64, 15)}[len(rows)]
    return "".join(place(36 + (at - (count - 1) / 2) * (19 if max(rows) == 3 else 27), 62 + (row - (len(rows) - 1) / 2) * step,
                         pip(suit), size=size) for row, count in enumerate(rows) for at in range(count))


def _bust(suit):
    return (solid("M-27 34C-26 18 -14 14 0 14S26 18 27 34Z", SUIT_COLOURS[suit], "side") + shape("M-9 14L0 26L9 14Z", "#fff6e0")
            + shape(box(-4, 8, 8, 10, 3), _SKIN) + shape(oval(0, -1, 11.5, 13.5), _SKIN) + dots(INK, 1.3, (-4.5, -2), (4.5, -2))
            + line("M-3 6q3 2.4 6 0", "#a04a44", 1.2))


def _knave(suit):
    return (shape(oval(0, -3, 13.5, 11), "#9a5a30") + _bust(suit) + shape("M8 -17Q14 -32 26 -28Q22 -18 8 -17Z", GOLD)
            + solid("M-12 -8C-24 -16 -10 -23 2 -22S22 -14 12 -8Q0 -11 -12 -8Z", SUIT_COLOURS[suit], "side"))


def _queen(suit):
    return (shape("M0 -18C-20 -18 -14 4 -20 20H20C14 4 20 -18 0 -18Z", "#4a2c30") + _bust(suit)
            + mirrored(shape("M0 -16Q-4 -6 -12 -4Q-14 -14 0 -16Z", "#4a2c30"), dots(GOLD, 1.8, (-12, 5)))
            + shape("M-10 -14L-12 -23L-5 -19L0 -27L5 -19L12 -23L10 -14Q0 -17 -10 -14Z", "#e0a93c") + dots("#fff", 1.9, (-12, -24), (0, -28), (12, -24)))


def _king(suit):
    return (shape(oval(0, 0, 15, 12), "#a9a4b4") + _bust(suit) + shape("M-12 1Q-6 6 0 3Q6 6 12 1Q13 18 0 26Q-13 18 -12 1Z", "#c9c5d2")
            + line("M-3 8h6", "#a04a44", 1.4) + solid("M-14 -9L-18 -28L-8 -19L0 -30L8 -19L18 -28L14 -9Z", "#e8b23c", "side")
            + dots(SUIT_COLOURS[suit], 2, (-8, -13), (0, -14), (8, -13)))


def _ace(suit):
    return shape(star(16, 31, 24), GOLD, opacity=.55) + place(0, 0, pip(suit), size=2.05)
