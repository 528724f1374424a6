"""Small things to find, by theme."""
from pieces.things.household import *
from pieces.things.instruments import *
from pieces.things.keepsakes import *
from pieces.things.nature import *
from pieces.things.pastimes import *
from pieces.things.provisions import *
from pieces.things.tools import *
