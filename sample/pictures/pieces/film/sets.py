"""The three places of the films. `lit` tells how bright each of the nine lanterns is, counted from the town."""
from pieces.film.props import *


def stars(top, bottom, count, seed):
    rng = chance(seed)
    return "".join(
        shape(oval(rng.random() * 1024, rng.uniform(top, bottom), rng.choice((.6, .7, .8, 1, 1.4))), "#fff3d0",
              opacity=rng.uniform(.3, .9)) for _ in range(count))


def moon(x, y, size):
    return group(radial("moonlight", (0, "#dfe4ff", .42), (.25, "#aab6ee", .14), (1, "#8090d8", 0)),
                 shape(oval(x, y, size * 7), "url(#moonlight)"),
                 place(x, y, shape("M0 -1A1 1 0 0 1 0 1A1.25 1.25 0 0 0 0 -1Z", "#fff3d6"), size=size, turn=28))


# The harbour, seen along the breakwater.

HORIZON, HEAVEN = 380, 520
EYE = Camera(HORIZON, height=3.9, focal=800, middle=500)
POSTS = 60, 46, 35.5, 27.5, 21.4, 16.6, 12.8, 9.7, 7.4


def middle(away):
    return -2.9 + 24 * (1 - 1 / (1 + (away / 60)**1.6)) - .04 * away


LAND = (hills(HORIZON, 120, "#6b5a80", 4) + hills(HORIZON, 66, "#524c78", 9) + town(330, 850, HORIZON, 1.02, rise=56)
        + place(905, HORIZON, lighthouse(92)))
NIGHT_SKY = Prop(0, -HEAVEN, 1024, HEAVEN + 120,
                 gradient("heaven", (0, "#0b1129", 1), (.5, "#151e44", 1), (.83, "#1e2a55", 1), (1, "#253363", 0)),
                 radial("veil", (0, "#5b5a9c", .55), (1, "#3a4a78", 0)),
                 shape(box(0, -HEAVEN, 1024, HEAVEN + 120), "url(#heaven)"),
                 place(470, -270, shape(oval(0, 0, 680, 170), "url(#veil)", filter="url(#mist)"), turn=-14),
                 stars(-HEAVEN, 80, 320, 8), moon(850, -400, 27))
HARBOUR = Prop(0, 0, 1024, 768, sky(HORIZON), LAND, sea(HORIZON, LAND), sharp=1.2)
CAUSEWAY = Prop(-20, 390, 680, 400, breakwater(EYE, middle, 2.4, (3.6, 75), 1.3), sharp=1.3)


def harbour(time, view, lit, boats=lambda put: (), dusk=(1, 1, 1)):
    put = view.layer(1)
    yield from put(HARBOUR, tint=dusk)
    yield from put(NIGHT_SKY, tint=dusk)
    rng = chance(3)
    for _ in range(22):
        yield from put(STAR, rng.uniform(20, 1004), rng.uniform(-HEAVEN, 110), rng.uniform(.35, .75),
                       alpha=.55 + .45 * swing(time, rng.uniform(1.8, 4), rng.uniform(0, 6)))
    yield from put(GLOW, 905, HORIZON - 100, .5, alpha=.55 + .3 * swing(time, 4))
    yield from put(BANKS[0], 330 + 9 * time, HORIZON - 8, down=.6, alpha=.75, tint=ROSE)
    yield from boats(put)
    yield from put(CAUSEWAY, tint=dusk)
    yield from put(BANKS[1], 640 - 12 * time, HORIZON + 40, down=.6, alpha=.42, tint=ROSE)
    for away, bright in zip(POSTS, lit):
        yield from post(put, time, *EYE.see(middle(away) - .5, away, 1.3), EYE.metre(away) * 3.9, bright)
    yield from friends(put, time, 244, 668, 1.5)


# The breakwater from the side: the town behind it to the left, the open sea beyond its head.

