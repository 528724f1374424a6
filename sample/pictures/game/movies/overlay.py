"""Lies over every film: darker edges, a shade under the subtitles, and a fine grain."""
from pieces.look import *

svg = picture(1024, 768,
              radial("edges", (0, NIGHT, 0), (.62, NIGHT, 0), (1, "#070b1c", .55)),
              gradient("foot", (0, "#070b1c", 0), (.5, "#070b1c", .5), (1, "#070b1c", .78)),
              drift("specks", ".75", .22, .4, 5),
              shape(box(-120, -90, 1264, 948), "url(#edges)"),
              shape(box(0, 628, 1024, 140), "url(#foot)"),
              shape(box(0, 0, 1024, 768), NIGHT, filter="url(#specks)"))
