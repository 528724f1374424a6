"""What is sold at the market, and what a cook needs to do it justice."""
from pieces.letters import letters
from pieces.things.stuff import *

CRUST = "#cf8c48"


def egg(colour="#f6e6cc"):
    return solid("M0 0C-19 0 -14 -34 0 -34S19 0 0 0Z", colour, "ball") + dots(dark(colour, .2), .8, (4, -12), (-5, -8), (6, -20), (-2, -17))


def leek():
    return (line("M-38 0l-7 -5M-38 0h-9M-38 1l-7 5", HEMP, 1.3) + solid("M4 -5L40 -17L43 -10L20 -2L46 -3V4L20 3L42 12L38 18L4 6Z", GREEN, "fall")
            + solid(box(-12, -5.5, 22, 11.5), "#bcd488", "fall") + solid("M-10 -5.5H-30C-42 -9 -42 9 -30 6H-10Z", IVORY, "fall"))


def grapes(colour="#8a58a8"):
    rows = ((16, (-14, -4, 6, 15)), (25, (-10, 1, 11)), (34, (-6, 5)), (43, (0, )))
    return (line("M0 12V2M-6 1H7", "#6a4a30", 2.6) + shape("M2 8Q8 -6 24 0L20 5L25 11Q12 16 2 8Z", GREEN)
            + "".join(ball(x, y, 6.4, colour) for y, row in reversed(rows) for x in row))


def cherries():
    return (line("M-10 -16Q-6 -32 4 -40Q4 -28 11 -16", GREEN, 2) + shape("M4 -40Q16 -48 24 -38Q12 -33 4 -40Z", GREEN)
            + ball(-11, -9, 9.5, "#d0304a") + ball(11, -9, 9.5, "#d0304a") + shine("M-16 -11q1 -4 4 -4M6 -11q1 -4 4 -4", 1.4))


def pumpkin():
    return rod("M0 -38q0 -8 6 -11", GREEN, 5) + "".join(
        solid(oval(x, -20, wide, tall), "#e8863c", "ball") for x, wide, tall in ((-16, 14, 18), (16, 14, 18), (-8, 12, 20), (8, 12, 20), (0, 9, 20)))


def cabbage():
    return (mirrored(solid("M0 0C20 2 28 -12 25 -28C14 -26 4 -16 0 0Z", GREEN, "fall")) + ball(0, -20, 17, "#a4c878")
            + line("M-3 -4C-14 -14 -10 -28 2 -36M-8 -14L6 -20M-8 -23L4 -29M2 -4Q14 -10 15 -22", "#e0f0c0", 1.2))


def corn():
    kernels = line("M-14 -4H28M-14 0H31M-14 4H28" + "".join(f"M{x} -7V7" for x in range(-10, 28, 5)), dark(YELLOW, .3), .8)
    return (solid("M-24 -8Q34 -12 34 0T-24 8Z", "#f4d054", "fall") + kernels
            + solid("M-36 0Q-20 -20 8 -14Q-12 -8 -20 0Q-8 6 12 14Q-20 20 -36 0Z", "#8cb068", "fall"))


def honey():
    return (rod("M4 -36L17 -56", PINE, 3.4) + solid("M-12 0C-25 -8 -24 -28 -13 -34H13C24 -28 25 -8 12 0Z", "#b4643c", "round")
            + solid("M-16 -39H16V-30q-3 9 -6 0q-4 4 -8 0q-3 12 -7 0q-5 5 -11 -1Z", "#f8c440", "fall")
            + shape(box(-18, -21, 36, 13, 2), PAPER) + letters(0, -10.5, 12, "Honey", SOOT, shadow=False))


def milk_can():
    return (mirrored(rod("M13 -46C26 -48 26 -34 18 -33", TIN, 2.6)) + solid("M-18 0V-36L-10 -48V-55H10V-48L18 -36V0Z", pale(STEEL, .2), "round")
            + solid(box(-14, -61, 28, 7, 3), STEEL, "round") + solid(box(-18, -28, 36, 15), BLUE, "round") + letters(0, -16, 13, "Milk", IVORY, shadow=False))


def pretzel():
    return (rod("M-16 14C-2 6 14 -4 6 -14C0 -22 -26 -20 -25 0C-24 24 24 24 25 0C26 -20 0 -22 -6 -14C-14 -4 2 6 16 14", "#b86c34", 6.5)
            + dots(IVORY, 1.1, (-22, -8), (-12, -17), (14, -17), (23, -5), (-8, 17), (6, 17), (-21, 9), (20, 10)))


def baguette():
    return solid(box(-46, -8, 92, 16, 8), CRUST, "fall") + line("".join(f"M{x} 2l11 -6" for x in range(-36, 30, 16)), PAPER, 2.6)


def bun():
    return solid("M-17 0C-22 -28 22 -28 17 0Z", CRUST, "ball") + line("M-9 -15L9 -9M6 -18L-5 -6", PAPER, 2)


def sandwich():
    """It has been waiting for a while."""
    filling = "M-29 -8q5 7 10 1q5 7 10 1q5 7 10 1q5 7 10 1q5 7 10 1q5 5 9 -5Z"
    return (solid("M-30 -2L30 -5V3L-30 8Z", PAPER, "fall") + shape(filling, GREEN) + shape("M-30 -9L30 -12V-7L-30 -4Z", "#e08888")
            + solid("M-30 -17L30 -20V-11L-30 -8Z", PAPER, "fall") + solid("M-30 -17L10 -38L30 -20Z", CRUST, "side")
            + dots(GREEN, 2.6, (4, -27), (12, -24)) + dots(GREEN, 1.6, (-6, -21), (9, -31)))


