"""What rooms to search are fitted with, and what moves in them. Positions are those of the picture."""
from pieces.room import *


def board(x, y, width, height=9, colour="#9a6a4c"):
    return group(shape(box(x, y, width, height, 1.5), colour, filter="url(#wood)"),
                 line(f"M{x + 1} {y + .8}h{width - 2}", "#f0c898", 1.3, opacity=.6), filter="url(#low)")


def shelf(x, y, width):
    """Things stand on it at the height y."""
    brackets = (solid(f"M{at} {y + 8}h8v10q-1 12 -8 16Z", "#6d463c", "round") for at in (x + 14, x + width - 22))
    return group(*brackets, filter="url(#low)") + board(x, y, width)


def case(left, right, top, rows, back="#47324a"):
    """Open shelves; each row is the height of its board, then the places of its partitions."""
    parts, above = [shape(box(left, top, right - left, rows[-1][0] - top), back, filter="url(#high)")], top
    for y, *partitions in rows:
        parts += [shape(box(left, above, right - left, 46), "url(#rise)"),
                  *(solid(box(x - 3.5, above, 7, y - above), "#8a5d45", "side") for x in (left, right, *partitions)),
                  board(left - 3.5, y, right - left + 7, 8)]
        above = y + 8
    return "".join(parts) + board(left - 10, top - 4, right - left + 20, 13)


def pegs(*spots):
    return "".join(ball(x, y, 2.6, BRASS) for x, y in spots)


def note(x, y, turn, width=40, height=50):
    """A sheet of writing, pinned up."""
    rng = chance(x)
    rows = "".join(f"M{6 - width / 2} {at}h{(width - 12) * rng.uniform(.6, 1)}" for at in range(13, height - 4, 6))
    return place(x, y, solid(box(-width / 2, 0, width, height), "#e9d4a8", "side"), line(rows, LINE, 1, opacity=.6),
                 ball(0, 4, 2.4, "#b4484a"), turn=turn, filter="url(#low)")


def lit_by(dusk, window, *flames):
    """The evening in a room: bright and warm about its flames, dusk everywhere else."""
    return light(dusk, *((x, y, 340) for x, y in flames), window=window) + "".join(glow(x, y, 150, .65) for x, y in flames)


def cobweb(x, y, size, turn=0):
    """Fills the corner to the lower right of (x, y)."""
    ways = [(math.cos(step * math.pi / 8), math.sin(step * math.pi / 8)) for step in range(5)]
    spokes = "".join(f"M0 0L{size * a} {size * b}" for a, b in ways)
    rounds = "".join(f"M{r * a} {r * b}Q{r * (a + c) * .43} {r * (b + d) * .43} {r * c} {r * d}"
                     for r in (size * .3, size * .5, size * .7, size * .9) for (a, b), (c, d) in zip(ways, ways[1:]))
    return place(x, y, line(spokes + rounds, "#e6dcf0", .8, opacity=.45), turn=turn)


def glints(*areas, colour="#f6c9a0", frames=10):
    """The frames of light that comes and goes on water, within areas (left, top, width, height)."""
    rng = chance(4)
    marks = [(x + rng.uniform(0, width - 18), y + rng.uniform(0, height), rng.uniform(6, 15), rng.random())
             for x, y, width, height in areas for _ in range(max(4, width * height // 420))]

    def mark(x, y, length, phase):
        return line(f"M{x + 3 * (phase % 1):.1f} {y:.1f}q{length / 2:.1f} 1.6 {length:.1f} 0", colour, 1.1,
                    opacity=f"{.6 * math.sin(math.pi * phase)**4:.2f}")

    return ["".join(mark(x, y, length, phase + frame / frames) for x, y, length, phase in marks) for frame in range(frames)]


def tray_view(outside, inside, wood="#8d5f47", lining="#3f5a66"):
    """A drawer or box seen from above; both areas are (left, top, width, height)."""
    x, y, width, height = inside
    walls = f"M{x} {y + height}V{y}H{x + width}l-14 22H{x + 14}V{y + height}Z"
    return (shape(box(*outside, 10), "#2a1b28") + shape(box(*outside, 10), wood, filter="url(#wood)")
            + line(box(*outside, 10), "#e8b888", 5, opacity=.5) + shape(box(*inside), lining, filter="url(#paper)")
            + shape(walls, NIGHT, opacity=.5) + shape(f"M{x + width} {y}v{height}h-14V{y + 22}Z", NIGHT, opacity=.3)
            + line(box(*inside), "#2a1b28", 3))
