"""A level's story file: who can speak in it, its tutorial and its help.

    files = {"levels/cellar_story.xml": story(
        tutorial=[tip("TIP_LIST", (200, 650, 620, 100)), tip("TIP_KEY", (310, 400, 70, 60), click=True)],
        help=[tip("HELP_CELLAR", (24, 48, 976, 550))],
        events={"first_inventory": [tip("TIP_BAG", (200, 650, 620, 100), event="tab=inv")]})}

Texts are ids of data/texts.xml.d. What the people say is in data/story.txt.d: "<level>_BEGIN" and "<level>_END" play by
themselves, and every other dialog is played by name."""
from pieces.searching.tags import tag

# The top left corners of their pictures. Mirela has the left; a speaker on the right sends away the one before.
LEFT, RIGHT = (100, 168), (712, 168)
CAST = {"Mirela": LEFT, "Quillan": (730, 168), "Oswin": RIGHT, "Ilka": RIGHT, "Tobbe": RIGHT}
BESIDE_PANEL = CAST | {"Mirela": (240, 168)}  # the plain minigames have their panel on the left

TIP_WIDTH, TIP_HEIGHT = 400, 104
SIDES = {"above": dict(vertical=True), "below": dict(vertical=True, mirrored=True), "right": dict(mirrored=True), "left": {}}


def story(*more, tutorial=(), help=(), events=None, dialogs=None, cast=None, delay=1.1, **tutorial_attributes):
    """The text of the file. `tutorial` and `help` are lists of tips; `events` has such a list for each name. `dialogs`
    has a list of `say` for each name, and replaces the level's two in data/story.txt.d. `more` are further tags."""
    cast = CAST if cast is None else cast
    lessons = ([lesson(help)] if help else []) + [lesson(tips, name) for name, tips in (events or {}).items()]
    talks = [tag("Sequence", *(said(cast) for said in lines), name=name) for name, lines in (dialogs or {}).items()]
    return "".join((characters(cast) if cast else "",
                    tag("Dialog", *talks) if talks else "",
                    tag("Tutorial", lesson(tutorial), delay=delay, **tutorial_attributes) if tutorial else "",
                    tag("Help", *lessons) if lessons else "",
                    *more))


def characters(cast):
    """Each walks in from the nearer side of the screen."""
    return tag("Characters", *(tag("character", name=name, x=x, y=y, shift=-x - 320 if x < 362 else 1044 - x)
                               for name, (x, y) in cast.items()))


def say(who, text, buttons=None):
    """A line of a dialog; `buttons` is "next" or "yesno"."""

    def frames(cast):
        place = dict(x=350, xoff=400) if cast[who][0] < 362 else dict(x=780, mirrored=True)
        return tag("Frames", tag("Frame", text=text, char=list(cast).index(who), y=250, w=550, h=125, vertical=True,
                                 buttons=buttons, **place))

    return frames


def lesson(tips, name=None, **attributes):
    """After a named one has been shown, Help shows the first one again."""
    return tag("Sequence", *tips, name=name, **{"reset": True if name else None, **attributes})


def tip(text, spot, side=None, click=False, event=None, timed_only=False):
    """Lights the spot (x, y, width, height) and explains it. The box is on the `side` of it ("above", "below", "left",
    "right"), else where there is most room, and inside a spot that leaves none. With `click`, only a click on the spot
    leads on."""
    x, y, width, height = spot = tuple(map(round, spot))
    # A box grows with its text: above and below, there must be room for three lines and the arrow.
    room = {"above": y - 200, "below": 768 - y - height - 200,
            "left": x - TIP_WIDTH - 50, "right": 1024 - x - width - TIP_WIDTH - 50}
    side = side or max(room, key=room.get)
    # For a whole scene, the box hides less inside it than over the panel below.
    inward = 200 if width > 900 else max(0, -room[side])
    at = {"above": (x + width // 2, y + inward), "below": (x + width // 2, y + height - inward),
          "left": (x + inward, y + height // 2), "right": (x + width - inward, y + height // 2)}[side]
    return tag("Frames",
               tag("spot", **dict(zip("xywh", spot))),
               tag("Frame", text=text, x=at[0], y=at[1], w=TIP_WIDTH, h=TIP_HEIGHT, **SIDES[side], event=event,
                   needSpotClick=click or None, timed_only=timed_only or None))
