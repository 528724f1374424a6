"""The lists' lines, the inventory's slots, the five hints and the flask of lamp oil that pays for them."""
from pieces.search_panels import *

RULE = "#b98a58"


def list_pictures(name, rects):
    width, height = rects[0][2:]
    gap = 6 if name == "Contours" else 0
    upright = "".join(f"M{x - gap} {TOP + 6}v{HEIGHT - 12}" for x in sorted({rect[0] for rect in rects})[1:])
    level = "".join(f"M{LEFT + 8} {y}h{WIDTH - 16}" for y in sorted({rect[1] for rect in rects})[1:])
    return {f"{name}_lines.png": picture(*PANEL[2:], line(upright + level, RULE, 1, opacity=.6)),
            f"{name}_hover.png": picture(width, height, shape(box(3, 3, width - 6, height - 6, 6), GOLD, opacity=.75,
                                                              stroke="#b06a4c", stroke_width=1.5)),
            f"{name}_roll.png": picture(width, height, shape(oval(width / 2, height / 2, width / 2, height / 2), "url(#halo)"))}


STAR = "M0 -12L3 -3L12 0L3 3L0 12L-3 3L-12 0L-3 -3Z"
KEY = "M-9 -3a5 5 0 1 1 0 6a5 5 0 1 1 0 -6ZM-8 -1.5H9V5H6V1.5H4V4H1V1.5H-8Z"
SIGNS = {
    "ShowArea": shape(oval(0, 0, 11), "url(#glow)") + line(box(-9, -9, 18, 18, 3), GOLD, 1.8, stroke_dasharray="4 3.6"),
    "ShowObject": shape("M-13 0Q0 -14 13 0Q0 14 -13 0Z", PAPER) + shape(oval(0, 0, 5.5), "#3a4f8c") + shape(
        oval(0, 0, 2.4), NIGHT) + shape(oval(-2, -2, 1.3), "#fff"),
    "SphereObject": ball(0, -1, 11, "#c3c6e6") + place(0, -1, shape(STAR, "#d9822b"), size=.65) + shape("M-7 13l3 -4h8l3 4Z", BRASS),
    "SphereContours": ball(0, -1, 11, "#c3c6e6") + place(3, -1, shape(KEY, NIGHT), size=.62, turn=0) + shape("M-7 13l3 -4h8l3 4Z", BRASS),
    "MagicWand": lines("M-9 10L3 -2", ("#241a2b", 5), (PAPER, 2.6)) + place(5, -5, shape(STAR, GOLD), size=.7),
}


def hint_button(kind):
    def draw(state):
        return group(solid(oval(22, 22, 19), "#3d4d8c" if state == "hover" else "#26305e", "ball"), brass_ring(22, 22, 19, 3),
                     place(22, 22, SIGNS[kind]), shape(oval(22, 22, 18), "url(#halo)", opacity=0 if state == "normal" else .7))

    return state_pictures("hint_" + kind, 44, 44, draw)


def arrow(turn):
    return lambda state: plate(34, 34, rim=GOLD if state == "hover" else "#d0a052") + place(
        17, 17, shape("M-8 5L0 -7L8 5L0 2Z", PAPER), turn=turn)


BOTTLE = "M26 16V36Q26 44 16 50Q7 56 7 70V132Q7 144 19 144H49Q61 144 61 132V70Q61 56 52 50Q42 44 42 36V16Z"


def flask():
    size = FLASK[2:]
    marks = "".join(f"M48 {FLASK_EMPTY + (FLASK_FULL - FLASK_EMPTY) * i / 5}h11" for i in range(1, 5))
    return {
        "flask_oil.png": picture(*size, gradient("oil", (0, "#ffe9a8", 1), (.45, GOLD, 1), (1, "#dd7a2c", 1)),
                                 solid(BOTTLE, "url(#oil)"), shape(BOTTLE, "url(#round)", opacity=.45)),
        "flask_glass.png": picture(*size, shape(BOTTLE, "#9fb0e6", opacity=.17), line(BOTTLE, "#1d1a30", 4),
                                   line(BOTTLE, "#b9c4ee", 1.4, opacity=.85), line(marks, "#fff3d0", 1, opacity=.6),
                                   line("M14 126V72Q14 62 21 57", "#fff", 3.5, opacity=.55)),
        "flask_brass.png": picture(*size, solid(box(27, 1, 14, 13, 3), "#9a6a4c", "round"),
                                   *(shape(box(x - 1, y - 1, w + 2, h + 2, 3), "#241a2b") + solid(box(x, y, w, h, 2), "#dcab5a", "round")
                                     for x, y, w, h in ((22, 12, 24, 7), (5, 139, 58, 9), (1, 147, 66, 8)))),
    }


neck = (middle(FLASK)[0], FLASK[1] + 20)
files = {
    "slot.png": picture(SLOT, SLOT, shape(box(0, 0, SLOT, SLOT, 8), "#a87a3e"),
                        solid(box(2, 2, SLOT - 4, SLOT - 4, 6), "#4a4470", "rise"),
                        shape(oval(SLOT / 2, SLOT / 2, SLOT / 2 - 4), "url(#halo)", opacity=.6)),
    "banner.png": picture(400, 46, plate(400, 46)),
    "../penalty.png": picture(48, 48, lines("M10 10L38 38M38 10L10 38", ("#241a2b", 11), ("#d9603f", 6))),
    "path_to_flask.xml": tag("NaturalCubicSpline", *(tag("Point", x=x, y=y) for x, y in ((190, 590), (80, 570), neck))),
    **state_pictures("left", 34, 34, arrow(-90)),
    **state_pictures("right", 34, 34, arrow(90)),
    **flask(),
}
for name, rects in LISTS.items():
    files |= list_pictures(name, rects)
for kind in HINT_TYPES:
    files |= hint_button(kind)
