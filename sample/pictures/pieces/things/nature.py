"""Small animals, what the tide leaves, and things to eat."""
from pieces.things.stuff import *


def starfish(colour="#e08050"):
    return (shape(star(5, 23, 8), colour, stroke=colour, stroke_width=5, stroke_linejoin="round") + shape(star(5, 25, 10), "url(#ball)", opacity=.6)
            + around(5, dots(PAPER, 1.2, (0, -5), (0, -11), (0, -17))))


def scallop(colour="#f0c0a8"):
    ribs = "".join(f"M0 15L{x} {y}" for x, y in ((-17, -6), (-11, -13), (-4, -16), (4, -16), (11, -13), (17, -6)))
    return (solid("M-10 19L-8 10H8L10 19Z", colour, "fall")
            + solid("M0 18L-21 1q-3 -6 3 -8q0 -7 7 -7q2 -5 7 -3q4 -3 8 0q5 -2 7 3q7 0 7 7q6 2 3 8Z", colour, "ball") + line(ribs, dark(colour, .3), 1.1))


def seahorse(colour="#e0a850"):
    return (shape("M8 -6L20 -10L19 6L8 6Z", pale(colour)) + rod("M3 8C-4 18 6 22 4 29C1 37 -10 33 -7 26q3 -3 5 0", colour, 5)
            + solid("M-20 -20L-8 -27C-4 -36 10 -34 10 -22C10 -14 8 -12 11 -2C12 8 6 14 1 16C-14 8 -12 -8 -2 -16L-7 -19L-19 -15Z", colour, "round")
            + shape("M-3 -31l2 -7l4 5l5 -4l0 6l6 0l-4 6Z", colour) + dots(SOOT, 1.6, (-2, -25)) + line("M-7 -5h8M-8 0h9M-6 5h8", dark(colour), 1))


def feather(colour=IVORY):
    return (solid("M-22 1C-14 -12 6 -12 14 -10L12 -6L19 -9Q30 -8 36 -3C28 6 14 10 2 9L5 5L-3 9Q-16 9 -22 1Z", colour, "fall")
            + line("M-36 4Q-4 -2 32 -3", dark(colour, .35), 1.5) + line("M-12 0l7 -8M0 -1l7 -7M-12 1l6 6M10 -1l7 6", dark(colour, .25), .7))


def butterfly(colour="#e89048"):
    return mirrored(solid("M1 0C10 0 20 6 16 15C10 22 2 12 1 4Z", dark(colour, .15), "side"), solid("M1 -2C6 -20 26 -22 24 -10C22 -2 12 2 1 2Z", colour, "side"),
                    dots(IVORY, 2.6, (17, -11), (11, 11)), line("M0 -8Q2 -16 6 -19", SOOT, 1)) + line("M0 -8V11", SOOT, 3.6)


def mouse(colour="#b0a4ac"):
    return (line("M16 -4C34 0 38 -10 30 -18", "#e0a0a0", 2) + solid("M-27 -6C-20 -16 -14 -17 -9 -17C4 -28 22 -18 20 -1H-12Z", colour, "ball")
            + ball(-10, -20, 6.5, colour) + dots("#e8a8a8", 4, (-10, -20)) + dots(SOOT, 1.5, (-18, -10)) + dots("#e08890", 2, (-27, -6))
            + line("M-12 0h-5M10 0h-7", "#e0a0a0", 2) + line("M-24 -6l-5 6M-24 -7l-6 -6", IVORY, .6))


def spider(thread=40, colour="#9a7464"):
    legs = "M2 -2L12 -14L15 -24M3 0L17 -6L23 -13M3 3L17 5L22 14M2 5L11 13L12 23"
    return line(f"M0 0V{thread}", IVORY, .8, opacity=.6) + place(
        0, thread, mirrored(line(legs, colour, 2)), solid(oval(0, -6, 7.5, 10), colour, "ball"), ball(0, 6, 5, colour), line("M0 -12v9M-3 -8h6", PAPER, 1.2))


def snail():
    spiral = curve([(4 + t * .5 * math.cos(t * .55), -19 + t * .5 * math.sin(t * .55)) for t in range(26)])
    return (line("M-21 -18L-27 -29M-19 -18L-17 -30", "#c9b890", 1.6) + dots(SOOT, 1.5, (-27, -29), (-17, -30))
            + solid("M28 0H-16C-26 -2 -27 -20 -20 -20C-14 -20 -16 -9 -8 -8H14Z", "#c9b890", "fall") + ball(4, -19, 15, COPPER) + line(spiral, dark(COPPER, .55), 1.6))


def owl(blink=False, colour="#b08a64"):
    eye = line("M3 -43q5 4 10 0", SOOT, 1.6) if blink else dots(YELLOW, 5, (8, -43)) + dots(SOOT, 2.8, (8, -43))
    return (solid("M-17 -60L-8 -54H8L17 -60C20 -48 18 -42 19 -34C24 -16 14 -2 0 -2S-24 -16 -19 -34C-18 -42 -20 -48 -17 -60Z", colour, "round")
            + shape(oval(0, -19, 11, 15), pale(colour)) + line("M-6 -26l2 3l2 -3M2 -26l2 3l2 -3M-2 -19l2 3l2 -3M-6 -13l2 3l2 -3M2 -13l2 3l2 -3", dark(colour), 1)
            + mirrored(dots(PAPER, 8.5, (8, -43)), eye, line("M4 -3v3M8 -3v3", YELLOW, 2)) + shape("M-2.5 -40H2.5L0 -32Z", COPPER))


