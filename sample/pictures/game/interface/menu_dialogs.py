"""Options, players, a player's name, the extras and the questions around them: each picture with its layout file."""
import string

from pieces.dialogs import *
from pieces.harbour import *


def options():
    width, height, left = 520, 500, 84
    sliders = {"Music": ("Music", 112), "SFX": ("Sounds", 158)}
    switches = {"Fullscreen": "Full screen", "WideScreen": "Keep proportions", "Cursor": "The game’s own pointer",
                "Eyecandies": "Sparks and ripples", "Tips": "Tips for beginners"}
    rows = {name: 214 + 40 * i for i, name in enumerate(switches)}
    parts = [caption(left, y + 22, text) + hollow(204, y + 10, 232, 8, 4) for text, y in sliders.values()]
    parts += [hollow(left + 3, y + 3, 26, 26) + caption(left + 46, y + 24, switches[name]) for name, y in rows.items()]
    tick = lines("M8 16l6 8l12 -17", ("#2a1c2a", 7), (GOLD, 4))
    layout = ('<Background path="interface/options"/>\n' + button_row(width, 426, "ok_button")
              + '<CheckBox path="interface/options_tick">\n'
              + "".join(f'    <{name} x="{left}" y="{y}"/>\n' for name, y in rows.items())
              + '</CheckBox>\n<Slider thumb="interface/options_thumb" slider="interface/options_bar">\n'
              + "".join(f'    <{name} x="200" y="{y}" w="240" h="28"/>\n' for name, (_, y) in sliders.items())
              + "</Slider>\n")
    return {"options.png": sheet(width, height, "Options", *parts),
            "options.xml": layout,
            "options_tick.png": picture(352, 32, tick),  # as large as the area to click, which includes the words
            "options_thumb.png": picture(28, 28, shape(oval(14, 14, 13.5), "#2a1c2a"), ball(14, 14, 12, "#e0b260"),
                                         ball(14, 14, 5, "#7a3d42")),
            "options_bar.png": picture(240, 28, shape(box(4, 10, 232, 8, 4), "url(#flame)"))}


def players():
    width, height, top, step = 560, 520, 108, 40
    ruled = "".join(line(f"M110 {top + step * i - 2}H450", RULE, 1, opacity=.45) for i in range(1, 9))
    layout = ('<Background path="interface/players"/>\n'
              + button_row(width, 446, "new_button", "delete_button", "ok_button", gap=12)
              + f'<List x="110" y="{top - 2}" w="340" h="{step + 2}" gap="-2" num="8" font="fonts/Plain24.txt" '
              'color="6F6A7CFF" color_hover="A8321EFF" color_selected="141D3AFF"/>\n')
    return {"players.png": sheet(width, height, "Who is playing?", ruled), "players.xml": layout}


def player_name():
    width, height = 480, 260
    layout = ('<Background path="interface/player_name"/>\n' + button_row(width, 186, "ok_button", "cancel_button")
              + '<Edit x="78" y="116" w="324" h="44" font="fonts/Plain24.txt"/>\n'
              + f'<allow_chars chars="{string.ascii_letters}{string.digits}_"/>\n')
    return {"player_name.png": sheet(width, height, "What is your name?", hollow(70, 114, 340, 48)),
            "player_name.xml": layout}


def extras():
    width, height, horizon = 560, 520, 470
    land = hills(horizon, 130, "#6b5a80", 4) + town(420, 960, horizon, 1.2, rise=70) + place(230, horizon, lighthouse(170))
    view = clipped(box(60, 108, 440, 190, 4),
                   place(60, 40, sky(horizon), land, mist(400, 110), sea(horizon, land), size=.43))
    words = ("Mist again, and very good tea.", "The ferry is on time. The ferryman is quiet.",
             "Quillan sends a paw. Yours, Mirela")
    text = "".join(letters(width / 2, 344 + 32 * i, 24, row, NIGHT, shadow=False) for i, row in enumerate(words))
    layout = ('<Background path="interface/extras_menu"/>\n<Count buttons="1"/>\n'
              + button_row(width, 444, "button_0", text="BUTTON_BACK_TO_MENU", url=""))
    return {"extras_menu.png": sheet(width, height, "A card from Valdoran", hollow(60, 108, 440, 190, 4), view, text),
            "extras_menu.xml": layout}


files = options() | players() | player_name() | extras() | {
    "confirm_exit.xml": question("CONFIRM_EXIT", "ok_button", "cancel_button"),
    "confirm_delete_profile.xml": question("CONFIRM_DELETE_PLAYER", "ok_button", "cancel_button"),
    "error_profile_empty.xml": question("ERROR_NAME_EMPTY", "ok_button", label="BUTTON_OK"),
    "error_profile_exists.xml": question("ERROR_NAME_TAKEN", "ok_button", label="BUTTON_OK"),
    "survey.xml": question("FAREWELL", "ok_button"),
}
