"""The fish market: stalls and what is sold there. Whatever stands has its foot at (0, 0), whatever hangs its nail."""
from pieces.fittings import *

STONES = ("#5b5c82", "#666489", "#4f5278", "#6d6685", "#585a7c")


def cobbles(horizon, back, seed=5):
    """Wet cobbles from the height `back` towards the viewer."""
    rng = chance(seed)
    stones, y = [], back
    while y < 768:
        near = (y - horizon) / (768 - horizon)
        high, wide = max(2.6, 46 * near * near), 88 * near
        x = -wide * rng.random()
        while x < 1024:
            long = wide * rng.uniform(.72, 1.25)
            colour = mix(rng.choice(STONES), "#8d7b92", .5 * (1 - near))
            stones.append(shape(oval(x + long / 2, y + high / 2, long * .47, high * .46), colour))
            stones.append(
                shape(box(x + long * .05, y + high * .08, long * .9, high * .84, min(high, long) * .38), colour))
            if high > 6:
                wet = f"M{x + long * .22} {y + high * .2}q{long * .2} {-high * .07} {long * .44} 0"
                stones.append(line(wet, "#c4bfdc", high * .07, opacity=rng.uniform(.1, .55)))
            x += long
        y += high
    return shape(box(0, back, 1024, 768 - back), "#23254a") + group(*stones, filter="url(#stone)")


def fish(back="#5b7ea6", belly="#dfe6ee", length=60):
    """Lies along the x axis, its head to the left."""
    body = "M-30 0C-20 -12 8 -13 22 -2L33 -10C30 -3 30 4 33 10L22 3C8 12 -20 10 -30 0Z"
    return group(shape("M-6 -9C0 -16 8 -15 11 -8Z M-4 8C-1 14 5 13 6 8Z", mix(back, INK, .3)),
                 shape(body, belly),
                 shape("M-30 0C-20 -12 8 -13 22 -2L33 -10C31 -5 30 -3 30 0C8 -2 -10 -3 -30 0Z", back),
                 shape(body, "url(#fall)", opacity=.6),
                 line("M-17 -7C-13 -3 -13 3 -17 6", mix(back, INK, .4), 1.2),
                 line("M-8 -4h18M-6 -1.4h20", "#ffffff", 1, opacity=.35),
                 shape(oval(-23, -2.4, 2.3), "#f7f1d8"),
                 shape(oval(-23.3, -2.4, 1.3), "#1a1830"),
                 transform=f"scale({length / 64})")


def crab(colour="#c2573f"):
    dark = mix(colour, INK, .25)
    half = (line("M13 -3q12 -10 15 3M13 1q12 -6 15 7M13 5q12 -2 15 11", dark, 2.6)
            + line("M12 -7Q21 -12 20 -19", colour, 4)
            + shape("M20 -17C12 -22 14 -32 21 -33L20 -26L26 -31C30 -24 26 -17 20 -17Z", colour))
    return group(half,
                 group(half, transform="scale(-1 1)"),
                 solid("M-17 0C-17 -13 17 -13 17 0C15 9 -15 9 -17 0Z", colour, "ball"),
                 shape(oval(-5, -11, 2) + oval(5, -11, 2), "#1a1830"))


def mussel(turn):
    return place(0, 0,
                 solid("M0 -9C7 -6 7 6 0 10C-6 5 -6 -5 0 -9Z", "#39406e", "side"),
                 line("M-2 -5C2 -3 3 3 1 7", "#9aa4d6", 1, opacity=.7),
                 turn=turn)


def tray(width, depth, lean, goods):
    """An open tray on the counter, filled with ice; `goods` lie in it, (0, 0) at its back left corner."""
    rng = chance(width + depth + lean)
    ice = []
    for _ in range(int(width * .7)):
        x, y = rng.uniform(0, width), rng.uniform(0, depth)
        lump = [(x + rng.uniform(-5, 5), y + rng.uniform(-4, 4)) for _ in range(4)]
        ice.append(shape(polygon(lump), rng.choice(("#ffffff", "#cfe0f2", "#a9c2e0")), opacity=.6))
    edge = f"M{lean} 0H{width + lean}L{width} {depth}H0Z"
    above = f"M{lean} -40H{width + lean}V0L{width} {depth}H0L{lean} 0Z"
    return group(clipped(above, shape(edge, "#b9cde6"), *ice, goods),
                 line(edge, "#5b3a36", 5),
                 line(f"M0 {depth}H{width}", "#a9765a", 3))


