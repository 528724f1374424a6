"""What the tide leaves behind, as the elements of the match-three games; and what the files of those games share.
Each element lies about (0, 0) within 64 pixels, and has an outline and a colour of its own."""
from pieces.searching.tags import tag
from pieces.things.stuff import *


def scallop():
    rim = [(29 * math.sin(a * .29), 4 - 28 * math.cos(a * .29)) for a in range(-5, 6)]
    fan = f"M0 24L{rim[0][0]} {rim[0][1]}" + "".join(f"A5.5 5.5 0 0 1 {x} {y}" for x, y in rim[1:]) + "Z"
    return (solid("M-13 15H13L11 27H-11Z", "#e3b9a6", "fall") + shape(fan, "#fff0de")
            + clipped(fan, shape(oval(0, 24, 34), "#f9d5c4"), shape(oval(0, 24, 27), "#fff0de"), shape(oval(0, 24, 15), "#f3bfae"))
            + line("".join(f"M0 24L{x} {y}" for x, y in rim[1:-1]), "#c08f86", 1.3))


def crab():
    red = "#e5503f"
    return (mirrored(line("M14 8l11 1l4 7M13 12l9 5l2 8M9 15l6 6v7", dark(red, .15), 3.4), line("M13 0Q24 -3 21 -13", red, 5),
                     solid("M20 -9C9 -13 10 -25 17 -28L20 -18L25 -27C32 -21 29 -10 20 -9Z", red, "fall"), line("M5 -4v-7", red, 2.6))
            + solid(oval(0, 6, 19, 13.5), red, "fall") + shine("M-11 1Q-5 -4 3 -3")
            + dots(IVORY, 3.4, (-5, -12), (5, -12)) + dots(SOOT, 1.7, (-5, -12), (5, -12)))


def sea_glass():
    green, outline = "#4fd09a", "M-7 -24Q0 -33 7 -24L27 13Q31 25 18 25H-18Q-31 25 -27 13Z"
    return (solid(outline, green, "fall") + shape("M0 -15L16 15H-16Z", pale(green, .35), opacity=.8)
            + line("M0 -26V-15M25 21L16 15M-25 21L-16 15", pale(green), 1.2) + shine("M-5 -18L-18 7", 2.6))


def mussel():
    blue, outline = "#4d92f0", "M0 -32C14 -22 21 2 17 18C13 35 -15 35 -16 14C-16 0 -7 -12 0 -32Z"
    rings = line("".join(oval(0, -30, reach) for reach in (17, 29, 41, 53)), dark(blue, .3), 1.8)
    return place(0, 1, solid(outline, blue, "side"), clipped(outline, rings), shine("M-3 -8Q-11 6 -10 17", 3), turn=38)


def sea_star():
    yellow, outline = "#ffc23d", star(5, 27, 10.5)
    return place(0, 2, line(outline, dark(yellow, .2), 8), place(-.5, -1, line(outline, yellow, 6), shape(outline, yellow)),
                 around(5, dots("#fff3cf", 1.9, (0, -8), (0, -15), (0, -22))))


def urchin():
    violet = "#c070e0"
    return (around(16, shape("M-3.6 -15L0 -30L3.6 -15Z", pale(violet, .15))) + ball(0, 0, 19, violet)
            + around(8, dots(pale(violet, .7), 1.5, (0, -8), (0, -14))) + dots(dark(violet), 3, (0, 0)))


def coin():
    anchor = line("M0 -10V15M-7 -5H7M-12 6Q-9 15 0 15Q9 15 12 6" + oval(0, -13, 3), "#9a5f1e", 3)
    return (shape(oval(0, 1.5, 28), "#a96c22") + shape(oval(0, 0, 28), "#ffd95e") + line(oval(0, 0, 22.5), "#d99a30", 2)
            + anchor + shine("M-23 -10Q-18 -21 -7 -24", 2.6))


def element_pictures(folder, elements, size, hollow=False):
    """`elements` has the drawing for each type. The hollow form is small enough to show a key piece under it."""
    forms = {"": 1, "_empty": .7} if hollow else {"": 1}
    return {f"{folder}/{draw.__name__}{form}.png":
            picture(size, size, drop("lying", 1, 2, 1), group(place(size / 2, size / 2 - 1, draw(), size=part * size / 68), filter="url(#lying)"))
            for draw in elements.values() for form, part in forms.items()}


def selection_picture(size):
    outline = box(3, 3, size - 6, size - 6, 11)
    return picture(size, size, shape(outline, GOLD, opacity=.14), line(outline, GOLD, 4, filter="url(#soft)"), line(outline, "#fff3cf", 2))


class Field:
    """A grid on the screen."""

    def __init__(self, x, y, columns, rows, cell):
        self.x, self.y, self.columns, self.rows, self.cell = x, y, columns, rows, cell
        self.rect = (x, y, columns * cell, rows * cell)

    def squares(self, colour, opacity):
        """Every other cell."""
        return shape("".join(box(self.x + i * self.cell + 1, self.y + j * self.cell + 1, self.cell - 2, self.cell - 2, 7)
                             for i in range(self.columns) for j in range(self.rows) if (i + j) % 2), colour, opacity=opacity)

    def tags(self, folder, elements, size, fall_from, hollow=False, weights={}):
        """All the elements that the engine reads, except the remover."""
        return "".join((
            *(tag("Element", type=kind, coeff=weights.get(kind, 1), width=size, height=size, path=f"{folder}/{draw.__name__}",
                  empty_path=f"{folder}/{draw.__name__}_empty" if hollow else None) for kind, draw in elements.items()),
            tag("Grid", width=self.columns, height=self.rows, x=self.x, y=self.y, cel_width=self.cell, cel_height=self.cell),
            tag("Swapper", anim_time=.25),
            tag("Selection", *(tag("selection_particle", path="ps/match3/picked.ps") for _ in elements),
                width=self.cell, height=self.cell, path=f"{folder}/selection"),
            tag("FallingElements", initial_speed=260, max_speed=900, acceleration=1500, fall_from_y=fall_from),
            tag("Particles", *(tag("explosion", path="ps/match3/splash.ps", autostop=.6) for _ in elements))))
