"""An open hand, ready to take hold."""
from pieces.cursors import *

svg = cursor(
    hand(
        (("M62 66L60 20", 14), ("M45 68L38 29", 14), ("M79 68L82 26", 14), ("M93 74L101 42", 12), ("M44 88L22 66", 14)),
        "M38 64H98C100 84 94 100 84 107H54C46 100 38 88 38 64Z",
        "M52 106H87V120H52Z"))
