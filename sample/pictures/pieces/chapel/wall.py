"""The chapel's wall, with the opening for the window."""
from pieces.chapel.glass import *
from pieces.render import drawn

STONE = "#8a809c"


def masonry():
    luck = chance(4)
    blocks = (shape(box(x - row % 2 * 46, row * 48, 89, 45, 3), mix("#6c6488", luck.choice((INK, "#8a6a70")), luck.random() * .4))
              for row in range(16) for x in range(0, 1110, 92))
    return shape(box(0, 0, 1024, 768), "#383450") + group(*blocks, filter="url(#stone)")


def lunette(rise):
    """Above the panes, the nine lanterns of the breakwater."""
    arch = f"M0 -12Q{WIDTH / 2} {-12 - 2 * rise} {WIDTH} -12Z"
    lantern = pieces(("M-8 -8H8L6 10H-6Z", "%s"), ("M-11 -8L0 -17L11 -8Z", RUBY), lead=2)
    lanterns = (place(WIDTH / 2 + i * 50, -25 - (rise - 30) * .55 * (1 - (i / 4.2) ** 2), lantern % YELLOW, size=1.15 - abs(i) * .09)
                for i in range(-4, 5))
    return radial("blown", (0, "#ffffff", .3), (1, NIGHT, .16)) + shards(arch, (0, -20 - rise, WIDTH, rise + 10), "#3c4a9c", 34, 6) + "".join(lanterns)


def opening(x, y, rise, sill):
    """The stone around a window whose glass has its corner at (x, y)."""
    outline = f"M-20 {HEIGHT + 8}V-22Q{WIDTH / 2} {-34 - 2 * rise} {WIDTH + 20} -22V{HEIGHT + 8}Z"
    joints = "".join(f"M-20 {i}h16M{WIDTH + 4} {i}h16" for i in range(-12, HEIGHT, 56))
    ledge = box(-38, HEIGHT + 4, WIDTH + 76, sill, 4)
    return place(x, y, group(shape(outline, STONE, filter="url(#stone)"), filter="url(#low)"), line(joints, "#4a4464", 2), lunette(rise),
                 shape(box(-4, -4, WIDTH + 8, HEIGHT + 8), LEAD), solid(box(0, 0, WIDTH, HEIGHT), "#27325a", "rise"),
                 group(shape(ledge, STONE, filter="url(#stone)"), filter="url(#high)"), shape(ledge, "url(#fall)"),
                 line(f"M-35 {HEIGHT + 7}h{WIDTH + 70}", "#e8d0c0", 3, opacity=.5))


def sketch(x, y, width, turn):
    """The glazier's drawing of the window, pinned to the wall."""
    size = (width - 12) / WIDTH
    sheet = box(0, 0, width, HEIGHT * size + 16)
    return place(x, y, shape(sheet, PAPER, filter="url(#low)"), place(6, 10, drawn(picture(WIDTH, HEIGHT, window())), size=size),
                 ball(width / 2, 4, 4, BRASS), turn=turn)


def taper(x, y, tall):
    """A candle without its flame, which burns at (x, y - tall)."""
    return place(x, y, solid(box(-6, -tall + 5, 12, tall - 7, 2), "#f3e3c6", "round"), line(f"M0 {5 - tall}v-5", "#3a2632", 1.4),
                 solid("M-13 -4H13Q10 4 0 4T-13 -4Z", BRASS, "round"))


def flame(x, y, lean=0):
    return place(x, y, shape(oval(0, -8, 22), "url(#glow)"),
                 shape(f"M{lean} {-20 + abs(lean)}C6 -8 5 0 0 0S-6 -8 {lean} {-20 + abs(lean)}Z", "url(#flame)"))


def candelabra(x, y, foot):
    """Its drawing, and the places of its three flames."""
    arms = ((-34, 0, 44), (0, -14, 56), (34, 0, 38))
    iron = lines(f"M{x} {y - 12}V{foot}M{x - 34} {y}q0 34 34 34t34 -34M{x - 28} {foot + 12}q8 -22 28 -22t28 22", ("#1a1626", 7), ("#8a6a44", 3))
    return (group(iron, ball(x, y + 62, 8, BRASS), *(taper(x + right, y + down, tall) for right, down, tall in arms), filter="url(#low)"),
            [(x + right, y + down - tall) for right, down, tall in arms])
