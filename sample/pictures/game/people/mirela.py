"""Mirela, who mends charts."""
from pieces.portraits.face import *
from pieces.portraits.speaker import speaker

SKIN, HAIR, SHINE, COAT, FOLD, SCARF = "#f0bd98", "#432a32", "#a06c60", "#cf9240", "#74442e", "#8e3844"


def coat():
    body = "M122 250C100 268 66 272 54 296C44 340 72 420 78 462C70 510 58 560 54 600H250C246 556 234 506 226 462C234 420 252 350 242 300C232 276 200 268 180 250Z"
    far_arm = "M226 284C250 290 256 322 260 366C264 396 268 420 262 442C256 464 240 486 222 500Z"
    buttons = "".join(ball(x, y, 5.5, "#5a3630") for x, y in ((184, 372), (183, 412), (182, 520), (184, 566)))
    return group(cloth(far_arm, mix(COAT, FOLD, .3), front=262),
                 cloth(body, COAT,
                       shape("M128 256H178L176 350Z", "#f3e2c2"), haze(oval(156, 290, 30, 18), FOLD, .5),
                       haze("M166 340h8L168 600h-8Z", FOLD, .7, 2), line("M174 346L169 600", WARM, 1.2, opacity=.5),
                       strokes(FOLD, .35, (110, 490, 98, 540, 94, 600, 7), (210, 490, 220, 540, 222, 600, 6),
                               (138, 492, 134, 530, 132, 580, 4), (222, 380, 214, 420, 206, 456, 5)),
                       solid("M60 458Q150 474 240 456V480Q150 498 60 482Z", "#55342f", "fall"),
                       line(box(164, 463, 28, 29, 4), "#e9c179", 4), buttons),
                 *(haze(lapel, FOLD, .7, 4) + form(lapel, "#e0a852", haze(oval(105, 270, 22, 30), FOLD, .4, 8)) for lapel in (
                     "M122 246L94 282L116 294L108 308L174 356C160 320 140 290 130 252Z",
                     "M178 246L208 278L198 292L208 304L174 356C180 320 182 284 176 252Z")))


def scarf():
    return group(form("M156 276C146 296 146 314 152 330L166 318L174 326C178 308 174 290 168 276Z", mix(SCARF, LASH, .15)),
                 form("M120 240C140 256 164 256 180 242C188 254 184 272 164 282C138 280 116 266 120 240Z", SCARF,
                      strokes(LASH, .35, (122, 252, 144, 272, 178, 260, 3)), strokes(WARM, .3, (140, 257, 162, 262, 180, 248, 2))),
                 ball(163, 279, 8.5, "#a8454e"))


def chart_arm():
    roll = place(150, 402, form(box(-100, -17, 224, 34, 3), PAPER, shape(box(-128, -17, 252, 34), "url(#fall)"),
                                line("M70 -17q10 9 2 16t8 18M92 -17q8 10 3 18t9 16", "#4a6a94", 1.2, opacity=.7),
                                shape(box(46, -18, 8, 36), SCARF)),
                 shape(oval(124, 0, 7, 17), "#fff3d6"), line("M124 -13c6 4 6 22 0 25c-5 -3 -5 -16 0 -19c3 3 2 10 0 12", "#9a7350", 1.4),
                 turn=-23)
    sleeve = "M66 282C42 292 36 330 32 380C28 420 26 452 46 466C76 478 116 460 148 446L136 404C116 410 100 416 86 418C92 380 98 340 92 308C88 292 78 282 66 282Z"
    return group(haze("M90 320L108 420L226 384L228 400L150 462L84 476Z", FOLD, .5, 8), roll,
                 hand(172, 402, SKIN, turn=-38, size=.92),
                 cloth(sleeve, COAT, haze(oval(78, 340, 9, 44), WARM, .4, 8), haze(oval(90, 474, 70, 14), FOLD, .7, 8),
                       strokes(FOLD, .5, (88, 418, 68, 420, 52, 434, 4), (86, 412, 70, 400, 54, 402, 3),
                               (94, 420, 82, 434, 78, 452, 2.5)), back=28),
                 solid("M122 405L140 399Q154 420 154 446L134 455Q134 428 122 405Z", "#e0a852", "fall"))


