"""The interface files of the searches without a play frame, and the plates of their slots."""
from pieces.band import *
from pieces.searching import slots
from pieces.story import story, tip

STEPS = 8
SHARES = [(1 - math.cos(math.pi * step / STEPS)) / 2 for step in range(STEPS + 1)]
DARK = ("#1c1420", "#2c3560", NIGHT)


def plates(kind, rects):
    """A slot's pictures, and the animation in which it lights up while its content rolls over."""
    width, height = rects[0][2:]
    plain = plate(width, height, DARK, "#b98a4e", shine=.08)
    frames = (tag("Frame", tag("image", file=slots.FOLDER + kind + ("_lit" if 0 < share < 1 else ""))) for share in SHARES)
    return {
        f"slots/{kind}.png": picture(width, height, plain),
        f"slots/{kind}_lit.png": picture(width, height, plate(width, height, DARK, GOLD, shine=.08),
                                         shape(oval(width / 2, height / 2, width / 2 - 4, height / 2 - 4), "url(#halo)")),
        f"slots/{kind}.xml": tag("Frames", *frames) + tag(
            "Sequences", tag("Sequence", tag("image", idx=0), name="bg", fps=20),
            tag("Sequence", *(tag("image", idx=step + 1) for step in range(STEPS)), name="one", fps=20))}


def panel(element, kind, rects, **more):
    width, height = rects[0][2:]
    edges = [round(height * share) for share in SHARES]
    return tag(element, *(tag("pos", **at(middle(rect))) for rect in rects), color=ON_WOOD) + tag(
        "NamesAnimation", *(tag("pos", pic_x=rect[0], pic_y=rect[1]) for rect in rects),
        tag("frames_old", *(tag("frame", x=0, y=edge, w=width, h=height - edge) for edge in edges)),
        tag("frames_new", *(tag("frame", x=0, y=0, w=width, h=edge) for edge in edges)),
        anim_path=f"{slots.FOLDER}{kind}.xml", w=width, h=height, particle="ps/search/cell.ps", particle_autostop=.15, **more)


common = "".join((tag("Mask", path=slots.FOLDER + "mask"), tag("WrongClick", sound="sounds/wrong_click.ogg"),
                  tag("Buttons", tag("Menu", **at(slots.MENU)), tag("Help", **at(slots.HELP)))))

numbers = {name: tag(name, **at(middle(rect)), color=ON_WOOD) for name, rect in zip(slots.COUNTERS, slots.NAMES[3:])}
dog_help = [tip("TIP_DOG", (24, 48, 976, 550))]
for_the_dog = numbers["items"] + numbers["score"] + tag("Hints", numbers["gems_count"]) + story(help=dog_help, cast={})

WIDTH, HEIGHT = slots.NAMES[0][2:]
seal = ball(24, HEIGHT / 2, 11, "#a23a45") + line(oval(24, HEIGHT / 2, 6.5), "#6b2430", 1.6)

files = {
    "ispy_new.xml": common,
    "ispy_contour.xml": common + panel("Contours", "picture", slots.PICTURES),
    "classic.xml": common + panel("Names", "name", slots.NAMES, disable_path=slots.FOLDER + "sealed")
    + tag("ToolTip", w=400, h=104) + for_the_dog,
    "../levels/ispy_tutorial.xml": slots.LESSONS,
    "slots/mask.png": picture(1024, 768, shape(box(*BAND), "#000")),
    "slots/sealed.png": picture(WIDTH, HEIGHT, shape(box(0, 0, WIDTH, HEIGHT, 10), "#1c1420", opacity=.4), seal),
    "slots/tick.png": picture(WIDTH, HEIGHT, shape(box(4, 4, WIDTH - 8, HEIGHT - 8, 6), NIGHT, opacity=.6),
                              line("M18 21l7 8l13 -17", GOLD, 4)),
    **plates("name", slots.NAMES), **plates("picture", slots.PICTURES)}
