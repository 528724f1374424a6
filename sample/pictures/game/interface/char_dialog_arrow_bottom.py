"""The tail below a speech box: it reaches 17 pixels into the box, the speaker is at (30, 93)."""
from pieces.panels import *

svg = speech_tail(edge=17, tip=92, height=97)
