"""The harbour out of doors: sky, town, water, breakwater, mist."""
import math

from pieces.look import *


def sky(horizon, seed=1):
    """Dusk: night above, embers at the horizon, clouds lit from below."""
    rng = chance(seed)
    stars = "".join(
        oval(rng.random() * 1024, rng.random()**1.6 * horizon * .62, rng.choice((.6, .7, .9, 1.3))) for _ in range(70))
    faint = "".join(oval(rng.random() * 1024, rng.random()**1.6 * horizon * .62, .7) for _ in range(60))
    return group(
        gradient("sky", (0, "#101732", 1), (.3, "#253363", 1), (.55, "#4a4d80", 1), (.74, "#8d5f78", 1),
                 (.88, EMBER, 1), (1, "#f3b873", 1)),
        gradient("cloud", (0, "#2a3565", 0), (.35, "#56507f", .6), (.7, "#c9786a", .75), (1, "#ffc98a", .85)),
        shape(box(0, 0, 1024, horizon + 2), "url(#sky)"),
        shape(stars, "#fff3d0", opacity=.85),
        shape(faint, "#fff3d0", opacity=.45),
        shape(box(0, 0, 1024, horizon), "url(#cloud)", filter="url(#clouds)"))


def hills(horizon, height, colour, seed):
    rng = chance(seed)
    a, b = rng.uniform(0, 6), rng.uniform(0, 6)
    points = [(x, horizon - height * (.55 + .3 * math.sin(x / 190 + a) + .15 * math.sin(x / 71 + b)))
              for x in range(-20, 1061, 40)]
    return shape(curve(points, f"L1060 {horizon + 3}L-20 {horizon + 3}Z"), colour)


