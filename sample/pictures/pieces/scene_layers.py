"""For scenes that are not searched, such as menus and minigames."""
from pieces.look import *
from pieces.searching.tags import tag


class SceneLayers:
    """Gathers a scene's layers from the bottom up, and their pictures. The folder, such as "interface", is that of its files."""

    def __init__(self, folder, name):
        self.folder, self.name, self.pictures, self.layers = folder, name, {}, ""

    def picture(self, name, area, drawing):
        """Keeps the part of a drawing within the area (left, top, width, height), and returns its path."""
        x, y, width, height = area
        self.pictures[f"{self.name}/{name}.png"] = picture(width, height, place(-x, -y, drawing))
        return f"{self.folder}/{self.name}/{name}"

    def layer(self, name, area, first, *frames, **attributes):
        later = (tag("Image", path=self.picture(f"{name}_{i + 1}", area, frame)) for i, frame in enumerate(frames))
        self.layers += tag("Layer", *later, name=name, path=self.picture(name, area, first), x=area[0], y=area[1], **attributes)

    def button(self, name, area, draw, states=("layer", "hover", "pressed"), margin=14, **attributes):
        """`draw(state)` gives each of its looks. Returns the attributes that name their layers."""
        x, y, width, height = area
        names = {state: name if state == "layer" else f"{name}_{state}" for state in states}
        for state, layer in names.items():
            self.layer(layer, (x - margin, y - margin, width + 2 * margin, height + 2 * margin), draw(state), **attributes)
        return names

    def files(self, *meta):
        return self.pictures | {f"{self.name}.xml": self.layers, f"{self.name}_meta.xml": "".join(meta)}
