"""The main menu: the breakwater at dusk. When the game begins, eight lanterns are lit one by one, and the ninth is not."""
from pieces.boats import *
from pieces.emblem import emblem
from pieces.fittings import glints
from pieces.harbour import *
from pieces.menus import *
from pieces.people import mirela, quillan

HORIZON = 400
EYE = Camera(HORIZON, height=4.2, focal=800, middle=500)
POSTS = 60, 46, 35.5, 27.5, 21.4, 16.6, 12.8, 9.7, 7.2
LIGHTS = [f"light_{number}" for number in range(8)]
menu = SceneLayers("interface", "main_menu")


def middle(away):
    return -2.9 + 24 * (1 - 1 / (1 + (away / 60)**1.6)) - .04 * away


def square(x, y, reach):
    return round(x - reach), round(y - reach), round(2 * reach), round(2 * reach)


def mist_bank(name, top, height, strength, speed):
    """Its halves mirror each other, so that its ends meet and it can drift for ever."""
    fading = gradient("bank", (0, "#d9b9b4", 0), (.5, "#d9b9b4", strength), (1, "#d9b9b4", 0))
    half = shape(box(0, top, 512, height), "url(#bank)", filter="url(#mist)")
    menu.layer(name, (0, top, 1024, height), fading + half + place(1024, 0, half, flip=True))
    return tag("Effect", layer=name, effect="scroll", speed_x=speed, cycle_x=True)


def water():
    causeway = polygon([(-10, 790), (574, 432), (610, 432), (610, 484), (424, 770)])
    beside = f'<clipPath id="beside"><path clip-rule="evenodd" d="{box(-20, 0, 1100, 800)}{causeway}"/></clipPath>'
    far, near = glints((0, 424, 1024, 70), frames=14), glints((0, 0, 512, 60), (0, 60, 250, 76), colour="#aab4e6", frames=14)
    frames = (beside + group(one, place(0, 494, other, size=2, opacity=.6), clip_path="url(#beside)") for one, other in zip(far, near))
    menu.layer("water", (0, 420, 1024, 348), *frames, fps=7)


def gull(name, y, size, speed, start):
    wings = "M-20 {0}Q-9 {1} 0 0Q9 {1} 20 {0}Q9 {2} 0 4Q-9 {2} -20 {0}Z"
    beats = (place(-30, y, shape(wings.format(-5 * lift, -7 - 6 * lift, -3 - 5 * lift), "#1b1f42"), size=size)
             for lift in (1, 1, 1, 1, .5, -.3, -.9, -.3, .5, 1.3))
    menu.layer(name, (-52, y - 14, 44, 24), *beats, fps=7 + speed / 8)
    return tag("Effect", layer=name, effect="scroll", speed_x=speed, from_x=-start, to_x=1100)


def lanterns():
    for number, away in enumerate(POSTS):
        x, y = EYE.see(middle(away) - .5, away, 1.3)
        tall = EYE.metre(away) * 3.9
        menu.layer(f"post_{number}", (round(x - tall * .13), round(y - tall * 1.02), round(tall * .26), round(tall * 1.03)),
                   place(x, y, lantern(False), size=tall / 100))
        if number < len(LIGHTS):
            head = clipped(box(x - tall, y - tall * .87, 2 * tall, tall * .17), place(x, y, lantern(), size=tall / 100))
            reach = tall * .5 + 10
            menu.layer(LIGHTS[number], square(x, y - tall * .79, reach), shape(oval(x, y - tall * .79, reach), "url(#glow)", opacity=.8)
                       + head + shape(oval(x, y - tall * .79, tall * .22), "url(#glow)", opacity=.8))


def pools():
    spots = ((*EYE.see(middle(away) - .5, away, 1.3), EYE.metre(away) * 3.9) for away in POSTS[:-1])
    return "".join(shape(oval(x + tall * .06, y, tall * .26, tall * .06), "url(#halo)") for x, y, tall in spots)


def player_sign(state):
    area = x, y, width, _ = 22, 22, 256, 88
    words, colour = ("Good evening,", AMBER) if state == "layer" else ("Somebody else?", FACES[state][2])
    return labelled_plate(area, state, "", 0) + letters(x + width / 2, y + 33, 21, words, colour, .5, ITALIC)


land = (hills(HORIZON, 120, "#6b5a80", 4) + hills(HORIZON, 66, "#524c78", 9) + town(330, 850, HORIZON, 1.02, rise=56)
        + place(905, HORIZON, lighthouse(92)))
menu.layer("harbour", SCREEN, group(shape(box(*SCREEN), NIGHT), sky(HORIZON), land, mist(HORIZON - 72, 110, strength=.5), sea(HORIZON, land),
                                    breakwater(EYE, middle, 2.4, (3.6, 75), 1.3), finish()))
