"""The sea chart of Valdoran, and what lies beside charts on a table."""
from pieces.letters import *

LINE, SHEET, WASH, PAGE = "#5b3b45", "#efd5a5", "#dcb487", "#f3dcae"


def coast(points, seed, depth=5):
    """A coastline: each stretch between two points is bent at its middle, again and again."""
    rng = chance(seed)
    for _ in range(depth):
        bent = [points[0]]
        for (ax, ay), (bx, by) in zip(points, points[1:]):
            bend = rng.uniform(-.2, .2)
            bent += [((ax + bx) / 2 + (by - ay) * bend, (ay + by) / 2 - (bx - ax) * bend), (bx, by)]
        points = bent
    return points


def rose(size):
    """A compass rose of sixteen points around (0, 0)."""

    def point(colour, reach, waist):
        light, dark = (f"M0 {-size * reach}L{side * size} {-size * waist}L0 0Z" for side in (-waist, waist))
        return shape(light, "#f6e2b8", stroke=LINE, stroke_width=.8) + shape(dark, colour, stroke=LINE, stroke_width=.8)

    parts = [line(oval(0, 0, size * part), LINE, 1, opacity=.7) for part in (.5, .54, .86)]
    for turns, piece in ((range(22, 360, 45), point(LINE, .52, .09)), (range(45, 360, 90), point(LINE, .76, .13)),
                         (range(0, 360, 90), point(ROOF, 1, .17))):
        parts += [place(0, 0, piece, turn=turn) for turn in turns]
    return "".join(parts) + letters(0, -size * 1.08, size * .3, "N", LINE, shadow=False)


def ship(colour=LINE):
    """A small ship under sail, drawn with the pen; 40 wide, its keel at (0, 0)."""
    return group(
        shape("M-20 -9C-14 -7 10 -7 19 -12C17 -4 13 0 9 0H-11C-16 0 -19 -4 -20 -9Z", colour),
        line("M-7 -9V-36M6 -9V-38M-20 -10L-29 -15", colour, 1.2),
        shape("M-14 -32C-9 -28 -9 -17 -14 -12H-1C3 -18 3 -27 -1 -32ZM0 -34C5 -29 5 -18 0 -12H13C18 -18 18 -29 13 -34Z",
              "#f8e7c2",
              stroke=colour,
              stroke_width=1),
        shape("M6 -38L14 -41L6 -43Z", ROOF),
        line("M-26 3q5 -3 10 0t10 0t10 0t10 0", colour, .9, opacity=.6))


def hill(x, y, size):
    ridge = "M-12 0C-8 -9 -3 -15 0 -15C4 -14 8 -8 12 0"
    return place(x, y,
                 shape(ridge, "#e2c08e"),
                 line(f"{ridge}M1 -14C0 -9 3 -5 3 0M4 -12C4 -8 7 -4 7 0", LINE, 1),
                 size=size)


def tree(x, y):
    return place(x, y, shape(oval(0, -7, 5, 6), "#a9935f", stroke=LINE, stroke_width=1), line("M0 -3V2", LINE, 1.4))


def cottage(x, y):
    return place(x, y,
                 shape("M-7 0V-9L0 -16L7 -9V0Z", PAGE, stroke=LINE, stroke_width=1.4),
                 shape("M-10 -8L0 -18L10 -8Z", ROOF))


def inland():
    """Hills, woods, and the town around its chapel."""
    chapel = (shape("M-6 0V-24L0 -44L6 -24V0Z", PAGE, stroke=LINE, stroke_width=1.4)
              + shape("M-7 -23L0 -46L7 -23Z", ROOF) + line("M0 -46V-54M-3 -51H3", LINE, 1.4))
    return group(
        each(hill, (-372, -112, 1.7), (-318, -104, 2.2), (-270, -92, 1.6), (-396, -62, 1.5), (-340, -48, 1.3),
             (185, -236, 1.5), (222, -222, 1.9), (262, -226, 1.3), (-172, -118, 1.4)),
        each(tree, (-215, -90), (-203, -82), (-228, -80), (-142, -110), (-300, -38), (-288, -30), (150, -214),
             (296, -216)),
        each(cottage, (-22, -196), (2, -200), (42, -198), (-44, -184), (62, -182), (-24, -176), (-2, -178), (40, -176),
             (-40, -162), (-14, -156), (12, -154), (34, -152)),
        place(20, -176, chapel))


def lights():
    """The breakwater and its nine lights, the last one dark and marked in red."""
    wall = "M62 -118C86 -98 104 -66 111 -40C114 -10 104 16 84 40"
    lit = each(oval, (62, -118, 6), (81, -100, 6), (95, -81, 6), (105, -61, 6), (111, -39, 6), (112, -17, 6),
               (107, 4, 6), (98, 23, 6))
    return group(lines(wall, (LINE, 12), (PAGE, 8.5)),
                 shape(lit, "#f2a63c", stroke=LINE, stroke_width=1.4),
                 shape(oval(84, 40, 6), "#3b4a7c", stroke=LINE, stroke_width=1.4),
                 line("M62 45C58 22 80 14 98 22C116 32 110 62 86 64C66 64 60 50 66 34", "#a8323a", 2.6))


