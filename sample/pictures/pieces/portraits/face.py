"""What the half figures of the dialogs are painted with. All are 300 by 600, and are painted looking to the right, into
warm light; the dusk is behind them."""
from pieces.look import *
from pieces.render import drawn

LASH, WHITE, DUSK, WARM = "#2a1820", "#fdf3e4", "#2c2650", "#ffe2a8"
BRUSHES = "".join(blur(f"haze{size}", size) for size in (1, 2, 4, 8, 14))


def form(path, colour, *inside):
    """A shape, and what is painted on it."""
    return shape(path, colour) + clipped(path, shape(path, colour), *inside)


def haze(path, colour, opacity, size=4, **attributes):
    return shape(path, colour, opacity=opacity, filter=f"url(#haze{size})", **attributes)


def lamplight(path, opacity, size=4):
    """For use within a form. It brightens the colours, whereas a warm haze would lie on blue and white like a stain."""
    return haze(path, "#5e4a26", opacity, size, style="mix-blend-mode:color-dodge")


def stroke(x0, y0, x1, y1, x2, y2, width):
    """The path of a brush stroke from the first point to the third, bent towards the second, and pointed at both ends."""
    length = math.hypot(x2 - x0, y2 - y0)
    across, down = (y0 - y2) / length * width, (x2 - x0) / length * width
    return f"M{x0} {y0}Q{x1 + across} {y1 + down} {x2} {y2}Q{x1 - across} {y1 - down} {x0} {y0}Z"


def strokes(colour, opacity, *each_stroke):
    return group(*(shape(stroke(*one), colour) for one in each_stroke), opacity=opacity)


def cloth(path, colour, *inside, back=60, front=240):
    """Looks round, with dusk at its `back` and lamplight at its `front`."""
    return form(path, colour, *inside,
                haze(box(back - 90, 0, 108, 640), DUSK, .5, 14), lamplight(box(front - 14, 0, 30, 640), .6, 14))


def eye(x, y, width, height, iris, skin, shut=0, far=False, lash=2.4):
    """The outer corner is on the left, or for the `far` eye on the right. `shut` goes from 0 to 1."""
    w, way = width / 2, 1 if far else -1
    outer, inner = f"{x + way * w} {y}", f"{x - way * w} {y + 2}"

    def arc(rise):
        return f"M{outer}C{x + way * w * .55} {y - rise} {x - way * w * .6} {y - rise} {inner}"

    rise = height * (1 - 1.45 * shut)
    opening = arc(rise) + f"C{x - way * w * .5} {y + height * .55} {x + way * w * .6} {y + height * .6} {outer}Z"
    look, size = x + 2.2, height * .62
    seeing = form(opening, WHITE,
                  shape(oval(look, y - 2, size * .94, size), mix(iris, LASH, .6)),
                  shape(oval(look, y - 1.4, size * .78, size * .82), iris),
                  shape(oval(look, y - 2, size * .46), "#170f18"),
                  line(arc(rise), LASH, 6, opacity=.25),
                  shape(oval(look + size * .36, y - 2 - size * .34, size * .25), "#fff"))
    return group(haze(oval(x, y - 4, w + 2, height * .85), mix(skin, ROOF, .6), .3, 2),
                 line(arc(height * 1.45), mix(skin, ROOF, .5), 1, opacity=.55),
                 seeing if shut < 1 else "",
                 line(arc(rise), LASH, lash),
                 shape(stroke(x + way * (w + lash * 1.5), y - lash, x + way * w, y + 1, x + way * w * .5, y - rise * .6,
                              lash), LASH))


def mouth(x, y, width, lips, gape=0, smile=4, wry=0, full=1):
    """`gape` is how far it is open, `wry` lifts the far corner. A wide open mouth grows narrower."""
    w = width / 2 - gape * .18
    left, right = f"{x - w * 1.08} {y - smile}", f"{x + w * .92} {y - smile - wry}"
    upper = f"M{left}C{x - w * .4} {y + 1.5 - gape * .15} {x + w * .45} {y + 1.5 - gape * .15} {right}"

    def back(drop):
        return f"C{x + w * .6} {y + drop} {x - w * .6} {y + drop} {left}Z"

    bow = (f"M{left}Q{x - w * .5} {y - 2.5 * full} {x - 3} {y - 4.4 * full}L{x + 1} {y - 3.2 * full}L{x + 4.5} "
           f"{y - 4.6 * full}Q{x + w * .6} {y - 3.5 * full} {right}")
    inside = form(upper + back(1.5 + gape * 1.3), "#4a1c28",
                  shape(oval(x, y + gape + 2, w * .55, gape * .45 + .1), "#c8646a"), line(upper, WHITE, 6.5))
    return group(shape(upper + back(1.5 + gape * 1.3 + 9 * full), lips),
                 haze(oval(x + 3, y + gape + 4 * full, w * .3, 1.2), WHITE, .45 * full, 1),
                 shape(bow + back(2), mix(lips, ROOF, .35)),
                 inside if gape else "",
                 line(upper, "#6a2c34", 1.4))


