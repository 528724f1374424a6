from pieces.emblem import *

svg = picture(256, 256, place(128, 128, emblem()))
