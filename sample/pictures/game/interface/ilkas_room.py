"""Dame Ilka's room: she waits behind her table, on which three games are laid out."""
from pieces.deck import back, face
from pieces.menus import *
from pieces.tea_house import *

ILKA, SHEET = (362, 6), (232, 663, 768, 100)
menu = SceneLayers("interface", "ilkas_room")


def lying_cards(*cards):
    """Each is (x, y, turn, card), seen from above; on the table they are foreshortened."""
    flat = (place(x, y, place(-36, -50, card), turn=turn, size=.8, filter="url(#low)") for x, y, turn, card in cards)
    return group(*flat, transform="scale(1 .56)")


def card_house():
    def gable(x, y):
        return place(x, y, shape("M-19 0L0 -44L14 -50L-5 -6Z", "#4a2438"), solid("M19 0L0 -44L14 -50L33 -6Z", "#8a3f55", "fall"),
                     line("M-19 0L0 -44L19 0L33 -6L14 -50L0 -44", "#fff0d4", 2), shape(oval(16.5, -25, 3, 5), GOLD))

    def deck(left, right, y):
        return shape(f"M{left} {y}H{right}l14 -6H{left + 14}Z", "#f3dcae")

    return place(-6, 44, shape(oval(8, -2, 84, 14), "url(#shadow)"), each(gable, (-40, 0), (0, 0), (40, 0)), deck(-46, 46, -44),
                 each(gable, (-20, -45), (20, -45)), size=1.12)


# The level, the reading that ends it, its texts, where it lies, and how it looks.
GAMES = (("Four Corners", "2x2", "CORNERS", 262, 556, lying_cards((-34, -44, -3, face(14, 0)), (34, -44, 2, back()), (-34, 44, 2, back()), (34, 44, -3, face(13, 2)))),
         ("The Fairway", "fairway", "FAIRWAY", 512, 566, lying_cards(*((26 * at, 5 * at * at - 10, 11 * at, face(9 + at, (at + 2) % 4)) for at in range(-2, 3)))),
         ("House of Cards", "mahjong", "HOUSE", 762, 556, card_house()))


def description(text, top, font, colour):
    return tag("Description", text=text, font=f"fonts/{font}.txt", color=colour, align=-1, width=SHEET[2] - 60, pos=(SHEET[0] + 30, SHEET[1] + top))


def descriptions(heading, text):
    return description(heading, 13, "Story18", "6B3F4BFF") + description(text, 39, "Didivaz16", "141D3AFF")


def game(number, level, reading, texts, x, y, cards):
    """Its name plate is the button, which takes clicks in a rectangle that includes the cards."""
    menu.layer(f"cards_{number}", (x - 110, y - 76, 220, 140), place(x, y, cards), transparent=True)
    layers = menu.button(f"game_{number}", (x - 100, y - 50, 200, 144), lambda state: labelled_plate((x - 100, y + 54, 200, 40), state, level, 24),
                         FACES, margin=8, by_rect=True)
    return tag("Divination", tag("Button", id=number, **layers), descriptions(f":loc_lvl:{level}", f"ROOM_{texts}"),
               level=level, id=reading, check_id="Tea House", scale=f"cards_{number}", particles="ps/frame/ready.ps")


room = tea_room()
menu.layer("room", SCREEN, room)
menu.layers += tag("Layer", name="ilka", path="people/ilka/still", x=ILKA[0], y=ILKA[1])
menu.layer("table", (380, 476, 270, 134), clipped(oval(*ROOM_TABLE), room))
for number, (x, y) in enumerate(ROOM_LAMPS):
    menu.layer(f"lamp_{number}", (x - 90, y - 90, 180, 180), shape(oval(x, y, 90), "url(#glow)", opacity=.5))
games = "".join(game(number, *one) for number, one in enumerate(GAMES))
menu.layer("sheet", SHEET, place(*SHEET[:2], frame(*SHEET[2:], GRAIN[::2]), corners(*SHEET[2:], 18)))
files = menu.files(*(breathes(f"lamp_{number}", 130, 1.6, .8) for number in range(len(ROOM_LAMPS))), games,
                   tag("Description", descriptions("ROOM_NAME", "ROOM_WELCOME"), after="sheet"),
                   tag("LockedDescription", descriptions("ROOM_NAME", "ROOM_LOCKED"), after="sheet"),
                   tag("BackBtn", id=200, **plate_button(menu, "back", (24, 688, 184, 48), "Main menu")))
