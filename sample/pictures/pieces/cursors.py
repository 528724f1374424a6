"""Cursors of 32 by 32. They are drawn four times as large; the spot they point at is their middle, (64, 64)."""
from pieces.look import *

DARK, SKIN, CUFF = "#1a1430", "#fdeecb", "#34518c"


def cursor(*parts):
    return picture(32, 32, group(*parts, transform="scale(.25)"))


def hand(fingers, palm, cuff):
    """Fingers are strokes (path, width), the pointing one first; one dark edge runs around the whole hand."""

    def whole(skin, sleeve, edge):
        return group(shape(cuff, sleeve, stroke=sleeve, stroke_width=edge),
                     shape(palm, skin, stroke=skin, stroke_width=edge),
                     *(line(path, skin, width + edge) for path, width in fingers))

    creases = "".join(lines(path, ("#a87a62", width + 3), (SKIN, width - 1)) for path, width in fingers[1:])
    return whole(DARK, DARK, 11) + whole(SKIN, CUFF, 0) + creases + shape(palm, SKIN)


def pointing():
    return hand((("M65 69L78 98", 13), ("M88 88L92 102", 13), ("M101 91L103 104", 12), ("M112 97L112 107", 10),
                 ("M60 98L76 112", 11)),
                "M72 96L114 100C116 110 112 116 108 119H82C76 114 72 108 72 96Z",
                "M82 118H109V127H82Z")


def spark(x, y, size, colour="#ffd98a"):
    return place(x, y, shape("M0 -100L16 -16L100 0L16 16L0 100L-16 16L-100 0L-16 -16Z", colour), size=size / 100)
