"""Tools of the workbench, the lamp keeper and the boatman."""
from pieces.things.stuff import *


def hammer():
    return (rod("M-36 0H26", PINE, 7.5) + solid("M18 18V-4C18 -14 14 -19 8 -24C22 -22 30 -14 30 -4V18Z", STEEL, "side")
            + solid(box(16, 13, 16, 7, 1.5), STEEL, "round"))


def saw():
    teeth = "l-2.5 4l-2.5 -3.7" * 14
    return (solid(f"M-20 -13L50 -3V6{teeth}Z", STEEL, "fall")
            + pierced("M-16 -15L-14 10L-44 16C-40 6 -42 -6 -47 -16ZM-24 -8L-36 -9Q-33 0 -35 8L-24 5Z", "#b0643c") + dots(YELLOW, 1.5, (-19, -7), (-18, 4)))


def pliers():
    half = rod("M2 0C-10 10 -22 13 -36 10", RED, 5.5) + solid("M-4 3C2 -12 16 -9 30 -5L28 -2L12 -2L6 6Z", STEEL, "fall")
    return half + group(half, transform="scale(1 -1)") + ball(3, 0, 3, TIN)


def spanner():
    jaw = "M20 -4C22 -15 36 -14 41 -6H30V5H41C36 14 22 15 20 4Z"
    return solid(box(-22, -4, 44, 8), STEEL, "fall") + mirrored(solid(jaw, STEEL, "fall")) + line("M-15 0H15", dark(STEEL, .25), 2)


def axe():
    return rod("M-42 3Q-10 -3 34 0", PINE, 7) + solid("M18 -8H31V6Q33 16 39 23Q24 30 9 23Q17 16 18 6Z", TIN, "side") + line("M10 23Q24 29 38 23", IVORY, 2)


def screwdriver():
    return rod("M-6 0H30", STEEL, 3.6) + shape("M26 -2L34 -3.4L39 -2V2L34 3.4L26 2Z", STEEL) + solid(box(-36, -6.5, 30, 13, 5), GREEN, "fall") + solid(box(-8, -4, 6, 8), YELLOW, "fall")


def paintbrush():
    return (solid("M-36 -3Q-20 -7 -6 -3L2 -10V10L-6 3Q-20 7 -36 3Z", PINE, "fall") + solid("M10 -10L32 -12V12L10 10Z", "#d9c49c", "fall")
            + shape("M24 -11L33 -12V12L26 11L22 5L26 1L21 -4Z", BLUE) + solid(box(1, -10.5, 10, 21, 1), STEEL, "fall"))


def knife():
    return solid("M-6 -5H38Q28 8 -6 7Z", pale(STEEL, .2), "fall") + solid(box(-36, -5.5, 31, 10, 3), "#8a4a38", "fall") + dots(YELLOW, 1.4, (-28, -.5), (-14, -.5))


def horseshoe():
    return (shape("M-11 -19C-26 2 -14 19 0 19S26 2 11 -19", "none", stroke=STEEL, stroke_width=9) + line("M-17 -20H-8M17 -20H8", TIN, 4)
            + line("M-9 -14C-19 2 -11 15 0 15S19 2 9 -14", dark(STEEL), 1) + mirrored(dots(SOOT, 1.3, (16, -8), (17.5, 2), (13, 12))))


def cog(metal=BRASS):
    return around(10, shape("M-5 -16L-3 -24H3L5 -16Z", dark(metal, .1))) + pierced(oval(0, 0, 18) + oval(0, 0, 6), metal) + line(oval(0, 0, 12), dark(metal), 1.4)


def crank():
    return rod("M-30 14H-6V-14H12", STEEL, 6) + rod("M12 -14H34", RED, 10) + solid(box(-38, 8, 12, 12, 1), TIN, "fall")


def hook():
    return rod(oval(0, 5, 4), STEEL, 2.4) + rod("M0 9V38C0 56 -22 54 -22 36V30", STEEL, 3.6) + shape("M-24 34L-22 21L-15 35Z", STEEL)


