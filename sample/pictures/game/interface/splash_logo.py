from pieces.emblem import *

# It comes to rest 30 pixels right of the screen's middle, so the emblem stands left of its own. That lets it spiral in.
svg = picture(316, 256, place(128, 128, emblem()))
