"""What Mirela writes and paints in the journal: a page for each level of the story. Its title and first line are there
when the level is next; its picture and the rest when it is won, and a sketch at the foot of the page."""
from pieces import boats, charts, deck, harbour, market, people, room, shore, tiles
from pieces.chapel import wall as chapel
from pieces.chapter import CHAPTER, WITHOUT_SCENE
from pieces.letters import *
from pieces.oilskin import torn_corner
from pieces.render import drawn
from pieces.searching.tags import tag
from pieces.things import *

FOLDER = "interface/journal/"
WIDTH, HEIGHT = 360, 236


def at(x, y, thing, size=1, turn=0, **more):
    return place(x, y, thing, size=size, turn=turn, **more)


def laid(x, y, thing, size=1, turn=0):
    return group(at(x, y, thing, size, turn), filter="url(#low)")


def ground(top, colour):
    return solid(box(0, top, WIDTH, HEIGHT - top), colour, "fall")


def indoors(wall, table=None):
    return (at(0, 0, room.planks(0, 0, 2 * WIDTH, 2 * HEIGHT, wall, 90), .5) + glow(180, 120, 220, .4, "halo")
            + (ground(176, table) if table else ""))


def dusk(horizon=140):
    above = gradient("dusk", (0, "#26305c", 1), (.5, "#6b5a80", 1), (.85, EMBER, 1), (1, AMBER, 1))
    ripples = "".join(f"M{(step * 83) % 340} {horizon + 7 + step * 6}h{16 + step * 2}" for step in range(15))
    return (above + shape(box(0, 0, WIDTH, horizon), "url(#dusk)") + ground(horizon, "#44548a") + line(ripples, AMBER, 1.2, opacity=.45))


def breakwater(lit):
    posts = [(318 - 250 * (number / 8)**1.5, 158 + 58 * (number / 8)**1.5, .34 + 1.3 * (number / 8)**2.2) for number in range(9)]
    return shape("M345 152V162L110 236H0V214Z", "#38385c") + "".join(
        at(x, y, harbour.lantern(number < lit), size) + (glow(x, y - 80 * size, 50 * size, .8) if number < lit else "")
        for number, (x, y, size) in enumerate(posts))


def card(x, turn, value, suit):
    return laid(x, 130 + abs(turn), at(-36, -50, deck.face(value, suit)), 1.05, turn)


def tile(x, y, name):
    return laid(x, y, at(-tiles.DEPTH, 0, tiles.side()) + tiles.tile(tiles.THINGS[name]), .8)


def window():
    glass = drawn(picture(chapel.WIDTH, chapel.HEIGHT, chapel.window(), chapel.bars(6, 4)))
    return (shape(box(0, 0, WIDTH, HEIGHT), "#5b5479", filter="url(#stone)") + glow(180, 120, 190, .6)
            + at(73, 44, chapel.opening(0, 0, 56, 30) + glass, .33) + at(36, 212, room.candle(), 1.5) + at(324, 212, room.candle(26), 1.5))


