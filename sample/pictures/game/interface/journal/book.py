"""The journal, Mirela's book of charts: its cover and pages, the leaf that turns, its buttons and the loading sign."""
from pieces import band
from pieces.charts import *
from pieces.panels import corners, plate
from pieces.searching.tags import sounds, tag

FOLDER = "interface/journal/"
COVER = (24, 12, 976, 684)
SPINE, TOP, LEAF_WIDTH, LEAF_HEIGHT = 512, 34, 456, 638
TEXT_WIDTH, TEXT_HEIGHT, TEXT_TOP = 376, 566, 52
TEXT_LEFTS = (SPINE - LEAF_WIDTH + 40, SPINE + 40)
FOOT = 624  # of the pages, where their numbers and arrows stand
SIGN, CLOCK = (392, 706, 240, 52), (40, 712, 250, 40)
LEAVES, NEEDLES = 8, 16
LEATHER = "#2c3a66"

files, layers = {}, []


def layer(name, area, *parts, children="", **attributes):
    """Its parts are drawn from the corner of the area."""
    files[name + ".png"] = picture(*area[2:], *parts)
    layers.append(tag("Layer", children, name=name, path=FOLDER + name, **band.at(area), **attributes))


def on_screen(name, area, *parts, **attributes):
    layer(name, area, place(-area[0], -area[1], *parts), transparent=True, **attributes)


def leaf(reach, lift=0):
    """Extends this far to the right of the spine; a lifted edge is nearer to the eye."""
    edge, bend, bottom = SPINE + reach, SPINE + reach * .3, TOP + LEAF_HEIGHT
    return (f"M{SPINE} {TOP + 8}Q{bend} {TOP - 10 - lift} {edge} {TOP - lift}V{bottom + lift}"
            f"Q{bend} {bottom - 12 + lift} {SPINE} {bottom + 6}Z")


def page(side):
    beneath = "".join(shape(leaf(side * (LEAF_WIDTH + 2.5 * depth), depth * .6), mix(PAGE, "#8a6446", .12 * depth), stroke="#8a6446", stroke_width=.6)
                      for depth in (4, 3, 2, 1))
    x, y = SPINE + side * 330, 500
    rays = "".join(f"M{x} {y}l{800 * math.cos(ray * math.pi / 8)} {800 * math.sin(ray * math.pi / 8)}" for ray in range(16))
    left = min(SPINE, SPINE + side * LEAF_WIDTH)
    return beneath + clipped(
        leaf(side * LEAF_WIDTH), shape(box(left - 10, 0, LEAF_WIDTH + 20, 700), "#f8e4ba", filter="url(#paper)"),
        line(rays + oval(x, y, 70), LINE, .7, opacity=.08), line(leaf(side * LEAF_WIDTH), "#b98a58", 22, opacity=.3, filter="url(#stain)"),
        line(f"M{left + 40} {FOOT}h{TEXT_WIDTH}", LINE, 1, opacity=.35))


def book():
    x, y, width, height = COVER
    gutter = gradient("gutter", (0, "#5a3a34", 0), (.36, "#5a3a34", .12), (.5, "#3a2530", .62), (.64, "#5a3a34", .12), (1, "#5a3a34", 0), across=True)
    ribbon = solid(f"M{SPINE - 5} 16h12V{y + height - 16}l-1 22l-6 -7l-6 7Z", "#a8323a", "side")
    return group(blur("stain", 7), gutter, shape(box(*COVER, 14), LEATHER, filter="url(#stone)"), shape(box(*COVER, 14), "url(#fall)", opacity=.5),
                 line(box(x + 7, y + 7, width - 14, height - 14, 9), BRASS, 1.3, stroke_dasharray="5 5", opacity=.8),
                 place(x, y, corners(width, height, 46)), page(-1), page(1),
                 clipped(leaf(-LEAF_WIDTH), shape(box(SPINE - 60, 0, 120, 700), "url(#gutter)")),
                 clipped(leaf(LEAF_WIDTH), shape(box(SPINE - 60, 0, 120, 700), "url(#gutter)")), ribbon)


def ledge():
    """The book stands on it, and it hides the play frame's own buttons."""
    return shape(box(-10, 680, 1044, 100), "#4a3038", filter="url(#wood)") + shape(box(0, 684, 1024, 84), "url(#rise)") + line("M0 682H1024", "#a87a3e", 4)


def turning_leaf(step):
    angle = math.pi * (step + .5) / LEAVES
    reach = round(LEAF_WIDTH * math.cos(angle))
    near, far = mix(PAGE, "#8a6446", .45 * math.sin(angle)), "#fbeac6"
    shade = gradient("leaf", *((at, colour, 1) for at, colour in enumerate((near, far) if reach > 0 else (far, near))), across=True)
    outline = leaf(reach, 22 * math.sin(angle))
    on_screen(f"leaf_{step}", (min(SPINE, SPINE + reach) - 24, 0, abs(reach) + 48, 712), shade, blur("cast", 7),
              shape(outline, "#3a2530", opacity=.4, filter="url(#cast)"), shape(outline, "url(#leaf)", stroke="#a87a3e", stroke_width=1), visible=False)
    return tag("List", layer=f"leaf_{step}")


