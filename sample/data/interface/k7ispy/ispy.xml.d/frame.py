"""The play frame of the game's own boards, and what minigames and tricks add to it."""
from pieces.band import *


def image(name, x, y, **more):
    return tag("Image", path=FOLDER + name, x=x, y=y, **more)


def push(element, look, rect, number, text, *children, **more):
    return tag(element, states(look), *children, id=number, **at(rect), text=text, font=SMALL_FONT, color=ON_WOOD, **more)


def text_panel(element, text, *children):
    """The wipe is short enough to end before the earliest tutorial opens, which would stop it halfway."""
    x, y, width, height = text
    return tag(element, tag("Background", path=PANEL_PICTURE), tag("Text", **within(text), font=TEXT_FONT, color=ON_PAPER),
               tag("Effect", path="ps/frame/quill.ps", time=.45, to=(x + width, y + height // 2),
                   **{"from": (x, y + height // 2)}), *children, **at(PANEL))


def sparks(element):
    return tag(element, path=READY_SPARKS, stop=.8)


def edges():
    hint_x, hint_y = middle(MINIGAME_HINT)
    return tag("Background", path=FOLDER + "edge_top") + tag("Mask", path=FOLDER + "mask") + tag(
        "Decorate", image("edge_left", 0, EDGE), image("edge_right", 1024 - EDGE, EDGE), image("corner_left", 0, 0),
        image("corner_right", 994, 0), image("band", *BAND[:2]), image("sphere_stand", *SPHERE[:2]),
        image("nameplate", hint_x - 42, hint_y + 44, tag="minigame"),
        image("compass", hint_x - 48, hint_y - 40, tag="trick"))


def buttons():
    charge = tag("Progress", background=FOLDER + "skip_empty", progress=FOLDER + "skip_charge", x=5, y=5, time=60)
    return "".join((
        push("Button", "small", MENU, 10, "BUTTON_MENU"),
        push("Button", "small", HELP, 11, "BUTTON_HELP"),
        push("Button", "wide", SLIDING, 13, "FRAME_CLOSE", tag="ispy"),
        push("SkipButton", "wide", SLIDING, 12, "FRAME_SKIP", charge, sparks("Activate"), sound_ready="popup"),
        push("ContinueButton", "wide", SLIDING, 121, "BUTTON_CONTINUE", sparks("Effect"), sound_ready="popup"),
        tag("Book", states("book", cols=12), tag("Effect", path=READY_SPARKS, stop=3), fps=14, **at(BOOK)),
    ))


def sphere():
    size = SPHERE[2]
    return tag("Sphere",
               tag("Image", path=FOLDER + "sphere"),
               tag("Image", path=FOLDER + "sphere_fire", tag="fire", alpha_range=(5, 50), time_range=(1, 2.5)),
               tag("Image", path=FOLDER + "sphere_swirl", tag="swirl", rotate=14, alpha_range=(70, 150), time_range=(1.5, 3)),
               tag("Image", path=FOLDER + "sphere_glass"),
               tag("MagicWand", tag("Effect", tag="fire", alpha=230), tag("Effect", tag="swirl", rotate=420, alpha=220)),
               tag("Counter", x=size // 2, y=size // 2 - 7, wait_min=8, wait_max=16, time=3, font=TEXT_FONT,
                   glow_font=TEXT_FONT, text_font=SMALL_FONT, glow_color=ON_PAPER),
               tag("ShowImage", rect=(18, 18, size - 36, size - 36)), **at(SPHERE))


def hints():
    cover = tag("Progress", path=FOLDER + "lantern_cover", mask=FOLDER + "lantern_mask", bubbles="ps/frame/charging.ps",
                x=9, y=9, time=20)
    return "".join((
        tag("MinigameHint", states("lantern"), cover, sparks("Activate"), hint_type="MinigameHint", **at(MINIGAME_HINT)),
        tag("HintsTips", default_time_to_tips=.8, default_delay_to_reset_time_to_tips=1),
        tag("HintEffects", qspotSplinePath=FOLDER + "path_button.xml", kolbaSplinePath=FOLDER + "path_flask.xml",
            sphereSplinePath=FOLDER + "path_sphere.xml", circleSplinePath=FOLDER + "path_circle.xml",
            kolbaToObjParticles="ps/frame/hint_light.ps", manaOffsetPerSecond=620),
        tag("SmallHints", font="fonts/Names18.txt", color=ON_WOOD, bg_color="141D3AD0", x=50, w=924, top=14, bottom=6,
            time=5, hide_time=4.5),
    ))


def panels():
    x, y, width, height = PAGE_AREA
    scroll = x + width - 42
    return text_panel("Goal", (x + 20, y + 2, width - 40, height - 4), tab("goal", "FRAME_GOAL")) + text_panel(
        "TrickPanel", (x + 16, y + 7, width - 66, 77), tag("ScrollUp", states("up"), x=scroll, y=y + 9),
        tag("ScrollDown", states("down"), x=scroll, y=y + 51))


sounds = tag("Sounds", tag("Sound", id="spell_ready", path="sounds/spell_ready.ogg"))
files = {"frame.xml": edges() + buttons() + sphere() + hints() + panels() + sounds}
