"""The pictures of the deck, and the file that lists it for the divinations."""
from pieces.deck import *
from pieces.searching.tags import tag

CARDS = [(value, suit) for suit in SUITS for value in VALUES]

drawn = {BACK_FILE: card_picture(back()),
         **{face_file(*card): card_picture(face(*card)) for card in CARDS},
         DECK_FILE: tag("Cards", *(tag("Card", image=face_file(value, suit), value=value, suit=suit) for value, suit in CARDS),
                        back=BACK_FILE)}
files = {path.removeprefix("minigames/"): content for path, content in drawn.items()}
