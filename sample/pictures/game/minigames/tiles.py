"""Ilka's Tiles: twelve tiles with harbour things, laid out as a boat and then as a lantern."""
from pieces import band
from pieces.chapter import journal_scripts
from pieces.people import hand_lantern
from pieces.searching.tags import sounds, tag
from pieces.story import story, tip
from pieces.tea_house import *

WIDTH, HEIGHT, DEPTH, SHADOW = 68, 84, 7, 18
AREA = (90, 66, 830, 520)

# Each around the middle of its tile.
THINGS = {"anchor": place(0, -27, small_anchor("#3d4a78"), size=.9), "lifebuoy": place(0, 0, lifebuoy(), size=.7),
          "starfish": place(0, 1, starfish("#e8862c"), size=1.05), "scallop": place(0, 0, scallop("#e58a9c"), size=1.15),
          "seahorse": place(0, 1, seahorse("#5c9a4c"), size=.92), "lobster": place(0, -2, lobster(), size=.74, turn=90),
          "octopus": place(0, -2, octopus("#8a56b0"), size=.92), "fish": place(0, 0, flatfish("#4f86c0"), size=.86, turn=40),
          "bell": place(0, 30, bell(), size=1.08), "wheel": wheel(29), "float": place(0, 24, glass_float("#2fa0a0"), size=1.4),
          "lantern": shape(box(-26, -35, 52, 70, 24), NIGHT) + place(0, -30, hand_lantern(), size=.58)}

# Layers from the bottom up, a line for each row of tiles. A sign is the left half of a tile; a star leaves its kind to
# chance. Short rows and few tiles on top keep dead ends rare: about one heap in eight for a player who does not plan.
BOAT = ("""
.........*..........
.......*..*.*.......
.....*.*..*.*.*.....
...*.*.*..*.*.*.....
*.*.*..*.*.*..*.*.*.
..*.*.*.*..*.*.*.*..""", """
....................
....................
............*.......
.....*......*.......
..*......*......*...""")
LANTERN = ("""
........*.*........
...*.*..*.*..*.*...
*....*..*.*..*....*
*....*..*.*..*....*
*....*..*.*..*....*
...*.*..*.*..*.*...""", """
.........b.........
...................
.....3...6...7.....
.........b.........
.....7...6...3.....""")


def field(layers):
    rows = (("".join(tag("Row", line=row) + tag("Row") for row in layer.split())) for layer in layers)
    return tag("Field", *(tag("Layer", layer) for layer in rows), cx=20, cy=12, **band.within(AREA))


def tile(thing, colour="#fdf3dc", rim="#b89a6c"):
    return picture(WIDTH, HEIGHT, shape(box(0, 0, WIDTH, HEIGHT, 8), rim), shape(box(1, 1, WIDTH - 2, HEIGHT - 2, 7), colour),
                   line(f"M7 2.5H{WIDTH - 9}Q{WIDTH - 2.5} 2.5 {WIDTH - 2.5} 9V{HEIGHT - 8}", "#fff", 1.6, opacity=.8),
                   shape(box(1, 1, WIDTH - 2, HEIGHT - 2, 7), "url(#fall)", opacity=.2), place(WIDTH / 2, HEIGHT / 2, thing))


def side():
    """Bone on bamboo, seen from the lower left."""
    return picture(WIDTH + DEPTH, HEIGHT + DEPTH, *(
        shape(box(DEPTH - step, step, WIDTH, HEIGHT, 8), "#3a2530" if step == DEPTH else "#a8683c" if step > 3 else "#dcc596")
        for step in range(DEPTH, -1, -1)))


def shadow():
    return picture(WIDTH + SHADOW, HEIGHT + SHADOW, blur("spread", 3),
                   shape(box(6, 10, WIDTH + 4, HEIGHT + 2, 10), "#0b1024", opacity=.5, filter="url(#spread)"))


PICTURES = {"table": tea_table(cloth="#34508a"), "side": side(), "shadow": shadow(),
            **{name: tile(thing) for name, thing in THINGS.items()},
            **{f"{name}_chosen": tile(thing, "#ffd36a", "#fff6e0") for name, thing in THINGS.items()}}

HEAP = (140, 66, 744, 524)
RULES = [tip("TIP_TILES_PAIRS", HEAP, "below"), tip("TIP_TILES_FREE", HEAP, "below"), tip("TIP_TILES_HINT", band.MINIGAME_HINT, "right")]

files = {
    **{f"tiles/{name}.png": drawing for name, drawing in PICTURES.items()},
    "tiles.xml": "".join(tag("Layer", name=name, path=f"minigames/tiles/{name}", x=0, y=0) for name in PICTURES),
    "tiles_meta.xml": "".join((
        tag("Goal", id="GOAL_TILES"), tag("Ambient", name="tea_house"), tag("Recharge", hint=20, skip=120), journal_scripts("tiles"),
        sounds(*(f"mahjong_{name}" for name in ("sel", "match", "fin", "deal", "nomoves"))),
        tag("Items", tag("Finish", path="ps/tiles/cleared.ps", stop=.9), tag("Fail", path="ps/tiles/dust.ps", stop=.6),
            *(tag("Item", layer=name, selected=f"{name}_chosen", depth="side") for name in THINGS),
            x=WIDTH, y=HEIGHT, dx=DEPTH, dy=-DEPTH, shadow="shadow", fly="ps/tiles/trail.ps", select="ps/tiles/chosen.ps"),
        field(BOAT), field(LANTERN))),
    "tiles_story.xml": story(tutorial=RULES, help=RULES, delay=1.8, events={"mahjong_failed": [tip("TIP_TILES_FAILED", HEAP, "below")]}),
}
