"""The level map: an album of the evening, open on a table beside a large picture of the chosen level."""
from pieces import things
from pieces.band import brass_ring
from pieces.dialogs import *
from pieces.harbour import *
from pieces.searching.tags import tag

FOLDER = "minigames/LevelMap/"
BIG, SMALL = (360, 270), (160, 120)
BIG_AT = (228, 300)
SPINE, PAGE_TOP, PAGE_SIZE = 722, 190, (250, 370)
PAGE_MIDDLES = (SPINE - PAGE_SIZE[0] // 2, SPINE + PAGE_SIZE[0] // 2)
ON_PAPER, ON_WOOD = "141D3AFF", "FBE3B4FF"


def raised(thing):
    """For things that are drawn about their middle, not on their foot."""
    return place(0, -30, thing)


# Each level with the thing that stands for it, and its clue.
LEVELS = (("INTRO_MOVIE", place(0, 0, lantern(False), size=.9), None), ("Chart Room", raised(things.plan()), "CLUE_PLAN"),
          ("Fish Market", raised(things.lobster()), "CLUE_LIGHT"), ("Tide Pools", raised(things.starfish()), "CLUE_OILSKIN"),
          ("Rope Loft", place(0, -76, things.pulley()), "CLUE_OAR"), ("Under the Rafters", raised(things.letter()), "CLUE_NOTE"),
          ("Tea House", things.teapot(), "CLUE_CARDS"), ("Ilka's Tiles", things.die(), None),
          ("Chapel Window", things.bell(), "CLUE_WAY"), ("Ferry Landing", things.purse(), None),
          ("Oswin's Boat", things.oil_can(), None), ("Old Lighthouse", raised(things.spyglass()), None),
          ("ENDING_MOVIE", place(0, 0, lantern(), size=.9), None))


def print_of(index, thing, width, height):
    """The harbour from ever farther along the shore, behind the level's thing on a sill."""
    view = sky(470) + hills(470, 130, "#6b5a80", index) + town(300, 900, 470, 1.2, rise=70) + shape(box(0, 470, 1024, 300), "#2c3a66")
    still = (place(-12 * index, -50, view, size=.52) + solid(box(0, 226, 360, 44), "#6d463c", "fall") + glow(180, 170, 150, .7)
             + place(180, 240, thing, size=2.1, filter="url(#low)"))
    return picture(width, height, place(0, 0, still, size=width / BIG[0]), line(box(0, 0, width, height), PAPER, 8))


def leaf(left, right, lift=0):
    top, bottom = PAGE_TOP, PAGE_TOP + PAGE_SIZE[1]
    return f"M{left} {top}Q{(left + right) / 2} {top - 14 - lift} {right} {top - lift}V{bottom - lift}Q{(left + right) / 2} {bottom - 14 - lift} {left} {bottom}Z"


def table():
    boards = shape(box(-20, -20, 1064, 808), "#5d3d3a", filter="url(#wood)") + line(
        "".join(f"M0 {y}H1024" for y in range(110, 768, 130)), "#2a1b28", 2.5)
    x, y = BIG_AT
    mount = place(x - 194, y - 149, frame(388, 298), shape(box(14, 14, 360, 270), NIGHT), corners(388, 298, 20), filter="url(#high)")
    lying = each(lambda x, y, thing, turn: place(x, y, thing, size=1.7, turn=turn, filter="url(#low)"),
                 (120, 700, things.compass(), 0), (290, 690, things.pencil(), -12), (930, 84, things.spectacles(), 8))
    width, height = PAGE_SIZE
    cover = solid(box(SPINE - width - 16, PAGE_TOP - 16, 2 * width + 32, height + 32, 10), "#2c3a66", "fall")
    pages = "".join(shape(leaf(SPINE, SPINE + side * width), PAGE, filter="url(#paper)") for side in (-1, 1))
    return scene(boards, lying, mount, group(cover, filter="url(#high)"), pages,
                 line(f"M{SPINE} {PAGE_TOP}v{height}", "#6d463c", 7, opacity=.5, filter="url(#soft)"),
                 light("#a9a2c8", (620, 360, 900)), letters(512, 84, 46, "One Evening in Valdoran"))


def turning(step, steps):
    angle = math.pi * (step + .5) / steps
    page = leaf(SPINE, SPINE + PAGE_SIZE[0] * math.cos(angle), 46 * math.sin(angle))
    return picture(2 * PAGE_SIZE[0], PAGE_SIZE[1] + 80, place(PAGE_SIZE[0] - SPINE, 70 - PAGE_TOP, shape(
        page, mix(PAGE, "#b98f5e", .5 * math.sin(angle)), stroke="#a87a3e", stroke_width=1)))


def bookmark(text, colour):
    return picture(120, 44, solid("M0 44V8Q0 0 8 0H112Q120 0 120 8V44Z", colour, "fall"), letters(60, 30, 25, text))


def seal(*parts):
    return picture(*SMALL, *parts)


def button(element, place_element, text, x, y):
    pictures = {f"{state}_image": f"interface/btn_{state}" for state in ("normal", "hover", "pressed", "disabled")}
    return tag(element, **pictures, font="fonts/Names18.txt", color=ON_WOOD, text=text) + tag(place_element, x=x, y=y, w=150, h=44)


def page(index):
    opener = tag("complete_level", name=LEVELS[index - 1][0]) if index else ""
    return tag("Level", opener, name=LEVELS[index][0], small_pic=f"{FOLDER}small{index}", big_pic=f"{FOLDER}big{index}")


def state(element, text, tint):
    return tag(element, text=text, font="fonts/Names18.txt", font_color=ON_WOOD, pic_color=tint, x=48, y=512, w=360, h=70)


STEPS = 8
ink = {"font": "fonts/Story18.txt", "font_color": ON_PAPER}
clues = (tag("Clue", level=name, image=f"{FOLDER}small{i}", text=clue) for i, (name, _, clue) in enumerate(LEVELS) if clue)
layout = "".join((
    tag("Background1", path=FOLDER + "table"),
    tag("Levels", *(tag("LevelGroup", *map(page, range(first, min(first + 2, len(LEVELS))))) for first in range(0, len(LEVELS), 2))),
    tag("PhotosCenters", *(tag("pic_center", x=x, y=340) for x in PAGE_MIDDLES)),
    tag("StatusIcons", tag("Locked", path=FOLDER + "locked"), tag("Completed", path=FOLDER + "completed")),
    tag("BookPageNumbers", tag("first_number", x=PAGE_MIDDLES[0], y=520), tag("second_number", x=PAGE_MIDDLES[1], y=520), **ink),
    tag("Bookmarks", tag("levels", path=FOLDER + "levels", x=560, y=152), tag("clues", path=FOLDER + "clues", x=652, y=152)),
    tag("PageAnimation", anim_path=FOLDER + "turn.xml", x=SPINE - PAGE_SIZE[0], y=PAGE_TOP - 70),
    tag("SelectLevelStringEffect", tag("alpha_range", start=255, end=140), path=FOLDER + "invitation", x=SPINE, y=676),
    tag("BigPicture", tag("BigPicLevelName", font="fonts/Button24.txt", font_color="FFC867FF", x=48, y=462),
        tag("on_hover_particles", path="ps/frame/ready.ps"), state("locked_level", "MAP_LOCKED", "505070FF"),
        state("completed_level", "MAP_COMPLETED", "FFFFFFFF"), x=BIG_AT[0], y=BIG_AT[1]),
    tag("Clues", *clues, tag("pic_center", x=PAGE_MIDDLES[0], y=340), tag("text_rect", x=SPINE + 24, y=270, w=202, h=220),
        tag("AppearTime", clue_appear_time=.5, text_appear_time=1), tag("particles_clue", path="ps/frame/ready.ps", autostop=.5),
        tag("CluePageNumber", tag("number", x=PAGE_MIDDLES[1], y=520), **ink), **ink),
    tag("BackgroundParticles", tag("Particle", path="ps/motes.ps")),
    button("ButtonPrev", "button_prev", "MAP_BACK", PAGE_MIDDLES[0] - 75, 596),
    button("ButtonNext", "button_next", "MAP_ONWARD", PAGE_MIDDLES[1] - 75, 596),
    button("ButtonMainMenu", "button_main_menu", "BUTTON_MAIN_MENU", BIG_AT[0] - 75, 596)))

files = {
    "level.xml": layout,
    "table.png": table(),
    "levels.png": bookmark("Places", "#8e3b3b"),
    "clues.png": bookmark("Clues", "#3f6a5c"),
    "invitation.png": picture(520, 36, letters(260, 26, 23, "Choose a place, then click the large picture.", style="font-style='italic'")),
    "locked.png": seal(shape(box(0, 0, *SMALL), NIGHT, opacity=.72), place(80, 88, things.padlock(), size=1.2)),
    "completed.png": seal(shape(oval(136, 96, 18), "#3f6a5c"), brass_ring(136, 96, 18, 3), line("M127 96l7 8l12 -16", PAPER, 4)),
    "turn.xml": tag("Frames", *(tag("Frame", tag("image", file=f"{FOLDER}turn{step}")) for step in range(STEPS))) + tag(
        "Sequences", *(tag("Sequence", *(tag("image", idx=step) for step in order), name=name, fps=18)
                       for name, order in (("next", range(STEPS)), ("prev", reversed(range(STEPS)))))),
    **{f"turn{step}.png": turning(step, STEPS) for step in range(STEPS)},
    **{f"{name}{i}.png": print_of(i, thing, *size) for i, (_, thing, _) in enumerate(LEVELS) for name, size in (("big", BIG), ("small", SMALL))},
}
