from pieces.panels import *

svg = button(("#1c1422", "#3d2832", "#5d3d3c"), "#b3853f", shine=0, light=.45)
