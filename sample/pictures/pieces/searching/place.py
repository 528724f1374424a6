"""A place to search: its stage, its light, the things that lie in it, and the pictures that are cut from them."""
import base64
import dataclasses
import functools

from pieces.look import *
from pieces.render import render
from pieces.searching.silhouette import Silhouette
from pieces.searching.tags import tag

GROW, SHRINK = 20, 17  # A click near a thing still hits it, and so does one into its slits and holes.


def _filter(name, *steps, area='x="-.6" y="-.6" width="2.2" height="2.2"'):
    return f'<filter id="{name}" {area} color-interpolation-filters="sRGB">{"".join(steps)}</filter>'


def _flat(red, green, blue, opacity):
    return f'<feColorMatrix values="0 0 0 0 {red}  0 0 0 0 {green}  0 0 0 0 {blue}  0 0 0 {opacity} 0"/>'


FILTERS = (_filter("cast", '<feGaussianBlur stdDeviation="2"/><feOffset dx="2" dy="2.5"/>', _flat(.04, .04, .11, .7))
           + _filter("white", _flat(1, 1, 1, 1))
           + _filter("black", _flat(0, 0, 0, 1))
           + _filter("reach", _flat(1, 1, 1, 14),
                     *(f'<feMorphology operator="{way}" radius="{step}"/>'  # rsvg-convert goes no further than 10 in one step.
                       for way, size in (("dilate", GROW), ("erode", SHRINK)) for step in (10, size - 10)),
                     area='filterUnits="userSpaceOnUse" width="4096" height="768"')
           + _filter("opaque", '<feColorMatrix values="1 0 0 0 0  0 1 0 0 0  0 0 1 0 0  0 0 0 255 0"/>'))


@dataclasses.dataclass
class Thing:
    """Something that lies at (x, y). Things with names like "shell_1" and "shell_2" are found for one task, "shell"."""
    name: str
    art: str | list  # A list holds the frames of an animation.
    x: float
    y: float
    size: float = 1
    turn: float = 0
    flip: bool = False
    shadow: bool = True
    lit: bool = True  # False for what shines by itself, or is seen through a window.
    hidden: bool = False  # Until a script shows it.
    fps: float = 8
    swing: float = 0  # Degrees to either side, about (x, y).

    @property
    def moves(self):
        return isinstance(self.art, list) or bool(self.swing)

    @property
    def frames(self):
        arts = self.art if isinstance(self.art, list) else [self.art]
        return [place(self.x, self.y, art, size=self.size, turn=self.turn, flip=self.flip) for art in arts]

    def cast(self):
        return group(self.frames[0], filter="url(#cast)") if self.shadow else ""


def flicker(name, x, y, reach, strength=.5):
    """The unsteady glow around a flame."""
    beats = (1, .9, .97, .8, .88, 1, .94, .84)
    return Thing(name, [glow(0, 0, reach * (.7 + .3 * beat), strength * beat**2) for beat in beats], x, y,
                 shadow=False, lit=False, fps=7)


