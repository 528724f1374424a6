"""A hand that holds something."""
from pieces.cursors import *

svg = cursor(
    hand((("M60 62L59 42", 15), ("M43 64L41 46", 14), ("M77 62L78 43", 15), ("M94 66L95 50", 13), ("M42 84L28 70", 14)),
         "M36 62H100C102 82 94 98 84 105H54C46 98 36 84 36 62Z",
         "M52 104H87V118H52Z"))
