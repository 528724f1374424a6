"""The buttons over a film keep quiet: dark glass in a thin brass rim."""
from pieces.look import *


def button(glass, rim):
    return picture(88, 32, shape(box(1, 1, 86, 30, 15), glass, fill_opacity=.55, stroke=BRASS, stroke_opacity=rim))


files = {"button.png": button(NIGHT, .55),
         "button_hover.png": button(ROOF, 1),
         "button_pressed.png": button("#070b1c", 1)}
