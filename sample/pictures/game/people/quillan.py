"""Quillan, Mirela's dog. He sits on a barrel, to be heard."""
from pieces.portraits.face import *
from pieces.portraits.speaker import speaker

FUR, SHADE, BLACK, SCARF = "#f8f0e4", "#8f88ac", "#2a2434", "#c23c3c"


def barrel():
    staves = "".join(line(f"M{150 + x} 470Q{150 + x * 1.2} 540 {150 + x * 1.16} 610", "#3a2530", 2, opacity=.6) for x in range(-90, 91, 30))
    return group(form("M38 462C26 510 22 560 24 600H276C278 560 274 510 262 462Z", WOOD, staves,
                      line("M24 496Q150 540 276 496M16 566Q150 612 284 566", IRON, 15), shape(box(22, 450, 256, 150), "url(#round)")),
                 shape(oval(150, 462, 113, 25), "#5e3c30"), form(oval(150, 461, 104, 20), "#a8744a", haze(oval(140, 460, 84, 14), LASH, .6)))


def body():
    def leg(x, shade):
        return place(x, 0, form("M-20 346C-18 390 -14 420 -14 446C-22 456 -18 470 -4 470H16C28 468 26 452 14 446C14 420 20 390 22 346Z",
                                mix(FUR, SHADE, shade), haze(oval(-20, 430, 9, 50), SHADE, .7),
                                line("M2 459v11M13 458v11", SHADE, 1.6)))

    trunk = "M108 210C96 260 92 300 76 350C52 380 46 430 66 458H186C200 420 206 380 209 345C212 310 206 260 194 220Z"
    haunch = "M62 388C84 366 118 386 120 424C120 436 116 444 112 448C130 450 130 466 116 466H72C48 456 44 410 62 388Z"
    return group(form("M64 440C24 430 10 386 22 340C26 350 30 352 32 346C36 380 48 402 72 410Z", FUR,
                      haze(oval(20, 410, 16, 50), SHADE, .7), shape(oval(22, 344, 20, 24), BLACK)),
                 form(trunk, FUR, haze("M40 200H116C112 300 104 360 130 470H40Z", SHADE, .7, 14), haze(oval(160, 440, 26, 44), "#5a5478", .8, 8),
                      haze(oval(204, 320, 10, 50), WARM, .6, 8)),
                 form(haunch, FUR, haze(oval(54, 436, 26, 50), SHADE, .75, 8), line("M106 456v10M116 456v9", SHADE, 1.5)),
                 leg(187, .12), leg(143, 0), haze(oval(164, 342, 38, 22), FUR, 1),
                 shape("M142 350L150 380L157 370L165 394L173 370L180 378L188 350Z", FUR),
                 strokes(SHADE, .4, (146, 346, 146, 362, 151, 378, 1.4), (162, 352, 161, 372, 165, 390, 1.4), (182, 344, 183, 360, 180, 376, 1.3)))


def scarf():
    dots = "".join(shape(oval(x, y, 2.4), PAPER) for x, y in ((128, 268), (150, 280), (174, 274), (194, 262), (164, 300), (184, 292), (172, 316)))
    return group(haze("M104 256L170 340L206 256Z", SHADE, .7),
                 solid("M102 244C84 232 68 236 58 248C74 256 88 256 102 252C86 262 78 276 78 290C96 282 106 268 108 252Z", "#a02e36", "fall"),
                 form("M102 232C130 252 176 252 200 232L206 256C200 286 188 312 172 332C140 312 112 286 98 256Z", SCARF, dots,
                      strokes(LASH, .3, (102, 250, 150, 280, 204, 250, 4)), haze(oval(100, 270, 20, 40), DUSK, .5, 8)),
                 ball(102, 248, 10, SCARF))


