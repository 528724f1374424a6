"""The button of plain dialogs, stretched by the game to any width."""
from pieces.panels import *

svg = picture(60, 42, plate(60, 42, grained=False))
