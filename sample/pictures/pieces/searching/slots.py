"""Searches without the play frame. The band is the scene's top layer; on it stand a line of advice, the slots of the
list, and the buttons Menu and Help."""
from pieces import band
from pieces.searching.search import Search, done
from pieces.searching.tags import action, sounds, tag
from pieces.story import story, tip

FOLDER = "interface/slots/"
AREA = (24, 676, 888, 84)
NAMES = [(24 + 298 * column, 676 + 43 * row, 292, 41) for row in range(2) for column in range(3)]
PICTURES = [(24 + 149 * column, 676, 143, 84) for column in range(6)]
MENU, HELP = (932, 682, 72, 28), (932, 725, 72, 28)
# The dog's level has no list: the upper slots name the numbers in the lower ones.
COUNTERS = {"items": "LABEL_DOGS", "gems_count": "LABEL_GEMS", "score": "LABEL_SCORE"}

FOUND = sounds("object_found")  # which the play frame brings along elsewhere
BAND = tag("Layer", name="band", path=band.FOLDER + "band", **band.at(band.BAND))
_tips = [tip("TIP_SLOTS", AREA, "above")]
LESSONS = story(tutorial=_tips, help=_tips, cast={})


def goal(name):
    return tag("GoalText", text=f"GOAL_{name.upper()}", x=24, y=648, width=AREA[2], height=26, font=band.SMALL_FONT,
               font_color="FFC867FF")


def search(name, place, find="", on_top="", meta=FOUND, **more):
    return Search(name, place, find, on_top=BAND + on_top + goal(name), meta=meta, **more)


def _plate(layer, rect, picture="name", **attributes):
    return tag("Layer", name=layer, path=FOLDER + picture, **band.at(rect), **attributes)


def _writing(layer, text):
    return tag("LayerText", layer=layer, font="fonts/Names18.txt", color=band.ON_WOOD, text=text)


def written_out(name, place, find):
    """For the board that shows no list: the scene names its things, and ticks them off. Texts: FIND_ and the thing."""
    layers, meta = BAND, FOUND
    for thing, rect in zip(find.split(), NAMES):
        layers += _plate(f"{thing}_plate", rect) + _plate(f"{thing}_tick", rect, "tick", visible=False)
        ticks = action("layerstate", layer=f"{thing}_tick", visible=True, fade_time=.3)
        meta += _writing(f"{thing}_plate", f"FIND_{thing.upper()}") + tag(
            "Object", tag("FlagChanged", ticks, state=done(thing), once=True), name=f"{thing}_plate")
    return Search(name, place, find, on_top=layers, meta=meta)


def with_dog(name, place, frames, **corner):
    dog = tag("Dog", *(tag("Image", path=path) for path in frames), fps=12, appear_after=8, appear_time=1.5,
              color="FFE2A0FF", **corner)
    return search(name, place, on_top="".join(map(_plate, COUNTERS, NAMES)) + dog,
                  meta="".join(map(_writing, COUNTERS, COUNTERS.values())))
