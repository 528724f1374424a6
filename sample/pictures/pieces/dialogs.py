"""What the menus' dialogs are made of: a framed sheet with a heading, and the elements of their layout files."""
from pieces.letters import *
from pieces.panels import *

RULE, ORNAMENT = "#b98a58", "#b06a4c"
BUTTON_WIDTH = 150


def flourish(width, y):
    middle = width / 2
    return line(f"M60 {y}H{middle - 26}M{width - 60} {y}H{middle + 26}", RULE, 1.4) + place(
        middle, y, shape("M0 -8l8 8l-8 8l-8 -8ZM-18 -4l4 4l-4 4l-4 -4ZM18 -4l4 4l-4 4l-4 -4Z", ORNAMENT))


def sheet(width, height, heading, *parts):
    page = shape(box(17, 17, width - 34, height - 34, 3), PAGE, filter="url(#paper)")
    return picture(width, height, frame(width, height), page,
                   letters(width / 2, 66, 36, heading, ROOF, 1, shadow=False), flourish(width, 86),
                   *parts, corners(width, height, 34))


def caption(x, y, text, size=25):
    return f'<text x="{x}" y="{y}" {FACE} font-size="{size}" fill="{NIGHT}">{text}</text>'


def hollow(x, y, width, height, corner=5, colour="#2c2740"):
    """A dark inset in a brass edge."""
    return (shape(box(x - 2, y - 2, width + 4, height + 4, corner + 2), "#a87a3e")
            + solid(box(x, y, width, height, corner), colour, "rise"))


def image_button(name, x, y, **more):
    attributes = "".join(f' {key}="{value}"' for key, value in more.items())
    states = " ".join(f'{state}="interface/btn_{state}"' for state in ("normal", "hover", "pressed", "disabled"))
    return f'<{name} x="{round(x)}" y="{y}"{attributes}>\n    <path {states}/>\n</{name}>\n'


def button_row(width, y, *names, gap=20, **more):
    """Buttons side by side, about the middle."""
    left = (width - len(names) * (BUTTON_WIDTH + gap) + gap) / 2
    return "".join(image_button(name, left + i * (BUTTON_WIDTH + gap), y, **more) for i, name in enumerate(names))


def question(text, *buttons, **more):
    """The layout of a question on the message box's picture."""
    return ('<Background path="interface/msgbox"/>\n' + button_row(480, 189, *buttons, **more)
            + f'<QuestionText text="{text}" font="fonts/Story18.txt" font_color="141D3AFF" x="44" y="66" width="392" height="98"/>\n')
