"""Boats, their keels' middle at (0, 0) on the water."""
from pieces.people import *


def hull(length, height, colour):
    """A clinker-built hull seen from the side, its bow to the right."""
    half = length / 2

    def plank(part):
        """The upper edge of a plank, `part` of the way down the side."""
        return (f"M{-half * (1 - part * .12)} {-height * (1 - part)}C{-half * .5} {-height * (.62 - part * .7)} "
                f"{half * .4} {-height * (.62 - part * .7)} {half * (1.06 - part * .3)} {-height * (1.25 - part)}")

    outline = (f"{plank(0)}C{half * .96} {-height * .5} {half * .8} 0 {half * .62} 0H{-half * .8}"
               f"C{-half * .92} 0 {-half} {-height * .5} {-half} {-height}Z")
    seams = "".join(plank(part) for part in (.2, .38, .56, .74))
    return group(shape(outline, colour),
                 clipped(outline, line(seams, NIGHT, max(.6, height * .025), opacity=.55)),
                 shape(outline, "url(#fall)"),
                 place(0, height * .09, line(plank(0), NIGHT, height * .03, opacity=.35)),
                 line(plank(0), mix(colour, PAPER, .45), height * .07))


def smack(colour="#35406e", sail="#8a5560"):
    """A fishing smack at anchor with its sail furled; 200 long, its mast 190 high."""
    rng = chance(3)
    net = "".join(
        line(f"M{x} -28q{rng.uniform(4, 9)} {rng.uniform(10, 18)} {rng.uniform(12, 20)} 3", "#8f86a8", .9, opacity=.7)
        for x in range(-76, -40, 5))
    return group(
        line("M14 -22V-186", "#3b2c3c", 4.6),
        line("M15 -22V-186", "#a0705a", 1.2, opacity=.6),
        line("M14 -184L108 -44M14 -184L-92 -34M14 -150L-60 -30M14 -150L70 -28", "#14172e", 1),
        line("M16 -54L-88 -66", "#3b2c3c", 4),
        line("M18 -60L-70 -124", "#3b2c3c", 3),
        solid("M14 -58C-10 -72 -50 -76 -84 -70C-90 -64 -86 -58 -80 -60C-50 -58 -10 -48 14 -50Z", sail, "fall"),
        "".join(
            line(f"M{x} {-73 + abs(x + 40) * .08}q-3 8 0 {17 - abs(x + 40) * .06}", "#e6cba0", 1.4)
            for x in range(-76, 10, 14)),
        solid(box(-48, -46, 40, 24, 3), "#5d4a62", "side"),
        solid(box(-52, -49, 48, 5, 1), "#3b2c3c", "side"),
        shape(box(-40, -41, 8, 9, 1), GOLD),
        shape(box(-24, -41, 8, 9, 1), AMBER),
        hull(200, 34, colour),
        net,
        shape(oval(78, -24, 3), "#c9a36a"),
        solid("M14 -186L38 -181L14 -176Z", "#b4484a", "side"))


def ferry():
    """Old Oswin rows by night, a lantern far too bright for his boat in its bow; 120 long."""
    return group(place(-8, 2, oswin()),
                 hull(120, 17, "#4a3a50"),
                 lines("M12 -17.6L-40 0", ("#6d4f44", 2.8), ("#a98467", 2.2)),
                 solid("M-36 .4L-55 9.4C-60 11 -62 6.6 -58 4.6L-39.2 -2.6Q-36 -3.4 -36 .4Z", "#a98467", "fall"),
                 place(-8, 2, oswin_arm()),
                 line("M46 -18V-46H55", "#2b2231", 2),
                 place(55, -46, hand_lantern(), size=.2))