def awning(width, drop, colour, stripes=10):
    """A striped awning with a scalloped edge; its back edge runs along y = 0 around x = 0."""
    parts = []
    for number in range(stripes):
        left, right = (width * (end / stripes - .5) for end in (number, number + 1))
        cloth = colour if number % 2 else "#ecd9bb"
        parts.append(shape(f"M{left * .86} 0H{right * .86}L{right} {drop}H{left}Z", cloth))
        scallop = f"M{left} {drop}H{right}v16A{width / stripes / 2} 12 0 0 1 {left} {drop + 16}Z"
        parts.append(shape(scallop, mix(cloth, INK, .22)))
    whole = f"M{-width * .43} 0H{width * .43}L{width / 2} {drop}H{-width / 2}Z"
    return group(*parts,
                 shape(whole, "url(#fall)", opacity=.55),
                 line(f"M{-width / 2} {drop}H{width / 2}", "#fff0d0", 1.4, opacity=.5),
                 filter="url(#low)")


def stall(left, right, colour, shelves, seed):
    """Positions are those of the picture: things hang at y = 176, the counter runs from 388 to 446, its foot is at 548."""
    width = right - left
    return group(shape(oval(left + width / 2, 548, width * .58, 16), "url(#shadow)"),
                 planks(left + 14, 120, width - 28, 272, "#5c4868", 36, seed),
                 shape(box(left + 14, 140, width - 28, 90), "url(#rise)"),
                 *(board(left + 18, y, width - 36, 8) for y in shelves),
                 board(left + 14, 168, width - 28, 9, "#7a5140"),
                 *(solid(box(x, 120, 14, 280, 2), "#7d5242", "round") for x in (left + 8, right - 22)),
                 shape(f"M{left + 6} 388H{right - 6}L{right + 8} 447H{left - 8}Z", "#94654a", filter="url(#wood)"),
                 planks(left + 4, 456, width - 8, 92, mix(colour, "#6d4a4c", .6), 40, seed + 1),
                 shape(box(left + 4, 456, width - 8, 50), "url(#rise)"),
                 board(left - 10, 446, width + 20, 13),
                 place(left + width / 2, 62, awning(width + 44, 72, colour)))


def heap(width, seed, *wares, step=17):
    """A shallow box on a counter, heaped with one kind of ware; (0, 0) is its lower left corner."""
    rng = chance(seed)
    rows = (place(x + rng.uniform(-2, 2), y, rng.choice(wares), turn=rng.uniform(-18, 18))
            for y, inset in ((-36, 24), (-24, 15), (-11, 20)) for x in range(inset, width - 10, step))
    return group(shape(f"M6 -46H{width - 6}L{width} -12H0Z", "#3a2832"), *rows,
                 shape(box(0, -15, width, 16, 1), "#c0905c", filter="url(#wood)"), filter="url(#low)")


def sack(content, word, colour="#b89c74"):
    """Open, its rim rolled down; 70 wide, 70 high."""
    return group(shape(oval(0, 0, 44, 7), "url(#shadow)"),
                 solid("M-30 0C-40 -14 -34 -44 -28 -58H28C34 -44 40 -14 30 0Q0 5 -30 0Z", colour, "round"),
                 solid("M-27 -58Q0 -84 27 -58Z", content, "fall"),
                 lines("M-29 -59Q0 -48 29 -59", (mix(colour, INK, .3), 11), (mix(colour, PAPER, .3), 8)),
                 letters(0, -20, 17, word, "#54404a", shadow=False))


def bunting(start, end, sag, colours=("#c2474a", "#ecd9bb", "#4f9496", "#e8bc52")):
    """Flags on a line between two points."""
    count = int((end[0] - start[0]) / 26)
    points = [(start[0] + (end[0] - start[0]) * at / count,
               start[1] + (end[1] - start[1]) * at / count + sag * math.sin(math.pi * at / count)) for at in range(count + 1)]
    flags = (solid(polygon((one, other, ((one[0] + other[0]) / 2, one[1] + 26))), colours[at % len(colours)], "side")
             for at, (one, other) in enumerate(zip(points, points[1:])))
    return group(*flags, line(curve(points), "#1a1a33", 1.6))


def cartwheel(size):
    spokes = "".join(place(0, 0, lines(f"M0 0V{-size}", ("#3a2832", 7), ("#b98458", 4.6)), turn=turn) for turn in range(15, 375, 30))
    return group(spokes, lines(oval(0, 0, size), ("#2b2f49", 14), ("#a8724f", 8)), ball(0, 0, 11, "#8a5d45"), ball(0, 0, 4.6, BRASS),
                 filter="url(#low)")