def pulley():
    return (rope("M-11 34V74M11 34V66", 3.4) + rod(oval(0, 6, 5.5), TIN, 3) + solid(oval(0, 32, 15, 21), OAK, "ball")
            + solid(box(-3, 10, 6, 44, 2), TIN, "round") + ball(0, 32, 5, YELLOW))


def spade():
    return rod("M0 -30V-104", PINE, 5.5) + rod("M0 -102L-10 -112V-122H10V-112Z", PINE, 4) + solid("M-16 -40H16V-14Q12 -3 0 0Q-12 -3 -16 -14Z", STEEL, "round") + rod("M0 -48V-28", TIN, 6)


def oar(length=150):
    half = length / 2
    return (rod(f"M{-half} 0H{half - 30}", PINE, 5.5) + solid(f"M{half - 56} -2.5Q{half - 36} -10 {half} -9V9Q{half - 36} 10 {half - 56} 2.5Z", PINE, "fall")
            + shape(box(half - 14, -9, 6, 18), RED))


def lifebuoy():
    ring = oval(0, 0, 27)
    return (rope(oval(0, 0, 39), 2.4) + line(ring, IVORY, 17) + shape(ring, "none", stroke=RED, stroke_width=17.5, stroke_dasharray="16 26.4", stroke_dashoffset=-13)
            + line(oval(1, 1.5, 33), NIGHT, 4, opacity=.2) + line(oval(0, 0, 20), NIGHT, 3, opacity=.25))


def small_anchor(metal=TIN):
    return (rod(oval(0, 5, 5), metal, 3) + rod("M0 10V60M-13 19H13M-22 42C-16 66 16 66 22 42", metal, 5)
            + mirrored(solid("M24 33L29 48L14 44Z", metal, "fall")))


def bailer():
    return rod("M12 -18L42 -26", PINE, 7) + solid("M-34 -6L-14 -24H16V-4Q14 0 8 0H-30Z", PINE, "fall") + shape("M-34 -6L-14 -24H16L10 -16H-10Z", dark(OAK))


def glass_float(colour=TEAL):
    return ball(0, -17, 17, colour) + line("M0 -34L-14 -20L0 -6L14 -20ZM-14 -20L-12 -6M14 -20L12 -6M0 -6V0", HEMP, 1.5) + shine("M-10 -24q2 -5 7 -6") + rod(oval(0, -37, 3), HEMP, 2)


def oil_can():
    return (rod("M14 -26C34 -30 34 -6 17 -8", BRASS, 3.4) + solid("M-16 -8L-44 -46L-41 -47L-12 -20Z", YELLOW, "fall")
            + solid("M-20 0L-15 -28Q0 -38 15 -28L20 0Z", RED, "round") + solid(box(-5, -39, 10, 7, 1.5), YELLOW, "round")
            + shape("M0 -25C8 -14 6 -7 0 -7S-8 -14 0 -25Z", PAPER))


def wick():
    """A roll of flat wick, its end burnt."""
    spiral = curve([((2 + t * .42) * math.cos(t * .5 + 1.4) - 8, (2 + t * .42) * math.sin(t * .5 + 1.4)) for t in range(38)])
    return (shape(oval(-8, 0, 17), dark(HEMP)) + line(spiral, IVORY, 3.8) + solid("M-6 12Q12 16 28 4L33 12Q14 24 -6 19Z", IVORY, "fall")
            + line("M-2 16Q14 19 28 9", BLUE, 1.2) + shape("M26 5L33 0L38 8L31 14Z", SOOT) + shape(oval(36, 3, 2), AMBER))


def lantern_cap():
    return (rod(oval(0, -39, 6), YELLOW, 3) + solid("M-29 -5L-7 -28V-33H7V-28L29 -5Z", COPPER, "round") + solid(box(-31, -7, 62, 7, 2), YELLOW, "round")
            + dots(SOOT, 2, (-12, -13), (0, -13), (12, -13), (-5, -21), (5, -21)))


def tin(colour=BLUE):
    return (solid(box(-14, -32, 28, 32, 2), STEEL, "round") + solid(box(-14, -26, 28, 20), colour, "round") + shape(oval(0, -32, 14, 3), pale(STEEL))
            + shape("M-9 -16Q-2 -23 5 -17L9 -20V-12L5 -15Q-2 -9 -9 -16Z", IVORY))
