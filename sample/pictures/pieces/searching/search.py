"""Hidden-object levels. One source in game/levels says what lies where, and what is to be found:

    room = Place("cellar", stage, light(...) + glow(...), [Thing("key", key(), 310, 420, turn=20), ...])
    files = levels(Search("cellar", room, "key shell_1 shell_2"), Search("cellar_again", room, "comb cup"))

This makes levels/cellar.xml, levels/cellar_meta.xml and the pictures in levels/cellar/. Each task needs a name in
data/level_names.xml.d, each level the text GOAL_CELLAR, each place its sounds in environmental/cellar.ini.
With PREVIEW=FOLDER in the environment, draw.py also puts each level there as the player will see it."""
import dataclasses
import os
import pathlib
import re

from pieces.chapter import journal_scripts
from pieces.searching.place import *
from pieces.searching.tags import *

NAMES = pathlib.Path(__file__).parents[3] / "data/level_names.xml.d"
HAND = tag("Highlight", type="hand_point_mask")


def _task_of(name):
    return re.sub(r"_\d+$", "", name)


@dataclasses.dataclass
class CloseUp:
    """A place that opens over the scene; the script of its gate opens it with `opens`. The gate is a task until
    everything in the close-up is found, so that hints lead there. Texts: GOAL_ and HINT_ with the place's name."""
    place: Place
    gate: str
    find: str

    def opens(self, **attributes):
        return action("sublocation", location=self.place.name, show=True, **attributes)

    def scripts(self):
        name, things = self.place.name, self.find.split()
        emptied = done(*dict.fromkeys(map(_task_of, things)))
        closes = action("sublocation", location=name, show=False)
        return {
            **dict.fromkeys(things, hint_waits(f"!{name}_seen", f"HINT_{name.upper()}")),
            self.gate: tag("FlagChanged", completes(self.gate), state=emptied, once=True),
            name: tag("FlagChanged", closes, state=emptied, once=True)}

    def tags(self):
        name = self.place.name
        return tag("Task", name=self.gate, object=self.gate) + tag(
            "SubLocation",
            tag("Goal", id=f"GOAL_{name.upper()}"),
            *(tag("Layer", name=layer) for layer in self.place.layer_names()),
            *(tag("Object", name=thing) for thing in (name, *self.find.split())),
            tag("OpenActions", action("changeflag", set=f"{name}_seen")),
            name=name, type="embedded_ispy", gate=self.gate)


@dataclasses.dataclass
class Search:
    """One level in a place."""
    name: str
    place: Place
    find: str = ""  # Names of things, with blanks between them.
    together: dict = dataclasses.field(default_factory=dict)  # Task: the names of unlike things that count for it.
    scripts: dict = dataclasses.field(default_factory=dict)  # Thing: the children of its Object element.
    attributes: dict = dataclasses.field(default_factory=dict)  # Thing: more attributes of its Object element.
    first: str = ""  # Tasks that are listed from the start.
    after: dict = dataclasses.field(default_factory=dict)  # Task: those that it follows on the list.
    close_ups: tuple = ()
    meta: str = ""  # More elements for the meta file.
    on_top: str = ""  # More elements for the file of the layers, after the place's.

    def tasks(self):
        """The task of each thing to find."""
        named = " ".join((self.find, *(close_up.find for close_up in self.close_ups))).split()
        return ({name: _task_of(name) for name in named}
                | {name: task for task, names in self.together.items() for name in names.split()})

    def places(self):
        return [self.place, *(close_up.place for close_up in self.close_ups)]

    def objects(self):
        """The script of each object."""
        scripts = dict.fromkeys(self.tasks(), "")
        for more in (self.scripts, *(close_up.scripts() for close_up in self.close_ups)):
            for name, script in more.items():
                scripts[name] = scripts.get(name, "") + script
        return scripts

    def clickable(self):
        """The things that are objects, or states of objects."""
        objects = self.objects()
        return [*objects, *re.findall(r'<Layer name="(\w+)"', "".join(objects.values()))]

    def faults(self):
        known = "".join(file.read_text() for file in NAMES.iterdir())
        yield from (f"{self.name}: the task {task} has no name in data/level_names.xml.d"
                    for task in {*self.tasks().values(), *(close_up.gate for close_up in self.close_ups)}
                    if f'id="{task}"' not in known)
        for name in self.tasks():
            homes = [place for place in self.places() if name in place.things]
            yield from homes[0].check_findable(name) if homes else [f"{self.name}: there is no {name}"]

    def files(self):
        pages = tag("Pages", width=1024, count=self.place.pages, scroll_time=1.6) if self.place.pages > 1 else ""
        return {f"levels/{self.name}.xml": "".join(place.layer_tags() for place in self.places()) + pages + self.on_top,
                f"levels/{self.name}_meta.xml": "".join((
                    tag("Goal", id=f"GOAL_{self.name.upper()}"),
                    tag("Ambient", name=self.place.name),
                    *(place.effect_tags() for place in self.places()),
                    *(self._object(name, script) for name, script in self.objects().items()),
                    *(close_up.tags() for close_up in self.close_ups),
                    *(tag("Dependency", task=task, priority=1) for task in self.first.split()),
                    *(tag("Dependency", task=task, tasks=tasks, priority=1) for task, tasks in self.after.items()),
                    self.meta,
                    journal_scripts(self.name)))}

    def _object(self, name, script):
        task, shadow = self.tasks().get(name), name + "_shadow"
        has_shadow = any(shadow in place.layer_names() for place in self.places())
        return tag("Object", tag("Tarvik", task_name=task) if task else "", script,
                   name=name, shadow=shadow if has_shadow else None, **self.attributes.get(name, {}))


def levels(*searches):
    """What `files` holds for these levels, which may share places."""
    faults = sorted({fault for search in searches for fault in search.faults()})
    places = dict.fromkeys(place for search in searches for place in search.places())
    files = {}
    for each_place in places:
        each_place.cut({name for search in searches for name in search.clickable()})
        files |= each_place.files
    for search in searches:
        files |= search.files()
        if folder := os.environ.get("PREVIEW"):
            _preview(search, pathlib.Path(folder))
    if faults:
        raise SystemExit("\n".join(faults))
    return {path.removeprefix("levels/"): content for path, content in files.items()}


def _preview(search, folder):
    folder.mkdir(parents=True, exist_ok=True)
    band = shape(box(0, 640, search.place.width, 128), NIGHT, opacity=.85)
    views = {search.name: search.place.composed(), search.name + "_found": search.place.composed(search.tasks())}
    views |= {each.place.name: shape(box(0, 0, 1024, 768), INK) + each.place.composed() for each in search.close_ups}
    for name, view in views.items():
        (folder / f"{name}.png").write_bytes(render(picture(search.place.width, 768, view, band)))
