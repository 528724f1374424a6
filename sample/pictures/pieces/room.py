"""Furniture and small things of the rooms. Whatever stands has its foot at (0, 0), whatever hangs its nail."""
from pieces.boats import *
from pieces.charts import *

SPINES = ("#7d3a42", "#35507c", "#4f6a58", "#8a6a3c", "#5a4470", "#94614a", "#2f4566")


def planks(x, y, width, height, colour, board, seed=1):
    """Upright boards."""
    rng = chance(seed)
    parts = [shape(box(x, y, width, height), mix(colour, INK, .7))]
    while width > 0:
        parts.append(
            shape(box(x, y, min(board, width) - 1.5, height),
                  mix(colour, rng.choice((INK, WOOD, "#a88a80")), rng.uniform(0, .16))))
        x, width = x + board, width - board
    return group(*parts, filter="url(#upright)")


def floor(back, colour="#6d4b4a", seed=2):
    """Floorboards that run towards the viewer from the wall's foot."""
    rng = chance(seed)
    boards = "".join(
        shape(f"M{512 + x * 70} {back}H{512 + (x + 1) * 70 - 1.5}L{512 + (x + 1) * 128 - 3} 768H{512 + x * 128}Z",
              mix(colour, rng.choice((INK, WOOD)), rng.uniform(0, .25))) for x in range(-9, 9))
    return shape(box(0, back, 1024, 768 - back), "#1c1526") + group(boards, filter="url(#upright)")


def books(width, seed, tallest=50):
    rng = chance(seed)
    parts, x = [], 0
    while x < width - 9:
        wide, tall = rng.uniform(7, 14), tallest * rng.uniform(.68, 1)
        colour = rng.choice(SPINES)
        parts.append(
            solid(box(x, -tall, wide, tall, 1.2), colour, "round")
            + "".join(line(f"M{x + 1} {-tall * at}h{wide - 2}", "#d9b06a", 1.1, opacity=.8) for at in (.86, .8, .2)))
        x += wide + .6
    return "".join(parts)


def roll(size, colour="#e9cf9f"):
    """A rolled chart, seen from its end."""
    spiral = curve(
        [(size * (.9 - t / 44) * math.cos(t * .41), size * (.9 - t / 44) * math.sin(t * .41)) for t in range(36)])
    return (shape(oval(0, 0, size), mix(colour, "#6b4a44", .45)) + line(spiral, mix(colour, PAPER, .3), size * .2)
            + line(oval(0, 0, size * .95), colour, size * .13))


def rolls(width, count):
    """Rolled charts piled up in a space of this width."""
    size = width / 6.2
    spots = ((1.1, 1), (3.1, 1), (5.1, 1), (2.1, 2.72), (4.1, 2.72), (3.1, 4.44))[:count]
    return "".join(place(size * x, -size * y, roll(size * .97)) for x, y in spots)


def pigeonholes(across, down, cell, seed=8):
    """A shelf of pigeonholes with charts, books and jars."""
    rng = chance(seed)
    width, height, inner = across * cell + 12, down * cell + 14, cell - 5
    parts = [
        solid(box(-8, -height - 8, width + 16, 12, 2), "#8a5d45", "fall"),
        shape(box(0, -height, width, height), "#7a5140", filter="url(#upright)")
    ]
    for number in range(across * down):
        x, y = 8 + number % across * cell, -height + 8 + number // across * cell
        content = rng.choice((rolls(inner, 6),
                              rolls(inner, 5),
                              rolls(inner, 3),
                              rolls(inner, 2),
                              books(inner, rng.random(), inner * .85),
                              place(inner / 2, 0, jar(rng.choice(("#4d7a78", "#7a6a9c", "#8c5a4a"))), size=inner / 62)))
        parts += [solid(box(x, y, inner, inner), "#241a2c", "fall"), place(x, y + inner, content)]
    return "".join(parts)