# Title; what she sets out to do; the picture; what came of it. An entry without a picture goes on the page before.
PAGES = {
    "title": (
        "The Book of Charts", "Property of Mirela, chart mender. The paw prints are not mine.",
        shape(box(0, 0, WIDTH, HEIGHT), charts.SHEET) + at(180, 118, charts.chart(), .42) + ball(215, 135, 3.4, AMBER) + laid(280, 214, people.quillan(), 1.9),
        "Valdoran and its breakwater, forty-first edition. With nine lanterns, which lead the ships home."),
    "intro": (
        "Eight Lanterns", "To be read by anybody who finds me on the breakwater in the dark.",
        dusk() + breakwater(8),
        "Tonight I count eight. The mist is rising, and the fleet is still out."),
    "chart_room": (
        "The Chart Room", "First my things, and the plan of the lantern. I put it somewhere safe.",
        indoors("#6d4b5a", "#8a5a3c") + laid(178, 116, plan(), 2.1, -5) + at(60, 194, room.oil_lamp(), 1.3) + glow(60, 112, 80, .7)
        + laid(288, 196, key(), 1.3, -18) + laid(304, 174, room.inkpot(), 1.2),
        "Glass, cap, wick, oil and flame. It all lifts out, if one knows how, and somebody did. Quillan votes for the fish market."),
    "fish_market": (
        "The Fish Market", "Nothing happens in this town without Tobbe seeing half of it.",
        indoors("#4f5a80", "#7d5a48") + at(180, 0, market.awning(380, 44, RED)) + laid(96, 204, market.crate(), 1.4)
        + laid(96, 130, market.fish(), 1.7, -6) + laid(262, 170, lobster(), 1.5, -12) + laid(190, 212, egg(), 1.1, 20),
        "We found his shopping, though the eggs will never be the same. He saw a light go down to the rocks, with somebody under it."),
    "tide_pools": (
        "The Tide Pools", "Down to the rocks, then, and in quite the wrong shoes for it.",
        shape(box(0, 0, WIDTH, HEIGHT), "#5b5479", filter="url(#stone)") + solid(oval(180, 128, 150, 82), "#3f8496", "rise", filter="url(#rough)")
        + laid(96, 122, starfish(), 1.6, 14) + laid(254, 150, market.crab(), 1.5) + laid(190, 84, scallop(), 1.2, 20)
        + laid(164, 178, torn_corner(), .4, -8),
        "The lantern’s glass, in three pieces, and its brass. They fit. Quillan fished out a scrap of blue oilskin, with tar on it."),
    "rope_loft": (
        "The Rope Loft", "Tar means the ropemaker, who keeps two of everything.",
        indoors("#7a5648", "#5d3d3a") + laid(280, 6, pulley(), 1.9) + laid(110, 200, room.rope_coil(56), 1.2)
        + laid(130, 62, oar(190), 1.1) + line("M30 100H160q20 -10 70 -8v16q-50 2 -70 -8", PAPER, 1.6, stroke_dasharray="4 6"),
        "All in pairs, but for one oar. The longest line is gone as well. Who steals a flame, and then goes towing?"),
    "rafters": (
        "Under the Rafters", "Up the ladder and into the dark. So much for the whistle.",
        indoors("#33294a") + lines("M-10 130L180 -20L370 130", ("#1c1630", 30), ("#4a3440", 22)) + glow(110, 120, 150, .8)
        + at(100, 50, people.hand_lantern(), 1.3) + laid(232, 146, message(), 2, 7),
        "A note: “Boat adrift, back soon.” No name, and not a word to spare. Thieves do not, as a rule, leave notes."),
    "tea_house": (
        "The Tea House", "Dame Ilka knows every hand in town, and most of the palms.",
        indoors("#4f6a5c") + ground(150, "#7a3d4a") + each(card, (66, -16, 13, 0), (116, -6, 9, 1), (166, 4, 12, 2), (214, 14, 14, 3))
        + laid(300, 210, teapot(), 1.3),
        "The cards show a borrower, and a worried one. Where he went is a second question, and those have a price."),
    "tiles": (
        "Ilka’s Tiles", "The price is a game of tiles. I am told nobody plays her twice.",
        shape(box(0, 0, WIDTH, HEIGHT), "#34508a", filter="url(#paper)") + glow(180, 110, 200, .4, "halo")
        + each(tile, (64, 34, "starfish"), (124, 34, "lantern"), (184, 34, "scallop"), (244, 34, "anchor"),
               (94, 122, "anchor"), (154, 122, "scallop"), (228, 130, "starfish")),
        "I won, or was allowed to. She sends us to the chapel. It was not the tiles that told her: she has a window."),
    "chapel_window": (
        "The Chapel Window", "What did he come to see? The panes have been washed, alas.",
        window(),
        "Put right, it is a chart: the old way to the lighthouse, by ferry. And the ferryman, says Tobbe now, has torn his blue oilskin."),
    "ferry_landing": (
        "The Ferry Landing", "Oswin says ten words a day. I mean to have all of them.",
        dusk(120) + at(220, 150, boats.ferry(), 1.7) + ground(186, "#6d463c") + laid(70, 206, market.bollard(), 1.6)
        + each(lambda x, y: laid(x, y, shore.coin(), .5), (170, 204), (204, 208), (238, 204)),
        "Beaten at coins, he owned up. His old boat slipped her rope, and no other flame gets through that mist. He might have asked."),
    "boat": (
        "Oswin’s Boat", "He rows, I rummage. Forty years of nets lie in the way.",
        indoors("#4a5578", "#6d463c") + at(10, 10, market.net(340, 110)) + laid(110, 200, oil_can(), 2) + laid(264, 190, lantern_cap(), 1.9)
        + laid(186, 200, wick(), 1.1, -10),
        "Oil, wick and the lantern’s cap. Also a sandwich of historical interest, which Quillan has taken into his care."),
    "lighthouse": (
        "The Old Lighthouse", "The flame is close, and I can hear the fleet’s bells.",
        dusk(160) + shape("M120 44L360 0V96Z", GOLD, opacity=.25) + solid("M30 196Q50 160 110 164Q170 160 196 196Z", "#38385c", "fall")
        + at(114, 172, harbour.lighthouse(116, "#b9aec8")) + glow(114, 48, 60) + at(262, 200, boats.hull(110, 26, RED)),
        "The boat is found without a scratch, and the flame is ours again. Oswin said thank you. I have noted the date."),
    "ending": (
        "Nine Lanterns", "Put ashore first. Somebody must catch the rope.",
        dusk() + each(lambda x, y, size: at(x, y, boats.smack(), size), (34, 150, .26), (166, 143, .14), (286, 218, .3)) + breakwater(9),
        "It caught at the first try. The fleet came in one behind the other, and I counted them twice. All home."),
    "afterword": (
        "Corrections", None, None,
        "To the chart, forty-first edition: none. There are nine lanterns, as I have always said. The dog has had his supper."),
}

