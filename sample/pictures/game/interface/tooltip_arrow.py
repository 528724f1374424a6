"""Points from the right side of a tooltip down to the spot at (57, 47)."""
from pieces.panels import *

svg = pointer(62, 54, "M10 12C30 10 46 22 57 47C42 35 28 32 10 30Z", (10, 21))
