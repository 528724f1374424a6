"""What small things are made of. All in this folder are 40 to 110 pixels; what stands has its foot at (0, 0), what
hangs its nail, and what lies its middle."""
from pieces.look import *

STEEL, TIN, COPPER, OAK, PINE = "#aab4cc", "#8592ad", "#c8744a", "#a06c44", "#d2a468"
RED, BLUE, GREEN, TEAL, IVORY = "#c2474a", "#4a6fb0", "#5c9460", "#4f9496", "#f4ead6"
SOOT, HEMP, YELLOW = "#2a2030", "#c9a46c", "#e8bc52"


def dark(colour, part=.4):
    return mix(colour, INK, part)


def pale(colour, part=.45):
    return mix(colour, "#fff6e0", part)


def rod(path, colour, width):
    """A round bar, wire or handle along the path."""
    return (line(path, dark(colour), width) + place(-width * .08, -width * .1, line(path, colour, width * .72))
            + place(-width * .16, -width * .2, line(path, pale(colour), width * .2, opacity=.7)))


def rope(path, width=4, colour=HEMP):
    return rod(path, colour, width) + shape(
        path, "none", stroke=dark(colour), stroke_width=width * .9, stroke_dasharray=f"{width * .25} {width * .7}")


def pierced(path, colour, shade="fall"):
    """A shape with holes: each inner part of the path is left open."""
    return group(solid(path, colour, shade), fill_rule="evenodd")


def dots(colour, size, *spots):
    return shape("".join(oval(x, y, size) for x, y in spots), colour)


def around(count, part):
    return "".join(place(0, 0, part, turn=360 * step / count) for step in range(count))


def mirrored(*parts):
    return "".join(parts) + place(0, 0, *parts, flip=True)


def shine(path, width=2):
    return line(path, "#fffaf0", width, opacity=.6)


def star(points, outer, inner):
    reaches = (outer, inner) * points
    return polygon((reach * math.sin(at * math.pi / points), -reach * math.cos(at * math.pi / points))
                   for at, reach in enumerate(reaches))


def dial(size, rim=BRASS):
    return (ball(0, 0, size, rim) + shape(oval(0, 0, size * .8), IVORY)
            + around(12, line(f"M0 {-size * .72}v{size * .12}", SOOT, 1)))


def nail():
    return ball(0, 0, 2.2, TIN)
