from pieces.emblem import *

# It comes to rest 30 pixels right of the screen's middle, so the emblem is left of the picture's middle. This offset
# makes it spiral in.
svg = picture(316, 256, place(128, 128, emblem()))
