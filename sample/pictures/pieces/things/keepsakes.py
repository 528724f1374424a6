"""What ends up in a loft: the other halves of pairs, and what nobody could throw away."""
from pieces.letters import letters
from pieces.things.stuff import *


def bow():
    return line("M0 -46V46", IVORY, 1.2) + rod("M2 -50C-2 -40 -20 -30 -20 0S-2 40 2 50", "#b0643c", 5) + rod("M-20 -7V7", RED, 7)


def arrow():
    return (shape("M-44 -8H-32L-24 0L-32 8H-44L-38 0Z", RED) + rod("M-42 0H32", PINE, 3.4) + solid("M28 -7L46 0L28 7L32 0Z", pale(STEEL), "fall"))


def long_nail():
    return solid("M-24 -3H18L29 0L18 3H-24Z", pale(STEEL, .2), "fall") + solid(box(-28, -9, 5, 18, 2), STEEL, "fall")


def needle():
    return pierced("M36 0L-24 -4C-38 -5 -38 5 -24 4ZM-29 0q5 -3.4 13 0q-8 3.4 -13 0Z", pale(STEEL)) + shine("M-10 -1L24 -.4", .9)


def paint_pot(colour="#3f8cf0"):
    return (line("M-17 -28C-18 -54 18 -54 17 -28", STEEL, 1.8) + solid(box(-17, -32, 34, 32, 2), STEEL, "round") + shape(oval(0, -32, 17, 4.4), colour)
            + shape("M-17 -32H17v9q-3 10 -6 0q-3 34 -7 0q-4 8 -8 0q-3 22 -6 0q-4 3 -7 -1Z", colour) + line(oval(0, -32, 17, 4.4), pale(STEEL), 1.2))


def ink_bottle():
    return (solid("M-19 0V-20C-19 -28 -8 -26 -8 -34H8C8 -26 19 -28 19 -20V0Z", "#4a5ca8", "round") + solid(box(-10, -40, 20, 7, 2), YELLOW, "round")
            + shape(box(-13, -19, 26, 15, 2), PAPER) + letters(0, -7, 14, "Ink", SOOT, shadow=False))


def message():
    """The note that the borrower left."""
    words = (letters(0, y, 12.5, text, SOOT, style="font-style='italic'", shadow=False) for y, text in ((-2, "Boat adrift,"), (11, "back soon.")))
    return solid("M-31 -21H31V14L27 20L19 17L10 21L0 18L-12 21L-22 17L-31 20Z", IVORY, "side") + "".join(words) + ball(0, -17, 2.4, RED)


def birdcage():
    bars = "".join(f"M{x} 0V-34Q{x} -54 0 -56" for x in (-20, -12, -4, 4, 12, 20))
    return (rod(oval(0, -61, 4.4), YELLOW, 2.2) + line("M-12 -14H12", OAK, 2.4) + line(bars + "M-20 -34H20", YELLOW, 1.7)
            + solid(box(-23, -6, 46, 7, 2), BRASS, "round"))


def skate():
    return (line("M-20 0H24q8 0 8 -8M-12 0V-8M16 0V-8", pale(STEEL), 2.8) + shape(box(-19, -11, 45, 4, 1), OAK)
            + solid("M-17 -46H2C2 -34 4 -28 10 -25S27 -20 26 -11H-18C-21 -22 -15 -30 -17 -46Z", IVORY, "round")
            + line("M1 -40h-6M2 -35h-6M4 -30l-6 2M8 -26l-5 3", RED, 1.4))


def crown():
    return (solid("M-19 0L-24 -28L-11 -15L0 -33L11 -15L24 -28L19 0Z", YELLOW, "round") + "".join(ball(x, y, 3.2, IVORY) for x, y in ((-24, -29), (0, -34), (24, -29)))
            + dots(RED, 3, (0, -7)) + dots(TEAL, 2.4, (-12, -6), (12, -6)))


def mask(colour="#7a58b0"):
    outline = "M0 -6C10 -14 22 -10 32 -17C32 6 20 16 8 11L0 5L-8 11C-20 16 -32 6 -32 -17C-22 -10 -10 -14 0 -6Z"
    return (mirrored(line("M29 -6Q40 6 33 22", RED, 2)) + pierced(outline + "M7 2Q14 -7 23 -3Q18 8 7 2ZM-7 2Q-14 -7 -23 -3Q-18 8 -7 2Z", colour)
            + line(outline, YELLOW, 1.4))


def doll():
    return (mirrored(rod("M5 -14L9 -2", PAPER, 5), rod("M7 -36L19 -26", PAPER, 4.4), rod("M10 -52Q18 -48 17 -40", YELLOW, 4.4))
            + solid("M-6 -40H6L18 -11Q0 -6 -18 -11Z", "#d06a88", "round") + shape("M-5 -30H5L9 -14H-9Z", IVORY) + ball(0, -48, 10, PAPER)
            + shape("M-11 -48C-12 -64 12 -64 11 -48Q4 -51 0 -55Q-4 -51 -11 -48Z", YELLOW) + dots(SOOT, 1.3, (-4, -47), (4, -47)) + line("M-3 -43q3 2 6 0", RED, 1.1))


def toy_train():
    return (solid("M-22 -26L-25 -41H-13L-16 -26Z", YELLOW, "round") + solid(box(-28, -28, 38, 17, 6), GREEN, "fall") + solid(box(6, -39, 21, 28, 1), RED, "side")
            + shape(box(11, -34, 11, 10, 1), PAPER) + solid(box(3, -43, 27, 5, 2), BLUE, "fall") + solid(box(-31, -13, 60, 5), BLUE, "fall")
            + "".join(ball(x, -size, size, YELLOW) + dots(SOOT, 2, (x, -size)) for x, size in ((-20, 6), (-5, 6), (16, 10))))


def candlestick():
    return (mirrored(rod("M0 -22C10 -14 19 -20 19 -32", YELLOW, 3.2)) + rod("M0 -4V-38", YELLOW, 4.4) + solid("M-13 0C-11 -9 11 -9 13 0Z", YELLOW, "round")
            + "".join(place(x, y, rod("M0 -2V-17", IVORY, 5), line("M0 -19v-4", SOOT, 1), rod("M-4 0H4", YELLOW, 3)) for x, y in ((-19, -33), (0, -40), (19, -33))))


def racket():
    strings = "".join(f"M{x} 0V46" for x in range(-12, 13, 4)) + "".join(f"M-17 {y}H17" for y in range(5, 44, 4))
    return clipped(oval(0, 22, 16, 21), line(strings, IVORY, .7)) + rod(oval(0, 22, 16, 21) + "M0 43V80", PINE, 4) + rod("M0 64V82", RED, 6)


def moth():
    return mirrored(solid("M1 -3L13 -9L11 6L1 4Z", "#e6d8c0", "side")) + line("M0 -5V6", "#8a7464", 2.4)
