"""The tail above a speech box: it reaches 17 pixels into the box, the speaker is at (30, 9)."""
from pieces.panels import *

svg = speech_tail(edge=80, tip=10, height=97)