SKETCH_TOP, SKETCH_HEIGHT = 488, 82  # at the foot of a page, well below the longest text
PALM = line("M-11 -26L-17 -50M-4 -30L-6 -60M4 -30L6 -61M11 -26L17 -52M8 -8L28 -28", PAPER, 9) + shape(oval(0, -17, 15, 18), PAPER)
SANDWICH = shape("M-40 -22Q-46 -46 -24 -46H12Q6 -38 14 -34Q8 -28 16 -22ZM-40 -13H12Q10 -8 18 -3Q16 0 12 0H-34Q-40 0 -40 -13Z", "#d8b48c")
# What each page has there, and strokes of the pen beside it.
SKETCHES = {
    "intro": (at(246, 78, harbour.lantern(False), .74), "M96 24V64M110 22V63M124 25V65M138 23V63M86 56L150 30M170 24V64M184 22V64M198 25V63"),
    "chart_room": (at(110, 44, spectacles(), 1.2, -8) + at(190, 52, pencil(), 1.1, -24) + at(260, 74, ink_bottle(), 1.2), ""),
    "fish_market": (at(130, 44, fishbone(), 1.5, -6) + at(236, 50, egg(), 1.5, 80), "M254 32l6 8l-8 7l10 7l-6 9"),
    "tide_pools": (at(148, 74, boot(), 1.15) + at(216, 74, boot(), 1.15), "M92 78q12 3 26 0M266 79q16 3 32 0M284 71q8 2 18 0M262 60v6M272 48v7"),
    "rope_loft": (line("M62 60q24 -34 48 -8t48 -2t46 -6", SOOT, 5) + at(206, 42, hook(), 1.3, -90), ""),
    "rafters": (at(150, 74, owl(), 1.15) + at(232, 36, bat(), 1.1, -8), ""),
    "tea_house": (at(150, 76, PALM, 1.1) + at(224, 74, room.cup(), 1.5), "M137 51Q150 60 165 47M136 60Q152 58 163 54M147 74Q146 60 157 52M222 34q-7 -7 0 -14t0 -13"),
    "tiles": (at(180, 44, spyglass(), 1.5, -12), ""),
    "chapel_window": (at(160, 76, market.bucket(), 1.1), oval(206, 60, 9) + oval(224, 42, 6) + oval(212, 26, 4) + oval(238, 62, 5)),
    "ferry_landing": (at(150, 74, purse(), 1.3) + at(208, 62, shore.coin(), .46) + at(234, 66, shore.coin(), .46) + at(262, 60, shore.coin(), .46, 30), ""),
    "boat": (at(160, 76, SANDWICH, 1.2) + at(222, 70, charts.paws(), .6), "M112 54q8 8 16 0t16 0t16 0t16 0M192 72h2M198 64h2M201 74h1"),
    "lighthouse": (at(180, 78, bell(), 1.2, 14), "M132 30q-8 14 0 28M120 24q-12 20 0 40M222 26q8 14 0 28M234 20q12 20 0 40"),
}

