"""The ferry landing, where Oswin plays for coins on a board that hangs between two mooring posts."""
from pieces import band
from pieces.boats import hull
from pieces.chapter import journal_scripts
from pieces.harbour import *
from pieces.panels import corners, plate
from pieces.searching.tags import sounds
from pieces.shore import *
from pieces.story import characters, story, tip

FOLDER = "minigames/ferry_landing"
HORIZON, DECK, SIZE = 330, 520, 56
FIELD = Field(280, 128, 8, 8, 58)
ELEMENTS = {"1": scallop, "2": crab, "3": sea_glass, "4": mussel, "5": urchin, "6": coin}
COINS, PITCH = 6, 35
PURSES = {"left": (272, 58, 232, 50), "right": (520, 58, 232, 50)}
COLOURS = {"left": "#c9903a", "right": "#4a6fb0"}  # of Mirela's coat and of Oswin's
LAMPS = [(150, 120), (874, 120)]


def slot(side, number):
    """Each purse fills towards the middle."""
    x, y, width, height = PURSES[side]
    inward = 28 + PITCH * number
    return x + (inward if side == "left" else width - inward), y + height // 2


def purse(side):
    x, y, width, height = PURSES[side]
    colour = COLOURS[side]
    return (place(x, y, plate(width, height, ("#2a1c2a", colour, dark(colour)), shine=.15))
            + "".join(solid(oval(*slot(side, number), 15), "#241c30", "rise") for number in range(COINS)))


def deck():
    rng = chance(5)
    edges = [DECK, DECK + 14, DECK + 32, DECK + 55, DECK + 84, DECK + 120, 768]
    return group(shape(box(-10, DECK, 1044, 260), "#1c1626"),
                 *(shape(box(-10, top, 1044, bottom - top - 2), rng.choice(("#6b4a48", "#5e4245", "#74514a"))) for top, bottom in zip(edges, edges[1:])),
                 filter="url(#wood)")


def gallows(post, lamp):
    """A mooring post with an arm for a lantern."""
    x, y = lamp
    return (group(solid(box(post - 13, 34, 26, 590, 5), "#6b4a44", "round"), filter="url(#upright)")
            + rod(f"M{post} 62H{x - (post - x) / 8}M{post} 112L{(post + x) / 2} 64", "#6b4a44", 9) + line(f"M{x} 62V{y - 30}", IRON, 2.5)
            + "".join(rope(f"M{post - 14} {down}q14 6 28 0", 6) for down in (548, 555, 562)))


def hanging(x, y):
    return clipped(box(x - 40, y - 50, 80, 74), place(x, y + 165, lantern(), size=2.1)) + glow(x, y, 150, .9)


def landing():
    x, y, width, height = FIELD.rect
    land = (hills(HORIZON, 90, "#6b5a80", 7) + hills(HORIZON, 44, "#524c78", 2) + town(-40, 250, HORIZON, .8, rise=50)
            + place(960, HORIZON, lighthouse(110)))
    return scene(sky(HORIZON, 4), land, sea(HORIZON, land), mist(HORIZON - 50, 120), afloat(900, 470, hull(120, 17, "#4a3a50"), 1.7),
                 afloat(110, 420, hull(90, 14, "#35406e")), deck(), gallows(256, LAMPS[0]), gallows(768, LAMPS[1]),
                 rod(f"M256 83H768", "#6b4a44", 12),
                 group(place(x - 13, y - 13, plate(width + 26, height + 26, shine=0), corners(width + 26, height + 26, 18)), filter="url(#high)"),
                 shape(box(*FIELD.rect, 5), "#1c3048", filter="url(#paper)"), FIELD.squares("#a9d6e0", .08), *map(purse, PURSES),
                 lights=each(hanging, *LAMPS))


def layer(name, picture_name, x, y):
    return tag("Layer", name=name, path=f"{FOLDER}/{picture_name}", x=x, y=y)


won = [layer(f"{side}_{number}", "won", *(at - 18 for at in slot(side, number))) for side in PURSES for number in range(COINS)]
both_purses = (272, 58, 480, 50)
tips = [tip("TIP_DUEL_TURNS", FIELD.rect, "below"), tip("TIP_DUEL_COINS", PURSES["left"], "below"), tip("TIP_DUEL_AGAIN", both_purses, "below")]

files = {
    "ferry_landing/landing.png": landing(),
    "ferry_landing/won.png": picture(36, 36, place(18, 18, coin(), size=.56)),
    "ferry_landing/selection.png": selection_picture(FIELD.cell),
    **element_pictures("ferry_landing", ELEMENTS, SIZE),
    "ferry_landing.xml": layer("landing", "landing", 0, 0) + "".join(won),
    "ferry_landing_meta.xml": "".join((
        tag("Goal", id="GOAL_DUEL"), tag("Ambient", name="boat"), tag("Recharge", skip=180, hint=15), journal_scripts("ferry_landing"),
        sounds("swap", "match3", "match4", "match_coins"),
        *(tag("Effect", name=f"moths_{x}", after="landing", particles="ps/motes.ps", x=x, y=y) for x, y in LAMPS),
        characters({"Mirela": (-14, 168), "Oswin": (740, 168)}),
        FIELD.tags(FOLDER, ELEMENTS, SIZE, fall_from=FIELD.y - FIELD.cell, weights={"5": .6, "6": 1.35}),
        tag("Remover", type="6", anim_time=.3),
        tag("Progress", *(tag("Item", left=f"left_{number}", right=f"right_{number}") for number in range(COINS)), max=COINS, limit=3),
        tag("Match3", before="left_0", clip=FIELD.rect, fail_dlg="Ferry Landing_LOST"))),
    "ferry_landing_story.xml": story(tutorial=tips, help=tips + [tip("TIP_DUEL_HINT", band.MINIGAME_HINT, "above")], delay=2.5),
}
