"""Dame Ilka's tea house: `tea_room` as a guest sees it, `tea_table` from above, to play on."""
from pieces.fittings import *
from pieces.harbour import *
from pieces.things import *

CLOTH, TRIM = "#2f6660", "#d9ac62"
# In the room: the flames of the two lamps, and the table's top as (middle x, middle y, half width, half depth).
ROOM_LAMPS, ROOM_TABLE = ((286, 120), (738, 120)), (512, 590, 400, 108)
WINDOW = "M400 400V190Q400 84 512 84T624 190V400Z"


def paper_lamp(cord, colour="#f0a860"):
    """Hangs by a cord of this length above its flame, which is at (0, 0)."""
    ribs = "".join(f"M0 -34C{wide} -30 {wide} 30 0 34" for wide in (-42, -20, 20, 42))
    return group(line(f"M0 {-cord}V-34", SOOT, 2), shape(oval(0, 0, 40, 35), colour), shape(oval(0, 0, 40, 35), "url(#glow)"),
                 line(ribs, "#b4603c", 1, opacity=.6), solid(box(-14, -39, 28, 7, 2) + box(-14, 32, 28, 7, 2), BRASS, "round"),
                 line("M0 39v8M-2 47l-2 16M0 47v18M2 47l2 16", RED, 2))


def samovar():
    """130 high."""
    return group(mirrored(rod("M-30 -84C-50 -88 -50 -62 -33 -64", BRASS, 4)),
                 solid("M-24 0Q-22 -10 -8 -14V-24C-42 -34 -36 -76 -28 -94H28C36 -76 42 -34 8 -24V-14Q22 -10 24 0Z", COPPER, "round"),
                 solid(box(-31, -98, 62, 7, 3), BRASS, "round"), rod("M0 -44v12", BRASS, 5), ball(0, -47, 5, BRASS),
                 place(0, -98, teapot(), size=.7))


def caddies(width, seed):
    """A row of tea tins, jars and pots."""
    rng, parts, x = chance(seed), [], 26
    while x < width - 20:
        colour = rng.choice((RED, TEAL, BLUE, GREEN, "#8a6ab0", COPPER))
        thing, room = rng.choice(((tin(colour), 46), (jar(colour), 44), (cup(pale(colour)), 44), (jug(colour), 50), (teapot(), 70)))
        parts.append(place(x + room / 2 - 22, 0, thing, size=.9, filter="url(#low)"))
        x += room
    return "".join(parts)


def herbs(colour):
    """A bunch that hangs to dry."""
    sprig = line("M0 16V70", dark(colour), 1.4) + "".join(mirrored(shape(f"M0 {y}q9 3 8 14q-8 -4 -8 -14Z", colour)) for y in range(30, 70, 9))
    return line("M0 0V18", HEMP, 1.5) + "".join(place(0, 0, sprig, turn=turn) for turn in (-12, 11, 0)) + line("M-5 20h10", RED, 3)


def round_table(x, y, across, down):
    skirt = f"M{x - across} {y}L{x - across - 26} 790H{x + across + 26}L{x + across} {y}Z"
    folds = "".join(f"M{x + across * at} {y + down * (1 - at * at)**.5}L{x + (across + 30) * at} 790" for at in (-.93, -.78, -.55, -.28, 0, .3, .56, .8, .94))
    return group(solid(skirt, dark(CLOTH, .3), "round"), line(folds, NIGHT, 9, opacity=.35, filter="url(#soft)"),
                 shape(oval(x, y + 20, across + 2, down), "none", stroke=TRIM, stroke_width=16, stroke_dasharray="2 5", opacity=.8),
                 shape(oval(x, y + 10, across + 2, down), dark(CLOTH, .3)), shape(oval(x, y, across, down), CLOTH, filter="url(#paper)"),
                 line(oval(x, y, across * .93, down * .89), TRIM, 2.4, opacity=.8), line(oval(x, y, across * .9, down * .84), TRIM, 1, opacity=.6))


