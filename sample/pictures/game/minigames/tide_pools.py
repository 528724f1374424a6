"""The tide pools below the breakwater, and the two games in them: for the lantern's glass, and at low tide for a collection."""
from pieces import minigame_layout as layout
from pieces.harbour import *
from pieces.oilskin import torn_corner
from pieces.panels import corners, frame, plate
from pieces.render import drawn
from pieces.shore import *
from pieces.story import BESIDE_PANEL, story, tip

FOLDER = "minigames/tide_pools"
HORIZON, SIZE = 128, 64
FIELD = Field(366, 184, 9, 8, 68)
SKY = (FIELD.x - 8, 0, FIELD.rect[2] + 16, FIELD.y - 4)  # behind which new elements wait
ELEMENTS = {"1": scallop, "2": crab, "3": sea_glass, "4": mussel, "5": sea_star, "6": urchin}

# The place.


def rock(rng, x, y, size):
    points = [(x + size * 1.3 * math.cos(a * math.pi / 4) * rng.uniform(.8, 1.1), y + size * .8 * math.sin(a * math.pi / 4) * rng.uniform(.75, 1.1))
              for a in range(8)]
    return (shape(oval(x + 3, y + size * .45, size * 1.5, size * .7), "url(#shadow)")
            + solid(curve(points + points[:1], "Z"), rng.choice(("#5d5c80", "#6a6488", "#4e5176", "#746a88")), "ball"))


def weed(rng, x, y):
    return "".join(line(f"M{x} {y}q{rng.uniform(-12, 12)} {-tall / 2} {lean} {-tall}", rng.choice(("#3f7a66", "#56906a", "#2f6560")), 3)
                   for lean, tall in ((rng.uniform(-18, 18), rng.uniform(14, 32)) for _ in range(6)))


def shore():
    rng = chance(3)
    x, y, width, height = FIELD.rect
    pool = box(x - 22, y - 22, width + 44, height + 44, 30)
    land = hills(HORIZON, 46, "#5d527e", 4) + town(20, 330, HORIZON, .52, rise=40) + place(930, HORIZON, lighthouse(70), size=.7)
    posts = [(350 + 52 * i, HORIZON + 4 - .3 * i, 44 - 2 * i, i < 8) for i in range(9)]
    rim = ([(x + along, edge) for along in range(-20, width + 40, 46) for edge in (y - 26, y + height + 27)]
           + [(edge, y + along) for along in range(8, height, 33) for edge in (x - 34, x + width + 34)])
    stones = [(rng.uniform(-10, 300), down, rng.uniform(8, 14) + down / 24) for down in range(215, 800, 11)]
    stones += [(across + rng.uniform(-3, 3), down, rng.uniform(19, 25)) for across, down in rim]
    return "".join((
        sky(HORIZON), land, sea(HORIZON, land), shape(f"M320 {HORIZON + 3}L790 {HORIZON}v5L320 {HORIZON + 13}Z", "#343658"),
        *(place(px, py, lantern(lit), size=tall / 100) + (glow(px, py - tall * .8, tall * .7) if lit else "") for px, py, tall, lit in posts),
        mist(HORIZON - 24, 70, strength=.5),
        shape(curve([(-20, 226), (90, 204), (220, 214), (330, 168), (700, 160), (1044, 166)], "V790H-20Z"), "#33365a", filter="url(#stone)"),
        gradient("poolwater", (0, "#2c4a6a", 1), (.4, "#1b3a56", 1), (1, "#12263f", 1)), shape(pool, "url(#poolwater)"),
        clipped(pool, shape(box(x - 40, y - 40, width + 80, height + 80), "#6fb6c0", filter="url(#mist)", opacity=.16)),
        FIELD.squares("#a9d6e0", .08),
        group(*(rock(rng, *stone) for stone in sorted(stones, key=lambda stone: stone[1])), filter="url(#stone)"),
        *(weed(rng, rng.uniform(10, 340), rng.uniform(250, 768)) for _ in range(16)),
        *(weed(rng, across, 772) for across in (420, 610, 660, 880)),
        place(70, 722, sea_star(), size=.7, turn=20, opacity=.75), place(230, 730, crab(), size=.75, turn=-10, opacity=.75)))


# The lantern, whose glass and brass are in three pieces each. Their places count from the middle of the pane.

PANE = (156, 348)
PANE_PATH = polygon([(-66, -66), (66, -66), (50, 66), (-50, 66)])
SHARDS = [[(-66, -66), (10, -66), (-4, -34), (4, 4), (-24, 12), (-54, 34)],
          [(10, -66), (66, -66), (55, 24), (30, 20), (4, 4), (-4, -34)],
          [(-54, 34), (-24, 12), (4, 4), (30, 20), (55, 24), (50, 66), (-50, 66)]]


