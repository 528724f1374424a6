"""Dame Ilka's reading: the four cards on velvet, and beside them a page that says what they mean."""
from pieces.searching.tags import tag
from pieces.tea_house import *
from pieces.panels import *

FOLDER = "pellan2/div_results/"
SHEET, VELVET, BUTTON = (72, 56, 880, 656), (28, 28, 270, 600), (578, 640)
TITLES = {"2x2": "Four Corners", "fairway": "The Fairway", "mahjong": "House of Cards"}
SLOTS = (((200, 176), -9, "BEHIND"), ((270, 314), 7, "BESIDE"), ((200, 452), -5, "AHEAD"), ((270, 590), 10, "AT_LAST"))
ROOF_RED, NIGHT_BLUE = "8A2F3FFF", "141D3AFF"


def sheet():
    spots = [(x - SHEET[0], y - SHEET[1]) for (x, y), _, _ in SLOTS]
    rng = chance(5)
    stars = "".join(place(rng.uniform(46, 280), rng.uniform(46, 610), shape(star(4, 6, 1.8), TRIM, opacity=.6), size=rng.uniform(.5, 1.2))
                    for _ in range(46))
    velvet = (shape(box(*VELVET, 8), "#552840") + stars + clipped(box(*VELVET, 8), *(shape(oval(x, y, 125), "url(#halo)") for x, y in spots))
              + line(curve(spots), TRIM, 2, stroke_dasharray="2 8") + line(box(*VELVET, 8), BRASS, 3))
    rule = line("M340 92H566M596 92H822", WOOD, 1.4) + place(581, 92, shape(star(4, 9, 3), WOOD))
    return picture(*SHEET[2:], frame(*SHEET[2:]), velvet, rule, corners(*SHEET[2:], 30))


def layer(name, path, x, y, **more):
    return tag("Layer", name=name, path=FOLDER + path, x=x, y=y, **more)


def title(kind, level):
    return tag("LayerText", layer=f"title_{kind}", text=f":loc_lvl:{level}", font="fonts/Plain24.txt", color=ROOF_RED, offset=(0, 0))


LOOKS = {"layer": "normal", "hover": "hover", "pressed": "pressed"}
layers = (layer("sheet", "sheet", *SHEET[:2]), *(layer(f"title_{kind}", "title", 403, 94) for kind in TITLES),
          *(tag("Layer", name=look, path=f"interface/btn_{look}", x=BUTTON[0], y=BUTTON[1]) for look in LOOKS.values()))
results = tag("Results",
              tag("Header", font="fonts/Story18.txt", color=ROOF_RED, align=-1, interval=52),
              tag("Text", font="fonts/Didivaz16.txt", smallfont="fonts/timerFont.txt", color=NIGHT_BLUE, align=-1),
              tag("Button", tag("Text", text="READING_THANKS", font="fonts/Names18.txt", color="FBE3B4FF", offset=(0, 0)), id=105, **LOOKS),
              *(tag("Cards", pos=at, angle=angle, header=f"READING_{header}") for at, angle, header in SLOTS),
              *(tag("DivSpec", type=kind, layers=f"title_{kind}") for kind in TITLES),
              time=.5, after="sheet", rect=(412, 172, 490, 456), format="READING_%d_%d", **{"from": (412, 260, 200, 150)})

files = {"div_results/sheet.png": sheet(), "div_results/title.png": picture(500, 48), "div_results.xml": "".join(layers),
         "div_results_meta.xml": results + "".join(title(*one) for one in TITLES.items())}
