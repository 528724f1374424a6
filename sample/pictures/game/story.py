"""Round pictures of what the people talk about."""
from pieces.harbour import lantern
from pieces.look import *


def roundel(*parts):
    return picture(240, 240, clipped(oval(120, 120, 112), *parts), lines(oval(120, 120, 112), ("#2a1c2a", 11), (BRASS, 7), (PAPER, 1.5)))


def dusk():
    return (gradient("dusk", (0, "#3a4a78", 1), (.45, "#5b5479", 1), (.72, AMBER, 1), (.725, "#3a4a78", 1), (1, NIGHT, 1))
            + shape(box(0, 0, 240, 240), "url(#dusk)"))


def note():
    rows = (f'<text y="{y}" text-anchor="middle" font-family="EB Garamond" font-style="italic" font-size="27" fill="{INK}">{words}</text>'
            for y, words in ((-2, "Boat adrift,"), (28, "back soon.")))
    return place(120, 122, shape("M-76 -56L74 -58L77 50L40 55L22 49L-8 57L-74 52Z", PAPER, filter="url(#low)"), *rows,
                 ball(0, -44, 5, IRON), turn=-7)


files = {"story/dark_lantern.png": roundel(dusk(), place(44, 260, lantern(), size=1.5), place(198, 240, lantern(), size=1.2),
                                           place(120, 330, lantern(lit=False), size=2.9)),
         "story/note.png": roundel(shape(box(-10, -10, 260, 260), "#5a3b3e", filter="url(#upright)"), glow(120, 110, 150, .5), note())}
