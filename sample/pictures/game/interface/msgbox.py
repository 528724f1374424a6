"""The message box: text on its paper, buttons below the line."""
from pieces.panels import *

page = shape(box(17, 17, 446, 226, 3), PAGE, filter="url(#paper)")
flourish = line("M60 176H214M420 176H266", "#b98a58", 1.4) + shape(
    "M240 168l8 8l-8 8l-8 -8ZM222 172l4 4l-4 4l-4 -4ZM258 172l4 4l-4 4l-4 -4Z", "#b06a4c")
svg = picture(480, 260, frame(480, 260), page, flourish, corners(480, 260, 34))
