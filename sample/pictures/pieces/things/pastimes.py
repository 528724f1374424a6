"""Toys, games, music and finery."""
from pieces.things.stuff import *


def die():
    return (shape("M-15 -22L-6 -30H17L9 -22Z", "#fffaf0") + shape("M9 -22L17 -30V-8L9 0Z", dark(IVORY, .3)) + solid(box(-15, -23, 24, 23, 2), IVORY, "side")
            + dots(SOOT, 2.2, (-9, -17), (3, -17), (-3, -11.5), (-9, -6), (3, -6)) + shape(oval(1, -26.5, 3, 1.4) + oval(12, -19, 1.2, 2) + oval(14.5, -11, 1.2, 2), SOOT))


def playing_card():
    heart = shape("M0 9C-16 -2 -7 -13 0 -5C7 -13 16 -2 0 9Z", RED)
    return solid(box(-16, -23, 32, 46, 3), IVORY, "side") + heart + place(-10, -16, heart, size=.35) + place(10, 16, heart, size=.35, turn=180)


def chess_knight(colour=IVORY):
    return (solid("M-10 -10C-10 -20 0 -24 0 -31L-12 -26L-18 -32L-6 -45L-4 -52L1 -47C16 -44 16 -26 11 -10Z", colour, "round") + dots(SOOT, 1.4, (-5, -40))
            + line("M4 -44C12 -38 11 -26 8 -14", dark(colour), 1.2) + solid("M-15 0V-4L-11 -8V-11H12V-8L16 -4V0Z", colour, "round"))


def fiddle():
    half = "M0 38C12 36 19 44 16 54C10 58 10 66 17 69C25 84 16 98 0 98Z"
    return (mirrored(solid(half, "#c06c38", "fall"), line("M7 62q3 2 0 7t1 8", SOOT, 1.3), line("M0 9h7M0 14h7", "#8a4a38", 2.4))
            + rod("M0 4V40", "#8a4a38", 6) + ball(0, 3, 4.6, "#c06c38") + shape("M-2.4 16H2.4L3.6 62H-3.6ZM-4 80H4L2 96H-2Z", SOOT)
            + line("M-1.3 14L-2 82M1.3 14L2 82", PAPER, .5) + line("M-5 73H5", PAPER, 1.6))


def bugle():
    return (rod("M-36 -6H10M4 -6H-14C-28 -6 -28 14 -14 14H4C16 14 16 -2 6 -2", YELLOW, 4.4) + solid("M6 -9Q26 -10 36 -23V11Q26 -2 6 -3Z", YELLOW, "fall")
            + shape(oval(36, -6, 3.6, 17), dark(BRASS, .3)) + rod("M-38 -10v8", YELLOW, 3.4) + line("M-8 -6V24", RED, 2) + shape("M-8 20l4 11h-8Z", RED))


def drum():
    return (solid("M-22 -32V-5Q0 5 22 -5V-32Z", BLUE, "round") + line("M-21 -28L-14 -4L-6 -25L2 -2L10 -26L17 -5L21 -28", IVORY, 1.2)
            + shape(oval(0, -32, 22, 6), IVORY) + line("M-22 -31Q0 -21 22 -31M-22 -5Q0 4 22 -5", RED, 3.6) + rod("M-2 -34L24 -50", PINE, 2.6) + ball(-3, -34, 3, PINE))


def paper_boat():
    return (shape("M0 -36L-15 -12H15Z", IVORY) + shape("M0 -36V-12H15Z", dark(IVORY, .2)) + shape("M-31 -21L0 -13L31 -21L18 0H-18Z", IVORY)
            + shape("M0 -13L18 0H-18Z", dark(IVORY, .13)) + shape("M0 -13L31 -21L18 0Z", dark(IVORY, .25)))


def spinning_top():
    body = "M0 0C-6 -10 -21 -14 -21 -23C-16 -35 16 -35 21 -23C21 -14 6 -10 0 0Z"
    return rod("M0 -30V-44", PINE, 5) + shape(body, RED) + clipped(body, line("M-22 -25Q0 -16 22 -25", YELLOW, 5), line("M-22 -16Q0 -7 22 -16", BLUE, 4)) + shape(body, "url(#round)")


def bottled_ship():
    glass = "M-30 -36H14C24 -36 24 -26 30 -26H40V-16H30C24 -16 24 -6 14 -6H-30C-39 -8 -39 -34 -30 -36Z"
    return (solid(box(-26, -7, 9, 7) + box(4, -7, 9, 7), OAK, "fall") + solid(box(38, -25, 8, 8, 1), PINE, "fall") + shape(glass, "#9cd0d0", opacity=.65)
            + shape("M-26 -15H12L6 -9H-22Z", "#8a3c38") + shape("M-23 -17L-14 -31V-17ZM-12 -17V-34Q0 -26 -2 -17ZM0 -17V-30L11 -17Z", IVORY)
            + line(glass, "#d8f0f0", 1.2, opacity=.8))


def kite():
    bows = "".join(place(x, y, shape("M-6 -3L6 3V-3L-6 3Z", YELLOW)) for x, y in ((3, 68), (-3, 82), (4, 95)))
    return (line("M0 56Q7 68 -1 78T6 98", IVORY, 1) + bows + shape("M0 0L21 20L0 58L-21 20Z", IVORY) + shape("M0 0L21 20H-21L0 58Z", RED)
            + shape("M0 0L21 20L0 58L-21 20Z", "url(#side)"))


def medal():
    return (shape("M-10 0H10V20L0 28L-10 20Z", BLUE) + shape("M-3 0H3V25L0 28L-3 25Z", IVORY) + rod("M-11 0H11", YELLOW, 3)
            + place(0, 39, ball(0, 0, 13, YELLOW), shape(star(5, 9, 4), dark(YELLOW, .35))))


def ring():
    return rod(oval(0, 4, 11), YELLOW, 4.4) + solid("M-9 -13L-5 -19H5L9 -13L0 -4Z", "#e05a70", "side") + line("M-9 -13H9M-3 -13L0 -5L3 -13", IVORY, .7)


def fan(colour="#c2607a"):
    ribs = "".join(place(0, 0, line("M0 4V-38", dark(colour), 1), turn=turn) for turn in range(-60, 61, 15))
    return place(0, 18, solid("M0 0L-34 -20A39.5 39.5 0 0 1 34 -20Z", colour, "side"), shape("M0 0L-13 -8A15 15 0 0 1 13 -8Z", PINE),
                 line("M-29 -18A34 34 0 0 1 29 -18", PAPER, 3), ribs, ball(0, 0, 2.6, YELLOW))


def toy_bear(colour="#c08c54"):
    return (mirrored(ball(11, -52, 6, colour), rod("M11 -28L20 -18", colour, 9)) + solid(oval(0, -18, 14, 17), colour, "ball") + ball(0, -42, 13, colour)
            + mirrored(ball(14, -7, 7.5, colour), dots(pale(colour), 4, (14, -7)), dots(SOOT, 1.5, (5, -45)), shape("M0 -29l8 -3v7Z", RED))
            + shape(oval(0, -38, 5.5, 4.4), pale(colour)) + dots(SOOT, 2, (0, -39.5)))
