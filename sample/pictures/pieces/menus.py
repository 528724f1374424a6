"""What the menus that are scenes have in common: how their buttons look, and lights that breathe."""
from pieces.letters import *
from pieces.panels import *
from pieces.scene_layers import *
from pieces.searching.tags import *

SCREEN = 0, 0, 1024, 768
ITALIC = "font-style='italic'"
# For each state of a button: its wood, its rim, the colour of its letters, and the light within it.
FACES = {"layer": (("#2a1c2a", "#6b4540", "#432b35"), "#d0a052", PAPER, 0),
         "hover": (("#2a1c2a", "#96634a", "#65423e"), "#ffd98c", "#fff8e4", .95),
         "pressed": (("#1c1422", "#3d2832", "#5d3d3c"), "#b3853f", GOLD, .45),
         "disabled": (*DULL, "#bfb3ac", 0)}


def plate_button(menu, name, area, label, size=26):
    return menu.button(name, area, lambda state: labelled_plate(area, state, label, size))


def labelled_plate(area, state, label, size):
    x, y, width, height = area
    wood, rim, colour, lit = FACES[state]
    face, sunk = box(4.5, 4.5, width - 9, height - 9, 6), state == "pressed"
    return place(x, y + sunk,
                 shape(box(0, 3, width, height, 10), GOLD if state == "hover" else "#070b1c", filter="url(#soft)", opacity=.6),
                 plate(width, height, wood, rim, 0 if sunk else .2),
                 clipped(face, shape(oval(width / 2, height / 2, width / 2, height * .6), "url(#halo)", opacity=lit)),
                 ball(15, height / 2, 3, rim), ball(width - 15, height / 2, 3, rim),
                 letters(width / 2, height / 2 + size * .27, size, label, colour, .6))


def idles(layer, *effects, **timing):
    """An object whose effects start with the scene."""
    return tag("Object", tag("Effects", tag("Idle", *effects, **timing)), name=layer)


def breathes(layer, lowest, seconds, pause):
    """Its light sinks and comes back, again and again."""
    steps = (tag("Effect", name="alpha", src=255, dst=lowest, start=0, end=seconds),
             tag("Effect", name="alpha", src=lowest, dst=255, start=seconds, end=2 * seconds))
    return idles(layer, tag("Effect", *steps, name="composite"), timeout=pause, timeoutrand=pause * .8)
