"""What all sets of the films have: lights, mist, boats and birds, and how they move."""
from pieces.boats import *
from pieces.film.cinema import *
from pieces.harbour import *
from pieces.letters import *


def under_sail(colour, sail):
    """A fishing smack under way to the right; 200 long, its mast 200 high."""
    main = "M11 -54C-20 -46 -62 -48 -92 -58C-90 -96 -76 -134 -56 -168L11 -138Z"
    return group(line("M14 -22V-200M96 -38L132 -48", "#3b2c3c", 4),
                 line("M14 -196L130 -48M14 -196L-56 -168M14 -150L-24 -26M14 -150L44 -26M-90 -58L-84 -30",
                      "#14172e", .9),
                 solid(main, sail, "side", "fall"),
                 line("M-6 -144C-14 -110 -16 -80 -14 -50M-24 -153C-36 -118 -42 -84 -42 -50"
                      "M-41 -161C-58 -126 -67 -88 -68 -53", NIGHT, .8, opacity=.3),
                 solid("M11 -192L-50 -170L11 -144Z", mix(sail, PAPER, .25), "fall"),
                 solid("M22 -182C62 -146 104 -98 126 -51C104 -58 84 -58 66 -54C62 -100 46 -146 22 -182Z",
                       mix(sail, PAPER, .45), "side", "fall"),
                 solid("M19 -152C40 -120 58 -80 62 -44C48 -48 34 -48 22 -46C26 -84 24 -120 19 -152Z", sail, "side"),
                 line("M14 -53L-96 -57M14 -136L-60 -170", "#3b2c3c", 3),
                 solid(box(-50, -42, 40, 20, 3), "#5d4a62", "side"),
                 shape(box(-43, -38, 7, 8, 1) + box(-28, -38, 7, 8, 1), GOLD),
                 shape("M-76 -26q0 -18 5 -18t5 18Z" + oval(-71, -47, 3.4), "#1b1f3a"),
                 hull(200, 32, colour),
                 line("M-100 1q14 -3 30 0t34 0t40 0t38 -1t36 -4", "#c9cdf0", 1.5, opacity=.45),
                 solid("M14 -200L-10 -197L14 -192Z", "#b4484a"))


def boat_prop(boat, sharp):
    fading = (gradient("under", (0, "#fff", 1), (.6, "#fff", 1), (1, "#fff", 0))
              + f'<mask id="fading">{shape(box(-140, -210, 290, 340), "url(#under)")}</mask>')
    return Prop(-135, -206, 280, 336, fading, group(afloat(0, 0, boat), mask="url(#fading)"), sharp=sharp)


def bank(seed):
    return Prop(-600, -90, 1200, 180,
                radial("bank", (0, "#fff", .95), (.55, "#fff", .6), (1, "#fff", 0)),
                drift("wisps", ".004 .022", 2.1, .3, seed),
                shape(oval(0, 0, 600, 90), "url(#bank)", filter="url(#wisps)"), sharp=.5)


def rays():
    rng = chance(4)
    beams = (place(0, 0, shape(f"M0 0L{rng.uniform(70, 126)} {-rng.uniform(2, 7)}v{rng.uniform(6, 12)}Z", "url(#ray)"),
                   turn=number * 20 + rng.uniform(-6, 6)) for number in range(18))
    return gradient("ray", (0, "#fff0c4", .7), (1, GOLD, 0), across=True) + group(*beams, filter="url(#soft)")


GLOW = Prop(-100, -100, 200, 200, shape(oval(0, 0, 99), "url(#glow)"), sharp=1.3)
RAYS = Prop(-128, -128, 256, 256, rays())
STAR = Prop(-12, -12, 24, 24, shape(oval(0, 0, 11), "url(#halo)"),
            shape("M0 -8Q.7 -.7 8 0Q.7 .7 0 8Q-.7 .7 -8 0Q-.7 -.7 0 -8Z", "#fff6dc"), sharp=1.5)
FLAME = Prop(-10, -22, 20, 32, shape("M0 -20C2 -10 8 -6 8 1A8 8 0 0 1 -8 1C-8 -6 -3 -9 0 -20Z", "url(#flame)"),
             shape(oval(0, 2, 3.5, 5), "#fffbe8"), sharp=1.5)
