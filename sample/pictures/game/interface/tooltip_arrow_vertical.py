"""Points from the lower side of a tooltip down to the spot at (7, 54)."""
from pieces.panels import *

svg = pointer(35, 65, "M13 10C14 28 12 40 7 54C20 44 30 30 31 10Z", (22, 11))
