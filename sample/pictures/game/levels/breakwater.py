"""The breakwater: the town at dusk, nine lanterns on the breakwater, the nearest one dark."""
from pieces.boats import *
from pieces.harbour import *

HORIZON = 400
camera = Camera(HORIZON, height=4.2, focal=800, middle=500)
places = [7.2, 9.7, 12.8, 16.6, 21.4, 27.5, 35.5, 46, 60]


def middle(away):
    return -2.9 + 24 * (1 - 1 / (1 + (away / 60)**1.6)) - .04 * away


land = (hills(HORIZON, 120, "#6b5a80", 4) + hills(HORIZON, 66, "#524c78", 9) + town(330, 850, HORIZON, 1.02, rise=56)
        + place(905, HORIZON, lighthouse(92)))

lanterns = []
for away in reversed(places):
    x, y = camera.see(middle(away) - .5, away, 1.3)
    tall, lit = camera.metre(away) * 3.9, away != places[0]
    lanterns.append(place(x, y, lantern(lit), size=tall / 100))
    if lit:
        lanterns += [glow(x, y - tall * .79, tall * .75), shape(oval(x, y, tall * .3, tall * .05), "url(#halo)")]

friends = (place(330, 726, mirela(), size=1.45) + glow(353, 680, 70, .9) + place(392, 716, quillan(), size=1.25))

svg = scene(sky(HORIZON),
            land,
            mist(HORIZON - 72, 110),
            sea(HORIZON, land),
            afloat(800, 610, smack(), size=1.05),
            breakwater(camera, middle, 2.4, (3.6, 75), 1.3),
            mist(HORIZON - 22, 120, strength=.55),
            *lanterns,
            friends)
