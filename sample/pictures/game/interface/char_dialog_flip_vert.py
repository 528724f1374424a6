from pieces.panels import *

svg = speech_box()
