"""What shines in the play frame: the sphere, the lantern that gives hints in minigames, and the ways their lights fly."""
from pieces.band import *

SIZE = SPHERE[2]
R = SIZE / 2
BALL = oval(R, R, R - 3)
PORT = oval(48, 48, 39)


def sphere():
    """Pale, since hints show black outlines in it."""
    return picture(SIZE, SIZE,
                   radial("moon", (0, "#f4f1f4", 1), (.5, "#c3c6e6", 1), (.82, "#7f86bf", 1), (1, "#39437c", 1),
                          at=(.48, .55)), shape(oval(R, R, R - 1.5), "#1d2340"), shape(BALL, "url(#moon)"))


def swirl():
    arm = "M0 0C10 -16 32 -18 43 2C30 -9 14 -8 0 0Z"
    return picture(SIZE, SIZE, clipped(BALL, place(R, R, *(place(0, 0, shape(arm, "#fff"), turn=72 * i) for i in range(5)),
                                                   filter="url(#soft)")))


def fire():
    return picture(SIZE, SIZE, radial("fire", (0, "#fff6dc", 1), (.5, GOLD, 1), (1, "#e0702c", 1)), shape(BALL, "url(#fire)"))


def glass():
    return picture(SIZE, SIZE, line("M20 38A38 38 0 0 1 44 15", "#fff", 5, opacity=.75, filter="url(#soft)"),
                   shape(oval(31, 24, 3.5), "#fff", opacity=.9), line("M92 74A43 43 0 0 1 72 93", AMBER, 3, opacity=.6,
                                                                       filter="url(#soft)"))


def stand():
    """Brass claws on a foot; it stands behind the sphere and reaches below it."""
    body = "M2 62Q6 100 38 108Q44 114 26 120Q20 122 20 127H88Q88 122 82 120Q64 114 70 108Q102 100 106 62Q54 120 2 62Z"
    return picture(SIZE, 130, line(body, "#241a2b", 3), solid(body, "#dcab5a", "round"),
                   line("M26 121H82M40 109H68", "#ffe9b8", 1.2, opacity=.8))


def lantern(state):
    cage = "M36 36H60L64 66H32Z"
    metal = "M48 21L63 36H33ZM30 66H66V71H30Z"
    return group(solid(PORT, "#26305e", "ball"), shape(PORT, "url(#glow)", opacity=1 if state == "hover" else .7),
                 shape(cage, "url(#flame)"), line(cage + "M44 36L43 66M52 36L53 66", "#3a2530", 1.8),
                 shape(metal, "#3a2530"), line(oval(48, 18, 4), "#3a2530", 2),
                 shape(PORT, "url(#halo)", opacity=0 if state == "normal" else .9), brass_ring(48, 48, 42, 6),
                 *(place(48, 48, ball(0, 42, 2, "#ffe2a0"), turn=45 * i) for i in range(8)))


def path(*points):
    return tag("NaturalCubicSpline", *(tag("Point", x=round(x), y=round(y)) for x, y in points))


def rising(x, y):
    return path((x, y), (x + 10, y - 50), (x + 60, y - 100))


def ring(x, y, size, steps=8):
    return [(x + size * math.sin(math.tau * i / steps), y - size * math.cos(math.tau * i / steps)) for i in range(steps)]


files = {
    "sphere.png": sphere(),
    "sphere_swirl.png": swirl(),
    "sphere_fire.png": fire(),
    "sphere_glass.png": glass(),
    "sphere_stand.png": stand(),
    **state_pictures("lantern", 96, 96, lantern),
    "lantern_cover.png": picture(78, 78, shape(oval(39, 39, 39), "#10162e", opacity=.86)),
    "lantern_mask.png": picture(78, 78, shape(oval(39, 39, 38), "#fff")),
    "path_button.xml": rising(*middle(MINIGAME_HINT)),
    "path_flask.xml": rising(middle(FLASK)[0], FLASK[1] + 10),
    "path_sphere.xml": path((middle(FLASK)[0], FLASK[1] + 10), (200, 560), (512, 540), (820, 560),
                            *ring(*middle(SPHERE), 56), middle(SPHERE)),
    # The path begins in its middle, which is laid on the target.
    "path_circle.xml": path((50, 50), *ring(50, 50, 50)),
}
