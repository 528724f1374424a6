"""Dame Ilka's tiles, with harbour things on them."""
from pieces.room import *
from pieces.things import *

WIDTH, HEIGHT, DEPTH = 68, 84, 7

# Each around the middle of its tile.
THINGS = {"anchor": place(0, -27, small_anchor("#3d4a78"), size=.9), "lifebuoy": place(0, 0, lifebuoy(), size=.7),
          "starfish": place(0, 1, starfish("#e8862c"), size=1.05), "scallop": place(0, 0, scallop("#e58a9c"), size=1.15),
          "seahorse": place(0, 1, seahorse("#5c9a4c"), size=.92), "lobster": place(0, -2, lobster(), size=.74, turn=90),
          "octopus": place(0, -2, octopus("#8a56b0"), size=.92), "fish": place(0, 0, flatfish("#4f86c0"), size=.86, turn=40),
          "bell": place(0, 30, bell(), size=1.08), "wheel": wheel(29), "float": place(0, 24, glass_float("#2fa0a0"), size=1.4),
          "lantern": shape(box(-26, -35, 52, 70, 24), NIGHT) + place(0, -30, hand_lantern(), size=.58)}


def tile(thing, colour="#fdf3dc", rim="#b89a6c"):
    return (shape(box(0, 0, WIDTH, HEIGHT, 8), rim) + shape(box(1, 1, WIDTH - 2, HEIGHT - 2, 7), colour)
            + line(f"M7 2.5H{WIDTH - 9}Q{WIDTH - 2.5} 2.5 {WIDTH - 2.5} 9V{HEIGHT - 8}", "#fff", 1.6, opacity=.8)
            + shape(box(1, 1, WIDTH - 2, HEIGHT - 2, 7), "url(#fall)", opacity=.2) + place(WIDTH / 2, HEIGHT / 2, thing))


def side():
    """Bone on bamboo, seen from the lower left."""
    return "".join(
        shape(box(DEPTH - step, step, WIDTH, HEIGHT, 8), "#3a2530" if step == DEPTH else "#a8683c" if step > 3 else "#dcc596")
        for step in range(DEPTH, -1, -1))
