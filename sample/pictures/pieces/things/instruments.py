"""What a chart mender measures, reads and writes with."""
from pieces.things.stuff import *


def key(metal=YELLOW):
    return (solid("M14 1h14v13h-4v-5h-5v5h-5Z", metal, "fall") + rod("M-12 0H29", metal, 5)
            + rod(oval(-21, 0, 9, 10), metal, 4.5) + rod("M-8 -4v8", metal, 3))


def spyglass():
    return "".join(solid(box(x, -high / 2, long, high, 1.5), colour, "fall") for x, long, high, colour in (
        (-46, 28, 9, YELLOW), (-49, 5, 12, BRASS), (-22, 26, 13, BRASS), (-23, 4, 15, YELLOW), (2, 40, 18, "#8a4238"),
        (0, 5, 20, YELLOW), (38, 9, 23, YELLOW))) + shape(oval(47, 0, 2.5, 10), "#a8d0e8") + shine("M-42 -2H-25M-16 -4H-3M8 -6H35", 1.4)


def compass():
    return (rod(oval(0, -25, 5), BRASS, 2.5) + dial(22) + place(0, 0, shape(star(4, 13, 3), TIN), turn=45)
            + place(0, 0, shape("M0 -17L4.5 0H-4.5Z", RED), shape("M0 17L4.5 0H-4.5Z", dark(BLUE)), turn=20)
            + shape(star(4, 16, 2), SOOT, opacity=.4) + ball(0, 0, 2.4, BRASS))


def hourglass():
    glass = "M-12 -50C-13 -36 -2 -32 -2 -28S-13 -20 -12 -6H12C13 -20 2 -24 2 -28S13 -36 12 -50Z"
    return (shape(glass, "#c4dcec", opacity=.6) + shape("M-9 -39H9L1 -29V-14L12 -6H-12L-1 -14V-29Z", YELLOW)
            + shine("M-8 -47q0 6 3 9", 1.4) + rod("M-15 -50V-6M15 -50V-6", OAK, 3.4)
            + solid(box(-19, -56, 38, 7, 2), OAK, "round") + solid(box(-19, -7, 38, 7, 2), OAK, "round"))


def sextant():
    return (rod("M0 4L-29 56M0 4L29 56M-17 35H17", BRASS, 4) + rod("M-35 53Q0 76 35 53", YELLOW, 8)
            + shape("M-33 54Q0 75 33 54", "none", stroke=SOOT, stroke_width=4, stroke_dasharray=".8 3.4")
            + rod("M0 4L10 70", STEEL, 4) + solid(box(4, 18, 30, 8, 2), "#54404a", "fall")
            + solid(box(30, 16, 6, 12, 1), YELLOW, "fall") + solid(box(-22, 15, 8, 13, 1), "#a8d0e8", "fall") + ball(0, 5, 6, YELLOW))


def pocket_watch():
    chain = shape("M0 -26C14 -42 36 -26 28 -6S34 16 40 16", "none", stroke=STEEL, stroke_width=2.6, stroke_dasharray="3 1.2")
    return (chain + rod(oval(0, -24, 4), STEEL, 2) + solid(box(-3, -22, 6, 6), STEEL, "round") + dial(18, STEEL)
            + line("M0 -11V0L7 4", SOOT, 1.7))


def spectacles():
    return mirrored(rod("M25 -2L31 -17q1 -5 -5 -4", YELLOW, 2), shape(oval(14, 0, 10.5), "#c4dcec", opacity=.55),
                    rod(oval(14, 0, 10.5), YELLOW, 2.6), rod("M0 -4q2 0 4 2", YELLOW, 2.4)) + shine("M-20 -1q1 -5 5 -6M8 -1q1 -5 5 -6", 1.4)


def ruler():
    marks = "".join(f"M{x} -6v{7 if x % 20 == 0 else 4}" for x in range(-40, 41, 5))
    return solid(box(-44, -7, 88, 14, 1), PINE, "side") + line(marks, SOOT, .9)


