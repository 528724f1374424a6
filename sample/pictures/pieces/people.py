"""The people of the story, 100 high, with their feet at (0, 0)."""
from pieces.look import *
from pieces.oilskin import EDGING, FOLD, GLOSS, OILSKIN


def mirela():
    """Mirela from behind, a chart under her arm and a hand lantern before her feet."""
    coat, shade = "#c58a3f", "#7c5236"
    outline = ("M-9 -79C-5 -82 5 -82 9 -79C12 -76 11 -62 9.5 -52C12 -38 16 -24 18 -12"
               "C8 -8 -8 -8 -18 -12C-16 -24 -12 -38 -9.5 -52C-11 -62 -12 -76 -9 -79Z")
    plait = "".join(
        solid(oval(.6 * (-1)**link, -85 + link * 4.4, 2.9 - link * .13, 2.9), "#33222c", "ball") for link in range(8))
    return group(shape(oval(2, 0, 24, 4), "url(#shadow)"),
                 solid(box(-7, -12, 6, 12, 2), "#2c2230", "round"),
                 solid(box(1, -12, 6, 12, 2), "#2c2230", "round"),
                 line("M-10 -73C-15 -66 -17 -58 -11 -53", shade, 6.5),
                 solid(outline, coat, "round"),
                 line("M0 -50V-11M-6 -46C-8 -34 -9 -24 -11 -12M6 -46C8 -34 9 -24 11 -12", shade, 1, opacity=.6),
                 solid(box(-10, -54, 20, 3.6, 1), "#54332f", "round"),
                 line("M10 -74C15 -66 16 -56 16 -47", mix(coat, shade, .4), 6),
                 shape(oval(16, -44, 2.6), "#d99a78"),
                 place(-14, -56, solid(box(-4, -14, 7, 30, 2), PAPER, "round"), line("M-4 2h7", ROOF, 1.6), turn=62),
                 solid("M-8 -80C-4 -76 4 -76 8 -80C6 -85 -6 -85 -8 -80Z", "#7d3a3f", "round"),
                 solid(oval(0, -91, 7.6, 8.6), "#3a2630", "ball"),
                 plait,
                 solid("M-2 -52L0 -56L2.5 -52L1 -46Z", "#b4484a"),
                 place(16, -42, hand_lantern(), size=.2))


def hand_lantern(lit=True):
    """A brass lantern that hangs from its ring at (0, 0), 100 high."""
    return group(line("M-17 32C-20 6 20 6 17 32", BRASS, 4),
                 solid(oval(0, 8, 6), BRASS, "ball"),
                 shape(box(-17, 42, 34, 44, 5), "url(#flame)" if lit else "#27305a"),
                 solid("M-24 43L-12 28H12L24 43Z", BRASS, "round"),
                 solid(box(-23, 84, 46, 12, 3), BRASS, "round"),
                 line("M-17 44V84M17 44V84M-6 44V84M6 44V84", "#6e4a2c", 2.6))


def quillan():
    """Quillan, the white dog with one black ear and a red scarf, sits and looks up to the left; 55 high."""
    white = "#efe6e2"
    return group(
        shape(oval(4, 0, 24, 3.5), "url(#shadow)"),
        solid("M13 -2C24 0 30 -8 28 -17C25 -10 20 -8 13 -9Z", white),
        solid("M-3 -37C4 -41 10 -32 14 -22C19 -12 20 0 12 0H-8C-9 -2 -7 -4 -3 -4L-2.5 -17C-7 -24 -7 -31 -3 -37Z",
              white,
              "round"),
        line("M5 -1C2 -7 5 -14 11 -15M1 -2V-15", "#9a8fa3", 1, opacity=.7),
        solid("M6 -46C5 -54 -3 -56 -8 -52C-12 -51 -17 -52 -18 -49C-18 -45 -13 -43 -9 -41C-5 -37 3 -37 6 -46Z",
              white,
              "fall"),
        shape("M0 -54C5 -57 10 -50 9 -41C5 -39 1 -43 0 -48Z", "#221d30"),
        shape(oval(-17.5, -49.5, 1.7), "#221d30"),
        shape(oval(-8, -48, 1.1), "#221d30"),
        solid("M-7 -39C-2 -35 4 -36 8 -41L9 -36C4 -30 -4 -30 -8 -34Z", "#b8434a", "round"),
        solid("M5 -35L14 -27L7 -26Z", "#a23a45"))


def oswin():
    """Oswin the ferryman from the side, facing right; to the waist, 60 high. His arm lies over what he holds."""
    skin = "#dfa17e"
    beard = "M-4 -46C-3 -42 1 -40 5 -41C9 -42 12 -40 11.5 -36C11 -29 8 -24 4.5 -20C3 -23 1 -22 0 -25C-4 -30 -6 -38 -4 -46Z"
    return group(solid("M-15 -6C-17 -26 -12 -38 -2 -39C9 -38 13 -26 13 -6Z", OILSKIN, "side"),
                 solid("M-8 -41L-13 -31L-4 -25L6 -27Z", EDGING, "fall"),
                 solid("M-5 -52H8C9 -50 8.6 -48.6 9 -47.4C11 -46 13.4 -43.4 12.6 -41.8C11.6 -40.6 9.4 -41 8.4 -41L2 -36H-5Z", skin, "side"),
                 shape(oval(10.6, -42.8, 2, 1.7), "#d9695c", opacity=.5),
                 shape("M-6 -51H-2.6C-4 -46 -3 -42 -2 -36L-6 -35C-8 -39 -8 -46 -6 -51Z", "#b9b5c6"),
                 shape(oval(-2.2, -44.5, 1.7, 2.5), mix(skin, ROOF, .25)),
                 shape(beard, "#d8d5dc"),
                 line("M0 -39C0 -33 1 -29 3 -25M4 -37C4 -32 4 -28 5 -24M8 -37C8 -33 8 -30 7 -27", "#8d89a4", .7),
                 line("M4.5 -39.6Q9 -36.8 12 -39.6", "#f4f1ee", 2.2),
                 shape(oval(6.6, -46, 1, 1.2), INK),
                 line("M4.6 -48.4L8.4 -48.2", "#f4f1ee", 1.3),
                 solid("M-8 -51C-9 -59 -3 -62 2 -62C8 -62 11 -58 10.5 -51Z", OILSKIN, "side"),
                 line("M-8 -52.4Q1 -54.6 10.4 -52.4", FOLD, 1.6, opacity=.6),
                 solid("M-15 -43C-14 -49 -7 -52.4 2 -52.4C9 -52.4 15 -51 18 -47.6C12 -49.4 6 -49.6 1 -49.4C-5 -49 -8 -46 -9 -42.6Q-12 -41.6 -15 -43Z",
                       EDGING, "fall"))


def oswin_arm():
    """His near arm, whose hand closes round something at (15, -17)."""
    sleeve = "M-6 -32C-9 -26 -9 -20 -4 -17.6C1 -16 7 -16.6 11 -17"
    return group(lines(sleeve, (mix(OILSKIN, FOLD, .7), 8), (mix(OILSKIN, EDGING, .5), 6.6)), line("M-7.4 -30C-9.4 -25 -9 -21.6 -5.6 -19.6", GLOSS, .9, opacity=.6),
                 line("M11.6 -19.6V-14.6", mix(EDGING, GLOSS, .3), 1.8), shape(oval(15, -17, 3, 3.2), "#b87a60"), shape(oval(14.8, -17.3, 2.6, 2.8), "#dfa17e"))
