"""The look that all pictures share: colours, shades, textures, and how pieces are put together."""
import math
import random
import zlib

NIGHT, EMBER, AMBER, GOLD = "#141d3a", "#c27a5e", "#f0b06a", "#ffc867"
PAPER, ROOF, INK = "#fbe3b4", "#6b3f4b", "#1d2340"
WOOD, BRASS, IRON = "#8a5a3c", "#c99a4e", "#2b2f49"


def gradient(name, *stops, across=False):
    """Stops are (place, colour, opacity)."""
    way = 'x2="1" y2="0"' if across else 'x2="0" y2="1"'
    return f'<linearGradient id="{name}" {way}>{_stops(stops)}</linearGradient>'


def radial(name, *stops, at=(.5, .5)):
    return f'<radialGradient id="{name}" fx="{at[0]}" fy="{at[1]}">{_stops(stops)}</radialGradient>'


def _stops(stops):
    return "".join(
        f'<stop offset="{place}" stop-color="{colour}" stop-opacity="{opacity}"/>' for place, colour, opacity in stops)


def texture(name, frequency, light, depth, seed=1):
    """A surface: noise of this frequency (across, down) as bumps in a slanting light, laid over any shape."""
    return f'''<filter id="{name}" color-interpolation-filters="sRGB">
<feTurbulence type="fractalNoise" baseFrequency="{frequency}" numOctaves="4" seed="{seed}"/>
<feColorMatrix values="0 0 0 0 0  0 0 0 0 0  0 0 0 0 0  1 0 0 0 0"/>
<feDiffuseLighting surfaceScale="{depth}" lighting-color="{light}">
<feDistantLight azimuth="240" elevation="52"/></feDiffuseLighting>
<feColorMatrix values="1.27 0 0 0 0  0 1.27 0 0 0  0 0 1.27 0 0  0 0 0 1 0" result="bumps"/>
<feTurbulence type="fractalNoise" baseFrequency=".05" numOctaves="2" seed="{seed}"/>
<feDisplacementMap in="SourceGraphic" scale="3" xChannelSelector="R" yChannelSelector="G" result="rough"/>
<feComposite in="bumps" in2="rough" operator="arithmetic" k1="1"/></filter>'''


def drift(name, frequency, gain, threshold, seed):
    """Cloud or mist: keeps only those parts of a shape that noise covers."""
    return f'''<filter id="{name}" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">
<feTurbulence type="fractalNoise" baseFrequency="{frequency}" numOctaves="5" seed="{seed}"/>
<feColorMatrix values="0 0 0 0 0  0 0 0 0 0  0 0 0 0 0  {gain} 0 0 0 {-gain * threshold}"/>
<feComposite in="SourceGraphic" operator="in"/></filter>'''


def wobble(name, frequency, size, seed=2):
    return f'''<filter id="{name}" color-interpolation-filters="sRGB">
<feTurbulence type="fractalNoise" baseFrequency="{frequency}" numOctaves="3" seed="{seed}"/>
<feDisplacementMap in="SourceGraphic" scale="{size}" xChannelSelector="R" yChannelSelector="G"/></filter>'''


def blur(name, size):
    return f'<filter id="{name}" x="-1" y="-1" width="3" height="3"><feGaussianBlur stdDeviation="{size}"/></filter>'


def drop(name, right, down, size, strength=.6):
    """The shadow that a thing drops on what lies behind it."""
    return f'''<filter id="{name}" x="-.5" y="-.5" width="2" height="2" color-interpolation-filters="sRGB">
<feGaussianBlur in="SourceAlpha" stdDeviation="{size}"/><feOffset dx="{right}" dy="{down}"/>
<feColorMatrix values="0 0 0 0 .04  0 0 0 0 .05  0 0 0 0 .13  0 0 0 {strength} 0"/>
<feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>'''


DEFINITIONS = "".join((
    # Shades, laid over a shape's own colour.
    gradient("round", (0, NIGHT, .65), (.3, "#fff2d8", .22), (.55, NIGHT, .05), (1, NIGHT, .75), across=True),
    gradient("side", (0, "#ffe0b8", .16), (.45, NIGHT, 0), (1, NIGHT, .42), across=True),
    gradient("fall", (0, "#fff2d8", .18), (.35, NIGHT, 0), (1, NIGHT, .6)),
    gradient("rise", (0, NIGHT, .6), (.7, NIGHT, 0)),
    radial("ball", (0, "#fff6e0", .5), (.35, "#fff2d8", .08), (.7, NIGHT, .25), (1, NIGHT, .75), at=(.35, .3)),
    radial("shadow", (0, "#0b1024", .75), (.6, "#0b1024", .4), (1, "#0b1024", 0)),
    # Light.
    radial("glow", (0, "#fff0c4", .95), (.12, "#ffd27c", .62), (.4, "#ffa445", .25), (1, "#ff8a30", 0)),
    radial("halo", (0, GOLD, .5), (.5, GOLD, .14), (1, "#ff9a3c", 0)),
    gradient("flame", (0, "#fff3cf", 1), (.5, "#ffdf94", 1), (1, "#f3a24d", 1)),
    # Surfaces.
    texture("wood", ".008 .16", "#ffffff", 2.2),
    texture("upright", ".16 .008", "#ffffff", 2.2, 4),
    texture("stone", ".045", "#ffffff", 3.2, 7),
    texture("cloth", ".02 .03", "#ffffff", 5, 3),
    texture("paper", ".012 .05", "#ffffff", .5, 9),
    drift("clouds", ".0035 .016", 3.4, .47, 11),
    drift("mist", ".004 .02", 2.4, .4, 5),
    wobble("rough", ".04", 3.5),
    wobble("ripple", ".006 .11", 26, 8),
    blur("soft", 2),
    drop("low", 3, 4, 2.5),
    drop("high", 9, 12, 7),
    '''<filter id="grain" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">
<feTurbulence type="fractalNoise" baseFrequency=".75" numOctaves="2" seed="5"/>
<feColorMatrix values="1.6 0 0 0 -.3  1.6 0 0 0 -.3  1.6 0 0 0 -.3  0 0 0 0 1"/></filter>'''))