def barrel(content="", colour="#855a45"):
    """64 wide, 84 high."""
    outline = "M-27 0C-35 -26 -35 -58 -27 -84H27C35 -58 35 -26 27 0Z"
    staves = "".join(f"M{x * .82} 0C{x * 1.06} -26 {x * 1.06} -58 {x * .82} -84" for x in (-21, -12, -3, 6, 15, 24))
    hoops = "".join(
        f"M{-half} {y}Q0 {y + 7} {half} {y}" for y, half in ((-10, 30), (-25, 32.5), (-62, 32.5), (-76, 29.5)))
    return group(shape(oval(0, 0, 42, 7), "url(#shadow)"),
                 shape(outline, colour, filter="url(#upright)"),
                 line(staves, "#2a1b28", 1.1, opacity=.6),
                 lines(hoops, ("#2b2f49", 5), ("#6d7396", 1.2)),
                 shape(outline, "url(#round)"),
                 shape(oval(0, -84, 27, 6.5), "#2a1b28"),
                 content,
                 line("M-27 -84A27 6.5 0 0 0 27 -84", "#a9765a", 3))


def crate(content=""):
    """92 wide, 44 high."""
    slats = "".join(
        shape(box(-46, y, 92, 12.3, 1), mix("#9a7053", INK, dark), filter="url(#wood)")
        for y, dark in ((-44, 0), (-29.3, .06), (-14.7, .12)))
    return group(shape(oval(0, 0, 57, 7), "url(#shadow)"),
                 shape("M-40 -56H40L46 -40H-46Z", "#2a1b28"),
                 content,
                 shape(box(-44, -42, 88, 42), "#2a1b28"),
                 slats,
                 solid(box(-44, -46, 8, 46, 1), "#80583f", "round"),
                 solid(box(36, -46, 8, 46, 1), "#80583f", "round"))


def bucket(colour="#6d7a9c"):
    return group(shape(oval(0, 0, 26, 5), "url(#shadow)"),
                 line("M-22 -40C-20 -66 20 -66 22 -40", "#3a3f60", 2.4),
                 solid("M-22 -40H22L16 0H-16Z", colour, "round"),
                 shape(oval(0, -40, 22, 5), "#1c2548"),
                 line(oval(0, -40, 22, 5), mix(colour, PAPER, .5), 1.8),
                 line("M-20 -28Q0 -23 20 -28M-17 -9Q0 -5 17 -9", "#3a3f60", 1.6))


def scales():
    """A balance that hangs from its ring; 110 wide, 110 high."""

    def pan(x, y):
        return place(x, y,
                     line("M0 0L-21 50M0 0L21 50", "#8a6a3c", 1.2),
                     solid("M-24 50H24C16 63 -16 63 -24 50Z", BRASS, "round"))

    return group(line("M0 0V30", BRASS, 3),
                 lines("M-46 34Q0 22 46 26", ("#3a2530", 6.5), (BRASS, 4)),
                 pan(-46, 34),
                 pan(46, 26),
                 ball(0, 28, 6, BRASS),
                 line("M0 28L-3 48", "#e9c179", 2))


def cat():
    """The market's black cat sits with its back to us; 62 high."""
    fur = "#201c33"
    return group(shape(oval(4, 0, 24, 4), "url(#shadow)"),
                 line("M12 -3C30 -2 34 -16 28 -26", fur, 5.5),
                 shape("M-14 0C-18 -16 -12 -34 -2 -38C10 -36 18 -16 15 0Z", fur),
                 shape("M-12 -46L-13 -60L-5 -54H2L9 -61L9 -46C9 -37 3 -34 -2 -34C-8 -34 -12 -39 -12 -46Z", fur),
                 line("M-14 -8C-16 -20 -10 -32 -4 -36M-11 -58L-10 -47", "#8d86b8", 1.2, opacity=.7))


def gull():
    """A standing gull that looks to the left; 44 high."""
    return group(line("M-3 0V-12M4 0V-12M-7 0h6M0 0h6", "#e2a04a", 1.8),
                 solid("M-12 -26C-10 -12 6 -8 26 -15L38 -14L24 -22C12 -32 0 -32 -4 -36Z", "#eceaf4", "fall"),
                 shape("M0 -27C10 -28 20 -22 36 -15C22 -13 8 -14 0 -27Z", "#8b93b8"),
                 shape("M26 -18L38 -14L28 -14Z", "#2b2f49"),
                 solid(oval(-7, -36, 7, 6.6), "#f4f2f8", "fall"),
                 shape("M-13 -38L-23 -34.5L-13 -33Z", "#eeb04e"),
                 shape(oval(-9, -37.4, 1.2), "#1a1830"))