def house(rng, width, height, wall, roof):
    """A house with its foot at (0, 0); some windows are lit."""
    peak, eaves = rng.uniform(.35, .75) * width, 3
    chimney = rng.uniform(-.3, .1) * width
    parts = [
        shape(box(chimney, -height - peak * .8, 5, peak * .6), mix(wall, INK, .3)),
        solid(box(-width / 2, -height, width, height + 2), wall, "side")
    ]
    if rng.random() < .6:
        front = f"M{-width / 2 - eaves} {-height}L0 {-height - peak}L{width / 2 + eaves} {-height}Z"
    else:
        front = (f"M{-width / 2 - eaves} {-height}L{-width * .32} {-height - peak * .6}"
                 f"H{width * .32}L{width / 2 + eaves} {-height}Z")
    parts.append(solid(front, roof, "side"))
    across = max(1, int(width // 13))
    for row in range(int(height // 17)):
        for column in range(across):
            if rng.random() < .62:
                x, y = (column - (across - 1) / 2) * 12 - 2.5, -height + 6 + row * 17
                warm = rng.random() < .66
                parts.append(
                    shape(box(x, y, 5, 8, 1),
                          rng.choice((GOLD, "#ffd98f", AMBER)) if warm else "#1c2244",
                          opacity=rng.uniform(.7, 1) if warm else .6))
    return "".join(parts)


def chapel(height, wall, roof):
    """The chapel: a tower with a steep spire and a round window."""
    return group(solid(box(-15, -height, 30, height), wall, "side"),
                 solid(f"M-19 {-height}L0 {-height - 62}L19 {-height}Z", roof, "side"),
                 line(f"M0 {-height - 62}v-14M-4 {-height - 70}h8", GOLD, 1.6),
                 shape(oval(0, -height + 18, 6), GOLD),
                 shape(box(-3, -height + 34, 6, 14, 3), AMBER))


def lighthouse(height, wall="#4a4a74"):
    """A slender tower with its foot at (0, 0)."""

    def ring(low, high):
        wide, slim = 13 - 5 * low, 13 - 5 * high
        return f"M{-wide} {-height * low}L{-slim} {-height * high}H{slim}L{wide} {-height * low}Z"

    top = -height - 15
    return group(shape(ring(0, 1), wall),
                 shape(ring(.18, .36) + ring(.55, .73), mix(wall, ROOF, .75)),
                 shape(ring(0, 1), "url(#round)"),
                 shape(box(-6, top, 12, 15), GOLD),
                 line(f"M-2 {-height}v-14M2 {-height}v-14", IRON, 1),
                 solid(f"M-9 {top}Q-6 {top - 12} 0 {top - 14}Q6 {top - 12} 9 {top}Z", ROOF, "round"),
                 shape(box(-12, -height - 2, 24, 4, 1), IRON))


def town(left, right, foot, size=1, seed=3, rise=70, church=True):
    """Houses that climb a hill in three rows, the farther the paler."""
    rng = chance(seed)
    rows = []
    for row, pale in ((2, .42), (1, .22), (0, 0)):
        inset = row * (right - left) * .11
        x = left + inset
        while x < right - inset:
            width = rng.uniform(24, 44) * size
            along = (x + width / 2 - left) / (right - left)
            lift = rise * size * row / 2 * math.sin(math.pi * min(max(along, 0), 1))
            wall = mix(rng.choice(("#2c3056", "#343762", "#3c3a62", "#2a2c4e")), "#7d6485", pale)
            roof = mix(rng.choice((ROOF, "#7a4650", "#5c3a50")), "#93697f", pale)
            rows.append(
                place(x + width / 2, foot - lift, house(rng, width / size, rng.uniform(38, 78), wall, roof), size=size))
            x += width * rng.uniform(.8, 1.05)
        if row == 2 and church:
            rows.append(
                place((left + right) / 2 + 14 * size, foot - rise * size, chapel(112, "#474468", "#6d4a62"), size=size))
    return group(*rows, filter="url(#rough)")


def sea(horizon, mirrored, seed=6):
    """Water that mirrors what stands above the horizon, with glints that grow towards the viewer."""
    rng = chance(seed)
    depth = 768 - horizon
    water = box(0, horizon, 1024, depth)
    glints = []
    for _ in range(260):
        near = rng.random()**1.7
        x, y, length = rng.random() * 1024, horizon + 4 + near * depth, 5 + near * 46
        colour = mix("#ffd9a0", "#7f8fc4", min(1, near * 1.6))
        glints.append(
            line(f"M{x} {y}q{length / 2} {-1 - near * 3} {length} 0",
                 colour,
                 .7 + near * 1.6,
                 opacity=rng.uniform(.12, .5)))
    image = group(mirrored, transform=f"translate(0 {2 * horizon}) scale(1 -1)", filter="url(#ripple)", opacity=.75)
    return group(
        gradient("sea", (0, "#c98365", 1), (.08, "#8d6477", 1), (.28, "#474d7d", 1), (.65, "#222c57", 1),
                 (1, "#0f1631", 1)),
        gradient("deep", (0, "#8d6477", .1), (.3, "#2f3a69", .55), (1, "#0f1631", .95)),
        shape(water, "url(#sea)"),
        clipped(water, image),
        shape(water, "url(#deep)"),
        *glints)


def mist(y, height, colour="#d9b9b4", strength=.8):
    """A bank of mist, densest in its middle."""
    name = f"mist{y}"
    return (gradient(name, (0, colour, 0), (.45, colour, strength), (.6, colour, strength), (1, colour, 0))
            + f'<rect y="{y}" width="1024" height="{height}" fill="url(#{name})" filter="url(#mist)"/>')


def gleam(x, y, width, length, strength=.8, seed=2):
    """The path that a light draws on the water towards the viewer: glints that grow rarer with the distance."""
    rng = chance(seed)
    glints = []
    for _ in range(int(length * .9)):
        down = rng.random()**1.5
        spread, long = width * (.35 + .65 * down) / 2, (4 + 20 * down) * (.5 + width / 160)
        at = x + rng.gauss(0, .42) * spread - long / 2
        glints.append(
            line(f"M{at} {y + down * length}q{long / 2} {-1 - down} {long} 0",
                 mix("#fff0c8", "#ff9d4a", down),
                 1 + down * 1.4,
                 opacity=(1 - down) * rng.uniform(.5, 1)))
    return group(*glints, opacity=strength)


def afloat(x, y, boat, size=1):
    """A boat with its mirror image in the water."""
    return (place(x, y - size, group(boat, transform="scale(1 -.8)"), size=size, opacity=.4, filter="url(#ripple)")
            + place(x, y, shape(oval(0, 0, 90, 4), "url(#shadow)"), boat, size=size))


def lantern(lit=True):
    """A harbour lantern on its post, 100 high, with its foot at (0, 0)."""
    glass = "M-8.5 -87L-6 -70H6L8.5 -87Z"
    pane = (shape(glass, "url(#flame)") if lit else shape(glass, "#1c2548")
            + shape("M-7.5 -86L-5.5 -72L0 -86Z", "#7f93cf", opacity=.4))
    iron = "#191d35"
    return group(solid("M-5 0L-3.4 -6H3.4L5 0Z", iron),
                 solid(box(-1.8, -70, 3.6, 66), iron, "round"),
                 solid(box(-3, -24, 6, 2.5, 1), iron, "round"),
                 solid(box(-3, -62, 6, 2.5, 1), iron, "round"),
                 line("M-1 -58C-9 -60 -10 -66 -6.5 -69M1 -58C9 -60 10 -66 6.5 -69", iron, 1.3),
                 pane,
                 line("M-8.5 -87L-6 -70H6L8.5 -87M0 -87V-70", iron, 1.2),
                 solid(box(-7.5, -71, 15, 2.6, 1), iron),
                 solid("M-11.5 -86.5C-7 -89 -4 -93 -2.5 -97H2.5C4 -93 7 -89 11.5 -86.5Z", "#2c2c48", "round"),
                 solid(oval(0, -98, 1.8), BRASS, "ball"))


def breakwater(camera, middle, width, ends, tall, seed=9):
    """A stone wall through the sea: `middle` tells its place to the right at each distance."""
    rng = chance(seed)
    near, far = ends
    distances = [far]
    while distances[-1] > near:
        distances.append(distances[-1] - max(.5, distances[-1] * .045))

    def block(right, ups, colour, back, front):
        """A stone whose corners have these places to the right of the middle and these heights."""
        corners = [
            camera.see(middle(z) + x, z, up)
            for x, up, z in zip((right[0], right[1], right[1], right[0]), ups, (back, back, front, front))
        ]
        return shape(polygon(corners), colour)

    sides, top = [], []
    for back, front in zip(distances, distances[1:]):
        fog = min(1, (back - near) / (far - near))**.6
        for edge in (-width / 2, width / 2):
            for course in range(4):
                low, high = tall * course / 4, tall * (course + 1) / 4
                wall = mix(mix(rng.choice(("#343658", "#3a3b5e", "#2d3052")), "#8b6f86", fog * .7),
                           "#0f1631",
                           .5 - course * .12)
                sides.append(block((edge, edge), (low, high, high, low), wall, back, front))
        seams = [width * (number / 5 - .5 + (rng.uniform(-.1, .1) if 0 < number < 5 else 0)) for number in range(6)]
        for left, right in zip(seams, seams[1:]):
            stone = mix(rng.choice(("#5d5c80", "#666389", "#56587c", "#6e688a", "#4e5176")), "#a98595", fog * .65)
            top.append(block((left + .014, right - .014), [tall] * 4, stone, back, front + .06 * (back - front)))
    edges = [[camera.see(middle(z) + edge, z, tall) for z in distances] for edge in (-width / 2, width / 2)]
    return group(*sides) + group(shape(polygon(edges[0] + edges[1][::-1]), "#35375a"), *top, filter="url(#stone)")
