"""The second picture: the harbour from the sea. Its middle is left to the logo, the water below it to the name."""
from pieces.boats import *
from pieces.harbour import *

HORIZON = 446


def mole(x, width, lamps, dark=None):
    """A harbour wall from the side, with its lanterns; the one numbered `dark` is out."""
    parts = [solid(box(x, HORIZON - 9, width, 11, 1), "#3b3a62", "fall")]
    for number in range(lamps):
        at = x + (number + .5) * width / lamps
        parts.append(place(at, HORIZON - 8, lantern(number != dark), size=.44))
        if number != dark:
            parts.append(glow(at, HORIZON - 43, 44, .9))
    return "".join(parts)


land = (hills(HORIZON, 150, "#6b5a80", 4) + hills(HORIZON, 84, "#574e7a", 15)
        + town(-60, 330, HORIZON, 1.25, seed=5, rise=92)
        + town(760, 1090, HORIZON, 1.15, seed=11, rise=66, church=False) + mole(300, 130, 4, dark=3)
        + mole(664, 170, 5) + place(690, HORIZON - 8, lighthouse(120)))

svg = scene(sky(HORIZON),
            glow(520, HORIZON - 10, 330, .75, "halo"),
            land,
            mist(376, 100),
            sea(HORIZON, land),
            mist(424, 90, strength=.5),
            gleam(520, HORIZON, 190, 300),
            afloat(168, 690, smack(), size=1.5),
            afloat(850, 622, ferry(), size=1.1),
            glow(911, 582, 110, .95),
            gleam(911, 628, 50, 100))
