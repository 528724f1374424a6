"""Lies over every film: darker edges, a shade under the subtitles, and a fine grain. None of it shows while the film is dark."""
from pieces.film.cinema import *

svg = picture(1024, 768,
              radial("edges", (0, DARK, 0), (.62, DARK, 0), (1, DARK, .55)),
              gradient("foot", (0, DARK, 0), (.5, DARK, .5), (1, DARK, .78)),
              drift("specks", ".75", .22, .4, 5),
              shape(box(-120, -90, 1264, 948), "url(#edges)"),
              shape(box(0, 628, 1024, 140), "url(#foot)"),
              shape(box(0, 0, 1024, 768), DARK, filter="url(#specks)"))