def arrow(number, name, x, way, heads):
    """Drawn with the pen at the foot of a page."""
    tips = "".join(f"M{at - 7} -10L{at + 7} 0L{at - 7} 10L{at - 3} 0Z" for at in ((12,), (0, 13))[heads - 1])
    looks = {"layer": (LINE, 1), "hover": ("#b5402f", 1), "pressed": (NIGHT, 1), "disabled": (LINE, .16)}
    for state, (colour, strength) in looks.items():
        drawn = place(26, 20, line("M-19 0H10", colour, 2.4), shape(tips, colour), flip=way < 0, opacity=strength)
        layer(f"{name}_{state}", (x, FOOT + 2, 52, 40), drawn, by_rect=True)
    return tag("Button", id=number, **{state: f"{name}_{state}" for state in looks}, sound_pressed="turn_page")


def close_button():
    """It has no disabled look, since it is still disabled while it slides in, and has to look normal then."""
    looks = {"but_menu_01": {}, "but_menu_02": dict(wood=("#2a1c2a", "#96604a", "#6b4540"), rim=GOLD), "but_menu_03": dict(shine=0)}
    for name, look in looks.items():
        layer(name, SIGN, plate(*SIGN[2:], **look), ball(18, 26, 3.4, BRASS), ball(SIGN[2] - 18, 26, 3.4, BRASS))
    caption = tag("Text", font="fonts/Button24.txt", text="JOURNAL_CLOSE", color=band.ON_WOOD, color_o="FFF3D2FF", with_layer=True)
    return tag("Button", caption, id=300, **dict(zip(("layer", "hover", "pressed"), looks)))


def compass(step):
    needle = shape("M0 -14L4 0H-4Z", "#b5402f") + shape("M0 14L4 0H-4Z", LEATHER)
    marks = "".join(place(0, 0, line("M0 -16v3", LINE, 1), turn=turn) for turn in range(0, 360, 45))
    return place(22, 22, shape(oval(0, 0, 18), PAGE), marks, band.brass_ring(0, 0, 18, 3), place(0, 0, needle, turn=360 * step / NEEDLES), ball(0, 0, 2.2, BRASS))


def loading_sign():
    layer("loading_box", SIGN, plate(*SIGN[2:], wood=("#10162e", "#2c3a66", "#1d2750"), shine=.12), transparent=True)
    files.update({f"needle_{step}.png": picture(44, 44, compass(step)) for step in range(1, NEEDLES)})
    frames = "".join(tag("Image", path=f"{FOLDER}needle_{step}") for step in range(1, NEEDLES))
    layer("loading_anim", (SIGN[0] + 10, SIGN[1] + 4, 44, 44), compass(0), children=frames, fps=24, transparent=True)
    return tag("LayerText", layer="loading_box", font=band.TEXT_FONT, text="JOURNAL_LOADING", color=band.ON_WOOD, offset=(22, 0), with_layer=True)


def clock():
    layer("game_time_box", CLOCK, shape(box(0, 0, *CLOCK[2:], 10), NIGHT, opacity=.75), line(box(1, 1, CLOCK[2] - 2, CLOCK[3] - 2, 9), BRASS, 1, opacity=.6),
          transparent=True)
    return tag("LayerText", layer="game_time_box", font=band.SMALL_FONT, text="JOURNAL_TIME", color=band.ON_WOOD)


on_screen("book", (0, 12, 1024, 756), ledge(), book())
left, right = TEXT_LEFTS[0] - 6, TEXT_LEFTS[1] + TEXT_WIDTH - 46
arrows = each(arrow, (303, "first", left, -1, 2), (301, "back", left + 60, -1, 1), (302, "next", right - 60, 1, 1), (304, "last", right, 1, 2))
number_boxes = {side: (x + TEXT_WIDTH // 2 - 30, FOOT + 2, 60, 40) for side, x in zip(("left", "right"), TEXT_LEFTS)}
layout = tag("Layout",
             tag("Numbers", **number_boxes, color="5B3B45FF"),
             *map(turning_leaf, range(LEAVES)),
             tag("Appearing", **{"from": band.BOOK}, time=.5, load_time=1, anim_time=.4),
             after="book", left_page=(TEXT_LEFTS[0], TEXT_TOP), right_page=(TEXT_LEFTS[1], TEXT_TOP), width=TEXT_WIDTH, height=TEXT_HEIGHT,
             switch_time=.55, list_time=.5, font=band.SMALL_FONT)
files["book_meta.xml"] = sounds("open_journal", "turn_page") + arrows + loading_sign() + close_button() + clock() + layout
files["book.xml"] = "".join(layers)
