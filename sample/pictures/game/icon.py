from pieces.emblem import *

svg = picture(128, 128, place(64, 64, emblem(3.4, 276), size=.51))
