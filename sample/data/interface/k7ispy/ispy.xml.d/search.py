"""What hidden-object levels add to the play frame."""
from pieces.search_panels import *

SPARKS = "ps/search/"


def cells(name, rects):
    height = rects[0][3]
    shares = [(1 - math.cos(math.pi * step / ROLL_STEPS)) / 2 for step in range(1, ROLL_STEPS + 1)]
    frames = (tag("Frame", path=f"{FOLDER}{name}_roll", y1=round(height * share), y2=height - round(height * share))
              for share in shares)
    return tag(name, tag("Hover", path=f"{FOLDER}{name}_hover"), tag("Cells", path=f"{FOLDER}{name}_lines"),
               tag("Animation", *frames, fps=22),
               *(tag("Item1", **within(rect), ax=rect[0], ay=rect[1]) for rect in rects),
               path=SPARKS + "cell.ps", stop=.4, color="2A2440FF" if name == "Contours" else ON_PAPER, task_color="8E2F1EFF",
               font="fonts/Didivaz16.txt" if name == "Names8" else TEXT_FONT, w=rects[0][2] - 24, h=height)


def panel(element, name, text, *children):
    return tag(element, tag("Background", path=PANEL_PICTURE), tab(name, text), *children, **at(PANEL))


def hint(kind, rect):
    return tag("Hint", states("hint_" + kind), tag("Activate", path=READY_SPARKS, stop=.6), hint_type=kind, **at(rect))


def flask():
    return tag("Kolba", tag("Mana", path=FOLDER + "flask_oil"), tag("Kolba", path=FOLDER + "flask_glass"),
               tag("Screws", path=FOLDER + "flask_brass"),
               tag("Particles", bubbles=SPARKS + "bubbles.ps", level=SPARKS + "surface.ps", x=FLASK[2] // 2, y=FLASK_EMPTY,
                   min=FLASK_EMPTY, max=FLASK_FULL, threshold=.01, speed=.4),
               tag("FlyingMana", tag("Spline", path=FOLDER + "path_to_flask.xml"), path=SPARKS + "drops.ps", time=1.1,
                   threshold=.2), **at(FLASK))


def flights():
    """Things that are farther away fly longer."""
    ways = (tag("Spline", area=area + 1, time=1 - .15 * (area // 3)) for area in range(9))
    return tag("FindEffect", *ways, particles=SPARKS + "trail.ps", particle_delay=0, fly_size=50)


arrows_y = TOP + (HEIGHT - 34) // 2
banner = tag("HintMode", tag("Font", path="fonts/Names18.txt"), tag("Bg", path=FOLDER + "banner", x=312, y=560),
             tag("Text", text="HINT_WHICH", color=ON_WOOD), tag("PulseEffect", alpha=170, time=1.4))
sounds = ("object_found", "object_click", "task_complete", "magic_add", "magic_dec", *(f"spell{i}" for i in range(1, 6)))

files = {"search.xml": "".join((
    panel("Tasks", "tasks", "FRAME_TASKS", *(cells(name, rects) for name, rects in LISTS.items())),
    panel("Inventory", "inventory", "FRAME_INVENTORY",
          tag("Items", **within(FIRST_SLOT), space=SLOT_GAP, count=SLOT_COUNT, bkg=FOLDER + "slot"),
          tag("ScrollLeft", states("left"), x=LEFT + 8, y=arrows_y),
          tag("ScrollRight", states("right"), x=LEFT + WIDTH - 42, y=arrows_y)),
    *(hint(kind, rect) for kind, rect in zip(HINT_TYPES, HINTS)), flask(), flights(), banner,
    tag("AutoHighlights", idle_delay=9, play_delay=2.5), tag("WrongClick", sound="sounds/wrong_click.ogg"),
    tag("Sounds", *(tag("Sound", id=name, path=f"sounds/{name}.ogg") for name in sounds))))}
