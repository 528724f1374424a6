from pieces.cursors import *

rays = "M64 46V30M48 53L37 42M43 68H27M80 53L91 42"
svg = cursor(line(rays, DARK, 12), line(rays, GOLD, 6), pointing())
