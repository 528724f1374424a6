from pieces.panels import *

svg = button(*DULL, shine=.1)
