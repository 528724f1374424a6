from pieces.panels import *

svg = button(("#2a1c2a", "#96634a", "#65423e"), "#ffd98c", light=.95)
