"""The band at the foot of the play frame: where each thing stands in it, and what its panels and buttons share.

Rectangles are (x, y, width, height) on the screen. From the left: flask and hints, the panels, book and sphere."""
from pieces.panels import *
from pieces.searching.tags import tag

EDGE = 12
BAND = (0, 640, 1024, 128)

FLASK = (10, 604, 68, 156)
HINTS = [(80, 656, 44, 44), (124, 656, 44, 44), (168, 656, 44, 44), (102, 704, 44, 44), (146, 704, 44, 44)]
MINIGAME_HINT = (62, 648, 96, 96)  # where there is no flask

# Tasks, inventory, goal and a trick's text take turns in one place.
PANEL = (214, 648, 630, 114)
PAGE_AREA = (11, 10, 608, 94)  # its paper, counted from the panel's corner
TABS = {name: (228 + 112 * i, 616, 108, 34) for i, name in enumerate(("tasks", "inventory", "goal"))}

BOOK = (846, 650, 60, 68)
SPHERE = (904, 592, 108, 108)
MENU, HELP = (850, 724, 80, 36), (934, 724, 80, 36)
SLIDING = (746, 602, 124, 36)  # skip, continue and close come in from the right; skip may stand left of close

FOLDER = "interface/k7ispy/"
PANEL_PICTURE = FOLDER + "panel"
SMALL_FONT, TEXT_FONT = "fonts/Didivaz15.txt", "fonts/Story18.txt"
ON_PAPER, ON_WOOD = "141D3AFF", "FBE3B4FF"
READY_SPARKS = "ps/frame/ready.ps"


def at(rect):
    return {"x": rect[0], "y": rect[1]}


def within(rect):
    return {**at(rect), "w": rect[2], "h": rect[3]}


def middle(rect):
    return rect[0] + rect[2] // 2, rect[1] + rect[3] // 2


def states(name, **strip):
    """The elements that name a button's four pictures. With `cols`, the hover picture is a strip."""
    return "".join(
        tag(state, path=f"{FOLDER}{name}_{state.lower()}", **(strip if state == "Hover" else {}))
        for state in ("Normal", "Hover", "Pressed", "Disabled"))


def state_pictures(name, width, height, draw):
    """The four files for `states`; `draw` is called with the state."""
    dull = '<filter id="dull"><feColorMatrix type="saturate" values=".25"/></filter>'
    looks = {
        "normal": draw("normal"),
        "hover": draw("hover"),
        "pressed": place(0, 1, draw("pressed")),
        "disabled": dull + group(draw("normal"), filter="url(#dull)", opacity=.55)
    }
    return {f"{name}_{state}.png": picture(width, height, look) for state, look in looks.items()}


def tab(name, text):
    """The "Button" of a panel."""
    return tag("Button",
               tag("Images", normal=FOLDER + "tab_normal", hover=FOLDER + "tab_hover", down=FOLDER + "tab_down"),
               tag("Text", id=text, x=0, y=4, w=TABS[name][2], font=SMALL_FONT, color=ON_WOOD),
               tag("Blink", stop=3, blink_state=True, particles=READY_SPARKS), **at(TABS[name]))


def brass_ring(x, y, size, width=5):
    return group(gradient("brass", (0, "#ffeab8", 1), (.3, "#dcab5a", 1), (.65, "#94672f", 1), (1, "#c9974a", 1)),
                 line(oval(x, y, size), "#241a2b", width + 2.5), line(oval(x, y, size), "url(#brass)", width))