water()
menu.layer("beacon", square(905, HORIZON - 100, 44), shape(oval(905, HORIZON - 100, 44), "url(#glow)"))
drifting = gull("gull", 214, .8, 26, 60) + gull("far_gull", 250, .5, 19, 400)
menu.layer("boat", (20, 400, 130, 150), afloat(84, 506, smack(), size=.52), anchor_x=64, anchor_y=106)
drifting += mist_bank("mist", HORIZON - 50, 120, .75, 7)
menu.layer("pools", (220, 428, 400, 236), pools())
lanterns()
menu.layer("friends", (280, 570, 156, 166), place(330, 726, mirela(), size=1.45) + place(392, 716, quillan(), size=1.25))
menu.layer("hand_light", square(353, 680, 60), shape(oval(353, 680, 60), "url(#glow)", opacity=.7))
menu.layer("title", (340, 14, 620, 130), title(650, 80, 72))

LEFT, WIDE, HALF = 668, 312, 150
BUTTONS = (("play", 100, (LEFT, 468, WIDE, 66), "Play", 42),
           ("minigames", 103, (LEFT, 546, WIDE, 46), "Minigames", 28),
           ("room", 105, (LEFT, 602, WIDE, 46), "Dame Ilka’s Room", 28),
           ("options", 101, (LEFT, 660, HALF, 40), "Options", 24),
           ("extras", 107, (LEFT + WIDE - HALF, 660, HALF, 40), "Extras", 24),
           ("credits", 108, (LEFT, 708, HALF, 40), "Credits", 24),
           ("exit", 102, (LEFT + WIDE - HALF, 708, HALF, 40), "Exit", 24))
buttons = "".join(tag("Button", id=number, **plate_button(menu, name, *look)) for name, number, *look in BUTTONS)
buttons += tag("Button", tag("Text", font="fonts/Names18.txt", color="FBE3B4FF", color_o="FFF8E4FF", offset=(0, 15)),
               id=104, max_width=186, **menu.button("player", (22, 22, 256, 88), player_sign))
BUTTON_LAYERS = [name for name, *_ in BUTTONS]


def opening():
    def fades(layer, start, seconds, *more, src=0, dst=255):
        return tag("Object", tag("Effects", tag("Idle", tag("Effect", name="alpha", src=src, dst=dst, start=start, end=start + seconds), *more)),
                   name=layer, alpha=src)

    night = tag("Layer", name="night", path=menu.picture("night", SCREEN, shape(box(*SCREEN), "#000")), after="hand_light")
    rises = tag("Effect", name="move", src_y=14, dst_y=0, start=2.3, end=3.7, func="dec")
    return tag("FirstAnimation", night, fades("night", 0, 2, src=255, dst=0), fades("pools", .8, 2.2),
               *(fades(light, .6 + .28 * number, .35) for number, light in enumerate(LIGHTS)),
               fades("title", 2.3, 1.4, rises),
               *(fades(layer, 3 + .06 * number, .5) for number, layer in enumerate(BUTTON_LAYERS + ["player"])),
               action("sound", sound="welcome"), time=4)


def credits():
    """A column of shade rises with them, which keeps them readable before the sunset. A picture shows once its middle
    is on the screen, so the column is made up of low ones."""
    width, height, end, slices = 400, 125, 90, 5

    def shade(name, tall, *fading):
        veil = gradient("across", (0, NIGHT, 0), (.28, "#0b1024", .78), (.72, "#0b1024", .78), (1, NIGHT, 0), across=True)
        piece = shape(box(0, 0, width, tall), "url(#across)", mask="url(#fade)")
        return menu.picture(name, (0, 0, width, tall), veil + gradient("down", *fading) + f'<mask id="fade">{shape(box(0, 0, width, tall), "url(#down)")}</mask>' + piece)

    middle = shade("shade", height // slices, (0, "#fff", 1), (1, "#fff", 1))
    sign = menu.picture("emblem", (0, 0, 152, 152), place(76, 76, emblem(), size=.6))

    def entry(name, gap=24):
        return (tag("Description", image=middle, pos=(0, gap)) + tag("Description", image=middle, pos=(0, 0)) * (slices - 1)
                + tag("Description", text=f"CREDITS_{name}_ROLE", font="fonts/Didivaz16.txt", color="F0B06AFF", pos=(0, 47 - height))
                + tag("Description", text=f"CREDITS_{name}", font="fonts/Button24.txt", color="FBE3B4FF", pos=(0, 0)))

    return tag("Credits", *(tag("Layer", name=layer) for layer in BUTTON_LAYERS + ["title"]),
               tag("Description", image=sign, pos=((width - 152) // 2, 0)),
               tag("Description", image=shade("shade_top", end, (0, "#fff", 0), (1, "#fff", 1)), pos=(0, -30)), entry("CHARTS", 0),
               *map(entry, "NOSE FERRY TEA NEWS MAKERS LETTERS THANKS".split()),
               tag("Description", image=shade("shade_end", end, (0, "#fff", 1), (1, "#fff", 0)), pos=(0, 24)),
               x=616, y=430, w=width, h=0, speed=5.5, after="title")


files = menu.files(sounds("welcome"), drifting,
                   tag("Effect", layer="boat", effect="shake", amp=.012, speed=1.3, rand=.2),
                   *(breathes(light, 214, .5, .9) for light in LIGHTS + ["hand_light"]), breathes("beacon", 70, 4, 1),
                   buttons, opening(), credits())