def chart():
    """The bay of Valdoran, 900 by 600 around (0, 0)."""
    rng = chance(12)
    shore = coast([(-450, 70), (-330, 40), (-240, -40), (-120, -70), (-60, -150), (60, -130), (130, -190), (260, -170),
                   (330, -240), (450, -210)],
                  5)
    island = coast([(250, 150), (300, 120), (360, 150), (350, 200), (290, 205), (250, 150)], 8, 4)
    land = polygon(shore + [(450, -300), (-450, -300)]) + polygon(island)
    ripples = "".join(
        line(land, LINE, width, opacity=fade) + line(land, SHEET, width - 1.6)
        for width, fade in ((34, .25), (22, .4), (11, .6)))
    rays = "".join(
        f"M-262 140l{1100 * math.cos(ray * math.pi / 16)} {1100 * math.sin(ray * math.pi / 16)}" for ray in range(32))

    def depth(x, y):
        return letters(x, y, 13, rng.randint(3, 42), LINE, 0, "font-style='italic'", shadow=False)

    depths = each(depth, (-120, 30), (-60, 60), (20, 95), (-150, 210), (-80, 165), (150, 100), (205, 30), (300, 20),
                  (390, 70), (400, 250), (140, 190), (330, -90), (-400, 130), (-390, 230))
    return group(
        shape(box(-450, -300, 900, 600), SHEET),
        clipped(box(-428, -278, 856, 556),
                line(rays, LINE, .7, opacity=.28),
                ripples,
                shape(land, WASH, stroke=LINE, stroke_width=1.8),
                inland(),
                lights(),
                depths,
                place(-262, 140, shape(oval(0, 0, 66), SHEET), rose(70)),
                place(250, 60, ship(), size=1.5)),
        letters(-236, -196, 58, "Valdoran", LINE, 4, shadow=False),
        letters(-236, -166, 22, "the bay and its nine lights", LINE, 1, "font-style='italic'", shadow=False),
        line(box(-428, -278, 856, 556), LINE, 4),
        line(box(-420, -270, 840, 540), LINE, 1.2))


def dividers():
    """Brass dividers, opened, 150 long; the hinge at (0, 0)."""
    leg = solid("M-5 4L-2.5 96L0 104L2.5 96L5 4Z", "#d3a457", "round") + solid(
        "M-2 100L0 150L2 100Z", "#cfd3e2", "round")
    return group(place(0, 0, leg, turn=17),
                 place(0, 0, leg, turn=-17),
                 ball(0, 0, 12, "#d9aa5c"),
                 ball(0, 0, 5, "#8f6432"),
                 solid(box(-3.5, -26, 7, 16, 2), BRASS, "round"))


def magnifier():
    """A magnifying glass around (0, 0), its handle to the lower right."""
    handle = solid(box(-7, 62, 14, 20, 2), BRASS, "round") + solid(box(-9, 80, 18, 76, 8), "#6b3a35", "round")
    return group(radial("lens", (0, "#ffffff", .05), (.7, "#fff6dd", .16), (1, "#b7c6ee", .45)),
                 place(0, 0, handle, turn=-45),
                 shape(oval(0, 0, 58), "url(#lens)"),
                 line("M-40 -18C-34 -34 -20 -44 -4 -45", "#ffffff", 5, opacity=.7),
                 lines(oval(0, 0, 60), ("#5e3f2a", 9), ("#d9ac62", 6.5)),
                 line(oval(-.8, -.8, 60.5), "#ffe9b8", 1.6))


def quill(colour="#e9e3ee"):
    """A goose quill, 210 long, its tip at (0, 0) and the feather up."""
    barbs = "".join(
        line(f"M{2 + i * .6} {-60 - i * 6}l{17 - abs(i - 9) * .9} -13", "#9d94b3", .8, opacity=.6) for i in range(21))
    return group(
        line("M0 0C2 -30 3 -60 14 -190", "#d8c9a8", 3.4),
        shape("M0 0L-1.6 -9L2.4 -9Z", "#221d30"),
        solid("M3 -52C-13 -70 -16 -130 2 -178C8 -192 16 -200 24 -206C32 -180 34 -120 20 -84C16 -72 10 -62 3 -52Z",
              colour,
              "side"),
        barbs,
        line("M2 -40C4 -80 8 -130 22 -202", "#b9a98e", 1.8))


def paws(colour=LINE):
    """Where Quillan walked over wet ink."""
    paw = shape(oval(0, 0, 7, 6) + each(oval, (-9, -8, 3, 4), (-3, -13, 3, 4), (4, -13, 3, 4), (10, -8, 3, 4)), colour)

    def step(x, y, turn, fade):
        return place(x, y, paw, size=1.1, turn=turn, opacity=fade)

    return each(step, (0, 0, 62, .75), (34, -34, 50, .62), (78, -36, 66, .45), (110, -74, 52, .3))


def weight():
    """A brass weight that holds a chart's corner, seen from above."""
    return group(solid(oval(0, 0, 25), "#c08d47", "ball"),
                 line(oval(0, 0, 20), "#f3cd84", 1.4, opacity=.8),
                 solid(oval(-1, -1, 9), "#e0b266", "ball"))
