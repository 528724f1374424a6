"""Lettering in EB Garamond."""
from pieces.look import *

FACE = "font-family='EB Garamond'"


def letters(x, y, size, text, colour=PAPER, spacing=0, style="", shadow=True):
    """A centred line of text; its shadow keeps it readable on any ground."""
    words = (f'<text x="{x + spacing / 2}" y="{y}" {FACE} font-size="{size}" letter-spacing="{spacing}" '
             f'text-anchor="middle" {style} fill="%s">{text}</text>')
    if not shadow:
        return words % colour
    dark = group(words % "#0b1024", filter="url(#soft)", transform=f"translate(0 {size / 24})", opacity=.8)
    return dark + words % colour


def title(x, y, size):
    """The name of the game in two lines, the second between two small strokes; 8.1 times as wide as `size`."""
    part = size / 74
    return group(gradient("gilt", (0, "#fff3d2", 1), (.55, PAPER, 1), (1, "#eeb366", 1)),
                 letters(x, y, size, "The Ninth Lantern", "url(#gilt)", 3 * part),
                 place(x, y,
                       letters(0, 46, 36, "of Valdoran", AMBER, 2, "font-style='italic'"),
                       line("M-190 35h72M190 35h-72", AMBER, 1.8, opacity=.8),
                       shape("M-110 35l5 -5l5 5l-5 5ZM110 35l-5 -5l-5 5l5 5Z", AMBER),
                       size=part))
