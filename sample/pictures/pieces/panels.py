"""Interface panels: dark wood and brass with paper insets.

The game stretches panels by cutting them into thirds and repeating the middles, so these are even along each side."""
from pieces.look import *

PAGE = "#f3dcae"
GRAIN = ("#241a2b", "#4a3038", "#56383c", "#432b35", "#5a3b3e", "#4b3139", "#533639", "#3f2933", "#2a1c2a")

DULL = ("#251f28", "#5a4e50", "#423a3e"), "#84786f"  # wood and rim of a button that takes no clicks


def frame(width, height, boards=GRAIN):
    """Wood as wide as its boards, a brass edge, and the paper that it frames."""
    edge = ("#6f4b2e", "#e9c179", "#a87a3e", "#3a2530", *(mix(PAGE, WOOD, part) for part in (.55, .3, .12, 0)))
    return "".join(
        shape(box(i, i, width - 2 * i, height - 2 * i, max(9 - i, 4)), colour)
        for i, colour in enumerate(boards + edge))


def corners(width, height, size=22):
    """Brass fittings with a rivet on the four corners."""
    outline = "M0 36Q0 0 36 0H100Q95 45 60 60Q45 95 0 100Z"
    fitting = group(line(outline, "#2a1c2a", 9),
                    shape(outline, "url(#fitting)"),
                    line("M91 7Q86 40 55 55Q40 86 7 91", "#ffe9b8", 4.5),
                    shape(oval(32, 32, 13), "#5e3f2a"),
                    shape(oval(31, 31, 9), "#ffe2a0"))

    def corner(x, y, across, down):
        return group(fitting, transform=f"translate({x} {y}) scale({across * size / 100} {down * size / 100})")

    return group(radial("fitting", (0, "#f3cd84", 1), (.7, "#c08d47", 1), (1, "#8a5f35", 1), at=(.4, .4)),
                 each(corner, (0, 0, 1, 1), (width, 0, -1, 1), (0, height, 1, -1), (width, height, -1, -1)))


def grain(path):
    """The grain of the wood, laid over its colour."""
    return clipped(path, shape(path, "#fff", filter="url(#wood)", style="mix-blend-mode:multiply", opacity=.75))


def plate(width, height, wood=("#2a1c2a", "#6b4540", "#4a3038"), rim="#d9ac62", shine=.3, grained=True):
    """The face of a button: a wooden plate in a brass rim."""
    (dark, upper, lower), face = wood, box(4.5, 4.5, width - 9, height - 9, 6)
    return group(gradient("face", (0, upper, 1), (.5, mix(upper, lower, .6), 1), (1, lower, 1)),
                 gradient("rim", (0, mix(rim, "#fff3d0", .45), 1), (.5, rim, 1), (1, mix(rim, "#3a2530", .5), 1)),
                 shape(box(0, 0, width, height, 10), dark),
                 shape(box(1, 1, width - 2, height - 2, 9), "url(#rim)"),
                 shape(box(3.5, 3.5, width - 7, height - 7, 7), dark),
                 shape(face, "url(#face)"), grain(face) if grained else "",
                 shape(box(6, 5.5, width - 12, height * .28, 5), "#fff0d0", opacity=shine * .5))


def button(wood, rim, shine=.3, light=0):
    """A button of 150 by 44 with two brass studs; `light` glows from within."""
    inner = clipped(box(4.5, 4.5, 141, 35, 6), shape(oval(75, 22, 72, 26), "url(#halo)", opacity=light))
    return picture(150, 44, plate(150, 44, wood, rim, shine), inner, ball(14, 22, 3, rim), ball(136, 22, 3, rim))


SPEECH, SPEECH_EDGE = "#fbe8c0", "#7c4f3c"


def speech_box():
    return picture(96, 96, shape(box(0, 0, 96, 96, 18), SPEECH_EDGE), shape(box(3, 3, 90, 90, 15), SPEECH))


def speech_tail(edge, tip, height):
    """The tail of a speech box: it opens the box's edge and bends to the speaker's mouth."""
    way = 1 if tip > edge else -1
    start = edge - 1.5 * way

    def down(steps):
        return start + steps * way

    sides = (f"M6 {start}C15 {start} 17 {down(6)} 19 {down(16)}C21 {down(38)} 24 {down(60)} 30 {tip}"
             f"C30 {down(54)} 35 {down(26)} 41 {down(12)}C44 {down(4)} 48 {start} 56 {start}")
    return picture(60, height,
                   line(sides, SPEECH_EDGE, 3),
                   shape(f"{sides}V{down(-6)}H6Z", SPEECH),
                   line(sides, SPEECH_EDGE, 3),
                   shape(f"M4 {down(-1.5)}H58V{down(-6)}H4Z", SPEECH))


def pointer(width, height, horn, root):
    """A brass horn that grows from a rosette on a panel's frame."""
    rosette = shape(oval(0, 0, 10), "#241a2b") + ball(0, 0, 8.8, "#d0a052") + ball(0, 0, 4.5, "#7a3d42")
    shine = gradient("horn", (0, "#ffe9b4", .8), (.45, "#d9a955", .1), (1, "#5e3f2a", .8))
    return picture(width, height, shine, line(horn, "#241a2b", 3), solid(horn, BRASS, "horn"), place(*root, rosette))