def pot():
    """A lobster pot of willow, open at its top; 100 wide, 74 high."""
    dome = "M-50 0C-54 -34 -34 -58 -14 -62H14C34 -58 54 -34 50 0Z"
    ribs = "".join(f"M{x * 50} 0C{x * 54} -34 {x * 34} -56 {x * 14} -62" for x in (-.85, -.6, -.3, 0, .3, .6, .85))
    hoops = "".join(f"M-52 {y}Q0 {y + 12} 52 {y}" for y in (-8, -22, -36, -49))
    return group(shape(oval(0, 0, 62, 8), "url(#shadow)"),
                 shape(dome, "#211a30", opacity=.82),
                 clipped(dome, line(ribs, "#8f6644", 2.6), lines(hoops, ("#4a3138", 4.6), ("#c69a63", 3))),
                 shape(dome, "url(#round)", opacity=.7),
                 line("M-50 0C-54 -34 -34 -58 -14 -62M14 -62C34 -58 54 -34 50 0M-50 0Q0 8 50 0", "#a87a4c", 4),
                 solid("M-17 -60L-14 -74H14L17 -60Z", "#a87a4c", "round"),
                 shape(oval(0, -74, 14, 4), "#211a30"),
                 line(oval(0, -74, 14, 4), "#d7ad74", 2.4))


def bollard():
    turns = "".join(f"M-12 {y}Q0 {y + 5} 12 {y}" for y in (-12, -18, -24))
    return group(shape(oval(0, 0, 30, 5), "url(#shadow)"),
                 solid("M-13 0L-10 -34H10L13 0Z", "#363c60", "round"),
                 solid("M-17 -34C-17 -46 17 -46 17 -34C10 -29 -10 -29 -17 -34Z", "#454c74", "round"),
                 lines(turns, ("#4f3a3a", 6), ("#b9935f", 4.4)))


def slate(*words):
    """A chalked price board on its stand; 84 wide, 112 high."""
    return group(line("M-32 0L-22 -100M32 0L22 -100", "#6d473c", 5),
                 shape(box(-42, -112, 84, 84, 3), "#80583f", filter="url(#wood)"),
                 shape(box(-36, -106, 72, 72, 1), "#262a45"),
                 *(letters(0, -88 + row * 17, 15, text, "#e9e3ee", shadow=False) for row, text in enumerate(words)))


def sign(text, width):
    """A painted board; its middle at (0, 0)."""
    return group(shape(box(-width / 2, -18, width, 37, 5), "#2f3f6c", filter="url(#wood)"),
                 line(box(-width / 2 + 4, -14, width - 8, 29, 3), "#d9ac62", 1.4),
                 letters(0, 7, 23, text, PAPER))


def string(count, colour="#c98f6a"):
    """A string of onions."""
    onion = solid("M0 -9C-1 -5 -8 -4 -8 2C-8 9 8 9 8 2C8 -4 1 -5 0 -9Z", colour, "ball")
    return line(f"M0 0V{17 * count}", "#b9935f", 1.6) + "".join(place(0, 14 + row * 17, onion) for row in range(count))


def anchor():
    """110 high, leans to the right."""
    iron = "M0 -96V-6M-15 -78H15M-34 -30C-32 -10 -16 -4 0 -4S32 -10 34 -30"
    return group(lines(iron, ("#171a30", 12), ("#4b5378", 8)),
                 line("M-1.6 -94V-10", "#9aa3cc", 1.4, opacity=.8),
                 shape("M-34 -40L-44 -20L-25 -24ZM34 -40L44 -20L25 -24Z", "#4b5378"),
                 line(oval(0, -104, 8), "#4b5378", 5),
                 transform="rotate(24)")


def net(width, height, seed=6):
    """A net over a line, with cork floats; its upper left corner at (0, 0)."""
    rng = chance(seed)

    def hang(x, y):
        part = x / width
        fold = .62 + .38 * math.sin(part * 9)**2
        return x + 3 * math.sin(y / 17 + x / 23), y * fold + 18 * math.sin(math.pi * part)

    threads = ""
    for way in (-1, 1):
        for start in range(-height, width + height, 12):
            points = [
                hang(start + way * down, down) for down in range(0, height + 1, 12) if 0 <= start + way * down <= width
            ]
            if len(points) > 1:
                threads += curve(points)
    edge = [hang(x, 0) for x in range(0, width + 1, 20)]
    floats = (ball(x, y, 5.4, rng.choice(("#c8764f", "#d9a05e", "#b4484a"))) for x, y in edge[::2])
    return group(line(threads, "#a9a3c6", 1, opacity=.7), line(curve(edge), "#b9935f", 3), *floats)