GULL = Prop(-21, -12, 42, 18, shape("M-20 -5Q-9 -13 0 0Q9 -13 20 -5Q9 -8 0 4Q-9 -8 -20 -5Z", "#20244a"))
# Far lanterns are drawn from small pictures, or their thin irons would flicker.
LANTERNS = {(lit, sharp): Prop(-13, -102, 26, 104, lantern(lit), sharp=sharp)
            for lit in (0, 1) for sharp in (1, 2.6, 5)}
GLEAMS = [Prop(-70, -4, 140, 170, gleam(0, 0, 80, 160, 1, seed)) for seed in (2, 3, 4)]
BANKS = [bank(5), bank(12)]
MIRELA = Prop(-32, -102, 62, 108, mirela(), sharp=2.2)
QUILLAN = Prop(-22, -58, 54, 63, quillan(), sharp=2)
SMACK = boat_prop(smack(), 1.2)
RIGS = ("#35406e", "#a85f52"), ("#5c3a50", "#c99a78"), ("#2f4a62", "#8a5560")
SAILS = {(rig, sharp): boat_prop(under_sail(*RIGS[rig]), sharp) for rig in range(3) for sharp in (.5, 1.2)}
TITLE = Prop(-380, -80, 760, 160, title(0, 0, 86))
ROSE, COLD = (.88, .72, .74), (.56, .6, .8)


def flicker(time, seed):
    return .93 + .045 * swing(time, .9, seed * 2.1) + .025 * swing(time, .31, seed)


def kindled(time, at):
    """How bright a flame is that was lit at that time: it flares up, and settles."""
    return ramp(time, at - .1, at + .3) * (1.35 - .35 * ramp(time, at + .3, at + 1.4))


def shimmer(put, time, x, y, size=1, alpha=1, **look):
    """A light's path on the water."""
    for number, glints in enumerate(GLEAMS):
        yield from put(glints, x, y, size, alpha=alpha * (.35 + .65 * swing(time, 2.1, x + number * 2.09)), **look)


def post(put, time, x, y, tall, bright):
    """A lantern with its foot at (x, y)."""
    sharp, light = 1 if tall < 140 else 2.6 if tall < 320 else 5, bright * flicker(time, x)
    yield from put(GLOW, x, y, tall / 260, down=.14, alpha=light * .8)
    yield from put(LANTERNS[0, sharp], x, y, tall / 100, alpha=bright < 1)
    yield from put(LANTERNS[1, sharp], x, y, tall / 100, alpha=bright)
    yield from put(GLOW, x, y - tall * .79, tall / 170 * (.4 + .6 * light), alpha=light * .9)


def riding(put, time, boat, x, y, size, swell=1, **look):
    yield from put(boat, x, y + 2 * size * swell * swing(time, 3.7, y), size,
                   turn=1.1 * swell * swing(time, 4.6, y + 1), **look)


def sailing(put, time, rig, x, y, size, way=1, swell=1, **look):
    """A boat of the fleet, its cabin lit; `way` is -1 to the left."""
    yield from riding(put, time, SAILS[rig % 3, .5 if size < .65 else 1.2], x, y, size, swell, across=way, **look)
    yield from put(GLOW, x - 32 * size * way, y - 35 * size, .14 + .3 * size, alpha=.8 * flicker(time, rig))


def gulls(put, time, x, y, speed):
    for number, (right, down, size) in enumerate(((0, 0, .8), (-54, 24, .62), (-120, -10, .5), (-170, 34, .4))):
        yield from put(GULL, x + right + speed * time, y + down + 6 * swing(time, 5, number), size,
                       down=.55 + .6 * swing(time, .9 + number * .07, number * 2), turn=-6)


def friends(put, time, x, y, size):
    """Mirela, and Quillan beside her; both breathe."""
    yield from put(MIRELA, x, y, size, down=1 + .005 * swing(time, 3.6))
    yield from put(GLOW, x + 16 * size, y - 30 * size, size * .4, alpha=.8 * flicker(time, 5))
    yield from put(QUILLAN, x + 44 * size, y - 3 * size, size * .86, down=1 + .014 * swing(time, .8))


def sparks(put, time, x, y, count, spread, height, alpha=1):
    """They rise from around a point, over and over."""
    rng = chance(count)
    for _ in range(count):
        age, side, size = (time / rng.uniform(3.5, 6) + rng.random()) % 1, rng.uniform(-1, 1), rng.uniform(.35, .8)
        yield from put(STAR, x + side * spread * (.3 + age) + 9 * swing(age, .6, side * 9), y - age * height, size,
                       alpha=alpha * math.sin(math.pi * age), tint=(1, .86, .55))
