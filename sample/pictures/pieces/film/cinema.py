"""A film is a row of shots. A shot is a function of its time that yields what is seen then, the farthest first."""
from pieces.film import swf
from pieces.look import *
from pieces.render import render

RATE, DARK, DIP = 50, "#000000", .8


class Prop:
    """The drawing within a rectangle around its origin, with `sharp` pixels to the unit."""

    def __init__(self, left, top, width, height, *parts, sharp=1):
        self.area = left, top, width, height
        self.svg = picture(round(width * sharp), round(height * sharp),
                           place(-left * sharp, -top * sharp, *parts, size=sharp))


def show(prop, x=0, y=0, size=1, alpha=1, turn=0, across=1, down=1, tint=(1, 1, 1)):
    if alpha > .004:
        yield prop, swf.matrix(x, y, size * across, size * down, turn), swf.tint(*tint, min(alpha, 1))


class View:
    """A camera that has moved right and down, and zooms in on the point `on` of the screen."""

    def __init__(self, right=0, down=0, zoom=1, on=(512, 384)):
        self.right, self.down, self.zoom, self.on = right, down, zoom, on

    def layer(self, near):
        """`show` for things that pass by with this share of the camera's speed."""
        zoom, (on_x, on_y) = 1 + (self.zoom - 1) * (.5 + near / 2), self.on

        def show_there(prop, x=0, y=0, size=1, **look):
            return show(prop, on_x + (x - self.right * near - on_x) * zoom, on_y + (y - self.down - on_y) * zoom,
                        size * zoom, **look)

        return show_there


def ramp(time, start, end):
    """From 0 to 1 between two times, gently at both ends."""
    part = min(max((time - start) / (end - start), 0), 1)
    return part * part * (3 - 2 * part)


def swing(time, period, phase=0):
    return math.sin(2 * math.pi * time / period + phase)


def film(name, shots, subtitles):
    """A film and its level file. Shots are (seconds, function); subtitles (start, end) of NAME_1, NAME_2..."""
    writer, shapes = swf.Writer(1024, 768, RATE, DARK), {}
    curtain = Prop(0, 0, 1024, 768, shape(box(0, 0, 1024, 768), DARK), sharp=1 / 256)
    for seconds, shot in shots:
        for frame in range(round(seconds * RATE)):
            time = frame / RATE
            seen = [*shot(time), *show(curtain, alpha=1 - ramp(min(time, seconds - .08 - time), 0, DIP))]
            for prop, *_ in seen:
                if prop not in shapes:
                    shapes[prop] = writer.picture(render(prop.svg), *prop.area)
            writer.frame({depth: (shapes[prop], *look) for depth, (prop, *look) in enumerate(seen, 1)})
    texts = "".join(f'  <Text text="{name.upper()}_{number}" start="{start}" end="{end}"/>\n'
                    for number, (start, end) in enumerate(subtitles, 1))
    level = f'<Movie path="movies/{name}.swf"/>\n<Texts>\n{texts}</Texts>\n'
    return {f"{name}.swf": writer.file(), f"{name}.xml": level}