def jar(colour):
    return group(solid("M-15 0C-20 -14 -19 -34 -9 -40V-46H9V-40C19 -34 20 -14 15 0Z", colour, "round"),
                 solid(box(-11, -52, 22, 8, 2), "#a97c55", "round"),
                 shape(box(-10, -30, 20, 14), PAPER, opacity=.85),
                 line("M-6 -25h12M-6 -21h8", LINE, 1))


def globe():
    """90 high."""
    lands = ("M-26 -66C-14 -78 0 -78 2 -68C0 -58 -10 -58 -12 -50C-16 -42 -28 -50 -26 -66Z"
             "M6 -58C14 -66 26 -60 28 -50C26 -40 14 -28 8 -34C4 -42 2 -52 6 -58Z"
             "M-16 -34C-10 -38 -4 -32 -6 -26C-12 -24 -18 -28 -16 -34Z")
    grid = "M-32 -52H32M-28 -68H28M-28 -36H28M0 -84V-20M0 -84C-22 -70 -22 -34 0 -20M0 -84C22 -70 22 -34 0 -20"
    return group(solid("M-24 0C-22 -8 -6 -6 -4 -18H4C6 -6 22 -8 24 0Z", "#8a5d45", "round"),
                 shape(oval(0, -52, 32), "#4f7391"),
                 shape(lands, "#cfa877"),
                 line(grid, PAPER, .7, opacity=.4),
                 shape(oval(0, -52, 32), "url(#ball)"),
                 line("M-20 -84A38 38 0 0 0 12 -16", BRASS, 4),
                 ball(-19, -85, 4, BRASS))


def drawer(width, height, ajar):
    """The front of a drawer with its label and two handles, its upper left corner at (0, 0)."""

    def handle(x):
        return place(x, height * .42,
                     line("M-10 0c0 9 20 9 20 0", "#e0b266", 2.6),
                     ball(-10, 0, 2.6, BRASS),
                     ball(10, 0, 2.6, BRASS))

    return group(shape(box(-1.5, -1.5, width + 3, height + 4, 2), "#2a1b28"),
                 shape(box(0, 0, width, height, 2), "#99694c" if ajar else "#8d5f47", filter="url(#wood)"),
                 line(f"M2 1h{width - 4}", "#e0b080", 1, opacity=.6),
                 handle(width * .2),
                 handle(width * .8),
                 shape(box(width / 2 - 20, height * .2, 40, height * .48, 1), BRASS),
                 shape(box(width / 2 - 17, height * .2 + 3, 34, height * .48 - 6), PAPER))


def drawers(width, height, rows, ajar=None):
    """A chest of flat drawers for charts; the row `ajar` stands open."""
    tall = (height - 26) / rows
    parts = [
        solid(box(6, -8, 14, 8) + box(width - 20, -8, 14, 8), "#3d2733"),
        shape(box(0, -height + 8, width, height - 14), "#7d5242", filter="url(#wood)"),
        solid(box(-7, -height, width + 14, 12, 3), "#9a6a4c", "fall")
    ]
    for row in range(rows):
        y = -height + 16 + row * tall
        if row == ajar:
            parts += [
                shape(box(6, y - 2, width - 12, 13), "#1a1322"),
                shape(f"M12 {y + 8}l8 -8H{width - 34}l14 8Z", "#f0dcb4"),
                place(-4, y + 7, drawer(width + 8, tall - 5, True))
            ]
        else:
            parts.append(place(9, y, drawer(width - 18, tall - 5, False)))
    return "".join(parts)


def wheel(size):
    """A ship's wheel around (0, 0)."""
    spoke = solid("M-3 0L-2.4 -78C-7 -90 -5 -100 0 -100S7 -90 2.4 -78L3 0Z", "#94654a", "round")
    return group(lines(oval(0, 0, 64), ("#2a1b28", 19), ("#8d5f47", 15)),
                 line(oval(-1, -1, 69), "#d7a578", 1.6),
                 *(place(0, 0, spoke, turn=turn) for turn in range(0, 360, 45)),
                 ball(0, 0, 17, BRASS),
                 transform=f"scale({size / 100})")