SHORE, WALK, WATERLINE, SPACING = 400, 520, 592, 250
NINTH = 200 + 8 * SPACING


def masonry():
    rng, head = chance(6), NINTH + 90
    outline = f"M-10 {WALK - 9}H{head}q12 0 14 12L{head + 30} {WATERLINE}H-10Z"
    stones = []
    for top, height, colours in ((WALK - 9, 17, ("#77719a", "#6a678f", "#80769a")),
                                 *((WALK + 8 + 16 * course, 16, ("#454670", "#3c3f68", "#504d76", "#373a60"))
                                   for course in range(4))):
        x = -rng.uniform(10, 50)
        while x < head + 30:
            width = rng.uniform(30, 62)
            stones.append(shape(box(x, top + .6, width - 1.6, height - 1.4, 2.5), rng.choice(colours)))
            x += width
    rings = "".join(oval(200 + SPACING * (number + .5), WALK + 30, 5.5) for number in range(8))
    rocks = (solid(oval(x + rng.uniform(-30, 30), WATERLINE, rng.uniform(12, 30), rng.uniform(7, 17)),
                   "#2b2e52", "ball") for x in (*range(40, head, 130), head, head + 20, head + 30))
    wall = group(shape(outline, "#1f2342"), clipped(outline, *stones),
                 shape(box(-10, WALK + 8, head + 24, 9), "url(#rise)"),
                 shape(outline, "url(#fall)"), line(rings, "#15182e", 2.2), *rocks)
    return group(gradient("mirror", (0, "#0d1330", .9), (1, "#0d1330", 0)),
                 shape(box(-40, WATERLINE - 14, head + 80, 100), "url(#mirror)", filter="url(#ripple)"),
                 clipped(box(-10, 0, head + 90, WATERLINE + 2), group(wall, filter="url(#rough)")))


def headland(colour, *heights):
    return shape(curve([(number * 110, SHORE + 1 - height) for number, height in enumerate(heights)], "H0Z"), colour)


def mirrored(thing, depth):
    """A thing on the shore above its picture in the water."""
    image = group(thing, transform=f"translate(0 {2 * SHORE}) scale(1 -1)", filter="url(#ripple)", opacity=.4)
    return clipped(box(-200, SHORE, 1600, depth), image) + thing


BAY = Prop(0, 0, 1024, 768, sky(SHORE, 4), moon(800, 96, 20), sea(SHORE, ""))
HILLS = Prop(0, SHORE - 140, 780, 142, headland("#6b5a80", 96, 128, 112, 84, 70, 52, 22, 0),
             headland("#524c78", 52, 44, 60, 48, 30, 12, 0))
TOWN = Prop(-60, SHORE - 330, 1010, 450,
            mirrored(town(-40, 720, SHORE, 1.2, seed=8, rise=66)
                     + shape(f"M700 {SHORE + 1}q50 -22 110 -12t120 12Z", "#35365e")
                     + place(830, SHORE - 8, lighthouse(104), size=1.1), 120))
WALL = Prop(-10, WALK - 14, NINTH + 190, 180, masonry())


def breakwater_side(time, view, lit, behind=lambda put: (), dusk=(1, 1, 1), with_friends=True):
    yield from view.layer(0)(BAY, tint=dusk)
    yield from view.layer(.08)(HILLS, tint=dusk)
    far, put = view.layer(.22), view.layer(1)
    yield from far(TOWN)
    yield from far(GLOW, 830, SHORE - 131, .55, alpha=.55 + .3 * swing(time, 4))
    yield from view.layer(.3)(BANKS[0], 720 + 8 * time, SHORE - 4, 1.2, down=.5, alpha=.7, tint=ROSE)
    yield from behind(view.layer(.55))
    yield from put(WALL)
    for number, bright in enumerate(lit):
        x = 200 + number * SPACING
        if -200 < x - view.right < 1224:
            yield from shimmer(put, time, x, WATERLINE + 8, alpha=bright * .8)
            yield from put(GLOW, x, WALK + 26, 1.3, down=.36, alpha=bright * .3)
            yield from post(put, time, x, WALK, 235, bright)
    if with_friends:
        yield from friends(put, time, NINTH - 118, WALK + 3, 1.16)