def set_square():
    marks = "".join(f"M{x} 21v-4" for x in range(-20, 26, 5))
    return pierced("M-26 22V-30L34 22ZM-15 11H5L-15 -7Z", PINE, "side") + line(marks, SOOT, .9)


def pencil(colour=RED):
    return (shape("M22 -4L37 0L22 4Z", "#f0d0a0") + shape("M32 -1.5L38 0L32 1.5Z", SOOT)
            + solid(box(-34, -4, 57, 8, 1), colour, "fall") + solid(box(-36, -4, 7, 8, 1), YELLOW, "fall") + shine("M-27 -1.5H20", 1))


def scissors():
    half = solid("M-10 5L4 -4L36 -12C26 -2 10 3 -8 9Z", STEEL, "fall") + rod(oval(-18, 11, 10, 7), TIN, 3.6)
    return half + group(half, transform="scale(1 -1)") + ball(1, 0, 2.2, BRASS)


def letter():
    return (solid(box(-25, -16, 50, 32, 1.5), IVORY, "side") + line("M-24 15L-6 0M24 15L6 0M-24 -15L0 4L24 -15", "#a08a78", 1.2)
            + ball(0, 3, 6, RED))


def stamp():
    return (solid("M-4 -14C-2 -24 -11 -26 -10 -35C-8 -45 8 -45 10 -35C11 -26 2 -24 4 -14Z", "#a04c3c", "round")
            + solid(box(-16, -15, 32, 11, 2), PINE, "round") + shape(box(-14, -4, 28, 4), dark(RED)))


def bell():
    return (ball(2, -2, 4, dark(BRASS)) + rod("M0 -34V-52", "#8a4a38", 6) + ball(0, -54, 5, "#8a4a38")
            + solid("M-20 -3C-11 -12 -16 -35 0 -35S11 -12 20 -3Q0 1 -20 -3Z", YELLOW, "round") + line("M-15 -10Q0 -7 15 -10", dark(BRASS), 1.2))


def alarm_clock():
    return mirrored(rod("M10 -8L16 -1", BRASS, 4), place(13, -43, solid("M-9 3C-9 -9 9 -9 9 3Z", YELLOW, "round"), turn=32)) + place(
        0, -23, dial(20, RED), line("M-7 -6L0 0L9 -9", SOOT, 1.8))


def whistle():
    return (rod(oval(-19, -4, 4), BRASS, 2) + solid("M-6 -11H26V-3L8 -1A12 12 0 1 1 -6 -11Z", STEEL, "fall")
            + line(oval(-4, 1, 7), dark(STEEL), 1) + shape(box(3, -11, 6, 4), SOOT))


def thermometer():
    return (solid(box(-9, -2, 18, 70, 6), IVORY, "side") + line("M0 10V54", TIN, 3) + line("M0 30V56", RED, 3) + ball(0, 58, 5, RED)
            + line("".join(f"M3 {y}h3M-3 {y}h-3" for y in range(12, 52, 6)), SOOT, .8) + place(0, 3, nail()))


def notebook(colour=GREEN):
    return (shape("M4 20v12l3 -3l3 3v-12Z", RED) + shape(box(-16, -21, 36, 46, 2), IVORY) + solid(box(-19, -24, 37, 46, 2), colour, "side")
            + shape(box(-19, -24, 6, 46, 2), dark(colour)) + shape(box(-8, -14, 20, 11, 1), PAPER) + line("M-5 -10h14M-5 -7h9", SOOT, .8))


def plan():
    """The ninth lantern, drawn in white on blue."""
    drawing = "M-20 -14L-8 -25L4 -14ZM-16 -14L-18 8H2L0 -14M-8 -14V8M-10 8V26H-6V8M14 -24V26M11 -24h6M11 26h6M22 -14h13M22 -8h10M22 -2h13"
    return (solid("M-40 -31H40V22L31 31H-40Z", "#5276b4", "side") + shape("M40 22H31V31Z", "#b8cbe8")
            + line(drawing, IVORY, 1.3) + line(oval(28, 12, 6), IVORY, 1))
