"""The panel, the layout file and the prompt that all plain minigames share."""
from pieces.letters import letters
from pieces.minigame_layout import *
from pieces.panels import *
from pieces.story import lesson, story, tip
from pieces.things.stuff import star

_, TOP, WIDTH, HEIGHT = PANEL


def inset(rect, sign):
    x, y, width, height = rect
    return (shape(box(x - 1.5, y - 1.5, width + 3, height + 3, 8), BRASS) + solid(box(x, y, width, height, 7), "#27325a", "rise")
            + place(x + 18, y + height / 2, sign))


panel = picture(WIDTH + 12, TOP + HEIGHT + 14,
                group(place(-20, TOP, plate(WIDTH + 20, HEIGHT, ("#2a1c2a", "#56383c", "#3a2733"), shine=0)), filter="url(#low)"),
                *(ball(WIDTH - 13, y, 3, BRASS) for y in (TOP + 13, TOP + HEIGHT - 11)),
                inset(ITEMS, line("M-7 0l5 6l9 -12", GOLD, 3)),
                inset(SCORE, shape(star(5, 10, 4.4), GOLD)))

PATIENCE_TIPS = [tip("TIP_PATIENCE_FANS", (136, 60, 752, 300), "below"), tip("TIP_PATIENCE_DECK", (400, 460, 100, 120), "above")]

files = {
    "minigames_panel.png": panel,
    "click_anywhere.png": picture(440, 44, shape(box(216, 5, 220, 36, 18), NIGHT, opacity=.7), letters(326, 30, 22, "Click to continue")),
    "minigames.xml": story(digits("items", ITEMS), digits("score", SCORE), tag(
        "Help", lesson(PATIENCE_TIPS + [tip("TIP_PANEL_ITEMS", ITEMS, "right"), tip("TIP_PANEL_CLOCK", CLOCK, "above")]),
        lesson(PATIENCE_TIPS[1:], "FirstDeck"),
        lesson([tip("TIP_PATIENCE_SHUFFLE", HINT, "right")], "Shuffle", use_subtype=True),  # match three has one of that name
        lesson([tip("TIP_PATIENCE_LOSS", (397, 380, 230, 64), "above")], "Loss")), cast={}, tutorial=PATIENCE_TIPS),
}
