"""Ilka's Tiles: twelve tiles with harbour things, laid out as a boat and then as a lantern."""
from pieces import band
from pieces.chapter import journal_scripts
from pieces.searching.tags import sounds, tag
from pieces.story import story, tip
from pieces.tea_house import tea_table
from pieces.tiles import *

SHADOW = 18
AREA = (90, 66, 830, 520)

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


def shadow():
    return picture(WIDTH + SHADOW, HEIGHT + SHADOW, blur("spread", 3),
                   shape(box(6, 10, WIDTH + 4, HEIGHT + 2, 10), "#0b1024", opacity=.5, filter="url(#spread)"))


PICTURES = {"table": tea_table(cloth="#34508a"), "side": picture(WIDTH + DEPTH, HEIGHT + DEPTH, side()), "shadow": shadow(),
            **{name: picture(WIDTH, HEIGHT, tile(thing)) for name, thing in THINGS.items()},
            **{f"{name}_chosen": picture(WIDTH, HEIGHT, tile(thing, "#ffd36a", "#fff6e0")) for name, thing in THINGS.items()}}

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
