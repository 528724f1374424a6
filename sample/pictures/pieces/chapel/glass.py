"""The chapel's stained glass: the old way from the ferry to the lighthouse. Every pane has something of its own."""
from pieces.look import *

WIDTH, HEIGHT, HORIZON, BORDER = 648, 432, 178, 15
LEAD, WHITE, RUBY, YELLOW, GREEN = "#1a1626", "#fdf3dc", "#d8404c", "#ffd257", "#4fa864"
SUN = (330, HORIZON)


def glass(path, colour, lead=2.6):
    """One piece of glass in its lead."""
    return shape(path, colour) + shape(path, "url(#blown)") + line(path, LEAD, lead)


def pieces(*coloured, lead=2.4):
    return "".join(glass(path, colour, lead) for path, colour in coloured)


def tinted(colour, luck, spread=.2):
    return mix(colour, luck.choice((WHITE, "#2a2f7a", "#ffffff", "#1f6a80")), luck.random() * spread)


def polar(centre, reach, degrees):
    return centre[0] + reach * math.cos(math.radians(degrees)), centre[1] - reach * math.sin(math.radians(degrees))


def star(x, y, size, points=5, waist=.45, turn=90):
    return polygon(polar((x, y), size * (waist if i % 2 else 1), turn + 180 * i / points) for i in range(2 * points))


