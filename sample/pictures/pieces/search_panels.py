"""The lists of things to find, the inventory, the five hints and the flask: where their pieces lie."""
from pieces.band import *

LEFT, TOP, WIDTH, HEIGHT = PAGE_AREA
HINT_TYPES = ("ShowArea", "SphereContours", "SphereObject", "MagicWand", "ShowObject")  # from cheap to dear


def grid(columns, rows):
    width, height = WIDTH // columns, HEIGHT // rows
    return [(LEFT + width * column, TOP + height * row, width, height) for row in range(rows) for column in range(columns)]


LISTS = {"Names8": grid(4, 2), "Names4": grid(2, 2), "Names2": grid(2, 1),
         "Contours": [(x + 6, y + 6, w - 12, h - 12) for x, y, w, h in grid(6, 1)]}
ROLL_STEPS = 10

SLOT, SLOT_GAP, SLOT_COUNT = 80, 6, 6
FIRST_SLOT = (LEFT + (WIDTH - SLOT_COUNT * (SLOT + SLOT_GAP) + SLOT_GAP) // 2, TOP + (HEIGHT - SLOT) // 2, SLOT, SLOT)

FLASK_EMPTY, FLASK_FULL = 142, 44  # rows of the flask's picture