def model():
    """A model ship with all sails set, on its stand; 130 long, 130 high."""
    sail = "M-50 -100H50C66 -60 66 -30 54 0H-46C-34 -30 -34 -60 -50 -100Z"

    def mast(x, tall, wide):
        parts = [line(f"M{x} -24V{-tall - 8}", "#4a3040", 2)]
        for low, high, part in ((.26, .52, 1), (.54, .78, .8), (.8, .97, .58)):
            size = f"translate({x} {-tall * low}) scale({wide * part / 100} {tall * (high - low) / 100})"
            parts += [
                group(solid(sail, "#f0dfc0", "side"), transform=size),
                line(f"M{x - wide * part / 2 - 2} {-tall * high}h{wide * part + 4}", "#4a3040", 1.6)
            ]
        return "".join(parts)

    return group(solid(box(-34, -5, 68, 5, 1), "#8a5d45", "fall"),
                 line("M-22 -5V-12M22 -5V-12", BRASS, 3),
                 place(0, -9, hull(124, 20, "#7a3f44")),
                 line("M58 -32L88 -44M88 -44L40 -112M-40 -100L-62 -28", "#4a3040", 1),
                 mast(-38, 96, 34),
                 mast(0, 122, 42),
                 mast(36, 104, 36),
                 shape("M0 -130l14 4l-14 4Z", "#b4484a"))


def oil_lamp():
    """110 high; its flame burns at (0, -62)."""
    return group(shape("M-13 -42C-20 -60 -12 -74 -8 -106H8C12 -74 20 -60 13 -42Z", "#ffe6ac", opacity=.4),
                 shape(oval(0, -62, 6, 14), "#fff4d4"),
                 shape(oval(0, -57, 3.4, 8), "#ffc867"),
                 line("M-13 -42C-20 -60 -12 -74 -8 -106H8C12 -74 20 -60 13 -42", "#fff2d0", 1.2, opacity=.75),
                 solid(box(-14, -46, 28, 7, 2), BRASS, "round"),
                 solid("M-20 -14C-24 -30 -14 -39 0 -39S24 -30 20 -14C14 -8 -14 -8 -20 -14Z", "#4e7a86", "round"),
                 solid("M-22 0C-20 -7 -8 -6 -7 -13H7C8 -6 20 -7 22 0Z", BRASS, "round"),
                 solid(oval(17, -43, 3.5), BRASS, "ball"))


def candle(tall=34):
    return group(
        solid("M-17 0C-17 -6 17 -6 17 0Z", BRASS, "round"),
        solid(box(-6, -tall, 12, tall - 3, 2), "#f3e3c6", "round"),
        line(f"M0 {-tall}v-5", "#3a2632", 1.3),
        shape(f"M0 {-tall - 20}C6 {-tall - 10} 5 {-tall - 3} 0 {-tall - 3}S-6 {-tall - 10} 0 {-tall - 20}Z", "#ffe9b0"))


def inkpot():
    return group(place(2, -16, quill(), size=.42, turn=18),
                 solid("M-14 0V-12C-14 -17 -7 -17 -7 -22H7C7 -17 14 -17 14 -12V0Z", "#3c4f86", "round"),
                 solid(box(-8.5, -25, 17, 4, 1.5), BRASS, "round"))


def cup(colour="#7da0a4"):
    return group(line("M13 -17C23 -19 23 -5 11 -5", colour, 3.4),
                 solid("M-14 -22H14C14 -8 10 0 6 0H-6C-10 0 -14 -8 -14 -22Z", colour, "round"),
                 shape(oval(0, -22, 14, 3.6), "#5a3a30"),
                 line(oval(0, -22, 14, 3.6), mix(colour, PAPER, .5), 1.4))


def curtain(width, height, colour="#7a3d4a"):
    """A curtain that hangs to the right of (0, 0) and is tied back at two thirds."""
    tie = height * .64

    def fold(at):
        """Falls from the rod to the tie and on to the floor, `at` of the way to the free edge."""
        x = width * at
        return (f"M{x} 0C{x} {tie * .6} {x * .55} {tie * .8} {x * .42} {tie}"
                f"C{x * .5} {tie * 1.15} {x * .62} {height * .9} {x * .6} {height}")

    folds = "".join(
        line(fold(at), NIGHT, 3, opacity=.4) + line(fold(at - .06), "#ffd9b8", 2, opacity=.2)
        for at in (.2, .4, .6, .8))
    return group(shape(f"{fold(1)}H0V0Z", colour), folds, solid(box(-2, tie - 4, width * .48, 9, 4), BRASS, "fall"))


