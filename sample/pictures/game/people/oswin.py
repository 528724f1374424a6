"""Oswin, the ferryman."""
from pieces.oilskin import *
from pieces.people import hand_lantern
from pieces.portraits.face import *
from pieces.portraits.speaker import speaker

SKIN, BEARD, STRAND = "#dfa17e", "#cfcbd0", "#7f7c98"


def oilskin():
    body = "M108 226C80 250 36 256 26 296C18 360 40 440 42 600H262C262 480 280 370 270 298C260 262 220 250 196 228Z"
    toggles = "".join(place(178, y, toggle()) for y in (372, 432, 492, 552))
    tear = shape("M121 428l12 2l8 -3l16 3l-3 12l3 9l-2 13l-12 -11l-4 -9l-11 -6Z", LINING) + shape("M121 428l34 36l-24 -2l-9 -12Z", "#2c4a80")
    return group(cloth(body, OILSKIN, haze("M164 300h9V600h-9Z", FOLD, .8, 2), line("M174 320V600", GLOSS, 1.4, opacity=.5),
                       strokes(GLOSS, .35, (196, 268, 240, 272, 258, 306, 4), (128, 340, 134, 380, 128, 420, 3)),
                       strokes(FOLD, .5, (236, 320, 232, 420, 238, 600, 7), (204, 470, 212, 540, 208, 600, 5)),
                       toggles, tear, back=30, front=266),
                 *(haze(collar, FOLD, .8) + solid(collar, EDGING, "fall") for collar in (
                     "M102 200L68 256L112 300L158 290Z", "M200 202L232 252L206 292L160 290Z")))


def lantern_arm():
    sleeve = "M50 266C22 280 14 330 10 384C8 420 10 446 34 454C74 458 130 412 172 384L150 342C124 356 100 374 80 386C88 350 92 310 82 286C76 270 62 264 50 266Z"
    return group(haze("M80 300L98 380L180 384L60 476Z", FOLD, .6, 8),
                 place(212, 356, hand_lantern(), size=1.2), hand(194, 352, SKIN, turn=-20, size=1.05),
                 cloth(sleeve, OILSKIN, lamplight(oval(140, 392, 40, 14), .9, 8),
                       strokes(GLOSS, .45, (56, 280, 76, 304, 70, 356, 4), (92, 388, 118, 368, 144, 356, 2.6)),
                       strokes(FOLD, .6, (82, 386, 56, 392, 38, 414, 5), (80, 380, 58, 368, 38, 372, 3.5),
                               (88, 392, 76, 414, 76, 440, 3)), back=10),
                 solid("M138 345L156 335Q176 356 180 384L160 396Q156 366 138 345Z", EDGING, "fall"))


def beard(gape):
    outline = ("M102 164C92 186 94 226 112 258C116 270 122 278 130 284L132 276C140 294 152 304 164 310L168 300L178 306"
               "C192 294 200 280 202 268L208 272C220 236 218 190 211 160C208 180 196 186 172 184C140 190 116 192 109 160Z")
    moustache = "M170 186C152 180 140 198 120 198C130 216 160 212 171 200C180 210 204 212 213 193C198 196 186 180 170 186Z"
    return group(haze(oval(156, 290, 44, 26), FOLD, .6, 8),
                 form(outline, BEARD, haze("M80 140H112C112 220 124 260 160 320H80Z", STRAND, .75, 8),
                      lamplight(oval(202, 240, 12, 44), .9, 8), haze(oval(168, 214, 38, 10), STRAND, .8),
                      strokes(STRAND, .55, (112, 200, 110, 236, 128, 268, 2), (132, 226, 132, 260, 150, 290, 2.2),
                              (154, 238, 152, 268, 164, 298, 2), (178, 238, 182, 266, 174, 294, 2), (198, 222, 204, 246, 194, 276, 2)),
                      strokes("#fff", .6, (142, 232, 142, 258, 152, 278, 1.8), (166, 240, 168, 262, 168, 282, 2),
                              (188, 230, 192, 252, 186, 276, 1.6))),
                 mouth(170, 213, 44, "#c07c70", gape * .8, smile=6, full=.7),
                 form(moustache, "#e9e5e2", haze(oval(128, 208, 14, 8), STRAND, .5),
                      strokes(STRAND, .5, (164, 190, 148, 202, 130, 203, 1.3), (166, 197, 158, 205, 144, 207, 1),
                              (177, 191, 190, 202, 205, 200, 1.3))))


def hat():
    brim = "M56 156C58 120 92 96 150 92C196 88 232 96 244 112C226 120 204 110 170 110C124 112 100 130 88 168C76 172 62 168 56 156Z"
    crown = "M90 112C84 66 112 38 152 38C190 38 210 62 210 98C170 88 124 94 90 112Z"
    return group(cloth(crown, OILSKIN, strokes(GLOSS, .5, (160, 46, 190, 52, 198, 82, 4)),
                       line("M150 38C140 56 138 76 140 96M112 52C104 70 102 90 104 106", FOLD, 1.3, opacity=.6),
                       line("M88 108C124 88 172 84 212 94", FOLD, 11, opacity=.6), back=90, front=210),
                 cloth(brim, EDGING, line("M66 152C76 116 120 100 168 100S220 104 234 110", GLOSS, 1.1, opacity=.6,
                                             stroke_dasharray="4 4"), back=64))


def paint(gape, shut):
    outline = "M96 130C96 90 124 78 156 78C192 78 210 100 210 130C208 146 214 160 212 180C208 220 180 240 160 240C120 236 96 190 96 130Z"
    wrinkles = strokes("#8a4a45", .55, (122, 151, 116, 150, 110, 146, .9), (122, 155, 116, 157, 111, 161, .9),
                       (125, 161, 136, 167, 149, 161, 1.1), (181, 161, 191, 166, 201, 159, 1), (154, 172, 144, 177, 138, 188, 1.4))
    brows = ("M113 146C118 130 138 123 155 124C158 131 150 134 140 135C130 136 122 141 113 146Z"
             "M178 123C190 121 207 127 213 143C204 137 196 135 188 133C182 132 176 130 178 123Z")
    return group(oilskin(), lantern_arm(), shape("M76 140L208 108L200 150L96 200Z", FOLD),
                 shape("M92 130C80 160 80 186 88 204L94 196L102 208L112 130Z", "#aaa7ba"),
                 head(outline, SKIN, 172, haze(oval(150, 106, 80, 18), "#5a3048", .6), wrinkles, blush=.45),
                 ear(96, 164, SKIN),
                 eye(137, 151, 25, 9.8, "#5585b4", SKIN, shut, lash=1.7), eye(190, 150, 21, 9.4, "#5585b4", SKIN, shut, True, 1.7),
                 place(0, 1.5, shape(brows, STRAND)), shape(brows, "#e9e5e2"), beard(gape),
                 shape(oval(171, 176, 14, 12), mix(SKIN, "#e07a68", .25)), nose(173, 178, SKIN, 1.22), hat())


files = speaker("oswin", paint, eyes=(118, 136, 90, 26), mouth=(146, 198, 48, 34), flip=True)