def picture(width, height, *parts):
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">'
            f'<defs>{DEFINITIONS}</defs>{"".join(parts)}</svg>')


def scene(*parts, lights=""):
    """A full screen. Its lamps and flames are `lights`, which the darker edges leave bright."""
    return picture(1024, 768, shape(box(0, 0, 1024, 768), NIGHT), *parts, finish(), lights)


def finish():
    """Lies over a full screen: it grows darker towards its edges, and has a fine grain."""
    screen = box(0, 0, 1024, 768)
    return (radial("edges", (0, NIGHT, 0), (.62, NIGHT, 0), (1, "#070b1c", .5))
            + clipped(screen, shape(box(-120, -90, 1264, 948), "url(#edges)"))
            + shape(screen, "#000", filter="url(#grain)", opacity=.16, style="mix-blend-mode:soft-light"))


def place(x, y, *parts, size=1, turn=0, flip=False, **attributes):
    across = -size if flip else size
    return group(*parts, transform=f"translate({x} {y}) rotate({turn}) scale({across} {size})", **attributes)


def group(*parts, **attributes):
    return f'<g {_list(attributes)}>{"".join(parts)}</g>'


def each(draw, *places):
    """One piece at many places: `draw` is called with each of them."""
    return "".join(draw(*place) for place in places)


def shape(path, fill, **attributes):
    return f'<path d="{path}" fill="{fill}" {_list(attributes)}/>'


def clipped(path, *parts):
    """The parts, cut off at the path."""
    name = f"clip{zlib.crc32(path.encode())}"
    return f'<clipPath id="{name}"><path d="{path}"/></clipPath>' + group(*parts, clip_path=f"url(#{name})")


def line(path, colour, width, **attributes):
    return shape(path,
                 "none",
                 stroke=colour,
                 stroke_width=width,
                 stroke_linecap="round",
                 stroke_linejoin="round",
                 **attributes)


def lines(path, *strokes):
    """One path drawn several times, each stroke (colour, width) over the one before."""
    return "".join(line(path, colour, width) for colour, width in strokes)


def ball(x, y, size, colour):
    return solid(oval(x, y, size), colour, "ball")


def solid(path, colour, *shades, **attributes):
    """A shape in its own colour with shades over it."""
    return shape(path, colour, **attributes) + "".join(shape(path, f"url(#{shade})") for shade in shades)


def box(x, y, width, height, corner=0):
    """The path of a rectangle."""
    c = corner
    return (f"M{x + c} {y}h{width - 2 * c}q{c} 0 {c} {c}v{height - 2 * c}q0 {c} {-c} {c}h{2 * c - width}"
            f"q{-c} 0 {-c} {-c}v{2 * c - height}q0 {-c} {c} {-c}Z")


def oval(x, y, across, down=None):
    """The path of an ellipse, given its radii."""
    down = down or across
    return f"M{x - across} {y}a{across} {down} 0 1 0 {2 * across} 0a{across} {down} 0 1 0 {-2 * across} 0Z"


def curve(points, close=""):
    """A smooth path through the points."""
    ends = [points[0], *points, points[-1]]
    path = f"M{points[0][0]} {points[0][1]}"
    for before, start, end, after in zip(ends, ends[1:], ends[2:], ends[3:]):
        first = [s + (e - b) / 6 for b, s, e in zip(before, start, end)]
        second = [e - (a - s) / 6 for s, e, a in zip(start, end, after)]
        path += "C" + " ".join(map(str, (*first, *second, *end)))
    return path + close


def polygon(points):
    return "M" + "L".join(f"{x} {y}" for x, y in points) + "Z"


def mix(one, other, part):
    """The colour between two, `part` of the way."""
    pairs = ((int(one[i:i + 2], 16), int(other[i:i + 2], 16)) for i in (1, 3, 5))
    return "#" + "".join(f"{round(a + (b - a) * part):02x}" for a, b in pairs)


def light(dusk, *lamps, window="", width=1024):
    """Multiplies the picture with its light: `dusk` everywhere, warm around lamps (x, y, reach), none in the window."""
    return group(
        radial("pool", (0, "#fff6dc", 1), (.3, "#ffe3b0", .85), (.65, "#e9b080", .35), (1, "#b9838a", 0)),
        group(shape(box(0, 0, width, 768), dusk),
              *(shape(oval(*lamp), "url(#pool)") for lamp in lamps),
              shape(window, "#fff", filter="url(#soft)"),
              style="mix-blend-mode:multiply"))


def glow(x, y, reach, strength=1, kind="glow"):
    return shape(oval(x, y, reach), f"url(#{kind})", opacity=strength, style="mix-blend-mode:screen")


class Camera:
    """Where a point of the ground (metres to the right, metres away, metres up) appears in the picture."""

    def __init__(self, horizon, height, focal=900, middle=512):
        self.horizon, self.height, self.focal, self.middle = horizon, height, focal, middle

    def see(self, right, away, up=0):
        return self.middle + right * self.focal / away, self.horizon + (self.height - up) * self.focal / away

    def metre(self, away):
        return self.focal / away


def chance(seed):
    return random.Random(seed)


def _list(attributes):
    return " ".join(f'{name.replace("_", "-")}="{value}"' for name, value in attributes.items())
