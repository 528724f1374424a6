"""A compass needle."""
from pieces.cursors import *

needle = "M63 63L123 84L94 94L84 123Z"
svg = cursor(line(needle, DARK, 11),
             shape(needle, SKIN),
             shape("M63 63L94 94L84 123Z", "#e0913f"),
             line("M66 66L116 84", "#ffffff", 3))