def plait():
    def link(number):
        x, y = 100 - 3.2 * number + .42 * number**2, 204 + number * 15.5
        way = (-1)**number
        return place(x + way * 5, y, form(oval(0, 0, 10.5, 17), HAIR, haze(oval(-8, 4, 4, 16), "#150d18", .8, 2),
                                           strokes(SHINE, .8, (2, -12, 7, -2, 3, 10, 1.6), (-2, -10, 2, 0, -1, 9, .8))),
                     turn=way * 30, size=1.1 - number * .03)

    return group(form("M103 342C92 358 98 378 108 390C110 380 116 378 120 382C122 366 118 352 112 342Z", HAIR,
                      strokes(SHINE, .7, (108, 350, 104, 366, 109, 380, 1.4))),
                 *map(link, reversed(range(9))), solid(box(97, 338, 19, 9, 4), "#c04a50", "fall"))


def face(gape, shut):
    outline = "M96 130C96 88 124 72 156 72C190 72 208 98 208 130C208 142 206 148 208 160C212 186 194 214 176 226C166 232 146 228 126 214C106 200 96 170 96 130Z"
    fringe = "M174 84C164 112 134 132 108 138C106 150 106 160 104 168C98 150 92 148 88 156C70 110 92 52 150 50C200 48 224 92 214 146C212 152 210 156 208 158C208 126 196 100 174 84Z"
    freckles = "".join(shape(oval(x, y, .9), "#a8604a", opacity=.6) for x, y in (
        (128, 174), (136, 177), (143, 173), (134, 171), (149, 175), (190, 172), (196, 175), (200, 170)))
    return group(head(outline, SKIN, 180, place(0, 7, haze(fringe, "#8a4a55", .45)), freckles), ear(99, 166, SKIN, .85),
                 ball(99, 183, 3.4, GOLD),
                 eye(137, 153, 29, 12, "#5f7f5a", SKIN, shut), eye(189, 152, 24, 11.5, "#5f7f5a", SKIN, shut, far=True),
                 strokes(HAIR, .95, (118, 137, 134, 127, 153, 135, 3.4), (176, 132, 192, 118, 204, 131, 3.2)),
                 nose(170, 178, SKIN, .85), mouth(166, 201, 36, "#cf6d66", gape * .85, wry=2.5),
                 strokes("#a8604a", .5, (183, 191, 187, 194, 185, 199, 1)),
                 form(fringe, HAIR, haze(stroke(104, 104, 124, 66, 164, 68, 10), SHINE, .6), haze(oval(204, 92, 7, 24), AMBER, .45),
                      haze(stroke(84, 150, 66, 60, 150, 50, 6), "#8f94d8", .6, 2),
                      strokes(SHINE, .7, (168, 78, 146, 112, 106, 128, 1.6), (164, 70, 124, 86, 98, 122, 1.5),
                              (158, 60, 108, 68, 90, 116, 1.2), (178, 72, 204, 88, 210, 128, 1.5))),
                 strokes(HAIR, 1, (110, 132, 102, 172, 116, 202, 3), (210, 130, 222, 164, 210, 194, 2.6)),
                 place(92, 140, shape(box(-2.6, -26, 5.2, 40), "#d9a040"), shape("M-2.6 -26L0 -35L2.6 -26Z", PAPER), turn=-38))


def paint(gape, shut):
    return group(shape("M90 120C74 160 84 200 110 222L190 214C214 190 220 150 210 120Z", "#24161f"), coat(),
                 neck("M126 196C130 220 128 238 122 252L156 272L178 252C172 240 172 228 174 210Z", SKIN, 228),
                 scarf(), chart_arm(), plait(), face(gape, shut))


files = speaker("mirela", paint, eyes=(114, 134, 94, 32), mouth=(140, 188, 50, 38))