def glass(points):
    path = polygon(points)
    return (shape(path, "url(#flame)") + clipped(path, line("M-60 10L10 -70M-30 60L70 -54", "#fffaf0", 9, opacity=.45))
            + line(path, "#fff6dc", 1.6))


# For each piece of brass its outline, and its picture's rectangle.
RING, LATCH, FOOT = oval(0, -157, 19), "M56 -22H70L78 -10V10L70 22H56Z", "M-60 68H60L54 84H22L44 110H-44L-22 84H-54Z"
BRASSES = {"ring": (RING, (-25, -182, 50, 50)), "latch": (LATCH, (52, -26, 30, 52)), "foot": (FOOT, (-62, 66, 124, 46))}


def brass(name):
    if name == "ring": return lines(RING, ("#6e4a2c", 9), (BRASS, 7), ("#ffeab8", 1.5))
    path, (left, top, width, height) = BRASSES[name]
    return solid(path, BRASS, "round") + line(path, "#6e4a2c", 1.5) + dots("#fff0c8", 2, (left + width / 2, top + height / 2))


def lantern_frame(pane, *more):
    iron = "#3a3f62"
    return "".join((
        shape(oval(0, 112, 92, 16), "url(#shadow)"), pane, line(PANE_PATH, "#191d35", 3), mirrored(rod("M70 -68L53 70", iron, 8)), *more,
        solid("M-88 -68C-54 -82 -30 -104 -18 -134H18C30 -104 54 -82 88 -68Z", iron, "round"),
        solid(box(-90, -76, 180, 9, 4), BRASS, "round"), solid(box(-62, 67, 124, 7, 3), BRASS, "round"), solid(box(-21, -139, 42, 7, 3), BRASS, "round")))


def piece(name, drawing, left, top, width, height):
    """Its picture, and the tag that names its place."""
    files[f"tide_pools/{name}.png"] = picture(width, height, place(-left, -top, drawing))
    return tag("piece", tag("endpos", x=PANE[0] + left, y=PANE[1] + top), path=f"{FOLDER}/{name}")


def shard(number, points):
    left, top, right, bottom = (most(point[axis] for point in points) + margin for most, margin in ((min, -2), (max, 2)) for axis in (0, 1))
    return piece(f"shard_{number}", glass(points), left, top, right - left, bottom - top)


def card(*parts):
    """An end picture: something on the rocks before the harbour, in a frame, about (0, 0)."""
    rng, horizon = chance(8), 440
    land = (hills(horizon, 130, "#6b5a80", 4) + hills(horizon, 60, "#524c78", 9) + town(90, 560, horizon, 1.1, rise=70)
            + place(880, horizon, lighthouse(170)))
    return picture(560, 440, frame(560, 440), clipped(
        box(26, 26, 508, 388, 4), place(24, 26, sky(horizon), land, mist(horizon - 60, 120), sea(horizon, land), size=.5),
        group(*(rock(rng, across, down, 58) for down in (345, 400) for across in range(10, 600, 88)), filter="url(#stone)"),
        place(280, 220, *parts)), corners(560, 440, 34))


# The tray for the collection: a shelf of two rows for each type.

TRAY = (8, 116, 288, 394)
PER_ROW, PITCH, SMALL = 9, 29, .46
SHELVES = {kind: (TRAY[0] + 28, TRAY[1] + 29 + 61.5 * i) for i, kind in enumerate(ELEMENTS)}


def tray():
    def shelf(kind, x, y):
        slots = (place(x + PITCH * i, int(y) + 27 * row, ELEMENTS[kind](), size=SMALL * .85) for i in range(PER_ROW) for row in (0, 1))
        return solid(box(x - 17, int(y) - 15, PER_ROW * PITCH + 5, 57, 5), "#1f2848", "rise") + group(*slots, opacity=.2)

    return picture(304, 524, group(place(*TRAY[:2], plate(*TRAY[2:], shine=0)), filter="url(#low)"),
                   *(shelf(kind, *corner) for kind, corner in SHELVES.items()))


# The files.


