"""A ring of light around the cursor that carries something."""
from pieces.cursors import *

ring = radial("carry", (0, GOLD, 0), (.62, GOLD, 0), (.78, "#ffa63d", .7), (.86, "#fff0c4", 1), (.94, "#c96f24", .75),
              (1, "#ff8a30", 0))
sparks = (place(32, 32, spark(0, -27, size, "#fffbe8"), turn=turn)
          for turn, size in zip(range(0, 360, 45), (5, 3, 5, 3, 5, 3, 5, 3)))
svg = picture(64, 64, ring, shape(oval(32, 32, 32), "url(#carry)"), *sparks)
