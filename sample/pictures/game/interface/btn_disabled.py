from pieces.panels import *

svg = button(("#23233a", "#4c4a63", "#3b3a55"), "#807d92", shine=.1)