def shards(outline, area, colour, size, seed):
    """A shape made of irregular pieces; `area` is its rectangle."""
    luck, (left, top, width, height) = chance(seed), area
    knots = {(i, j): (left + (i + luck.uniform(-.35, .35)) * size, top + (j + luck.uniform(-.35, .35)) * size)
             for i in range(-1, width // size + 3) for j in range(-1, height // size + 3)}
    quads = (polygon((knots[i, j], knots[i + 1, j], knots[i + 1, j + 1], knots[i, j + 1]))
             for i, j in knots if (i + 1, j + 1) in knots)
    return clipped(outline, *(glass(quad, tinted(colour, luck, .3), 1.5) for quad in quads)) + line(outline, LEAD, 3)


def sky():
    """Rings and rays about the sun, so that a pane's pattern tells where it belongs."""
    luck = chance(3)
    rings = ((46, "#ffe38a"), (80, "#ffc163"), (118, "#fb9a62"), (160, "#e87a80"), (206, "#b070ac"), (258, "#7572c8"),
             (316, "#4a62bd"), (400, None))
    sectors = []
    for ring, ((inner, colour), (outer, _)) in enumerate(zip(rings, rings[1:])):
        step = 20 if ring < 3 else 10
        for start in range(-step // 2 * (ring % 2), 180, step):
            arc = [start + step * i / 4 for i in range(5)]
            outline = [polar(SUN, inner, a) for a in arc] + [polar(SUN, outer, a) for a in reversed(arc)]
            sectors.append(glass(polygon(outline), mix(colour, WHITE, luck.random() * .26), 1.5))
    return "".join(sectors) + pieces((star(*SUN, 74, 12, .6), "#fff0a0"), (oval(*SUN, 42), "#ff8a3c"), (oval(*SUN, 27), YELLOW))


def sea():
    """Waves that grow taller and bluer towards the foot."""
    luck, waves = chance(8), []
    rows = ((178, "#8fdcd8"), (196, "#6fd0d2"), (218, "#52bdd0"), (244, "#42a8cf"), (274, "#3b92cb"), (308, "#377dc4"),
            (346, "#3568b8"), (388, "#3354a6"))
    for row, (y, colour) in enumerate(rows):
        length, swell = 54 + 7 * row, 2.6 * row
        for x in range(-length + row % 2 * length // 2, WIDTH, length):
            sunlit = row < 3 and abs(x + length / 2 - SUN[0]) < 62 - 12 * row
            waves.append(glass(f"M{x} {y - swell / 3}q{length / 2} {swell * 1.5} {length} 0v70h{-length}Z",
                               tinted("#ffd98a" if sunlit else colour, luck), 1.5))
    return "".join(waves)


def cloud(colour):
    return pieces(("M-46 12C-60 10 -56 -10 -38 -7C-36 -26 -10 -28 -4 -14C6 -28 30 -20 28 -6C50 -10 54 12 38 12Z", colour),
                  ("M-22 12C-24 -4 0 -6 4 4C12 -2 22 2 22 12Z", mix(colour, "#e87a80", .35)))


def gull():
    return pieces(("M0 4C-8 -14 -22 -16 -34 -4C-20 -6 -10 0 0 12C10 0 20 -6 34 -4C22 -16 8 -14 0 4Z", WHITE), lead=2.2)


def house(x, y, width, height, wall, roof, peak=20):
    windows = (box(x + width * part - 4, y + 9, 8, 12) for part in ((.3, .7) if width > 34 else (.5,)))
    return pieces((box(x, y, width, height), wall), (f"M{x - 4} {y}L{x + width / 2} {y - peak}L{x + width + 4} {y}Z", roof),
                  *((window, YELLOW) for window in windows))


def town():
    hill = "M0 132C50 112 120 132 170 160C200 174 222 186 232 200C190 222 120 216 84 244L0 252Z"
    return (shards(hill, (0, 110, 240, 150), GREEN, 30, 2) + house(112, 104, 28, 84, "#f0dcc0", "#3f9a8c", 52)
            + glass(oval(126, 146, 8), RUBY) + house(24, 146, 42, 44, "#f2b880", RUBY) + house(64, 160, 38, 42, "#e9e0f0", "#8a4a9a")
            + house(148, 170, 44, 32, "#f7d0b0", "#c8603c") + house(26, 204, 36, 30, "#f6e4a8", "#c8603c", 16))


def pier():
    return pieces(*((box(x, 292, 9, 34), "#7a4a34") for x in (26, 56, 86)), (box(0, 282, 104, 13), "#c48a50"),
                  (box(72, 258, 6, 24), "#4a3a50"), ("M64 238H86L82 260H68Z", YELLOW), ("M61 238L75 226L89 238Z", RUBY),
                  (box(30, 262, 22, 20, 4), "#a8683c"))


# The marks along the way, each about its own middle and some 100 across.

def ferry():
    return pieces((box(-3, -62, 6, 84), "#7a4a34"), ("M5 -56C34 -40 44 -14 44 12H5Z", WHITE),
                  ("M5 -30L33 -30Q40 -18 42 -8H5Z", RUBY), ("M-6 -46L-42 12H-6Z", "#ffe0a0"), ("M3 -64L24 -60L3 -54Z", YELLOW),
                  ("M-54 18H56C48 40 36 48 24 48H-30C-42 44 -50 32 -54 18Z", "#b8683a"), ("M-54 18H56L51 29H-50Z", "#f0b050"))


def seal():
    return pieces(("M-52 46L-40 20L-6 12L36 18L52 46Z", "#9a7a68"), ("M-6 12L4 46H52L36 18Z", "#7c6470"),
                  ("M-32 14L-52 -4L-44 12L-54 20Z", "#aeb4cc"),
                  ("M-38 16C-22 -6 0 -6 8 -22C8 -46 34 -48 38 -34L48 -28C46 -20 38 -18 34 -16C38 4 30 22 14 24H-22Z", "#d8dcec"),
                  ("M8 4C8 18 14 26 28 28C22 20 22 12 20 4Z", "#aeb4cc")) + shape(oval(29, -33, 2.8) + oval(46, -28, 2.6), LEAD)


def buoy():
    return (lines("M-22 24L-11 -30H11L22 24", (LEAD, 9), (RUBY, 4.5))
            + pieces(("M-14 12C-8 4 -12 -18 0 -18S8 4 14 12Z", YELLOW), (oval(0, 15, 4), "#c8803c"), (oval(0, -40, 10), RUBY),
                     ("M-34 24H34L26 46H-26Z", RUBY), ("M-11 24H11L9 46H-9Z", WHITE)))


def wreck():
    return (lines("M14 22C26 12 28 0 26 -8M26 32C38 22 42 10 40 0M38 40C48 34 52 24 52 16", (LEAD, 8.5), ("#c49a6a", 4))
            + pieces(("M-16 4L4 -48L10 -42L12 -46L-8 8Z", "#8a5a3c"), ("M6 -36L36 -28L26 -22L30 -12L18 -14L12 -4L-3 -12Z", "#cfc0d8"),
                     ("M-52 -16L12 14L4 22L16 28L10 42H-22C-40 28 -50 8 -52 -16Z", "#6e4458"), ("M-52 -16L12 14L4 22L-50 -3Z", "#a06a58"),
                     (oval(-22, 22, 5), "#8fdcd8")))


def lighthouse():
    def storey(top, bottom):
        return polygon(((-11 - (top + 24) / 9, top), (11 + (top + 24) / 9, top),
                        (11 + (bottom + 24) / 9, bottom), (-11 - (bottom + 24) / 9, bottom)))

    return pieces(*((storey(y, y + 19), RUBY if i % 2 else WHITE) for i, y in enumerate(range(-24, 50, 19))),
                  (box(-9, -42, 18, 16), "#fff6a8"), ("M-14 -42L0 -55L14 -42Z", RUBY), (box(-16, -28, 32, 5), "#5a4a70"),
                  ("M-5 52V42A5 5 0 0 1 5 42V52Z", "#3f4f9a"), lead=1.7)


# In the order of the way: name, drawing, place and size.
MARKS = (("ferry", ferry, (158, 322), 1.08), ("seal", seal, (378, 362), .95), ("buoy", buoy, (268, 256), .9),
         ("wreck", wreck, (478, 250), .95), ("lighthouse", lighthouse, (586, 128), 1.85))
WAY = (((222, 348), (262, 346), (300, 358), (328, 368)), ((366, 334), (344, 314), (316, 304), (296, 300)),
       ((298, 250), (336, 248), (376, 270), (410, 274), (432, 264)), ((520, 298), (550, 310), (580, 302), (590, 272)))


def way(colour=YELLOW):
    """Beads from mark to mark; each stretch ends in an arrow."""
    parts = []
    for stretch in WAY:
        (x, y), (to_x, to_y) = stretch[-2:]
        beads = curve(stretch)
        parts += [line(beads, LEAD, 12.5, stroke_dasharray="0 15"), line(beads, colour, 8, stroke_dasharray="0 15"),
                  place(to_x, to_y, glass("M-8 -10L11 0L-8 10L-4 0Z", colour), turn=math.degrees(math.atan2(to_y - y, to_x - x)))]
    return "".join(parts)


def fish(colour):
    return pieces(("M-18 0L-38 -14L-33 0L-38 14Z", YELLOW), ("M-8 -10L2 -22L12 -10Z", YELLOW),
                  ("M-22 0C-8 -18 18 -18 32 0C18 18 -8 18 -22 0Z", colour), ("M14 -12Q26 -8 32 0Q26 8 14 12Q8 0 14 -12Z", "#ffd0a0")
                  ) + shape(oval(21, -2, 2.4), LEAD)


def whale():
    return pieces(("M-14 34C-6 18 -6 8 -8 0C-28 0 -40 -12 -42 -30C-26 -20 -10 -28 0 -14C10 -28 26 -20 42 -30C40 -12 28 0 8 0C8 12 14 22 22 34Z",
                   "#9a78c8"), ("M-32 40C-34 26 -18 26 -14 32C-8 24 4 26 6 32C14 24 24 28 24 32C36 26 42 34 38 40Z", WHITE))


def compass():
    return pieces((oval(0, 0, 31), "#f3dcae"), (oval(0, 0, 22), "#52b0a0"), (star(0, 0, 30, 4, .3, 45), WHITE),
                  (star(0, 0, 43, 4, .24), YELLOW), ("M0 -43L7.3 -7.3L0 0L-7.3 -7.3Z", RUBY), lead=2)


def border():
    """Ruby and gold along the sides, green in the corners."""
    across, down, b = WIDTH // 18, HEIGHT // 12, BORDER
    strips = [(box(i * across, y, across, b), i) for i in range(18) for y in (0, HEIGHT - b)]
    strips += [(box(x, i * down, b, down), i) for i in range(12) for x in (0, WIDTH - b)]
    return pieces(*((path, YELLOW if i % 3 == 1 else RUBY) for path, i in strips),
                  *((oval(x, y, 30), GREEN) for x in (0, WIDTH) for y in (0, HEIGHT)))


def window():
    """All the glass, with the light behind it."""
    return group(
        radial("blown", (0, "#ffffff", .3), (.6, "#ffffff", 0), (1, NIGHT, .16), at=(.4, .35)),
        sky(), sea(),
        pieces(("M66 30A28 28 0 1 0 88 74A24 24 0 0 1 66 30Z", "#fff6c8"), (star(92, 42, 10), YELLOW), (star(150, 36, 11), WHITE)),
        place(186, 76, cloud(WHITE), size=.9), place(268, 46, gull(), turn=-10), place(300, 80, gull(), size=.65, turn=8),
        pieces((star(378, 52, 25, 8), "#fff6c8"), ("M570 58L432 28Q422 62 436 98L570 74Z", "#fff3a0"), ("M570 66L428 52V76Z", "#fffbe0"),
               ("M602 58L648 46V88L602 74Z", "#fff3a0")),
        place(482, 164, pieces(("M0 -40L22 4H0Z", WHITE), ("M-4 -30L-22 4H-4Z", GREEN), ("M-26 8H28L18 20H-18Z", "#8a4a9a"))),
        town(), pier(), shards("M528 272L540 236L562 216H612L648 200V282L600 264L566 282Z", (520, 196, 130, 90), "#a8846c", 26, 5),
        place(264, 392, fish("#ff7a4a"), size=.9), place(486, 368, whale(), size=.95), place(590, 370, compass(), size=.92),
        pieces((star(60, 374, 32, 5, .42, 100), "#ff9a7a"), (oval(60, 374, 6), YELLOW)),
        place(150, 398, fish(GREEN), size=.55, flip=True),
        *(place(x, y, draw(), size=size) for _, draw, (x, y), size in MARKS), way(), border(),
        shape(box(0, 0, WIDTH, HEIGHT), "#000", filter="url(#grain)", opacity=.3, style="mix-blend-mode:soft-light"))


def bars(columns, rows):
    """The leads between the panes."""
    path = "".join(f"M{i * WIDTH / columns} 0V{HEIGHT}" for i in range(columns + 1))
    return line(path + "".join(f"M0 {i * HEIGHT / rows}H{WIDTH}" for i in range(rows + 1)), LEAD, 4)