# The open sea.

def swell(height, colour, seed):
    """A long wave: its crest at 0, fading into the water below."""
    rng = chance(seed)
    crest = curve([(x, height * (.5 * math.sin(x / (34 + height * 4) + seed) + rng.uniform(-.3, .3)))
                   for x in range(-700, 701, 35)])
    glints = (line(f"M{rng.uniform(-640, 640)} {height * rng.uniform(1, 4.5)}"
                   f"q{height} {-height / 4} {height * rng.uniform(2, 4)} 0",
                   "#8f9bd6", .5 + height / 14, opacity=rng.uniform(.1, .35)) for _ in range(70))
    return Prop(-640, -height - 2, 1280, height * 8,
                gradient("swell", (0, mix(colour, "#8f9bd6", .2), 1), (.25, colour, 1),
                         (.55, colour, .9), (1, colour, 0)),
                shape(f"{crest}V{height * 7 - 3}H-700Z", "url(#swell)"),
                line(crest, "#aab4e6", .6 + height / 16, opacity=.3, stroke_dasharray="60 22 14 40 110 70"), *glints)


OFFING = 410
OCEAN = Prop(0, 0, 1024, 768,
             gradient("cold", (0, "#0e1530", 1), (.45, "#26346a", 1), (.82, "#565585", 1), (1, "#9a7488", 1)),
             gradient("overcast", (0, "#2a3565", .1), (.6, "#7c7fb4", .55), (1, "#b58d9a", .6)),
             gradient("ocean", (0, "#6b6490", 1), (.15, "#3f4779", 1), (.55, "#212c59", 1), (1, "#0f1631", 1)),
             shape(box(0, 0, 1024, OFFING + 1), "url(#cold)"), stars(0, 230, 110, 2),
             shape(box(0, 0, 1024, OFFING), "url(#overcast)", filter="url(#clouds)"), moon(300, 140, 34),
             shape(box(0, OFFING, 1024, 768 - OFFING), "url(#ocean)"))
SWELLS = [(y, swell(height, colour, y)) for y, height, colour in
          ((436, 4, "#424a7c"), (474, 8, "#323d6f"), (536, 13, "#253160"), (626, 20, "#18224a"))]
FLEET = ((70, .2), (395, .24), (660, .18)), ((30, .4), (570, .44)), ((430, .78),), ((190, 1.2),)  # behind each swell


def open_sea(time, view, fog, way, spread=1, ashore=lambda put: ()):
    """`way` is how far the fleet has sailed to the right; the mist closes over it as `fog` goes from 0 to 1."""
    yield from view.layer(0)(OCEAN)
    yield from shimmer(view.layer(0), time, 318, OFFING + 2, 1.2, alpha=.5, tint=(.8, .95, 1))
    yield from ashore(view.layer(.05))
    for row, ((y, wave), boats) in enumerate(zip(SWELLS, FLEET)):
        put, shade = view.layer(.2 + row * .27), .55 + .45 * (1 - fog)
        for number, (x, size) in enumerate(boats):
            yield from sailing(put, time, row + number, x * spread + way * size, y + 2 * size, size, swell=2.4,
                               tint=(shade, shade, .5 + shade / 2))
        yield from put(wave, 530 + (8 + row * 9) * swing(time, 6.5, row * 2), y + (1 + row) * swing(time, 3.7, y + 1))
        side = (-1)**row
        yield from put(BANKS[row % 2], 512 + side * (420 * (1 - fog) + 6 * time), y - 30 - row * 12, 1 + row * .12,
                       alpha=fog * (.95 - row * .13) + .12 * (row < 2), tint=COLD)
