"""The opening film. Its times follow the bars of "sounds/intro_film.abc", 2.5 seconds each."""
from pieces.film.sets import *


def at_anchor(time):
    return lambda put: riding(put, time, SMACK, 800, 570, 1)


def down_from_the_stars(time):
    view = View(down=-HEAVEN * (1 - ramp(time, 2.2, 8.6)))
    yield from harbour(time, view, [0] * 9, at_anchor(time))
    yield from gulls(view.layer(1), time, 60, 170, 42)
    yield from show(TITLE, 512, 340 - (view.down + HEAVEN) * .45, .97 + time * .005,
                    alpha=ramp(time, .5, 2) - ramp(time, 4.2, 5.8))


def lighting_up(time):
    view = View(right=1510 * ramp(time, 1.6, 12.2), zoom=1 + .3 * ramp(time, 9.5, 16), on=(690, 420))
    lit = [kindled(time, 1.25 * (number + 1)) for number in range(8)]

    def moored(put):
        yield from riding(put, time, SMACK, 590, 474, .5)
        yield from riding(put, time, SMACK, 1090, 456, .36, across=-1)

    yield from breakwater_side(time, view, [*lit, 0], moored)
    last_spark = max(0, swing(time, .42)) * (ramp(time, 11.1, 11.3) - ramp(time, 11.4, 12.6))
    yield from view.layer(1)(GLOW, NINTH, WALK - 180, .22, alpha=last_spark)
    yield from gulls(view.layer(.4), time, 620, 150, 30)


def the_fleet_is_out(time):
    view = View(right=5 * time, zoom=1.08 - .01 * time)
    yield from open_sea(time, view, .3 + .7 * ramp(time, 0, 6.5), 10 * time, spread=1.42)


def the_dark_lantern(time):
    view = View(zoom=1 + .16 * ramp(time, -1, 8), on=(150, 560))
    yield from harbour(time, view, [1] * 8 + [0], at_anchor(time))


files = film("intro",
             shots=((10, down_from_the_stars), (15, lighting_up), (7.5, the_fleet_is_out), (7.2, the_dark_lantern)),
             subtitles=((5.4, 9.6), (11, 15.8), (16.2, 20.6), (21.6, 24.6), (26, 32), (33.2, 39)))
