"""Crockery, clothes and whatever else collects in a home."""
from pieces.things.stuff import *


def teapot(colour=IVORY):
    return (rod("M18 -29C38 -34 36 -8 18 -9", colour, 4.5) + solid("M-18 -8C-32 -10 -28 -26 -38 -33H-30C-24 -28 -25 -22 -17 -22Z", colour, "fall")
            + ball(0, -41, 3.6, BLUE) + solid("M-12 0C-28 -8 -26 -32 -10 -35Q0 -43 10 -35C26 -32 28 -8 12 0Z", colour, "ball")
            + line("M-13 -33Q0 -29 13 -33", BLUE, 2) + place(0, -16, around(6, shape(oval(0, -5, 2, 3.4), BLUE))))


def kettle():
    return (rod("M-15 -32C-20 -62 20 -62 15 -32", "#54404a", 4) + solid("M-22 -8L-39 -34L-33 -36L-18 -22Z", COPPER, "fall") + ball(0, -39, 4, SOOT)
            + solid("M-25 0C-28 -22 -18 -36 0 -36S28 -22 25 0Z", COPPER, "round") + line("M-14 -31Q0 -27 14 -31", dark(COPPER), 1.4))


def jug(colour=TEAL):
    return (rod("M10 -42C30 -44 28 -18 14 -16", colour, 4.5)
            + solid("M-11 0C-24 -14 -16 -28 -10 -36C-10 -42 -14 -47 -19 -51L12 -49C8 -42 9 -38 11 -34C18 -26 22 -12 11 0Z", colour, "round")
            + line("M-16 -20Q0 -15 16 -20", IVORY, 3))


def bottle(colour=GREEN):
    return (solid(box(-3.5, -66, 7, 8, 1), PINE, "round") + solid("M-11 0V-32C-11 -42 -4.5 -42 -4.5 -50V-60H4.5V-50C4.5 -42 11 -42 11 -32V0Z", colour, "round")
            + solid(box(-11, -27, 22, 16), PAPER, "round") + shine("M-7 -32q0 -5 4 -9", 1.4))


def spoon():
    return (solid("M-10 -1.5L28 -4.5C36 -4 36 4 28 4.5L-10 1.5Z", STEEL, "fall") + solid(oval(-21, 0, 13, 9), STEEL, "rise")
            + shine("M-29 2q6 6 14 2", 1.4))


def fork():
    return (solid("M-22 -7C-12 -7 -12 -2 -6 -1.5L28 -4.5C36 -4 36 4 28 4.5L-6 1.5C-12 2 -12 7 -22 7Z", STEEL, "fall")
            + line("M-21 -6H-36M-21 -2H-37M-21 2H-37M-21 6H-36", STEEL, 2))


def pan():
    return (rod("M0 8V40", OAK, 7) + rod(oval(0, 3, 3.5), TIN, 2) + solid(oval(0, 60, 25), COPPER, "fall")
            + solid(oval(0, 60, 20), dark(COPPER, .2), "rise") + shine("M-14 66q5 10 16 10", 1.4))


def ladle():
    return rod("M-5 6C-5 -3 3 -3 3 6V56", STEEL, 3.6) + solid("M-24 54H5C5 74 -24 74 -24 54Z", STEEL, "round") + shape(oval(-9.5, 54, 14.5, 3.5), dark(STEEL))


def funnel():
    return (rod(oval(22, -40, 4), TIN, 2) + solid("M-20 -44L-4 -20L-2 0H2L4 -20L20 -44Z", STEEL, "round")
            + shape(oval(0, -44, 20, 5), dark(TIN)) + line(oval(0, -44, 20, 5), pale(STEEL), 1.4))


def comb(colour="#dca060"):
    return line("".join(f"M{x} -2V10" for x in range(-26, 27, 4)), colour, 2.2) + solid("M-28 10V-6Q0 -15 28 -6V10H25V-1H-25V10Z", colour, "fall")


def hand_mirror():
    return (rod("M0 8V36", BRASS, 6) + ball(0, 37, 4.5, BRASS) + solid(oval(0, -12, 18, 22), YELLOW, "ball")
            + solid(oval(0, -12, 13.5, 17.5), "#b4d0e8", "side") + shine("M-8 -12L2 -24M-6 -4L8 -20"))


def pipe():
    return (rod("M-32 -24C-18 -26 -14 -10 0 -6", "#54404a", 4.5) + rod("M-6 -9Q2 -4 12 -6", "#b0643c", 8) + rod("M-7 -12l-3 6", YELLOW, 2.5)
            + solid("M8 -28H28C31 -10 26 0 17 0S6 -12 8 -28Z", "#b0643c", "round") + shape(oval(18, -28, 10, 3), SOOT))


def boot(colour="#a0643c"):
    return (solid("M-20 -56H6C4 -40 4 -30 7 -23C14 -17 30 -18 30 -5H-20C-23 -16 -17 -30 -20 -56Z", colour, "round")
            + solid(box(-22, -58, 30, 10, 2), pale(colour, .25), "round") + shape("M-21 -6H31V-1H2L-7 -3V0H-21Z", "#3d2c33")
            + line("M4 -42h-7M4 -36h-7M5 -30l-7 1M8 -24l-6 3", PAPER, 1.3))


def umbrella(colour=TEAL):
    return (rod("M-13 12C-13 -3 0 -3 0 12V104", OAK, 4) + solid("M0 26L-12 34L-2 96H2L12 34Z", colour, "round")
            + line("M-5 32L0 92M5 32L0 92", dark(colour), 1) + line("M-8 56L8 53", YELLOW, 2.5))


