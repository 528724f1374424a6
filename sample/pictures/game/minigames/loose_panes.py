"""The chapel's window once more, in smaller panes and against the clock."""
from pieces import minigame_layout as layout
from pieces.chapel.wall import *
from pieces.searching.tags import tag
from pieces.story import BESIDE_PANEL, story, tip

LEFT, TOP, COLUMNS, ROWS = 332, 150, 8, 4
CHOSEN = (WIDTH // COLUMNS + 10, HEIGHT // ROWS + 10)
FOLDER = "minigames/loose_panes/"

tapers = [(x, 690, tall) for x, tall in ((420, 46), (452, 30), (480, 54), (820, 36), (850, 56), (884, 42))]
flames = [(x, y - tall) for x, y, tall in tapers]
wall = scene(masonry(), opening(LEFT, TOP, 84, 30),
             group(shape(box(300, 692, 724, 76), "#6a4640", filter="url(#wood)"), solid(box(292, 690, 732, 14, 3), "#9a6a4c", "fall"), filter="url(#high)"),
             *(taper(*each) for each in tapers), light("#8c88b4", (450, 650, 280), (850, 650, 280), (656, 380, 620)), sketch(16, 230, 272, -2),
             lights="".join(flame(x, y) + glow(x, y - 8, 70, .3) for x, y in flames))
whole = drawn(picture(WIDTH, HEIGHT, window(), bars(COLUMNS, ROWS)))
tips = [tip("TIP_LOOSE_PANES", (LEFT, TOP, WIDTH, HEIGHT), "below"), tip("TIP_PANES_SKETCH", (10, 216, 290, 214), "right"),
        tip("TIP_LOOSE_PANES_HINT", layout.HINT, "right")]

files = {
    "loose_panes/wall.png": wall,
    "loose_panes/window.png": picture(WIDTH, HEIGHT, whole),
    "loose_panes/chosen.png": picture(*CHOSEN, lines(box(4, 4, CHOSEN[0] - 8, CHOSEN[1] - 8, 3), (LEAD, 7), (GOLD, 4.5), ("#fff6dc", 1.5))),
    "loose_panes/shadow.png": picture(200, 90, blur("far", 5), place(100, 44, gull(), size=2, filter="url(#far)", opacity=.14)),
    "loose_panes/clue.png": picture(420, 296, shape(box(126, 98, 288, 194, 3), LEAD), place(129, 101, whole, size=282 / WIDTH)),
    "loose_panes.xml": story(
        tag("Background", path=FOLDER + "wall"),
        tag("Interface", path=layout.PANEL_PICTURE),
        tag("BackgroundParticles", tag("Particle", path="ps/chapel/dust.ps")),
        tag("TableShadow", path=FOLDER + "shadow", x=400, y=20, w=320, h=30, speed=12),
        tag("Grid", original_pic=FOLDER + "window", x=LEFT, y=TOP, width=COLUMNS, height=ROWS, astray="767CB2FF"),
        tag("AlreadyInPlace", count=0),
        tag("Selection", path=FOLDER + "chosen", width=CHOSEN[0], height=CHOSEN[1], particle="ps/highlight/star.ps"),
        tag("Swapper", anim_time=.45, particle="ps/trail.ps"),
        tag("Remover", anim_time=.5),
        tag("leveltime", time=360),
        *(tag(name, x=x + 12 + width // 2, y=y + height // 2)
          for name, (x, y, width, height) in (("items", layout.ITEMS), ("score", layout.SCORE))),
        tag("Clue", image=FOLDER + "clue", text="CLUE_LOOSE_PANES"),
        tutorial=tips[:1], help=tips, cast=BESIDE_PANEL, delay=.4),
}