for level in CHAPTER:
    if level not in PAGES:
        raise SystemExit(f"{level}: this level of the story has no entry in PAGES of interface/journal/text.py")


def sketched(drawing, strokes):
    """In sepia: its edges drawn with the pen, and a thin wash for its shades."""
    ink, as_ink = "#6b4a3d", "0 0 0 0 .42  0 0 0 0 .29  0 0 0 0 .24 "
    pen = f'''<filter id="pen" color-interpolation-filters="sRGB">
<feColorMatrix values="{as_ink} -.25 -.5 -.1 .88 0" result="shades"/>
<feConvolveMatrix order="3" kernelMatrix="-1 -1 -1 -1 8 -1 -1 -1 -1" result="edges"/>
<feColorMatrix in="shades" values="{as_ink} 0 0 0 .55 0" result="wash"/>
<feMorphology in="SourceAlpha" operator="dilate" radius=".8"/><feComposite in2="SourceAlpha" operator="out"/>
<feColorMatrix values="{as_ink} 0 0 0 1 0" result="outline"/>
<feMerge><feMergeNode in="wash"/><feMergeNode in="edges"/><feMergeNode in="outline"/></feMerge></filter>'''
    return picture(WIDTH, SKETCH_HEIGHT, pen, group(drawing, filter="url(#pen)"), line(strokes, ink, 1.7))


def painted(drawing):
    """With the ragged edge that a brush leaves."""
    edge = shape(box(10, 10, WIDTH - 20, HEIGHT - 20, 12), "#fff", filter="url(#brush)")
    return picture(WIDTH, HEIGHT, wobble("brush", ".03 .09", 12), f'<mask id="wash">{edge}</mask>', group(drawing, mask="url(#wash)"))


def written(name):
    """The journal's values at which a page is begun and finished."""
    if name == "title": return 0, 0
    # No scene follows the last level, so what comes after it is written with it.
    won = CHAPTER.index(name) if name in CHAPTER else len(CHAPTER) - 1
    return (max(won - 1, 0) if name in CHAPTER and name not in WITHOUT_SCENE else won), won


def blocks(name, title, intent, drawing, outcome):
    begun, won = written(name)
    return (tag("Block", level=begun, text=title, font="fonts/Heading28.txt", color="7A2F38FF",
                page_break=(drawing is not None and name != "title") or None, interval=8)
            + (tag("Block", level=begun, text=intent, font="fonts/Story18.txt", color="5B3B45FF", interval=16) if intent else "")
            + (tag("Block", level=won, image=f"{FOLDER}{name}_sketch", abs=-1, align=0, offset=(0, SKETCH_TOP)) if name in SKETCHES else "")
            + (tag("Block", level=won, image=FOLDER + name, scale=.7 if name == "ending" else None) if drawing else "")
            + tag("Block", level=won, text=outcome, align=-1))


PAWS = tag("Block", image=FOLDER + "paws", abs=-1, align=1, offset=(24, 462), alpha=150)

files = {name + ".png": painted(page[2]) for name, page in PAGES.items() if page[2]}
files |= {name + "_sketch.png": sketched(*sketch) for name, sketch in SKETCHES.items()}
files["paws.png"] = picture(150, 110, at(16, 94, charts.paws()))
files["text.xml"] = tag("Default", font="fonts/Journal21.txt", color="141D3AFF", interval=14) + PAWS + "".join(
    blocks(name, *page) for name, page in PAGES.items())