def top_hat():
    return (solid(oval(0, -5, 29, 6), "#5a5478", "fall") + solid("M-17 -7L-20 -42H20L17 -7Q0 -1 -17 -7Z", "#5a5478", "round")
            + shape(oval(0, -42, 20, 4), "#746e94") + solid("M-17 -7L-18 -16Q0 -11 18 -16L17 -7Q0 -1 -17 -7Z", RED, "round"))


def sou_wester():
    return (solid("M-32 36C-22 28 -20 26 -19 20C-18 -4 18 -4 19 20C22 28 32 34 38 44C16 46 -12 34 -32 36Z", YELLOW, "ball")
            + line("M-19 22Q0 22 20 26M0 3V22", dark(YELLOW), 1.3) + line("M-14 36Q-4 60 10 42", HEMP, 1.5))


def mitten(colour=RED):
    return (solid("M-11 10L-14 34C-16 58 14 58 14 36C26 34 28 20 22 20C18 20 16 24 13 24L11 10Z", colour, "ball")
            + solid(box(-13, 0, 26, 12, 3), IVORY, "round") + place(-1, 34, around(6, line("M0 0V-7", IVORY, 1.5))))


def sock(colour=BLUE):
    outline = "M-10 0H11V34C11 42 6 46 -2 51L-14 58C-26 62 -30 48 -21 44L-10 35Z"
    return shape(outline, IVORY) + clipped(outline, line("M-12 3H12M-12 14H12M-12 25H12M12 36l-4 10M-26 46l8 14", colour, 6)) + shape(outline, "url(#round)")


def padlock():
    return (rod("M-10 -24V-33C-10 -48 10 -48 10 -33V-24", STEEL, 5) + solid(box(-17, -27, 34, 27, 5), YELLOW, "round")
            + dots(SOOT, 3.4, (0, -16)) + line("M0 -15V-7", SOOT, 2.6))


def spool(colour=RED, needle=True):
    return (solid(box(-11, -32, 22, 28), colour, "round") + line("".join(f"M-11 {y}l22 2" for y in range(-30, -6, 4)), dark(colour), .7)
            + solid(box(-15, -37, 30, 6, 2), PINE, "round") + solid(box(-15, -6, 30, 6, 2), PINE, "round")
            + line("M11 -14C24 -14 14 -1 28 -2", colour, 1.4) + (line("M-19 -42L8 -12", pale(STEEL), 1.6) if needle else ""))


def yarn(colour="#9a6ab4"):
    strands = "M-18 -24Q0 -36 14 -30M-19 -16Q0 -30 18 -24M-15 -8Q2 -22 19 -17M-2 -16Q2 -6 0 0M5 -18Q10 -8 8 -2M12 -18Q16 -12 14 -6"
    return (rod("M-24 -46L18 -4M20 -48L-10 -10", STEEL, 2.4) + ball(0, -19, 19, colour) + line(strands, dark(colour), 1.2)
            + line("M10 -2C22 2 24 -6 34 -1", colour, 2))


def button(colour=TEAL):
    return ball(0, 0, 13, colour) + line(oval(0, 0, 9.5), dark(colour), 1.2) + dots(SOOT, 1.7, (-3, -3), (3, -3), (-3, 3), (3, 3))


def coin():
    return shape(oval(1, 1.5, 13), dark(YELLOW)) + solid(oval(0, 0, 13), YELLOW, "side") + line(oval(0, 0, 10), dark(YELLOW, .25), 1) + shape(star(5, 7, 3), dark(YELLOW, .3))


def matchbox():
    matches = "".join(line(f"M4 {y}H22", PAPER, 2.4) + shape(oval(23, y, 3, 2.2), RED) for y in (-7, -2, 3, 8))
    return (shape(box(0, -11, 29, 23, 1), dark(PINE)) + matches + solid(box(-26, -13, 36, 27, 1.5), YELLOW, "side") + shape(box(-26, 10, 36, 4), "#6a3c34")
            + shape("M-8 -10C2 -2 -2 7 -8 7S-17 0 -12 -4Q-9 -3 -8 -10Z", RED))


def flowerpot(colour=RED):
    bloom = around(6, shape(oval(0, -6, 3.6, 5), colour)) + ball(0, 0, 3, YELLOW)
    return (line("M0 -24Q-2 -40 -10 -52M0 -24Q4 -36 12 -44", GREEN, 2) + shape("M0 -26Q-18 -26 -20 -38Q-6 -40 0 -26Q18 -22 22 -32Q8 -36 0 -26Z", GREEN)
            + place(-10, -54, bloom) + place(12, -46, bloom, size=.85) + solid("M-13 -20H13L9 0H-9Z", COPPER, "round") + solid(box(-15, -25, 30, 7, 1), COPPER, "round"))


def framed(width, height, view):
    """A picture on the wall; `view` is drawn around the middle of the frame."""
    inside = box(-width / 2, -height / 2, width, height)
    return (line(f"M{-width / 3} 14L0 0L{width / 3} 14", HEMP, 1.2) + nail()
            + place(0, 14 + height / 2, shape(inside, "#d9c49c"), clipped(inside, view), rod(inside, BRASS, 5)))


def broom():
    return (rod("M0 -40V-150", PINE, 5) + solid("M-6 -48H6L20 0H-20Z", "#d4b060", "round")
            + line("M-3 -36L-12 -1M0 -36L-3 -1M2 -36L5 -1M4 -36L13 -1", dark(HEMP), .9) + line("M-7 -42H7M-9 -35H9", RED, 2.4))


def flat_iron():
    return rod("M-12 -18C-16 -40 22 -40 20 -18", OAK, 5) + solid("M-30 0C-26 -14 -14 -20 -4 -20H24L26 0Z", TIN, "fall") + line("M-29 -1H26", STEEL, 2.4)