def level(special, end_pictures, *more, **lessons):
    return story(
        tag("Background", path=f"{FOLDER}/shore"), tag("BackgroundParticles", path="ps/match3/glints.ps"),
        tag("special_pic", path=f"{FOLDER}/{special}", x=0, y=0), tag("Interface", path=layout.PANEL_PICTURE),
        tag("trafaret", path=f"{FOLDER}/sky", x=SKY[0], y=SKY[1]), *more,
        FIELD.tags(FOLDER, ELEMENTS, SIZE, fall_from=-FIELD.cell, hollow=True), tag("Remover", anim_time=.3), tag("leveltime", time=360),
        tag("EndPics", *(tag("picture", path=f"{FOLDER}/{name}", x=390, y=170) for name in end_pictures), anim_time=.7, color="141D3AD8"),
        cast=BESIDE_PANEL, delay=.4, **lessons)


SWAP_TIP, SHUFFLE_TIP = tip("TIP_MATCH_SWAP", FIELD.rect, "above"), tip("TIP_MATCH_SHUFFLE", layout.HINT, "right")
SHUFFLE_HELP = {"Shuffle": [SHUFFLE_TIP], "FreeShuffle": [tip("TIP_MATCH_FREE_SHUFFLE", FIELD.rect, "above")]}
CLOCK_TIP = tip("TIP_PANEL_CLOCK", layout.CLOCK, "right")
GLASS_TIPS = [SWAP_TIP, tip("TIP_MATCH_GLASS", (PANE[0] - 96, PANE[1] - 170, 192, 290), "right")]
TRAY_TIPS = [SWAP_TIP, tip("TIP_MATCH_TRAY", TRAY, "right")]

view = scene(shore())
files = {
    "tide_pools/shore.png": view,
    "tide_pools/sky.png": picture(*SKY[2:], place(-SKY[0], -SKY[1], drawn(view))),
    "tide_pools/lantern.png": picture(304, 490, glow(*PANE, 140, .5, "halo"), place(*PANE, lantern_frame(
        shape(PANE_PATH, "#141d3a", opacity=.88) + line("".join(map(polygon, SHARDS)), "#7f93cf", 1.2, stroke_dasharray="3 5"),
        group(*map(brass, BRASSES), opacity=.15),
        line("".join(path for path, _ in BRASSES.values()), "#d8b98a", 1.4, stroke_dasharray="3 5")))),
    "tide_pools/tray.png": tray(),
    "tide_pools/selection.png": selection_picture(FIELD.cell),
    "tide_pools/ring.png": picture(84, 84, line(oval(42, 42, 33), GOLD, 7, filter="url(#soft)"), line(oval(42, 42, 33), "#fffaf0", 2.4)),
    "tide_pools/whole_glass.png": card(glow(0, 0, 230, .8), place(0, 10, lantern_frame("".join(map(glass, SHARDS)), *map(brass, BRASSES)), size=1.1)),
    "tide_pools/oilskin.png": card(place(0, 66, torn_corner(), size=1.35, turn=-8, filter="url(#high)")),
    "tide_pools/finds.png": card(*(place(-185 + 74 * i, 108 + 26 * (i % 2), draw(), size=1.5, turn=14 * (i % 3 - 1), filter="url(#low)")
                                   for i, draw in enumerate(ELEMENTS.values()))),
    **element_pictures("tide_pools", ELEMENTS, SIZE, hollow=True),
}
key_pieces = tag("KeyPieces", *(shard(number, points) for number, points in enumerate(SHARDS, 1)),
                 *(piece(name, brass(name), *rect) for name, (_, rect) in BRASSES.items()),
                 tag("KeyPieceOnElementParticles", path="ps/match3/key.ps"), tag("KeyPieceFlyParticles", path="ps/trail.ps"),
                 max_at_a_time=1, shadow_path=f"{FOLDER}/ring", appear_scale=2, scale=.6)
end_places = tag("ElementEndPlaces", *(tag("place", type=kind, x=x, y=int(y), w=PER_ROW * PITCH, h=54, amount=2 * PER_ROW, rows=2)
                                       for kind, (x, y) in SHELVES.items()), end_scale=SMALL)
RING_TIP = tip("TIP_MATCH_KEY", (*FIELD.rect[:3], 3 * FIELD.cell), "below")
files["tide_pools.xml"] = level("lantern", ["whole_glass", "oilskin"], key_pieces,
                                tutorial=GLASS_TIPS, help=[*GLASS_TIPS, RING_TIP, SHUFFLE_TIP, CLOCK_TIP],
                                events={"FirstPart": [RING_TIP], **SHUFFLE_HELP})
files["low_tide.xml"] = level("tray", ["finds"], end_places,
                              tutorial=TRAY_TIPS, help=TRAY_TIPS + [SHUFFLE_TIP, CLOCK_TIP], events=SHUFFLE_HELP)
