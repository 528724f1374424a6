"""The sign of the game: a lantern in a brass ring with nine lights, the last of them dark."""
from pieces.harbour import *


def emblem(size=1.75, foot=108):
    """Around (0, 0), 250 across; the lantern stands at `foot`."""
    disc = oval(0, 0, 92)
    stars = each(oval, (-50, -50, .9), (-62, -22, .9), (-34, -70, .9), (44, -62, .9), (60, -34, .9), (66, -8, .9),
                 (-70, 4, .9), (28, -78, .9))
    lit = shape(oval(0, 0, 8.5), "#3a2530") + shape(oval(0, 0, 6.5), "#ffd27a") + shape(oval(0, 0, 3), "#fff6dc")
    dark = shape(oval(0, 0, 8.5), "#3a2530") + ball(0, 0, 6.5, "#34447c")
    return group(
        gradient("ring", (0, "#ffeab8", 1), (.3, "#dcab5a", 1), (.62, "#94672f", 1), (.85, "#c9974a", 1),
                 (1, "#6e4a2c", 1)),
        gradient("evening", (0, "#131b40", 1), (.45, "#3c4680", 1), (.68, "#a8677a", 1), (.78, "#f0a866", 1),
                 (.785, "#7b5a78", 1), (1, "#131b40", 1)),
        shape(oval(0, 0, 125), "#241a2b"),
        shape(oval(0, 0, 123), "url(#ring)"),
        shape(oval(0, 0, 95), "#3a2530"),
        line(oval(0, 0, 120), "#fff0c8", 1.2, opacity=.7),
        line(oval(0, 0, 97), "#ffe6ae", 1.6, opacity=.8),
        clipped(disc,
                shape(disc, "url(#evening)"),
                shape(stars, "#fff3d0", opacity=.8),
                place(0, foot, lantern(), size=size),
                glow(0, foot - 79 * size, 104, .95),
                line("M-56 66h26M22 70h34M-38 78h20M34 80h16", "#ffd9a0", 1.6, opacity=.6)),
        *(group(lit if number else dark, transform=f"rotate({number * 40 - 20}) translate(0 108)")
          for number in range(9)))
