"""The minigames menu: eight picture cards on a wall. Each is dark until its level of the story is completed."""
from pieces.deck import back, face
from pieces.fittings import *
from pieces.harbour import lantern
from pieces.market import bunting, crab, fish
from pieces.menus import *
from pieces.things import *

WIDTH, HEIGHT, VIEW = 222, 250, (13, 13, 196, 150)
menu = SceneLayers("interface", "minigames_menu")


def stands(x, y, thing, size=1, turn=0):
    return place(x, y, thing, size=size, turn=turn, filter="url(#low)")


def panes():
    colours = chance(5).sample(("#c2474a", "#e8bc52", "#4f9496", "#4a68b8", "#8a58a8", "#e08050") * 2, 11)
    squares = [(x, y) for y in (-57, -19, 19) for x in (-76, -38, 0, 38)]
    glass = [solid(box(0, 0, 38, 38), colour, "ball") + line(box(0, 0, 38, 38) + "M0 38A38 38 0 0 1 38 0", "#20182c", 2.6) for colour in colours]
    return "".join(place(x, y, pane) for (x, y), pane in zip(squares, glass[:-1])) + stands(46, 14, glass[-1], turn=16)


def shadows():
    flat = '<filter id="flat" color-interpolation-filters="sRGB"><feColorMatrix values="0 0 0 0 .14  0 0 0 0 .13  0 0 0 0 .26  0 0 0 1 0"/></filter>'
    return flat + group(place(-44, 52, teapot(), size=1.15), place(52, 52, chess_knight(), size=1.3), place(-6, -22, butterfly()), filter="url(#flat)")


def lens():
    glass = oval(-10, -8, 50)
    return (clipped(glass, shape(glass, "#9fc0e8"), place(-10, 40, owl(), size=1.3), shape(glass, "url(#ball)"))
            + rod("M28 30L66 64", OAK, 12) + rod(glass, BRASS, 7))


# The level, its picture around (0, 0) and the colour behind that, what is played, and the level that opens it.
ENTRIES = (
    ("Shadows on the Chart", shadows(), "#e0bc84", "Find things by their shape", "Chart Room", "the Chart Room"),
    ("Market Day", stands(-40, 56, pumpkin(), 1.3) + stands(46, 54, cheese(), 1.2) + stands(10, -32, fish(), 1.7, -10), "#9a5a54",
     "Shop from Cook’s list", "Fish Market", "the Fish Market"),
    ("Low Tide", stands(-54, -32, starfish(), 1.1) + stands(54, -32, scallop(), 1.1, 14) + stands(0, 32, crab(), 1.5), "#3f8088",
     "Match three in a row", "Tide Pools", "the Tide Pools"),
    ("Loose Ends", stands(-30, 44, rope_coil(50)) + stands(58, -20, small_anchor(), 1.3, 12) + stands(-30, -10, hourglass(), .95, -8), "#7a5a62",
     "Answer the riddles", "Ferry Landing", "the Ferry Landing"),
    ("Patience", stands(-82, -34, back(), turn=-14) + stands(-36, -54, face(12, 0)) + stands(16, -52, face(12, 3), turn=14), "#2f6660",
     "Clear the cards in pairs", "Tea House", "the Tea House"),
    ("Tea Leaves", stands(-32, 52, teapot(), 1.6) + stands(58, 54, cup(), 1.3) + line("M56 8q-12 -14 0 -28t0 -30", PAPER, 3, opacity=.6), "#5a3a68",
     "Have your fortune told", "Tea House", "the Tea House"),
    ("Loose Panes", panes(), "#343762", "Put the picture right", "Chapel Window", "the Chapel Window"),
    ("Through the Lens", lens(), "#2c3768", "Search with the lens", "Old Lighthouse", "the Old Lighthouse"))


def card(x, y, state, art, colour, about, opener):
    locked, view = state == "disabled", box(*VIEW, 4)
    _, rim, _, lit = FACES[state]
    shown = clipped(view, solid(view, colour, "fall"), shape(oval(111, 80, 120, 90), "url(#halo)", opacity=.5 + lit / 2), place(111, 88, art),
                    shape(view, "#1b1f3e", opacity=.8) + stands(111, 118, padlock(), 1.2) if locked else "")
    return place(x, y + (state == "pressed"),
                 blur("aura", 5), shape(box(0, 4 - 4 * lit, WIDTH, HEIGHT, 10), GOLD if state == "hover" else "#070b1c", filter="url(#aura)", opacity=.9),
                 plate(WIDTH, HEIGHT, FACES[state][0], rim, 0), shown, line(view, rim, 1.6),
                 shape(box(13, 172, 196, 65, 4), "#a9a3b8" if locked else mix(PAGE, "#fff8e4", lit)),
                 letters(111, 227, 18, f"after {opener}" if locked else about, "#33304f" if locked else ROOF, 0, ITALIC, shadow=False))


def entry(number, level, art, colour, about, check, opener):
    x, y = 38 + number % 4 * 242, 140 + number // 4 * 272
    layers = menu.button(f"card_{number}", (x, y, WIDTH, HEIGHT), lambda state: card(x, y, state, art, colour, about, opener), FACES)
    name = tag("Text", text=f":loc_lvl:{level}", font="fonts/Didivaz15.txt", color="141D3AFF", offset=(0, 67))
    return tag("Minigame", name, minigame_name=level, check_id=check, **layers)


LAMPS = (150, 88), (874, 88)
menu.layer("wall", SCREEN, group(
    shape(box(*SCREEN), NIGHT), planks(-20, -20, 1064, 810, "#6a5a76", 64), bunting((-10, 6), (330, 2), 22), bunting((694, 2), (1034, 6), 22),
    board(-10, 688, 1044, 90, "#5d3d3a"), light("#8f8cbc", *((x, y, 460) for x, y in LAMPS), (512, 400, 560)),
    finish(),
    *(shape(oval(x, y, 120), "url(#glow)", opacity=.8) + line(f"M{x} 0V{y - 34}", IRON, 3)
      + clipped(box(x - 30, 0, 60, y + 19), place(x, y + 142, lantern(), size=1.8)) for x, y in LAMPS),
    letters(512, 74, 58, "Minigames", spacing=2), letters(512, 112, 25, "For the hours when the fleet is in", AMBER, .5, ITALIC)))
entries = "".join(entry(number, *one) for number, one in enumerate(ENTRIES))
files = menu.files(entries, tag("BackBtn", id=200, **plate_button(menu, "back", (412, 704, 200, 48), "Main menu")))
