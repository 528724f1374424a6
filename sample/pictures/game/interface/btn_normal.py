from pieces.panels import *

svg = button(("#2a1c2a", "#7a4f44", "#4f3338"), "#d0a052")
