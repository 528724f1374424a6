"""The closing film. Its times follow the bars of "sounds/ending_film.abc", 2.5 seconds each."""
from pieces.film.sets import *

LATE = .8, .76, .94
FERRY = Prop(-75, -62, 150, 112, afloat(0, 0, ferry()), sharp=2)
FAR_SHORE = Prop(0, -90, 340, 90,
                 place(90, -5, town(0, 250, 0, .3, rise=70), opacity=.55),
                 shape("M4 0l4 -5H340V0Z", "#33365e"))
THE_END = Prop(-200, -50, 400, 80, letters(0, 0, 44, "The End", PAPER, 4))


def the_flame_returns(time):
    view = View(right=1620 - 110 * ramp(time, 0, 13), zoom=1.3 - .26 * ramp(time, 6.5, 13), on=(640, 480))
    put, boat, flight = view.layer(1), NINTH + 330 - 190 * ramp(time, -4, 5), ramp(time, 4.4, 7.5)
    yield from breakwater_side(time, view, [1] * 8 + [kindled(time, 7.5)], dusk=LATE)
    yield from shimmer(put, time, boat - 74, 628, .7, alpha=1 - flight)
    yield from riding(put, time, FERRY, boat, 622, 1.35, across=-1)

    def flame_at(part):
        return boat - 74 + (NINTH - boat + 74) * part + 70 * math.sin(math.pi * part), 578 + (WALK - 180 - 578) * part

    carried = 1 - ramp(time, 7.4, 7.8)
    for late in range(1, 12):
        x, y = flame_at(ramp(time - late * .07, 4.4, 7.5))
        yield from put(STAR, x + 7 * swing(late, 2.7, time * 3), y + late, .8 - late * .04,
                       alpha=ramp(time, 4.4, 5) * carried * (1 - late / 12), tint=(1, .86, .55))
    yield from put(GLOW, *flame_at(flight), .85 * flicker(time, 1), alpha=carried)
    yield from put(FLAME, *flame_at(flight), .5 + .35 * ramp(time, 4, 5), alpha=carried, turn=5 * swing(time, .7))
    burst = ramp(time, 7.35, 8.1)
    yield from put(RAYS, NINTH, WALK - 186, .5 + 1.5 * burst, turn=3 * time, alpha=burst - .55 * ramp(time, 8.2, 11))
    yield from sparks(put, time, NINTH, WALK - 180, 18, 90, 220, burst)


def nine_lights(time):

    def lanterns(put):
        yield from put(FAR_SHORE, 720, OFFING + 1)
        for number in range(9):
            x, bright = 736 + number * 27, ramp(time, .6 + number * .28, 1.4 + number * .28) * flicker(time, number)
            yield from shimmer(put, time, x, OFFING + 2, .2, alpha=bright)
            yield from put(GLOW, x, OFFING - 9, .3, alpha=bright)
            yield from put(STAR, x, OFFING - 9, .7, alpha=bright)

    view = View(right=7 * time, zoom=1 + .01 * time)
    yield from open_sea(time, view, 1 - ramp(time, .5, 5.5), 24 * time - 60, ashore=lanterns)


def coming_home(time):
    """Without Mirela and Quillan: beside them, the boat that passes would be a toy."""
    view = View(right=1400 - 95 * time)

    def inside(put):
        for rig, (x, y, size) in enumerate(((1130, 440, .34), (1800, 452, .42), (1420, 476, .62))):
            yield from sailing(put, time, rig, x - 68 * time, y, size, way=-1)

    yield from breakwater_side(time, view, [1] * 9, inside, LATE, with_friends=False)
    yield from sailing(view.layer(1), time, 0, 2330 - 138 * time, 652, 1.2, way=-1)
    yield from gulls(view.layer(.4), time, 1500, 140, -75)


def up_to_the_stars(time):
    view = View(down=-HEAVEN * ramp(time, 2.6, 7.4))

    def fleet(put):
        places = (700, 420, .3), (930, 446, .42), (60, 452, .4), (730, 500, .62), (890, 610, 1)
        for rig, (x, y, size) in enumerate(places):
            yield from sailing(put, time, rig, x - 5 * size * time, y, size, way=-1)

    yield from harbour(time, view, [1] * 9, fleet, LATE)
    yield from sparks(view.layer(1), time, 480, 380, 40, 380, 760, ramp(time, 0, 3))
    yield from show(TITLE, 512, 320, alpha=ramp(time, 5, 6.6))
    yield from show(THE_END, 512, 480, alpha=ramp(time, 6.4, 7.6))


files = film("ending",
             shots=((12.5, the_flame_returns), (7.5, nine_lights), (8.75, coming_home), (11.2, up_to_the_stars)),
             subtitles=((1, 6.6), (8, 12), (13.4, 19.4), (20.8, 28), (29.6, 34)))
