"""The fish market at closing time, its lamps already lit."""
from pieces.harbour import *
from pieces.market import *

QUAY, HORIZON = 452, 372
land = hills(HORIZON, 96, "#6b5a80", 4) + town(300, 690, HORIZON, .92, seed=8, rise=56)
above_stalls = "M0 0H1024V190H652L621 272V300H670V442H436V330L482 330V306L430 222H0Z"
rope = "M-10 60C200 190 400 190 520 132S860 90 1034 20"
lamps = ((150, 138), (332, 164), (520, 132), (690, 92), (868, 64))

rng = chance(21)
blue, red, grey = fish(), fish("#b5584e", "#f0cdb4"), fish("#76809c", "#e8e6ee", 56)


def laid(kinds, across):
    """Two rows of fish, each turned a little."""
    return "".join(
        place(24 + column * 46 + row * 8, 13 + row * 20, rng.choice(kinds), turn=rng.uniform(-16, 10), size=.82)
        for row in range(2)
        for column in range(across))


mussels = "".join(
    place(rng.uniform(12, 88), rng.uniform(9, 46), mussel(rng.uniform(0, 360)), size=.95) for _ in range(52))
crabs = place(32, 26, crab(), size=.74) + place(76, 34, crab("#b34a3c"), size=.74)

left = stall(
    420,
    "#a5444c",
    sign("Fresh until nightfall", 250),
    place(-196, -166, tray(150, 52, 12, laid((blue, blue, grey), 3))) + place(-40, -166, tray(96, 52, 4, mussels))
    + place(62, -166, tray(138, 52, -6, laid((red, ), 3))),
    place(-166, -232, jar("#7a6a9c"), size=.8) + place(-132, -232, jar("#4d7a78"), size=.8)
    + place(-70, -303, string(4)) + place(-40, -303, string(3, "#e6dccb")) + place(150, -303, string(3, "#b4586a"))
    + place(60, -303, scales(), size=.92))
right = stall(
    350,
    "#3f6a86",
    place(24, -2, sign("Crab, cod and gossip", 226)),
    place(-158, -166, tray(104, 52, 10, crabs)) + place(-48, -166, tray(190, 52, -4, laid((grey, blue), 4))),
    place(-120, -232, jar("#4d7a78"), size=.8) + place(-84, -232, jar("#8c5a4a"), size=.8)
    + place(-48, -232, jar("#7a6a9c"), size=.8) + place(10, -306, net(142, 62)))
caught = place(-8, -88, grey, turn=-24, size=.8) + place(8, -90, blue, turn=18, size=.8)
sold = place(-16, -48, red, turn=-8) + place(18, -51, red, turn=12)

svg = scene(
    sky(HORIZON),
    land,
    mist(HORIZON - 60, 90),
    sea(HORIZON, land),
    afloat(520, 434, smack(), size=.82),
    afloat(664, 420, smack("#5a4560", "#4e6a88"), size=.6),
    solid(box(0, QUAY - 8, 1024, 14), "#7d7793", "fall"),
    cobbles(HORIZON, QUAY + 4),
    place(500, 474, bollard(), size=.9),
    place(606, 474, bollard(), size=.9),
    place(562, 472, gull(), size=.8),
    place(212, 650, left, size=1.12),
    place(846, 610, right, size=1.1),
    place(682, 640, anchor(), size=1.05),
    line(rope, "#1a1a33", 2),
    *(place(x, y, hand_lantern(), size=.62) for x, y in lamps),
    place(60, 742, barrel(caught), size=1.25),
    place(160, 752, crate(sold), size=1.25),
    place(520, 640, slate("Today", "mackerel 3", "crab 5", "advice free"), size=.95),
    place(452, 716, cat(), size=1.25),
    place(640, 722, pot(), size=1.15),
    place(760, 738, bucket(), size=1.3),
    place(868, 744, rope_coil(52)),
    place(968, 740, barrel(), size=1.3),
    light("#a3a1cc",
          *((x, y + 44, 300) for x, y in lamps), (212, 430, 330), (846, 400, 320), (512, 700, 420),
          window=above_stalls),
    *(glow(x, y + 40, 96, .9) for x, y in lamps))