def bat(colour="#7a6488"):
    return mirrored(solid("M3 -2Q14 -16 36 -10Q28 -4 29 5Q21 0 17 9Q10 3 3 10Z", colour, "fall"), line("M14 -9L17 7M14 -9L28 3", dark(colour), 1),
                    shape("M1 -9L6 -17L6 -6Z", colour)) + solid(oval(0, 1, 6, 12), colour, "ball") + dots(YELLOW, 1.2, (-2.4, -5), (2.4, -5))


def frog():
    return (mirrored(solid(oval(17, -10, 7, 10), dark(GREEN, .15), "ball"), line("M14 -1H27", GREEN, 3)) + solid(oval(0, -16, 17, 15), GREEN, "ball")
            + shape(oval(0, -9, 9, 8), "#c4d490") + line("M-11 -22Q0 -15 11 -22", SOOT, 1.2)
            + mirrored(ball(9, -30, 6, GREEN), dots(PAPER, 3.8, (9, -31)), dots(SOOT, 2, (9, -31)), rod("M10 -12L8 -1h-4", GREEN, 3.6)))


def apple(colour=RED):
    return (line("M0 -28q0 -7 3 -10", "#5a3a30", 2) + shape("M2 -33Q10 -43 18 -37Q11 -29 2 -33Z", GREEN)
            + solid("M0 -29C-22 -38 -22 -2 -6 0Q0 -2 6 0C22 -2 22 -38 0 -29Z", colour, "ball"))


def pear():
    return (line("M0 -40q0 -6 4 -9", "#5a3a30", 2) + shape("M1 -43Q-8 -52 -15 -45Q-7 -39 1 -43Z", GREEN)
            + solid("M0 -42C-9 -42 -6 -30 -12 -23C-21 -10 -12 0 0 0S21 -10 12 -23C6 -30 9 -42 0 -42Z", "#bcc45c", "ball"))


def lemon():
    return solid("M-22 -14L-18 -17C-12 -31 12 -31 18 -17L23 -14L18 -10C12 3 -12 3 -18 -10Z", "#f4dc50", "ball") + shape("M-20 -16Q-24 -30 -10 -33Q-10 -22 -20 -16Z", GREEN)


def cheese():
    return (solid("M-26 -16L24 -22V0H-26Z", YELLOW, "side") + shape("M-26 -16L8 -34Q20 -31 24 -22Z", pale(YELLOW))
            + dots(dark(YELLOW, .3), 3.6, (-14, -8), (12, -12)) + dots(dark(YELLOW, .3), 2.2, (-2, -12), (2, -4), (19, -4), (6, -26)))


def bread():
    return solid("M-30 0C-38 -32 38 -32 30 0Z", "#cf9450", "ball") + line("M-18 -11l7 -8M-4 -12l7 -9M10 -11l7 -8", PAPER, 3)


def carrot():
    return (line("M18 0L36 -9M18 0L38 0M18 0L34 9", GREEN, 3.4) + solid("M-34 1Q-6 -7 16 -8C24 -6 24 6 16 8Q-6 7 -34 1Z", "#ec8a3c", "fall")
            + line("M8 -7v6M-2 6v-5M-11 -3v4", dark(COPPER), 1))


def mushroom():
    return solid("M-5 -20L-8 0H8L5 -20Z", IVORY, "round") + solid("M-20 -18C-18 -42 18 -42 20 -18Z", RED, "ball") + dots(IVORY, 2.6, (-10, -24), (0, -30), (10, -24))


def bone():
    return solid("M-18 -4H18C20 -16 36 -10 28 0C36 10 20 16 18 4H-18C-20 16 -36 10 -28 0C-36 -10 -20 -16 -18 -4Z", IVORY, "fall")


def fishbone():
    ribs = "".join(f"M{x + 4} {-h}Q{x - 3} 0 {x + 4} {h}" for x, h in ((-10, 11), (-3, 11), (4, 9), (11, 7)))
    return line("M-16 0H22" + ribs, IVORY, 2) + solid("M-15 -11Q-28 -9 -34 0Q-28 9 -15 11ZM20 0L33 -10L30 0L33 10Z", IVORY, "fall") + dots(SOOT, 2.2, (-23, -2))


def nest():
    twigs = "M-26 -16Q0 -4 27 -17M-28 -11Q0 0 24 -9M-20 -5Q4 -12 30 -12M-30 -17Q-4 -8 18 -3"
    return ("".join(solid(oval(x, y, 7, 9), "#bcd8d8", "ball") for x, y in ((0, -23), (-11, -19), (11, -19)))
            + solid("M-26 -17Q0 -10 26 -17C24 5 -24 5 -26 -17Z", OAK, "fall") + line(twigs, HEMP, 1.4))
