"""Mirela's chart room, high above the harbour: lamps on the desk, the evening in the window."""
from pieces.harbour import *
from pieces.room import *

HORIZON = 470
land = hills(HORIZON, 130, "#6b5a80", 4) + town(500, 960, HORIZON, 1.2, rise=70) + place(300, HORIZON, lighthouse(150))
evening = sky(HORIZON) + land + mist(400, 110) + sea(HORIZON, land) + gleam(470, HORIZON, 120, 160)

pane = "M352 372V176A152 152 0 0 1 656 176V372Z"
between_curtains = ("M402 64A152 152 0 0 1 606 64C606 163 644 210 655 258C648 294 638 335 640 372"
                    "H368C370 335 360 294 353 258C364 210 402 163 402 64Z")
window = group(clipped(pane, place(264, 16, evening, size=.47)),
               lines(pane, ("#2a1b28", 24), ("#7d5242", 19)),
               line("M348 372V176A156 156 0 0 1 660 176V372", "#c08a62", 2, opacity=.7),
               lines("M504 24V372M352 176H656M352 274H656M428 44V372M580 44V372", ("#2a1b28", 8), ("#6d4638", 5)),
               solid(box(322, 372, 364, 16, 3), "#9a6a4c", "fall"),
               place(318, 20, curtain(84, 372)),
               place(690, 20, curtain(84, 372), flip=True),
               solid(box(296, 12, 416, 8, 4), BRASS, "fall"))


def drawer_front(x):
    return (shape(box(x, 595, 190, 36, 2), "#7d5442", filter="url(#wood)", stroke="#2a1b28", stroke_width=1.6)
            + ball(x + 95, 613, 5.5, BRASS))


def on_desk(x, y, thing, size=1):
    return place(x, y, thing, size=size, filter="url(#low)")


sheet = group(shape(box(-452, -300, 904, 604), SHEET), filter="url(#high)") + chart()
desk = group(shape(oval(482, 744, 400, 26), "url(#shadow)"),
             solid("M182 600h34l-7 146h-20Z", "#6d463c", "round"),
             solid("M748 600h34l-7 146h-20Z", "#6d463c", "round"),
             shape("M212 478H752L826 574H138Z", "#a8724f", filter="url(#wood)"),
             shape(box(138, 574, 688, 15, 2), "#7a4f41", filter="url(#wood)"),
             shape(box(166, 589, 632, 48), "#5d3d3a", filter="url(#wood)"),
             line("M140 575H824", "#e8b888", 1.6, opacity=.7),
             each(drawer_front, (178, ), (387, ), (596, )),
             group(sheet, transform="matrix(.43 0 -.09 .13 520 528)"),
             on_desk(252, 512, oil_lamp(), 1.15),
             on_desk(312, 500, inkpot()),
             on_desk(214, 560, cup()),
             on_desk(682, 500, lying((0, 78, 13, "#7d3a42"), (6, 66, 11, "#35507c"), (2, 72, 13, "#8a6a3c"))),
             on_desk(722, 463, candle(26), .9),
             on_desk(750, 552, magnifier(), .42),
             on_desk(620, 520, group(dividers(), transform="rotate(62)"), .42))

charts = place(-20, -30, tube(74), turn=-12) + place(2, -30, tube(92), turn=3) + place(
    24, -30, tube(66, "#dcbf92"), turn=14)

svg = scene(planks(-20, -20, 1064, 540, "#5f4d66", 64),
            shape(box(-20, 402, 1064, 98), "#66474a", filter="url(#wood)"),
            solid(box(0, 396, 1024, 9), "#80584c", "fall"),
            window,
            floor(500),
            solid(box(0, 488, 1024, 14), "#4a3238", "fall"),
            place(20, 508, pigeonholes(4, 5, 62), filter="url(#low)"),
            place(84, 176, globe()),
            place(146, 176, books(60, 4, 56)),
            place(240, 176, jar("#4d7a78")),
            place(860, 118, wheel(74), filter="url(#low)"),
            place(744, 150, barometer(), filter="url(#low)"),
            place(776, 520, drawers(226, 186, 5, ajar=1), filter="url(#low)"),
            place(876, 334, model(), size=1.05),
            place(840, 716, rug(230, 46)),
            desk,
            place(930, 690, sea_chest(), size=1.05),
            place(866, 752, quillan(), size=1.7),
            place(76, 736, basket(charts), size=1.25),
            place(974, 532, hand_lantern(), size=.62),
            light("#8887bb", (252, 450, 640), (722, 430, 300), (954, 590, 460), window=between_curtains),
            glow(252, 440, 210, .85),
            glow(722, 422, 90, .8),
            glow(974, 572, 150, .9))
