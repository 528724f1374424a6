"""The channel of water on which the ship of splash_thumb sails while the menu is made ready."""
from pieces.look import *

waves = "M6 18" + "q3 -2.4 6 0t6 0" * 19
svg = picture(240, 24, gradient("rim", (0, "#ffe2a0", 1), (1, "#8f6432", 1)), shape(box(0, 12, 240, 12, 6), "#1c1422"),
              shape(box(1, 13, 238, 10, 5), "url(#rim)"), shape(box(2.5, 14.5, 235, 7, 3.5), "#22305f"),
              line(waves, "#8fa3dc", 1, opacity=.8))
