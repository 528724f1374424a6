"""Tea Leaves: Dame Ilka's table with star globe, cards and crystal, and each of them from close by.

The game has fixed places for most of these pictures; `cut` makes a picture for such a place from a drawing of the screen."""
import pathlib
import runpy

from pieces.deck import *
from pieces.panels import corners, frame, plate
from pieces.portraits.face import canvas
from pieces.searching.tags import tag
from pieces.story import story, tip
from pieces.tea_house import *

FOLDER = "minigames/divination/"
# Name, where it can be clicked, the corner of its lock's picture, and the level that opens it.
PLACES = (("stars", (160, 390, 200, 230), (41, 306), "Tea House"), ("cards", (390, 470, 244, 190), (243, 373), "Ilka's Tiles"),
          ("crystal", (664, 390, 200, 230), (550, 308), "Patience"))
SCROLL, VELVET, OMEN = (222, 8, 580, 104), (290, 12, 460, 664), (293, 90, 454, 250)
CONSTELLATIONS = {
    "OAR": ((70, 190), (150, 160), (235, 125), (290, 70), (385, 50), (365, 125), (235, 125)),
    "GULL": ((60, 130), (135, 60), (205, 100), (228, 170), (255, 98), (325, 55), (398, 120)),
    "KETTLE": ((160, 110), (225, 35), (295, 110), (315, 195), (145, 195), (160, 110), (295, 110), (385, 85))}
FORTUNES = 8


def cut(x, y, width, height, *parts):
    return picture(width, height, place(-x, -y, *parts))


def twinkles(seed, count, width, height):
    rng = chance(seed)
    return "".join(shape(oval(rng.uniform(0, width), rng.uniform(0, height), rng.uniform(.6, 1.6)), PAPER, opacity=rng.uniform(.3, .9))
                   for _ in range(count))


def constellation(points):
    return line(polygon(points)[:-1], GOLD, 1.6, opacity=.7) + "".join(
        place(x, y, shape(oval(0, 0, 24), "url(#halo)"), shape(star(4, 12, 3), "#fff6e0")) for x, y in dict.fromkeys(points))


def foot():
    return solid("M-48 0Q-44 -14 -16 -20L-34 -44H34L16 -20Q44 -14 48 0Q0 12 -48 0Z", BRASS, "round")


def star_globe():
    sky = clipped(oval(0, 0, 66), place(-66, -66, twinkles(3, 50, 132, 132)), place(-72, -40, constellation(CONSTELLATIONS["GULL"]), size=.32))
    return foot() + place(0, -116, ball(0, 0, 66, "#2c3f8a"), sky, rod(oval(0, 0, 76), BRASS, 6),
                          place(0, 0, rod("M-84 0A84 22 0 0 0 84 0", BRASS, 6), turn=-18))


def crystal():
    """Around its middle; 176 across."""
    return (radial("crystal", (0, "#f4e8ff", 1), (.35, "#a890e0", 1), (.8, "#4a4a9a", 1), (1, "#8fa8e8", 1), at=(.5, .6))
            + shape(oval(0, 0, 88), "url(#crystal)") + shape(oval(0, 0, 84), "#fff", filter="url(#mist)", opacity=.55)
            + line("M-62 -28Q-52 -58 -22 -66", "#fff", 7, opacity=.7) + dots("#fff", 4, (-6, -69)))


def card_fan():
    cards = (back(), face(12, 0), back(), face(14, 3), back())
    return "".join(place(0, 0, place(-36, -150, card), turn=(at - 2) * 19, filter="url(#low)") for at, card in enumerate(cards))


def chains(x, y, width, height):
    links = f"M{x + 22} {y + 50}Q{x + width / 2} {y + height - 70} {x + width - 22} {y + 50}"
    return group(shape(links, "none", stroke=SOOT, stroke_width=11, stroke_linecap="round", stroke_dasharray="8 12"),
                 shape(links, "none", stroke=STEEL, stroke_width=7, stroke_linecap="round", stroke_dasharray="8 12"),
                 line(links, TIN, 3), filter="url(#low)")


def scroll(x, y, width, height):
    rolls = "".join(solid(box(at - 11, y - 4, 22, height + 8, 9), "#ecd3a4", "round") for at in (x, x + width))
    return group(shape(box(x, y, width, height), PAPER, filter="url(#paper)"), rolls,
                 letters(x + width / 2, y + 32, 26, "The stars, the cards, or the crystal?", ROOF, style="font-style='italic'", shadow=False),
                 filter="url(#low)")


def charm():
    """A brass hand on the tassel of the left lamp."""
    fingers = "M-9 26V12M-3 26V8M3 26V8M9 26V12"
    return place(21, 44, group(rod(fingers, BRASS, 6), rod("M-10 34L-18 26", BRASS, 6), solid(oval(0, 31, 13, 12), BRASS, "ball"),
                               dots(IVORY, 5, (0, 31)), dots(TEAL, 3, (0, 31))), turn=180)


def velvet(x, y, width, height):
    inside = box(14, 14, width - 28, height - 28)
    return place(x, y, frame(width, height), solid(inside, "#1e2754", "rise"), clipped(inside, place(0, 78, twinkles(8, 70, width, 266))),
                 place(width / 2, 200, line(oval(0, 0, 118) + oval(0, 0, 110), TRIM, 1.4), around(24, line("M0 -110V-118", TRIM, 1.4)), opacity=.22),
                 shape("M160 38a10 10 0 1 0 7 16a9 9 0 0 1 -7 -16Z", GOLD), line(f"M50 70H{width - 50}", TRIM, 1, opacity=.5),
                 corners(width, height, 34))


