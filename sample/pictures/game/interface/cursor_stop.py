from pieces.cursors import *

sign = oval(64, 64, 40) + "M36 36L92 92"
svg = cursor(line(sign, DARK, 23), line(sign, "#fbe3d0", 16), line(sign, "#c2473f", 11))