def nose(x, y, skin, size=1):
    """Its tip is at the point."""
    dark = mix(skin, ROOF, .55)
    return place(x, y,
                 haze("M-8 -34C-6 -20 -9 -10 -14 -1L-5 1C-2 -10 -3 -22 -4 -34Z", dark, .4, 2),
                 haze(oval(-2, 6, 10, 3.2), dark, .55, 2),
                 haze(oval(0, -1, 8, 6), "#e07a68", .35, 2),
                 strokes(dark, .8, (2, -20, 6, -8, 9, -2, 1), (9, -3, 10, 5, 1, 6.5, 1.5), (-11, -3, -16, 3, -10, 5.5, 1.4)),
                 shape(stroke(-9, 5, -5, 2.5, -1, 6.5, 1.8), mix(dark, LASH, .5)),
                 haze(oval(2.5, -3, 2.6, 2.2), WHITE, .7, 1), size=size)


def ear(x, y, skin, size=1):
    return place(x, y, shape("M8 -12C0 -22 -12 -16 -10 -2C-9 10 -2 20 8 16Z", mix(skin, "#b8584e", .28)),
                 line("M2 -9C-5 -13 -7 -3 -2 2C1 4 -1 8 2 9", mix(skin, ROOF, .6), 2, opacity=.7), size=size)


def head(path, skin, cheeks, *inside, blush=.35):
    """`cheeks` is the height of the cheeks."""
    return form(path, skin,
                haze(f"M60 60H122C108 {cheeks - 30} 108 {cheeks + 25} 150 {cheeks + 72}H60Z", "#8a4a55", .42, 8),
                haze(oval(185, cheeks - 55, 26, 22), WARM, .5, 8),
                haze(oval(130, cheeks + 2, 17, 11), "#e2645c", blush, 4),
                haze(oval(199, cheeks, 11, 10), "#e2645c", blush, 4),
                haze(oval(172, cheeks + 41, 11, 5), WARM, .4, 2), *inside)


def neck(path, skin, chin):
    return form(path, mix(skin, "#a85a50", .22), haze(oval(146, chin - 10, 48, 26), "#6a3444", .55, 4))


def hand(x, y, skin, turn=0, size=1, rings=()):
    """Four fingers that close round something upright, from the left; `rings` lists those that wear one."""
    shade = mix(skin, ROOF, .45)

    def finger(number, reach):
        top = number * 10.5 - 21
        path = f"M-2 {top}Q{reach / 2} {top - 3} {reach} {top + 2}"
        ring = line(f"M9 {top - 5}v8", "#7d86a8", 5) + line(f"M9 {top - 5}v7", "#f0f4ff", 2.6)
        return (line(path, shade, 11.6) + place(0, -.8, line(path, skin, 9.6)) + line(path, WARM, 2.4, opacity=.3)
                + (ring if number in rings else ""))

    back = "M-40 -12C-28 -16 -20 -28 -2 -26L2 15C-14 20 -26 14 -40 15Z"
    return place(x, y, line("M-22 -18Q-12 -34 6 -33", mix(skin, shade, .4), 11),
                 *(finger(number, reach) for number, reach in ((3, 17), (2, 23), (1, 25), (0, 22))),
                 form(back, skin, haze(oval(-28, 18, 28, 12), shade, .7)), turn=turn, size=size)


def canvas(figure, flip=False):
    """The SVG of the whole figure, with the grain of all pictures."""
    grain = ('<filter id="tooth" filterUnits="userSpaceOnUse" x="0" y="0" width="300" height="600" '
             'color-interpolation-filters="sRGB"><feTurbulence type="fractalNoise" baseFrequency=".7" numOctaves="2"/>'
             '<feColorMatrix values=".14 0 0 0 .92  .14 0 0 0 .91  .14 0 0 0 .92  0 0 0 0 1"/>'
             '<feComposite in2="SourceGraphic" operator="arithmetic" k1="1"/></filter>')
    body = group(figure, filter="url(#tooth)")
    return picture(300, 600, BRUSHES, grain, place(300, 0, body, flip=True) if flip else body)


def patch(figure, window, flip=False):
    """Cut from the finished figure, so that no seam shows when it is laid on the still one."""
    x, y, width, height = window
    return picture(width, height, place(-x, -y, drawn(canvas(figure, flip))))
