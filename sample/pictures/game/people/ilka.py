"""Dame Ilka, who keeps the tea house and tells fortunes."""
from pieces.portraits.face import *
from pieces.portraits.speaker import speaker

SKIN, HAIR, STRAND, SHAWL, FOLD, DRESS, SILVER = "#dca47c", "#d9d5de", "#7d7896", "#3f8a66", "#143a3a", "#5a3054", "#dfe5f6"


def shawl():
    dress = "M118 250C80 270 50 290 48 340C50 420 56 500 40 600H262C250 500 258 420 254 340C250 290 216 268 184 250Z"
    near = "M120 244C92 262 46 268 34 312C24 360 18 410 22 446C80 444 140 410 172 356C146 326 124 290 120 244Z"
    far = "M182 246C210 262 250 270 262 312C272 356 278 400 276 436C232 432 192 402 168 356C184 322 188 286 182 246Z"

    def hem(start, bend, end):
        def at(t):
            return [(1 - t)**2 * a + 2 * t * (1 - t) * b + t * t * c for a, b, c in zip(start, bend, end)]

        points = [at(step / 17) for step in range(18)]
        return ("".join(line(f"M{x} {y}q-2 10 0 19", "#d9b060", 2) for x, y in points),
                "".join(place(x, y - 17, shape("M0 -6L4 0L0 6L-4 0Z", GOLD), opacity=.85) for x, y in points[::2]))

    (near_fringe, near_dots), (far_fringe, far_dots) = hem((24, 444), (118, 436), (170, 358)), hem((274, 434), (206, 424), (170, 358))
    beads = "".join(ball(156 + 27 * math.sin(turn / 5), 262 + 36 * math.cos(turn / 5), 3.8, AMBER) for turn in range(-7, 8))
    return group(cloth(dress, DRESS, strokes(LASH, .35, (110, 470, 100, 540, 96, 600, 8), (200, 470, 210, 540, 212, 600, 7),
                                             (156, 480, 154, 540, 156, 600, 5)), back=46, front=256),
                 neck("M124 200C128 224 126 240 120 254C130 284 176 288 184 254C176 242 176 228 178 210Z", SKIN, 232), beads,
                 far_fringe, near_fringe,
                 cloth(far, SHAWL, strokes(FOLD, .45, (196, 270, 200, 320, 180, 356, 4), (226, 290, 226, 340, 190, 368, 4)),
                       far_dots, front=268),
                 cloth(near, SHAWL, strokes(FOLD, .5, (106, 262, 116, 320, 162, 356, 5), (76, 282, 92, 346, 154, 366, 5),
                                            (48, 320, 70, 380, 136, 380, 4)),
                       strokes("#a6e0b0", .3, (92, 272, 104, 330, 152, 358, 3), (62, 296, 80, 360, 140, 372, 3)), near_dots, back=24),
                 ball(170, 352, 11, SILVER), ball(170, 352, 6, "#4fb0a0"))


def cards_arm():
    def card(turn):
        return place(204, 424, shape(box(-22, -84, 44, 70, 4), PAPER), shape(box(-18, -80, 36, 62, 2), "#2c3768"),
                     shape(oval(0, -54, 10), GOLD), shape(oval(5, -57, 9), "#2c3768"), turn=turn, filter="url(#low)")

    sleeve = "M36 462C30 500 48 520 80 514C116 504 146 478 170 454L148 420C116 440 84 452 36 462Z"
    return group(*map(card, (-6, 16, 38)), hand(196, 416, SKIN, turn=-32, size=.95, rings=(0, 1, 3)),
                 cloth(sleeve, mix(DRESS, PAPER, .08), strokes(LASH, .4, (60, 470, 80, 484, 76, 508, 3), (96, 456, 112, 470, 112, 494, 3)), back=30),
                 line("M149 420Q166 432 170 453", PAPER, 7), line("M157 417Q172 428 176 445", SILVER, 3))


def paint(gape, shut):
    outline = "M96 134C96 94 124 78 156 78C190 78 208 102 208 134C208 146 208 152 211 164C216 194 198 220 178 230C164 236 140 232 122 218C102 202 96 172 96 134Z"
    hair = "M166 92C150 116 122 118 108 140C104 148 104 156 102 162C96 154 90 156 88 164C66 120 88 60 150 58C206 56 228 104 214 154L209 158C208 124 184 116 166 92Z"
    wrinkles = strokes("#8a4a45", .5, (122, 155, 116, 154, 111, 151, .8), (122, 159, 117, 161, 113, 165, .8),
                       (126, 166, 137, 171, 149, 165, 1), (181, 165, 191, 169, 201, 163, .9), (154, 182, 140, 190, 141, 207, 1.5),
                       (184, 181, 194, 188, 192, 203, 1.3), (148, 119, 164, 115, 182, 119, .8), (158, 221, 168, 224, 178, 220, 1))
    lenses = oval(138, 157, 19, 16.5) + oval(191, 156, 16.5, 16)
    glasses = group(line(lenses + "M157 155Q166 149 175 154M119 154L102 151", "#8a6428", 1.7), shape(lenses, "#fff", opacity=.1))
    return group(line("M70 66L150 28", "#6b4530", 4), ball(152, 27, 5.5, "#4fb0a0"),
                 form(oval(116, 60, 35, 29), HAIR, haze(oval(104, 74, 34, 20), STRAND, .8, 8),
                      strokes(STRAND, .6, (88, 66, 98, 34, 136, 40, 1.6), (100, 70, 110, 46, 144, 52, 1.6))),
                 shape("M90 140C82 176 92 200 116 210L120 140Z", "#9a96b0"), shawl(), cards_arm(),
                 head(outline, SKIN, 184, place(0, 6, haze(hair, "#8a4a55", .4)), wrinkles, blush=.45), ear(99, 170, SKIN, .9),
                 line(oval(98, 198, 10, 13), SILVER, 2.8),
                 eye(137, 155, 26, 10.4, "#7a4a2c", SKIN, shut), eye(189, 154, 22, 10, "#7a4a2c", SKIN, shut, far=True),
                 strokes("#6a6078", 1, (119, 137, 134, 124, 153, 133, 2.8), (177, 132, 192, 122, 204, 135, 2.6)),
                 nose(171, 182, SKIN, .98), mouth(167, 205, 42, "#b8505c", gape * .8, smile=6, full=.85),
                 shape(oval(196, 207, 1.5), "#6a3a34"), glasses,
                 form(hair, HAIR, haze(oval(86, 124, 20, 50), STRAND, .7, 8), lamplight(oval(204, 96, 10, 26), 1),
                      strokes(STRAND, .55, (162, 86, 130, 104, 100, 140, 1.6), (160, 76, 112, 86, 92, 134, 1.6),
                              (156, 66, 104, 68, 86, 116, 1.3), (170, 86, 198, 104, 211, 136, 1.5), (170, 72, 206, 82, 215, 120, 1.3),
                              (162, 58, 166, 76, 166, 94, 1.4))))


files = speaker("ilka", paint, eyes=(116, 138, 92, 28), mouth=(140, 192, 52, 36), flip=True)
