"""The panels that open over a board, each with its layout: pause menu, question, clue, score sheet, retry and shop."""
from pieces.emblem import emblem
from pieces.letters import letters
from pieces.panels import *

RULE = "#b98a58"
BUTTON = ('<path normal="interface/btn_normal" hover="interface/btn_hover" pressed="interface/btn_pressed" '
          'disabled="interface/btn_disabled"/>')
WIDE_BUTTON = '<path normal="interface/btn_wide_normal" hover="interface/btn_wide_hover" pressed="interface/btn_wide_pressed"/>'
INKED = 'font="fonts/Story18.txt" font_color="141D3AFF"'
FIREWORKS = ('<Particles max="4" constant_time="0.5" random_time="0.6">'
             '<particle path="ps/firework.ps" autostop="0.2"/></Particles>')


def sheet(width, height, title, *parts):
    page = shape(box(17, 17, width - 34, height - 34, 3), PAGE, filter="url(#paper)")
    heading = letters(width / 2, 66, 38, title, NIGHT, 1, shadow=False) + flourish(width / 2, 86, width / 2 - 60)
    return picture(width, height, frame(width, height), page, heading if title else "", *parts, corners(width, height, 34))


def flourish(x, y, reach):
    return place(x, y, line(f"M{-reach} 0H-26M{reach} 0H26", RULE, 1.4),
                 shape("M0 -8l8 8l-8 8l-8 -8ZM-18 -4l4 4l-4 4l-4 -4ZM18 -4l4 4l-4 4l-4 -4Z", "#b06a4c"))


def words(x, y, text, size=26, colour=NIGHT):
    return f"<text x='{x}' y='{y}' font-family='EB Garamond' font-size='{size}' fill='{colour}'>{text}</text>"


def well(x, y, width, height):
    """A dark inset for numbers, which the game writes in gold."""
    return shape(box(x - 2, y - 2, width + 4, height + 4, 8), BRASS) + solid(box(x, y, width, height, 6), "#27325a", "rise")


def at(name, x, y, look=BUTTON):
    return f'<{name} x="{x}" y="{y}">{look}</{name}>'


def cell(name, x, y, width, height, more=""):
    return f'<{name} x="{x}" y="{y}" w="{width}" h="{height}" {more}/>'


def layout(background, *elements):
    return "\n".join((f'<Background path="interface/{background}"/>', *elements, ""))


def cover(width, text):
    """Covers the row with the time for a player in relaxed mode."""
    return picture(width, 50, shape(box(0, 0, width, 50, 8), RULE), shape(box(1, 1, width - 2, 48, 7), PAGE),
                   letters(width / 2, 33, 25, text, ROOF, style="font-style='italic'", shadow=False))


MENU = (("resume_game_button", 112), ("options_button", 168), ("main_menu_button", 224), ("levels_map_button", 280))
menu = sheet(320, 360, "A short rest", place(160, 302, flourish(0, 0, 66)))

# The boards count what the player did not use up: the help of a minigame's own button, and time. The rows between them
# are left out, since no game of ours fills them.
SCORES = {0: ("Help unused", 1000, 257), 4: ("For time left", 0, 308)}
stats = sheet(578, 540, "The tally", place(289, 174, emblem(), size=.54),
              *(words(62, y + 28, name) + (words(268, y + 27, f"× {worth}", 22, ROOF) if worth else "") + well(376, y, 140, 38)
                for name, worth, y in SCORES.values()),
              line("M60 364H518M60 368H518", RULE, 1.2), words(62, 413, "Score", 32), well(346, 382, 170, 42))

GOODS = (("Wands", 6, 123), ("Hints", 2, 184), ("Lamps", 3, 244), ("Time", 12, 325))
shop = sheet(578, 500, "The chandler", words(70, 402, "In your purse"), well(452, 378, 76, 32),
             *(words(70, y + 22, name) + words(190, y + 21, f"{price} coins", 22, ROOF) + well(356, y + 2, 58, 22)
               + well(452, y - 3, 76, 32) for name, price, y in GOODS))
SHOP_HELP = ('<Help><Sequence><Frames><spot x="500" y="135" w="262" h="250"/>'
             '<Frame x="500" y="260" w="320" h="130" text="SHOP_HELP"/></Frames></Sequence></Help>')

files = {
    "game_menu.png": menu,
    "game_menu.xml": layout("game_menu", '<Pause>', *(at(name, 55, y, WIDE_BUTTON) for name, y in MENU), "</Pause>",
                            '<Particles path="ps/fon_pause.ps"/>'),
    "confirm_progress.xml": layout("msgbox", at("ok_button", 76, 189), at("cancel_button", 254, 189),
                                   f'<QuestionText text="CONFIRM_PROGRESS" {INKED} x="44" y="64" width="392" height="100"/>'),
    # A clue's picture is drawn from the panel's own corner, which leaves it the room from (170, 100) to (370, 290).
    "clues.png": sheet(540, 480, "A clue"),
    "clues.xml": layout("clues", at("continue_button", 165, 404, WIDE_BUTTON), cell("Text", 50, 302, 440, 96, INKED), FIREWORKS),
    "stats.png": stats,
    "stats_relaxed.png": cover(488, "No clock was running"),
    "stats.xml": layout("stats", at("continue_button", 0, 0, WIDE_BUTTON),
                        *(cell(f"Text{row}", 376, y, 140, 38) for row, (_, _, y) in SCORES.items()),
                        cell("Text5", 346, 382, 170, 42), FIREWORKS, '<RelaxedMode path="interface/stats_relaxed"/>'),
    "focus_restart_dialog.xml": "\n".join((
        '<Background path="interface/msgbox" x="272" y="254"/>',
        f'<buttons>{BUTTON}<continue x="526" y="443"/><tryagain x="348" y="443"/></buttons>',
        cell("Text1", 44, 56, 392, 40, f'{INKED} text="RETRY_LOST"'), cell("Text2", 44, 100, 392, 64, 'text="RETRY_CHOICE"'), "")),
    "shop.png": shop,
    "shop_relaxed.png": cover(482, "You have all the time you need"),
    "shop.xml": layout("shop", at("continue_button", 304, 426), at("help_button", 124, 426), cell("Text0", 452, 383, 76, 30),
                       *(cell(f"Text{row + 1}", 452, y + 2, 76, 30) for row, (_, _, y) in enumerate(GOODS)), SHOP_HELP,
                       '<RelaxedMode path="interface/shop_relaxed"/>'),
}
