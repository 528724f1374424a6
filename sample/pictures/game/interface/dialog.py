"""The panel of dialogs and tooltips, stretched by the game."""
from pieces.panels import *

svg = picture(96, 96, frame(96, 96), corners(96, 96))