def tea_room(*furnishings, table=True):
    """A whole screen. The furnishings stand in the room's light, before the table or on it."""
    horizon = 470
    land = hills(horizon, 110, "#6b5a80", 3) + town(330, 720, horizon, 1.3, seed=8, rise=60)
    evening = sky(horizon) + land + mist(410, 100) + sea(horizon, land)
    paper = "".join(place(x + y // 52 % 2 * 32, y, shape(star(4, 9, 3), TRIM), opacity=.2) for x in range(0, 1024, 64) for y in range(60, 420, 52))
    wall = (shape(box(-20, -20, 1064, 470), "#7a4a58", filter="url(#paper)") + paper + planks(-20, 430, 1064, 130, "#6d4a44", 52, 4)
            + floor(556) + board(-10, 422, 1044, 14, "#6d463c") + board(-10, 546, 1044, 14, "#5d3d3a"))
    window = (clipped(WINDOW, place(246, 70, evening, size=.52)) + line("M512 84V400M400 200H624M400 300H624", "#4a3038", 6)
              + lines(WINDOW, ("#2a1b28", 18), ("#8a5d45", 13)) + board(380, 398, 264, 14)
              + place(336, 56, curtain(68, 400, "#3f6a5c"), filter="url(#low)")
              + place(688, 56, curtain(68, 400, "#3f6a5c"), flip=True, filter="url(#low)") + rod("M324 56H700", BRASS, 7))
    shelves = "".join(shelf(x, y, 230) + place(x, y, caddies(220, x + y)) for x in (30, 764) for y in (210, 320))
    drying = "".join(place(x, 38, herbs(colour), filter="url(#low)")
                     for x, colour in ((70, GREEN), (140, "#9a80c0"), (200, "#a8a860"), (824, "#a8a860"), (884, GREEN), (954, "#9a80c0")))
    sideboard = place(20, 590, drawers(190, 130, 3)) + place(112, 460, samovar(), size=.95, filter="url(#low)")
    stove = place(820, 590, drawers(190, 130, 3)) + place(880, 460, kettle()) + place(960, 460, flowerpot())
    return scene(wall, window, shelves, drying, board(-10, -6, 1044, 46, "#5d3d3a"), sideboard, stove,
                 round_table(*ROOM_TABLE) if table else "", *furnishings,
                 light("#8f8cbc", *((x, y, 430) for x, y in ROOM_LAMPS), (512, 560, 420), window=WINDOW),
                 lights="".join(place(x, y, paper_lamp(y)) + glow(x, y, 170, .6) for x, y in ROOM_LAMPS))


def cup_from_above():
    return group(solid(oval(0, 0, 44), IVORY, "fall"), line(oval(0, 0, 38), BLUE, 2), rod("M24 8L44 16", IVORY, 8),
                 group(shape(oval(0, 0, 28), "#fffaf0"), filter="url(#low)"), solid(oval(0, 0, 23), "#a85a28", "rise"),
                 shine("M-12 12q10 8 22 -2"), filter="url(#low)")


def candle_from_above():
    return group(solid(oval(0, 0, 34), BRASS, "ball"), line(oval(0, 0, 27), dark(BRASS), 1.5), shape(oval(0, 0, 15), "#fff0cc"),
                 shape(oval(0, 0, 6), "#fff"), filter="url(#low)")


def tea_table(*laid, cloth=CLOTH):
    """A whole screen. The cloth is plain from x 90 to 934 and y 56 down; what is `laid` on it shares its light."""
    spread = box(62, 26, 900, 780, 18)
    rose = place(512, 330, line(oval(0, 0, 210) + oval(0, 0, 196) + oval(0, 0, 96), TRIM, 2), line(star(8, 190, 74), TRIM, 2),
                 around(32, line("M0 -196V-210", TRIM, 2)), opacity=.13)
    stitches = (line(box(74, 38, 876, 760, 12), TRIM, 2.4, opacity=.8)
                + shape(box(83, 47, 858, 750, 8), "none", stroke=TRIM, stroke_width=3, stroke_dasharray="1 9", stroke_linecap="round", opacity=.7))
    leaves = "".join(place(x, y, shape("M0 0q7 -6 16 0q-8 6 -16 0Z", "#4f5a34"), turn=x * y) for x, y in ((22, 330), (40, 352), (18, 372), (996, 250), (984, 276)))
    candles = ((26, 96), (998, 96))
    return scene(place(1024, 0, planks(-20, -20, 810, 1064, "#7d5242", 96, 3), turn=90),
                 shape(spread, "none", stroke=TRIM, stroke_width=16, stroke_dasharray="2 4", opacity=.75),
                 group(shape(spread, cloth, filter="url(#paper)"), filter="url(#low)"), rose, stitches, leaves,
                 place(22, 470, cup_from_above()), place(1004, 420, cup_from_above(), turn=140), place(992, 520, spoon(), turn=70, filter="url(#low)"),
                 *laid, light("#a8a4cc", (512, 300, 680), *((x, y, 320) for x, y in candles)),
                 lights="".join(place(x, y, candle_from_above()) + glow(x, y, 130, .75) for x, y in candles))