def pie():
    return (solid("M-29 -14H29L23 0H-23Z", STEEL, "round") + solid("M-28 -15C-20 -35 20 -35 28 -15Z", "#e0a85c", "ball")
            + "".join(ball(x, -14, 4.4, CRUST) for x in range(-28, 29, 7)) + line("M-11 -21l3 -5M0 -22v-5M11 -21l-3 -5", dark(RED), 2.4))


def cake():
    return (solid("M-12 0L-4 -8H4L12 0ZM-28 -12H28L24 -8H-24Z", IVORY, "round") + solid(box(-22, -38, 44, 26, 2), "#8a5038", "round")
            + line("M-21 -21H21", PAPER, 2.4) + solid("M-23 -40H23V-31" + "q-3.8 8 -7.66 0" * 6 + "Z", "#f4b4c4", "fall") + ball(0, -44, 4.6, RED))


def sausages():
    return nail() + line("M0 0V8", HEMP, 1.6) + mirrored(rod("M4 10Q15 18 15 32", "#b4503c", 10), rod("M15 43Q16 56 7 64", "#b4503c", 10))


def ham():
    return (line("M0 0V10", HEMP, 1.6) + rod("M0 12V26", IVORY, 6) + dots(IVORY, 4, (-3, 10), (3, 10))
            + solid("M-5 22C-8 36 -23 42 -22 60H22C23 42 8 36 5 22Z", "#b05c3c", "round") + shape(oval(0, 60, 22, 10), PAPER)
            + shape(oval(0, 60, 18, 7.5), "#e08888") + shape(oval(0, 60, 4, 2.4), IVORY))


def lobster(colour="#d0503c"):
    half = (line("M-2 -6l5 -10l6 -3M3 -6l6 -8l6 -2M-7 -6l2 -10", dark(colour, .15), 2), line("M-22 -2Q-36 -4 -48 -1", colour, 1),
            rod("M-13 -5L-18 -16H-25", colour, 4), solid("M-22 -16C-26 -27 -42 -26 -46 -19L-35 -17L-44 -12C-38 -7 -25 -8 -22 -16Z", colour, "fall"),
            shape("M30 0L39 -11Q45 -6 43 0Z", colour))
    return (group(*half) + group(*half, transform="scale(1 -1)") + "".join(solid(oval(x, 0, 5.5, 9 - x / 9), colour, "fall") for x in (30, 23, 16, 9))
            + solid("M-25 0C-16 -12 7 -11 7 0S-16 12 -25 0Z", colour, "fall") + dots(SOOT, 1.6, (-19, -3.5), (-19, 3.5)))


def octopus(colour="#b070a0"):
    arms = "M9 0C18 8 28 6 29 -2q0 -6 -5 -4M6 3C12 16 22 20 26 13M2 4C3 16 5 27 13 25"
    return (mirrored(rod(arms, colour, 5)) + solid("M-11 4C-22 -34 22 -34 11 4Q0 9 -11 4Z", colour, "ball")
            + mirrored(dots(PAPER, 3.2, (5, -4)), dots(SOOT, 1.6, (5, -3.5))))


def flatfish(colour="#b09468"):
    return (solid("M20 0L36 -10Q39 0 36 10Z", dark(colour, .15), "fall") + shape("M-22 0Q-2 -42 26 0Q-2 42 -22 0Z", dark(colour, .2))
            + solid("M-32 0Q-4 -31 26 0Q-4 31 -32 0Z", colour, "ball") + dots("#e8743c", 1.9, (-6, -7), (4, 4), (-8, 6), (10, -3), (0, -1))
            + dots(PAPER, 2.6, (-23, -2), (-18, -6)) + dots(SOOT, 1.3, (-23, -2), (-18, -6)))


def rolling_pin():
    return rod("M-43 0H43", RED, 7) + solid(box(-28, -8.5, 56, 17, 3), pale(PINE, .25), "fall") + shine("M-23 -4H20", 1.4)


def whisk():
    loops = "".join(f"M0 28C{-wide} 48 {-wide} 68 0 68S{wide} 48 0 28" for wide in (7, 17))
    return line(loops, pale(STEEL), 1.5) + rod("M0 4V28", GREEN, 7) + nail()


def purse(colour="#a04870"):
    return (solid("M-15 -27C-32 -6 -20 0 0 0S32 -6 15 -27Z", colour, "ball") + line("M-9 -24L-13 -12M0 -24V-13M9 -24L13 -12", dark(colour), 1.2)
            + rod("M-17 -24Q-16 -31 -10 -31H10Q16 -31 17 -24", YELLOW, 3.6) + ball(-3, -36, 3.4, YELLOW) + ball(3, -36, 3.4, YELLOW))


def watering_can(colour=TEAL):
    return (rod("M-8 -34C0 -54 40 -40 20 -10", colour, 3.4) + rod("M-14 -8L-36 -34", colour, 5) + solid("M-32 -33L-36 -45L-46 -35Z", YELLOW, "fall")
            + solid("M-17 0L-15 -34H19L21 0Z", colour, "round") + line("M-15 -27H19M-16 -7H20", dark(colour), 1.2))