def dog_eye(x, y, size, shut):
    lid = y - size + 2 * size * shut
    if shut == 1:
        return line(f"M{x - size} {y + 1}Q{x} {y + size * .8} {x + size} {y + 1}", BLACK, 2.6)
    return clipped(box(x - 20, lid - 1, 40, 40), shape(oval(x, y, size, size * 1.06), BLACK), shape(oval(x + .6, y + 1, size * .76), "#7a4826"),
                   shape(oval(x + 1, y, size * .54), "#150e16"), shape(oval(x + size * .36, y - size * .36, size * .27), "#fff"))


def paint(gape, shut):
    skull = "M92 150C92 104 120 84 154 84C190 84 210 110 211 146C212 160 218 172 216 190C212 222 184 240 152 240C132 240 116 232 106 222L96 222L98 210L86 204L92 194L84 184C90 174 92 162 92 150Z"
    muzzle = "M164 150C160 168 140 176 136 196C140 214 168 218 186 204C198 214 222 208 226 190C226 170 196 166 184 148Z"
    drop = 6 + gape
    jaw = f"M142 200C146 {222 + drop} 196 {232 + drop} 212 202Z"
    return group(barrel(), body(), scarf(),
                 form("M176 92C184 62 202 44 222 38C236 62 232 100 208 126Z", FUR, haze("M192 96C198 76 208 62 219 54C224 74 220 96 206 112Z", "#e09a98", .9, 2)),
                 haze(oval(152, 238, 46, 10), LASH, .4),
                 form(skull, FUR, haze("M70 80H116C100 150 108 210 150 250H70Z", SHADE, .65, 8), haze(oval(194, 116, 16, 22), WARM, .6, 8),
                      haze(oval(138, 146, 19, 18), "#c9a888", .5), haze(oval(194, 144, 13, 15), "#c9a888", .4)),
                 place(0, 6, shape(jaw, mix(FUR, SHADE, .25))),
                 form(jaw, "#4a1c28"),
                 form(f"M166 208H194C198 {224 + drop} 190 {230 + drop} 180 {230 + drop}S162 {222 + drop} 166 208Z", "#e87c84",
                      line(f"M180 210V{221 + drop}", "#b84a5c", 1.6), haze(oval(180, 208, 20, 7), "#4a1c28", .7, 2)),
                 haze(stroke(160, 156, 138, 176, 130, 198, 6), SHADE, .5, 2),
                 form(muzzle, "#fffaf0", haze(oval(176, 216, 50, 9), SHADE, .55)),
                 line("M133 192C138 214 168 219 188 204C198 214 218 210 224 196M188 204L190 190", "#4a3c50", 2),
                 line("M128 195Q132 189 138 189", "#4a3c50", 1.8),
                 *(shape(oval(x, y, 1), SHADE) for x, y in ((160, 194), (167, 199), (156, 201), (210, 196), (215, 191))),
                 form("M173 174C176 164 204 163 209 172C210 182 198 192 190 192C182 192 172 183 173 174Z", BLACK,
                      haze(oval(194, 170, 8, 2.6), "#fff", .65, 1), shape(oval(183, 180, 3.6, 2.6) + oval(200, 179, 3, 2.5), "#0c0810")),
                 dog_eye(140, 147, 11, shut), dog_eye(194, 144, 9.6, shut),
                 strokes("#8a7a80", .8, (128, 128, 138, 118, 150, 123, 2.6), (185, 121, 195, 116, 203, 126, 2.2)),
                 strokes(FUR, 1, (142, 90, 142, 76, 152, 70, 5), (152, 90, 156, 78, 166, 75, 4)),
                 form("M132 90C104 76 72 92 62 130C54 162 60 194 78 198C98 194 108 160 112 132C114 114 122 102 132 90Z", BLACK,
                      haze(stroke(116, 94, 84, 104, 78, 160, 9), "#6a6488", .6), strokes("#6a6488", .6, (102, 116, 96, 156, 82, 184, 1.4))))


files = speaker("quillan", paint, eyes=(124, 130, 84, 32), mouth=(134, 198, 86, 56), flip=True)