def header(title):
    return picture(260, 64, plate(260, 64), letters(130, 44, 38, title))


def fortune_card(value, suit):
    return picture(112, 140, place(12, 0, face(value, suit), size=1.3, filter="url(#low)"))


ilka = runpy.run_path(str(pathlib.Path(__file__).parents[1] / "people/ilka.py"))["paint"](0, 0)
CARDS = [(value, suit) for value in (11, 12, 13, 14) for suit in SUITS][::2] + [(7, 1), (9, 3)]
LAID = (place(260, 600, star_globe(), filter="url(#low)"), place(512, 664, card_fan()),
        place(764, 600, foot(), place(0, -104, crystal(), size=.82), filter="url(#low)"))

PICTURES = {
    "room": tea_room(*LAID), "scroll": picture(830, 126, scroll(*SCROLL)), "hand": picture(90, 90, charm()),
    "padlock": picture(70, 90, place(35, 82, padlock(), size=1.7, filter="url(#low)")),
    **{f"locker{at + 1}": cut(*corner, area[0] + area[2] - corner[0], area[1] + area[3] - corner[1], chains(*area))
       for at, (_, area, corner, _) in enumerate(PLACES)},
    "inside": tea_room(place(850, 610, teapot(), size=1.3), place(790, 640, cup(IVORY), size=1.5)),
    "velvet": picture(760, 690, velvet(*VELVET)), "ilka": picture(320, 768, place(16, 168, canvas(ilka))),
    "b_stars": header("The stars"), "b_cards": header("The cards"), "b_magic": header("The crystal"),
    "star_shadow": cut(*OMEN, line("M400 332H500M540 332H640", TRIM, 1.2), place(520, 332, shape(star(4, 7, 2.4), GOLD))),
    "shar": cut(*OMEN, place(516, 324, foot(), size=1.05), place(516, 202, crystal())),
    **{name.lower(): picture(*OMEN[2:], constellation(points)) for name, points in CONSTELLATIONS.items()},
    **{f"card_{at}": fortune_card(*card) for at, card in enumerate(CARDS)},
}


def shown(element, name):
    return tag(element, path=FOLDER + name)


def button(element, x, y):
    return tag(element, tag("path", **{state: f"interface/btn_wide_{state}" for state in ("normal", "hover", "pressed")}), x=x, y=y)


def text_box(element, y, height, colour):
    return tag(element, x=VELVET[0] + 36, y=y, w=VELVET[2] - 72, h=height, font="fonts/Names18.txt", font_color=colour)


ON_SCROLL = dict(textX=SCROLL[0] + 24, textY=SCROLL[1] + 42, textWidth=SCROLL[2] - 48, textHeight=58)
EFFECTS = ("lamps", *(f"over_{name}" for name, *_ in PLACES))

files = {
    **{f"divination/{name}.png": drawing for name, drawing in PICTURES.items()},
    "fortunes.xml": story(
        shown("Room_back", "room"), shown("Room_scroll", "scroll"), shown("Room_hand", "hand"),
        shown("Inside_back", "inside"), shown("Inside_circle", "velvet"), shown("Inside_mirela", "ilka"),
        text_box("PaintingText", 340, 280, "FBE3B4FF"), text_box("DivinationText", 450, 180, "FFC867FF"),
        tag("Effects", *(tag("Effect", path=f"ps/ftroom/{name}.ps") for name in EFFECTS)),
        tag("RealEffects", tag("RealEffect", id=0)), tag("RealEffectsInside_3", tag("RealEffect", id=0)),
        tag("Shakers", *(tag("Shaker", path=FOLDER + "padlock", x=x + width // 2 - 35, y=y + height // 2 - 22, cx=35, cy=10, amp=.04, speed=2, rnd=.3)
                         for _, (x, y, width, height), *_ in PLACES)),
        tag("Locks", tag("Font", font="fonts/Story18.txt", font_color="141D3AFF"), tag("DefaultText", **ON_SCROLL),
            tag("ChangeParticles", path="ps/ftroom/ink.ps", autostop=.4),
            *(tag("Lock", x=x, y=y, width=width, height=height, text=f"FTROOM_PLACE_{name.upper()}", onMouseId=at + 1, level=opener, **ON_SCROLL)
              for at, (name, (x, y, width, height), _, opener) in enumerate(PLACES))),
        button("next_button", 415, 696), button("wallpaper_button", 415, 696), button("mainmenu_button", 796, 710),
        tag("SphereShowParticles", path="ps/ftroom/magic.ps", autostop=.8),
        tag("StarsList", *(tag("StarSet", *(tag("Star", name=f"FTROOM_{name}_{at}") for at in (1, 2)), name=f"FTROOM_{name}", path=FOLDER + name.lower())
                           for name in CONSTELLATIONS), x=361, y=380, w=328, h=70),
        *(tag("Divination", text=f"FTROOM_FORTUNE_{at + 1}") for at in range(FORTUNES)),
        *(tag("card", face=f"{FOLDER}card_{at}") for at in range(len(CARDS))),
        cast={}, events={f"FTRoomLock{at + 1}": [tip(f"FTROOM_LOCKED_{name.upper()}", area, "above")] for at, (name, area, *_) in enumerate(PLACES)}),
}