class Place:
    """The stage and the things are drawn in plain colours, back to front; `lighting` (see `light` and `glow`) falls on
    them all alike. A close-up is a place with an `outline`, the path beyond which it shows nothing."""

    def __init__(self, name, stage, lighting, things, pages=1, outline=None):
        self.name, self.stage, self.pages, self.outline, self.width = name, stage, pages, outline, 1024 * pages
        self.lighting = lighting + "".join(place(1024 * page, 0, finish()) for page in range(pages))
        self.things = {thing.name: thing for thing in things}
        if len(self.things) < len(things):
            raise ValueError(f"{name}: two things have one name")
        self.files = {}

    @functools.cache
    def silhouette(self, name):
        return Silhouette("".join(self.things[name].frames), self.width, 768)

    def check_findable(self, name):
        """Stops the build unless the thing lies in the open."""
        own = self.silhouette(name)
        left, top, right, bottom = own.bounds
        left, right = left % 1024, left % 1024 + right - left
        if left < 24 or right > 1000 or top < 48 or bottom > (585 if left < 150 or right > 874 else 600):
            yield f"{self.name}: {name} lies under the play frame, at {own.bounds}"
        names = list(self.things)
        for other in names[names.index(name) + 1:]:
            thing = self.things[other]
            if thing.lit and not thing.hidden and own.part_under(self.silhouette(other)) > .03:
                yield f"{self.name}: {name} lies under {other}"

    def cut(self, wanted):
        """Draws the pictures. What is wanted, moves or is hidden gets a layer of its own; the rest joins the stage."""
        apart = [t for t in self.things.values() if t.name in wanted or t.moves or t.hidden or not t.lit]
        loose = (thing.cast() + thing.frames[0] for thing in self.things.values() if thing not in apart)
        ground = group(shape(box(0, 0, self.width, 768), NIGHT), self.stage, *loose, self.lighting)
        area = 0, 0, self.width, 768
        if self.outline:
            ground, area = clipped(self.outline, ground), Silhouette(shape(self.outline, INK), self.width, 768).area(2)
        self.layers = [self._layer(self.name, area, [ground])]
        self.layers += [self._shadow(thing) for thing in apart if thing.shadow and not thing.moves]
        self.layers += [self._cut_out(thing, wanted) for thing in apart]

    def layer_names(self):
        return [layer["name"] for layer in self.layers]

    def layer_tags(self):
        return "".join(
            tag("Layer", *(tag("Image", path=path) for path in layer["paths"][1:]), path=layer["paths"][0],
                **{key: value for key, value in layer.items() if key != "paths"}) for layer in self.layers)

    def effect_tags(self):
        return "".join(
            tag("Effect", layer=thing.name, effect="shake", amp=thing.swing / 180, speed=1.4, rand=.2)
            for thing in self.things.values() if thing.swing)

    def composed(self, without=()):
        """The layers put together as the game does it, for a part of another picture."""

        def image(layer):
            png = render(self.files[layer["paths"][0] + ".png"])
            width, height = (int.from_bytes(png[at:at + 4], "big") for at in (16, 20))
            return (f'<image x="{layer["x"]}" y="{layer["y"]}" width="{width}" height="{height}" '
                    f'href="data:image/png;base64,{base64.b64encode(png).decode()}"/>')

        return "".join(image(layer) for layer in self.layers
                       if layer.get("visible") is not False and layer["name"].removesuffix("_shadow") not in without)

    def spot(self, name):
        """The rectangle in which a tutorial shows the thing."""
        return self.silhouette(name).area(12)

    def item(self, name):
        """The script of a thing that goes into the inventory, where it is shown upright and in full light."""
        drawing = place(200, 200, self.things[name].art)
        path = self._draw(name + "_item", Silhouette(drawing, 400, 400).area(1), drawing)
        return tag("Inventory", image=path)

    def contour(self, name):
        """The path of the thing's bare shape, as it lies."""
        return self._draw(name + "_contour", self.silhouette(name).area(1),
                          group(self.things[name].frames[0], filter="url(#white)"))

    def _draw(self, name, area, drawing):
        path = f"levels/{self.name}/{name}"
        self.files[path + ".png"] = picture(*area[2:], FILTERS, place(-area[0], -area[1], drawing))
        return path

    def _layer(self, name, area, drawings, **attributes):
        paths = [self._draw(f"{name}_{at}" if at else name, area, drawing) for at, drawing in enumerate(drawings)]
        return dict(name=name, paths=paths, x=area[0], y=area[1], **attributes)

    def _shadow(self, thing):
        return self._layer(thing.name + "_shadow", self.silhouette(thing.name).area(8), [thing.cast()],
                           transparent=True, visible=False if thing.hidden else None)

    def _cut_out(self, thing, wanted):
        silhouette = self.silhouette(thing.name)
        area = silhouette.area(1)
        layer = self._layer(thing.name, area, [self._lit(frame) if thing.lit else frame for frame in thing.frames],
                            visible=False if thing.hidden else None, fps=thing.fps if len(thing.frames) > 1 else None)
        if thing.swing:
            layer.update(anchor_x=thing.x - area[0], anchor_y=thing.y - area[1])
        if thing.name not in wanted:
            return dict(layer, transparent=True)
        around = silhouette.area(GROW)
        mask = self._draw(thing.name + "_mask", around, self._reach(thing, wanted))
        return dict(layer, mask=mask, mask_x=around[0], mask_y=around[1])

    def _reach(self, thing, wanted):
        """Where a click hits the thing. What lies beneath it keeps its own shape."""
        names = list(self.things)
        below = [name for name in names[:names.index(thing.name)]
                 if name in wanted and self.silhouette(name).is_near(self.silhouette(thing.name), GROW)]
        free = shape(box(0, 0, self.width, 768), "#fff") + "".join(
            group(self.things[name].frames[0], filter="url(#black)") for name in below)
        return (f'<mask id="free" maskUnits="userSpaceOnUse" x="0" y="0" width="{self.width}" height="768">{free}</mask>'
                + group(group(thing.frames[0], filter="url(#reach)"), mask="url(#free)") + thing.frames[0])

    def _lit(self, drawing):
        """The light is laid over an opaque copy, or it would leave a pale seam along the soft edge."""
        return (f'<mask id="own" maskUnits="userSpaceOnUse" x="0" y="0" width="{self.width}" height="768">'
                f'{group(drawing, filter="url(#white)")}</mask>'
                + group(group(drawing, filter="url(#opaque)"), self.lighting, mask="url(#own)"))
