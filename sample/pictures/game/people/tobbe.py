"""Tobbe, the harbour boy."""
from pieces.portraits.face import *
from pieces.portraits.speaker import speaker

SKIN, HAIR, CAP, FOLD, SHIRT, VEST = "#f4c29c", "#c2642e", "#66728e", "#262a4a", "#f0e2c6", "#7c4c38"


def wave():
    fingers = ("M252 282L238 268", "M256 270L250 244", "M264 268L263 238", "M271 269L276 242", "M277 274L287 254")
    arm = "M234 376C238 352 250 326 254 304C244 292 246 276 252 266C262 260 276 262 283 272C285 286 282 298 276 306C276 334 274 364 266 386C256 402 234 396 234 376Z"
    return group(*(lines(finger, (mix(SKIN, ROOF, .2), 9), (SKIN, 7)) for finger in fingers),
                 form(arm, SKIN, haze(oval(236, 356, 10, 50), ROOF, .35), haze(oval(266, 285, 8, 8), "#e2645c", .3, 2)))


def clothes():
    stripes = "".join(line(f"M20 {y}Q150 {y + 22} 280 {y}", "#4a6a9c", 7) for y in range(268, 500, 20))
    body = "M128 252C108 266 78 270 70 296C68 350 86 420 84 486H222C220 420 236 350 232 298C224 272 194 266 176 252Z"
    near_arm = "M80 276C56 286 50 330 44 384L82 392C90 360 98 330 96 300Z"
    far_arm = "M216 278C240 284 250 322 262 366L228 382C218 350 208 320 216 278Z"
    forearm = "M50 390C48 420 66 452 92 490L114 472C96 440 84 418 78 392Z"
    vest = ("M124 254C108 264 92 268 86 274C102 320 92 360 80 372L80 470L140 480C150 400 146 320 124 254Z"
            "M180 254C194 264 208 268 216 274C210 320 218 350 228 366L226 468L186 478C182 400 190 320 180 254Z")
    return group(cloth("M84 470H222L234 560H72Z", "#3d4666", strokes(FOLD, .8, (160, 490, 158, 530, 156, 570, 4)), back=78, front=228),
                 cloth(far_arm, SHIRT, stripes), line("M232 378L258 366", "#d9cbb4", 14), wave(),
                 cloth(body, SHIRT, stripes, haze(oval(146, 380, 12, 120), FOLD, .4), back=70, front=230),
                 line("M118 486Q170 492 222 482", "#c9a66e", 7),
                 cloth(vest, VEST, shape(box(100, 404, 30, 28, 2), "#a87a48"),
                       line(box(102, 406, 26, 24), PAPER, 1, stroke_dasharray="3 3"),
                       *(ball(137, y, 4, BRASS) for y in (350, 392, 446)), back=78, front=228),
                 form(forearm, SKIN, haze(oval(50, 440, 16, 60), ROOF, .4, 8)),
                 shape("M84 486Q104 482 118 466L124 512L80 520Z", "#363e60"), line("M85 486Q104 482 117 467", "#6a749a", 2.5),
                 cloth(near_arm, SHIRT, stripes, back=44), line("M50 385L78 391", "#d9cbb4", 14),
                 neck("M132 210C134 230 132 244 126 256C138 278 168 278 178 256C172 244 172 232 174 214Z", SKIN, 238),
                 line("M126 256C138 280 168 280 178 256", "#4a6a9c", 5))


def cap():
    crown = "M84 146C50 136 48 96 78 70C108 42 170 30 210 50C238 64 240 94 214 110C170 100 120 116 84 146Z"
    peak = "M112 126C146 100 196 92 220 102C240 108 252 120 248 128C212 116 160 116 112 126Z"
    return group(cloth(crown, CAP, line("M146 42C112 60 94 96 94 136M146 42C150 62 152 84 150 108M146 42C184 50 204 76 204 106",
                                        FOLD, 1.5, opacity=.55),
                       lamplight(oval(184, 62, 28, 12), .9, 8), line("M80 146C120 112 170 98 218 108", FOLD, 15, opacity=.5),
                       place(118, 80, shape(box(-12, -10, 24, 20, 2), "#94684e"), line(box(-10, -8, 20, 16), PAPER, 1, stroke_dasharray="3 3"),
                             turn=-24), back=60, front=232),
                 ball(146, 41, 6.5, CAP), solid(peak, "#454e6e", "fall"), line("M124 121C160 106 204 100 236 114", "#9aa4c0", 1.2, opacity=.6))


def face(gape, shut):
    outline = "M96 140C96 100 124 86 156 86C190 86 209 108 209 140C209 152 210 158 213 172C216 200 194 224 172 229C156 232 134 228 118 214C102 200 96 174 96 140Z"
    hair = "M90 130L214 108L222 146L210 138L206 146L198 126L186 134L180 122L162 138L160 124L138 138L136 128L114 146L108 168L100 152L86 160L76 156Z"
    spots = chance(4)
    freckles = "".join(shape(oval(x + spots.uniform(-12, 12), 181 + spots.uniform(-6, 6), spots.uniform(.8, 1.3)), "#b8643c", opacity=.7)
                       for x in (134, 140, 196) * 5)
    return group(shape("M86 140L80 184L92 180L94 204L108 196L120 140Z", mix(HAIR, ROOF, .4)), place(306, 0, ear(96, 170, SKIN, .9), flip=True),
                 head(outline, SKIN, 188, haze(oval(156, 122, 80, 18), "#7a3c48", .5), freckles, blush=.42), ear(94, 176, SKIN, 1.15),
                 eye(137, 162, 29, 14, "#8a5a2c", SKIN, shut, lash=1.8), eye(190, 161, 25, 13.5, "#8a5a2c", SKIN, shut, True, 1.8),
                 form(hair, HAIR, strokes(AMBER, .6, (170, 116, 166, 124, 163, 133, 1.5), (130, 124, 120, 134, 112, 150, 1.6))),
                 strokes("#9a4a24", 1, (121, 146, 134, 136, 150, 141, 2.6), (179, 140, 192, 133, 203, 143, 2.4)),
                 nose(170, 184, SKIN, .74), mouth(166, 201, 42, "#dc8a76", 8 + gape * .6, smile=4, full=.4), cap())


def paint(gape, shut):
    return place(0, 44, clothes(), place(0, 8, face(gape, shut)))


files = speaker("tobbe", paint, eyes=(116, 192, 92, 34), mouth=(138, 242, 54, 38), flip=True)
