"""The play frame: its edge and band, the panel, tabs and buttons."""
from pieces.band import *
from pieces.letters import letters

WOODS = {
    "normal": ("#2a1c2a", "#7a4f44", "#4f3338"),
    "hover": ("#2a1c2a", "#a56a4c", "#6e443e"),
    "pressed": ("#2a1c2a", "#3f2933", "#5a3b3e")
}
TOP = BAND[1]


def boards(width, height, grain="wood"):
    return shape(box(-8, -8, width + 16, height + 16), "#4b3139", filter=f"url(#{grain})")


def rail(x, y, width, height):
    """A strip of brass."""
    return shape(box(x - 1, y - 1, width + 2, height + 2), "#241a2b") + solid(box(x, y, width, height), "#d0a052",
                                                                             "fall" if width > height else "side")


def band():
    width, height = BAND[2:]
    x, y = middle(SPHERE)
    return picture(width, height, shape(box(0, 0, width, height), "#33232f"), boards(width, height),
                   line("M0 46H1024M0 88H1024", "#241a2b", 1.5, opacity=.55),
                   shape(box(0, 0, width, height), "url(#fall)", opacity=.7), rail(0, 1, width, 4),
                   rail(0, height - 3, width, 2), shape(oval(x, y - TOP + 10, 100, 80), "url(#halo)", opacity=.35),
                   each(ball, *((x, y, 3, BRASS) for x in (7, 1017) for y in (14, 117))))


def edge(width, height, rail_at, grain):
    return picture(width, height, shape(box(0, 0, width, height), "#33232f"), boards(width, height, grain), rail(*rail_at))


def fitting(flip):
    return picture(30, 30, place(30 if flip else 0, 0, corners(200, 200, 29), flip=flip))


def panel():
    width, height = PANEL[2:]
    paper = box(*PAGE_AREA, 3)
    return picture(width, height, frame(width, height, GRAIN[::4]),
                   shape(paper, "#fff", filter="url(#paper)", style="mix-blend-mode:multiply", opacity=.5),
                   corners(width, height, 17))


def tab_picture(wood, rim, drop):
    width, height = TABS["goal"][2:]
    return picture(width, height, clipped(box(0, 0, width, height - drop), place(0, drop, plate(width, 50, wood, rim))))


def plain(width, height):
    return lambda state: plate(width, height, WOODS[state], GOLD if state == "hover" else "#d0a052")


def arrow(turn):
    return lambda state: plain(34, 34)(state) + place(17, 17, shape("M-8 5L0 -7L8 5L0 2Z", PAPER), turn=turn)


def book(opened=0, lit=False):
    """The book of charts; its cover lifts as `opened` goes to 1."""
    reach, lift = 40 - 13 * opened, 5 * opened
    cover = f"M10 8L{10 + reach} {8 - lift}V{58 + lift}L10 58Z"
    star = "M0 -13L3 -3L13 0L3 3L0 13L-3 3L-13 0L-3 -3Z"
    return group(shape(box(9, 10, 45, 52, 3), "#2c3a66"), shape(box(12, 10, 40, 49, 2), PAPER),
                 line("M51 12V57M14 58H50", "#b98f5e", 1), line("M38 20q6 4 2 10t6 14", "#7b6a70", 1),
                 shape("M40 56h6v11l-3 -3l-3 3Z", "#b5483f"), solid(cover, "#4d66a8" if lit else "#3a4f8c", "side"),
                 group(line(box(-14, -20, 29, 40, 2), GOLD, 1.1), line(oval(0, 0, 8), GOLD, 1), shape(star, GOLD),
                       transform=f"translate({11 + reach / 2} 33) scale({reach / 40} 1)"),
                 solid(box(6, 7, 8, 54, 3), "#2c3a66", "round"), line("M7 17h6M7 51h6", GOLD, 2), filter="url(#low)")


def book_strip(cels):
    width, height = BOOK[2:]
    return picture(width * cels, height,
                   *(place(width * i, 0, book(math.sin(math.pi * i / cels)**2, True)) for i in range(cels)))


def nameplate():
    return picture(84, 26, plate(84, 26), letters(42, 19, 19, "Hint"))


def compass():
    """Inlaid in the wood, so that nobody takes it for a button."""
    points = "".join(
        place(0, 0, shape("M0 0L-6 -7L0 -38Z", "#f3cd84"), shape("M0 0L6 -7L0 -38Z", "#94672f"), turn=45 * i,
              size=.62 if i % 2 else 1) for i in (1, 3, 5, 7, 0, 2, 4, 6))
    return picture(96, 96, place(48, 48, line(oval(0, 0, 43) + oval(0, 0, 28), BRASS, 1), points, opacity=.5))


def mask():
    """Opaque where a click is not meant for the scene."""
    inside = box(EDGE, EDGE, 1024 - 2 * EDGE, TOP - EDGE)
    return picture(1024, 768, shape(box(0, 0, 1024, 768) + inside, "#000", fill_rule="evenodd"),
                   shape(box(*FLASK), "#000"), shape(oval(*middle(SPHERE), SPHERE[2] / 2), "#000"))


WIDE = SLIDING[2:]
files = {
    "band.png": band(),
    "edge_top.png": edge(1024, EDGE, (EDGE - 3, EDGE - 3, 1030 - 2 * EDGE, 2), "wood"),
    "edge_left.png": edge(EDGE, TOP - EDGE, (EDGE - 3, 0, 2, TOP), "upright"),
    "edge_right.png": edge(EDGE, TOP - EDGE, (1, 0, 2, TOP), "upright"),
    "corner_left.png": fitting(False),
    "corner_right.png": fitting(True),
    "mask.png": mask(),
    "panel.png": panel(),
    "nameplate.png": nameplate(),
    "compass.png": compass(),
    "tab_normal.png": tab_picture(("#2a1c2a", "#4f3338", "#33232f"), "#8f6b3e", 2),
    "tab_hover.png": tab_picture(WOODS["normal"], "#d0a052", 2),
    "tab_down.png": tab_picture(WOODS["normal"], GOLD, 0),
    **state_pictures("small", *MENU[2:], plain(*MENU[2:])),
    **state_pictures("wide", *WIDE, plain(*WIDE)),
    "skip_empty.png": picture(*WIDE, plate(*WIDE, ("#1a1526", "#2b2740", "#1d1a30"), "#8f6b3e", .1)),
    "skip_charge.png": picture(WIDE[0] - 10, WIDE[1] - 10, solid(box(0, 0, WIDE[0] - 10, WIDE[1] - 10, 5), "#8a5645", "fall")),
    **state_pictures("up", 34, 34, arrow(0)),
    **state_pictures("down", 34, 34, arrow(180)),
    **state_pictures("book", *BOOK[2:], lambda state: book(state == "pressed", state != "normal")),
    "book_hover.png": book_strip(12),
}
