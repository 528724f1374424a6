"""What dialogs and tutorials show beside their boxes."""
from pieces.panels import *


def answer(wood, rim, shine=.3):
    return picture(78, 34, plate(78, 34, wood, rim, shine))


# The game spreads the colour of the first pixel over the rest of the screen. The opening is 200 by 200.
spotlight = picture(260, 260, blur("edge", 4.5),
                    f'<mask id="opening">{shape(box(0, 0, 260, 260), "#fff")}'
                    f'{shape(box(19, 19, 222, 222, 44), "#000", filter="url(#edge)")}</mask>',
                    shape(box(0, 0, 260, 260), "#0a0f22", opacity=.62, mask="url(#opening)"))

words = 'x="140" y="29" text-anchor="middle" font-family="EB Garamond" font-style="italic" font-size="23"'
click_anywhere = picture(280, 44, blur("haze", 4), shape(box(56, 9, 168, 26, 13), NIGHT, opacity=.7, filter="url(#haze)"),
                         f'<text {words} fill="{PAPER}">Click to continue</text>')

files = {"talk/spotlight.png": spotlight,
         "talk/click_anywhere.png": click_anywhere,
         "talk/answer.png": answer(("#2a1c2a", "#7a4f44", "#4f3338"), "#d0a052"),
         "talk/answer_hover.png": answer(("#2a1c2a", "#9c6650", "#68413f"), "#f0c672"),
         "talk/answer_pressed.png": answer(("#2a1c2a", "#4f3338", "#5c3a3c"), "#b88a46", .05)}
