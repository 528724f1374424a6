"""What the tutorial and the help of hidden-object levels have in common."""
from pieces import band
from pieces.story import story, tip

SCENE = (24, 48, 976, 550)
_left, _top, _width, _height = band.HINTS[0]
HINT_BUTTONS = (_left, _top, 3 * _width, band.HINTS[-1][1] + _height - _top)

LIST_TIP = tip("TIP_SEARCH_LIST", band.PANEL, event="tab=items")
HINT_TIPS = [tip("TIP_SEARCH_HINTS", HINT_BUTTONS, "above"), tip("TIP_SEARCH_FLASK", band.FLASK, "right")]
SPHERE_TIP = tip("TIP_SEARCH_SPHERE", band.SPHERE, "above")


def search_story(tutorial, help, close_ups=(), interactive=None, **events):
    """The story file of a level with a list and a flask. Its help ends with the hints and the sphere."""
    within = {f"{close_up.place.name}_help": [tip("TIP_CLOSE_UP", band.SLIDING)] for close_up in close_ups}
    return story(tutorial=tutorial, help=help + HINT_TIPS + [SPHERE_TIP], interactive=interactive,
                 events={"kolba_penalty": [tip("TIP_SEARCH_PENALTY", band.FLASK, "right")], **within, **events})