def rug(width, depth, colour="#5b3350"):
    """An oval rug on the floor around (0, 0)."""
    rings = ((1, "#2c1b2e"), (.98, colour), (.86, "#b98a58"), (.83, "#3b4a78"), (.68, "#b98a58"), (.65, colour),
             (.36, "#b98a58"), (.33, "#3b4a78"))
    return group(*(shape(oval(0, 0, width * part, depth * part), ring) for part, ring in rings), filter="url(#cloth)")


def sea_chest():
    """A seaman's chest with a rounded lid; 150 wide, 92 high."""
    lid = "M-77 -56C-77 -84 -60 -92 -40 -92H40C60 -92 77 -84 77 -56Z"
    return group(shape(oval(0, 0, 92, 9), "url(#shadow)"),
                 shape(box(-75, -58, 150, 58, 3), "#6d473c", filter="url(#wood)"),
                 shape(lid, "#855a45", filter="url(#wood)"),
                 shape(lid, "url(#fall)"),
                 line("M-76 -56H76", "#22172a", 3),
                 solid(box(-58, -90, 11, 90, 1) + box(47, -90, 11, 90, 1), "#b98a48", "fall"),
                 solid(box(-12, -64, 24, 24, 3), "#d0a052", "fall"),
                 shape("M-3 -54a3 3 0 1 1 6 0l-1.4 3l2 7h-7.2l2 -7Z", "#2a1b28"))


def basket(content=""):
    """A wicker basket; 90 wide, 60 high; `content` stands in it."""
    side = "M-46 -58C-40 -48 40 -48 46 -58L36 0H-36Z"

    def strand(row):
        waves = "".join(f"q5 {4 if (wave + row) % 2 else -4} 9.4 0" for wave in range(10))
        return line(f"M-46 {-54 + row * 9}{waves}", "#d7ad74" if row % 2 else "#a87a4c", 4.4)

    return group(shape(oval(0, 0, 52, 7), "url(#shadow)"),
                 shape(oval(0, -56, 45, 9), "#2c1c26"),
                 content,
                 shape(side, "#8a6040"),
                 clipped(side, *map(strand, range(7))),
                 shape(side, "url(#round)"),
                 line("M-46 -58C-40 -48 40 -48 46 -58", "#d7ad74", 5))


def tube(length, colour="#ecd3a4"):
    """A rolled chart that stands upright, tied with a ribbon."""
    return group(solid(box(-7, -length, 14, length, 2), colour, "round"),
                 shape(oval(0, -length, 7, 2.6), mix(colour, "#5b3b45", .5)),
                 solid(box(-7.5, -length * .55, 15, 4, 1), "#a8434a", "round"))


def rope_coil(size=40):
    """A coil of thick rope on the ground."""

    def ring(y, part):
        way = oval(0, y - size * .1, size * part, size * part * .34)
        twist = shape(way,
                      "none",
                      stroke="#7c5a42",
                      stroke_width=size * .15,
                      stroke_dasharray=f"{size * .05} {size * .11}")
        return lines(way, ("#3d2c33", size * .22), ("#b58d5c", size * .17)) + twist

    return group(shape(oval(0, 2, size * 1.2, size * .42), "url(#shadow)"),
                 ring(0, 1),
                 ring(-2, .74),
                 ring(-size * .17, .97),
                 ring(-size * .34, .94))


def lying(*covers):
    """Books that lie on each other; each is (shift, length, height, colour)."""
    parts, y = [], 0
    for shift, length, height, colour in covers:
        y -= height
        parts.append(solid(box(shift, y, length, height, 2), colour, "fall"))
    return "".join(parts)
