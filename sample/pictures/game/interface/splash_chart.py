"""The first picture: Mirela's chart of the bay by lamplight, one lantern marked as missing."""
from pieces.charts import *

boards = shape(box(0, 0, 1024, 768), "#1c1220") + "".join(
    shape(box(-30, y, 1084, 157), colour, filter="url(#wood)")
    for y, colour in zip(range(-40, 768, 160), ("#7a4f42", "#6d453d", "#80543f", "#6a4440", "#784c40", "#6d453d")))
sheet = shape(
    "M-452 -300C-300 -306 -100 -297 60 -302S350 -298 452 -303C448 -150 455 40 450 301C250 296 40 306 -120 300"
    "S-380 305 -451 299C-455 120 -447 -80 -452 -300Z",
    "#efd5a5")
caption = letters(40, 246, 31, "Nine lanterns lead the ships home.", LINE, .5, "font-style='italic'", False)
watched = shape(oval(0, 0, 58), "#efd5a5") + line("M-58 12L58 -14", LINE, 1, opacity=.4) + place(
    2, 30, ship(), size=1.7)

svg = scene(boards,
            place(508, 392, group(sheet, filter="url(#high)"), chart(), caption, turn=-3),
            place(762, 284, paws()),
            *(place(x, y, weight(), filter="url(#low)") for x, y in ((76, 118), (934, 76), (96, 676))),
            place(711, 336, dividers(), turn=33, filter="url(#low)"),
            place(908, 596, watched, magnifier(), filter="url(#high)"),
            place(214, 742, quill(), turn=76, filter="url(#low)"),
            light("#6a6494", (300, 150, 1050)),
            glow(120, 20, 620, .45, "halo"))
