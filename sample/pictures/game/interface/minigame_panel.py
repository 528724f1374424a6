"""The small things on a minigame's panel and in its shop: clock, hint and shuffle; and buttons of other sizes."""
from pieces.panels import *

WOODS = {"normal": (("#2a1c2a", "#7a4f44", "#4f3338"), "#d0a052"), "hover": (("#2a1c2a", "#a06a4e", "#6b4540"), GOLD),
         "pressed": (("#1c1420", "#432b35", "#56383c"), "#a87a3e"), "disabled": DULL}
LENS = line(oval(33, 33, 11), "%(ink)s", 3.5) + line("M41 41l10 9", "%(ink)s", 5)
ARROWS = (line("M18 27h7c12 0 14 19 27 19h6M18 46h7c12 0 14 -19 27 -19h6", "%(ink)s", 3.2)
          + shape("M56 21l8 6l-8 6ZM56 40l8 6l-8 6Z", "%(ink)s"))


def helper(sign, state):
    """On the tab at its top, the game writes how many uses are left."""
    ink = "#8f8ca3" if state == "disabled" else PAPER
    return picture(80, 60, place(0, 8, plate(80, 52, *WOODS[state])), place(0, 1, sign % {"ink": ink}),
                   shape(oval(39, 11, 13, 11), WOODS[state][1]), shape(oval(39, 11, 11.5, 9.5), NIGHT))


def stepper(strokes, state):
    return picture(26, 26, ball(13, 13, 12.5, WOODS[state][1]), shape(oval(13, 13, 10), WOODS[state][0][2]), line(strokes, PAPER, 2.6))


def dial(*parts):
    """Off the middle of its picture, where the game writes the digits."""
    return picture(72, 72, place(31.5, 34, *parts, size=.89))


def hand(colour):
    return dial(shape("M0 -15l4.5 -12h-9Z", colour))


files = {
    "clock/circle3.png": dial(shape(oval(0, 0, 35), "#2a1c2a"), solid(oval(0, 0, 33.5), BRASS, "fall")),
    "clock/circle2.png": dial(shape(oval(0, 0, 30), "#3f2933")),
    "clock/circle1.png": dial(*(place(0, 0, line("M0 -31v-2", "#3a2530", 1.6), turn=30 * hour) for hour in range(12))),
    "clock/center.png": dial(solid(oval(0, 0, 28.5), "#27325a", "rise")),
    "clock/center_light.png": dial(solid(oval(0, 0, 28.5), "#8a4046", "rise")),
    "clock/arrow.png": hand(BRASS),
    "clock/arrow_light.png": hand("#fff3cf"),
    "shop_value.png": picture(54, 18, shape(box(0, 0, 54, 18, 4), "url(#flame)")),
}
for state in ("normal", "hover", "pressed"):
    files[f"btn_small_{state}.png"] = picture(72, 28, plate(72, 28, *WOODS[state]))
    files[f"btn_wide_{state}.png"] = picture(210, 44, plate(210, 44, *WOODS[state]), *(ball(x, 22, 3, WOODS[state][1]) for x in (14, 196)))
for state, suffix in (("normal", ""), ("hover", "_hover"), ("disabled", "_disabled")):
    files[f"interface_general_hint{suffix}.png"] = helper(LENS, state)
    files[f"interface_shuffle{suffix}.png"] = helper(ARROWS, state)
    if state != "disabled":
        files[f"btn_minus{suffix}.png"] = stepper("M8 13h10", state)
        files[f"btn_plus{suffix}.png"] = stepper("M8 13h10M13 8v10", state)
