"""Shown while a place is made ready: 640 by 400, for the middle of the screen; a text fits into (40, 292, 560, 84)."""
from pieces.boats import *
from pieces.harbour import *
from pieces.panels import *

HORIZON = 380
lamps = "".join(
    place(x, HORIZON - 4, lantern(), size=.62) + glow(x, HORIZON - 53, 58, .9) for x in range(560, 1000, 62))
land = (hills(HORIZON, 110, "#6b5a80", 4) + hills(HORIZON, 60, "#574e7a", 15)
        + town(-40, 300, HORIZON, 1, seed=5, rise=60) + solid(box(530, HORIZON - 6, 500, 8, 1), "#3b3a62") + lamps)
view = (sky(HORIZON),
        land,
        mist(310, 90),
        sea(HORIZON, land),
        gleam(430, HORIZON, 120, 190),
        afloat(300, 500, smack(), size=1.15))

svg = picture(640, 400,
              frame(640, 400),
              shape(box(17, 17, 606, 366), PAGE, filter="url(#paper)"),
              clipped(box(17, 17, 606, 256, 2), place(12, -70, *view, size=.6)),
              line(box(17, 17, 606, 256, 2), "#5b3b45", 2),
              line("M17 276H623", "#c99a4e", 3),
              corners(640, 400, 34))
