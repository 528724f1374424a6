"""The chapel's window as a puzzle of panes. Put right, it shows a way, whose marks are then lit in order on the sill."""
from pieces import band
from pieces.chapel.wall import *
from pieces.chapter import journal_scripts
from pieces.room import model
from pieces.scene_layers import SceneLayers
from pieces.searching.tags import *
from pieces.story import lesson, story, tip

LEFT, TOP, COLUMNS, ROWS, PANE = 340, 96, 6, 4, 108
SKETCH = (12, 224, 296)  # its corner and width: as large as the wall beside the window lets it be
ROUNDEL = 60
ROUNDELS = {name: (LEFT + 144 + 90 * i, TOP + HEIGHT + 41) for i, name in enumerate(("wreck", "ferry", "lighthouse", "seal", "buoy"))}
FOLDER = "chapel_window/"
chapel = SceneLayers("minigames", "chapel_window")
layer = chapel.layer


def roundel(name, ground):
    draw = next(draw for mark, draw, *_ in MARKS if mark == name)
    return place(*ROUNDELS[name], radial("blown", (0, "#ffffff", .3), (1, NIGHT, .1)), ball(0, 0, 30, BRASS),
                 glass(oval(0, 0, 26.5), ground, 2), place(0, 0, draw(), size=.42))


def light_at(x, y):
    """A particle file, since only that can say where a button's light burns: a halo, and sparks that rise from it."""

    def emitter(count, every, size, spread, speed, alpha):
        colours = {f"color{i + 1}{part}": value for i, colour in enumerate(((1, .9, .6, alpha / 2), (1, .75, .35, alpha), (1, .6, .3, 0)))
                   for part, value in zip("RGBA", colour)}
        return tag("ParticleEmitter",
                   tag("GeneralSettings", maxParticles=count, timeForGenerate=every, numGenerateParticle=2, minLifeTime=.9, maxLifeTime=1.1),
                   tag("VisualParams", partType=1, spriteName="data/particles/gfx_spot_01.png", numAnimFrame=1, blendType=1,
                       posX=x - 512, posY=y - 384, quadRespSizeX=spread, quadRespSizeY=spread, startSize0=size, startSize1=size,
                       endSize=size * .8, dtColor=.4, dtAlpha=.4, **colours),
                   tag("MovingAandDynamic", posType=1, startAngleMove0=1.3, startAngleMove1=.5, startSpeed0=speed, startSpeed1=speed),
                   tag("GravityAndPhisic", tag("collisionList", size=0)))

    return tag("Particles", emitter(8, .25, 120, 2, 0, .2), emitter(30, .08, 9, 56, 18, .9), mandatory=True)


stand, flames = candelabra(160, 544, 640)
layer("chapel", (0, 0, 1024, 768), group(
    masonry(), opening(LEFT, TOP, 56, 74), stand,
    *(ball(x, y, 31, "#4a4464") + solid(oval(x, y, 27), "#2c2944", "rise") for x, y in ROUNDELS.values()),
    line("M160 0V60M160 60L120 164M160 60L200 164", "#2a2438", 1.6), place(160, 194, model(), size=.9, filter="url(#high)"),
    light("#8c88b4", (160, 494, 300), (LEFT + WIDTH / 2, 400, 620)), finish(), sketch(*SKETCH, -1), glow(160, 490, 130, .35)))
layer("flames", (100, 440, 120, 84), *(group(*(flame(x, y, 2 * math.sin(frame * 1.05 + 2 * i)) for i, (x, y) in enumerate(flames)))
                                       for frame in range(6)), fps=8, transparent=True)

lit = place(LEFT, TOP, drawn(picture(WIDTH, HEIGHT, window(), bars(COLUMNS, ROWS))))
dull = lit + shape(box(LEFT, TOP, WIDTH, HEIGHT), "#2c2c50", opacity=.4)
panes = {f"pane_{column}_{row}": (LEFT + column * PANE, TOP + row * PANE, PANE, PANE) for column in range(COLUMNS) for row in range(ROWS)}
for name, area in panes.items():
    layer(name + "_lit", area, lit)
    layer(name, area, dull + line(box(area[0] + 3, area[1] + 3, PANE - 6, PANE - 6), "#a8a4c8", 1.4, opacity=.7))

shine = group(*(line(curve(stretch), "#ffe9a0", 26) for stretch in WAY), filter="url(#shine)", opacity=.8)
layer("whole", (LEFT, TOP, WIDTH, HEIGHT), lit + place(LEFT, TOP, blur("shine", 8), shine, way("#fffbe0"), glow(586, 66, 150)), visible=False)
for name, (x, y) in ROUNDELS.items():
    layer(name, (x - ROUNDEL // 2, y - ROUNDEL // 2, ROUNDEL, ROUNDEL), roundel(name, "#4a8cc4"))
layer("marks_lit", (LEFT + 108, TOP + HEIGHT + 6, 432, 70), group(*(roundel(name, "#ffd98a") for name in ROUNDELS)), visible=False)

WINDOW, SEA_AND_SILL = (LEFT, TOP, WIDTH, HEIGHT), (LEFT, TOP + HORIZON, WIDTH, HEIGHT - HORIZON + 80)
swapping = [tip("TIP_PANES", WINDOW, "below"), tip("TIP_PANES_SKETCH", (4, 214, 312, 222), "right")]
files = chapel.files(
    tag("Goal", id="GOAL_CHAPEL_WINDOW"),
    tag("Ambient", name="chapel"),
    tag("Recharge", hint=15, skip=120),
    sounds("block_swap", "block_inplace", "block_assembled", "block_light_loop", "block_lit1", "block_final"),
    tag("Effect", name="motes", particles="ps/chapel/motes.ps", x=160, y=484),
    tag("Swap", *(tag("Cell", layer=name, inplace=name + "_lit") for name in panes), select="ps/chapel/chosen.ps"),
    tag("ClickOrder", *(tag("Button", layer=name, order=order, particles=f"minigames/{FOLDER}{name}.ps")
                        for order, (name, *_) in enumerate(MARKS)), hint_time=6),
    tag("Object", states("chapel"),
        tag("Click", action("layerstate", layer="marks_lit", visible=True, fade_time=.5),
            action("layerstate", layer="whole", visible=True, fade_time=1.5), action("timer", id="admired", time=2.5)),
        tag("OnTimer", action("changeflag", set="finished"), timer_id="admired"), name="Finisher"),
    # Whoever skips the puzzle sees the window all the same.
    journal_scripts("chapel_window", action("layerstate", layer="whole", visible=True, fade_time=.5, condition="!finished")))
files |= {f"{FOLDER}{name}.ps": light_at(*middle) for name, middle in ROUNDELS.items()}
files["chapel_window_story.xml"] = story(
    tag("Help", lesson(swapping + [tip("TIP_PANES_HINT", band.MINIGAME_HINT, "right")]),
        lesson([tip("TIP_PANES_MARKS", SEA_AND_SILL, "above")], "fire_all_stones", reset=None)), tutorial=swapping)
