"""What a board lays over its level: the banners of the end, and the soft edge of an area hint."""
from pieces.letters import letters
from pieces.panels import *


def banner(words, lit):
    """A ribbon of night blue between two lanterns."""
    ribbon = "M58 34Q250 14 442 34L426 76L442 118Q250 98 58 118L74 76Z"
    lamp = group(glow(0, -20, 46) if lit else "", shape("M-11 -38l4 -9h14l4 9Z", BRASS), line("M0 -47v-7", BRASS, 3),
                 shape("M-12 -37h24l-4 33h-16Z", "url(#flame)" if lit else "#3a4a78"),
                 line("M-12 -37h24l-4 33h-16ZM0 -37v33M-10 -2h20", "#a87a3e", 2.2))
    return picture(500, 150, gradient("ribbon", (0, "#3a4a78", 1), (1, NIGHT, 1)),
                   group(line(ribbon, "#2a1c2a", 9), line(ribbon, BRASS, 5), shape(ribbon, "url(#ribbon)"),
                         filter="url(#low)"),
                   line("M84 42Q250 25 416 42M84 106Q250 89 416 106", AMBER, 1, opacity=.6),
                   letters(250, 81, 50, words, GOLD if lit else PAPER, 2),
                   place(46, 98, lamp), place(454, 98, lamp))


# The veil's own shade at the rim, clear in the middle.
mask = picture(200, 200, blur("edge", 9),
               f'<mask id="hole">{shape(box(0, 0, 200, 200), "#fff")}'
               f'{shape(box(22, 22, 156, 156, 40), "#000", filter="url(#edge)")}</mask>',
               shape(box(0, 0, 200, 200), "#000", opacity=119 / 255, mask="url(#hole)"))

files = {"level_finished.png": banner("Well done", True), "time_up.png": banner("Time is up", False), "tooltip_mask.png": mask}
