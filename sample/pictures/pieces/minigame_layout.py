"""Where things stand on the panel of the plain minigames, which have no play frame. The game itself fixes the places of
the clock, the two buttons and the hint. A level shows the panel with <Interface path="interface/minigames_panel"/>."""
from pieces.searching.tags import tag

PANEL = (0, 518, 296, 186)
PANEL_PICTURE = "interface/minigames_panel"
CLOCK = (2, 534, 64, 66)
BUTTONS = (120, 534, 72, 58)
HINT = (197, 542, 80, 60)
# A gain doubles the score's height and width for a moment.
ITEMS, SCORE = (10, 612, 267, 30), (10, 650, 267, 42)


def digits(name, rect):
    """The element that places a counter in its inset."""
    x, y, width, height = rect
    return tag(name, x=x + 12 + width // 2, y=y + height // 2)
