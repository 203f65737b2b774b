import math

import numpy as np

from looks import fabric, grain, material
from shapes import box, curve, lathe, pill, strap, surface, sweep, tube
from studio import GREY, shoot

tarp = grain(fabric('tarp', (.78, .2, .035), 'ripstop', .1, .08, rough=.33, sheen=0, gap=.93, slub=.02), .25, .12)
black = material('buckle', (.02, .02, .022), .35)
web = fabric('webbing', (.025, .025, .028), 'webbing', .06, .6)
pale = material('print', (.85, .82, .76), .5)
TALL, ROUND = 2.55, .92


def body(u, v):
    """Round below, pressed flat above, where the ends of the closure are pulled up and towards each other."""
    angle = u * 2 * np.pi
    flat = np.clip((v - .6) / .4, 0, 1) ** 1.6
    wide = ROUND * (1 + .1 * np.sin(np.clip((v - .55) / .45, 0, 1) * np.pi) - .06 * flat)
    deep = ROUND * (1 - flat) + .05 * flat
    rise = np.clip((v - .45) / .55, 0, 1)
    folds = .055 * np.sin(angle * 8 + np.sin(v * 8) * 1.4) * np.sin(rise * np.pi) * np.abs(np.sin(angle)) ** .5
    dents = .022 * np.sin(angle * 3 + v * 7) * np.sin(v * np.pi) + .014 * np.sin(angle * 5 - v * 13) * np.sin(v * np.pi)
    foot = np.clip(v / .035, 0, 1) ** .5 * .04 - .04
    return ((wide + folds * .4 + dents + foot) * np.cos(angle), (deep + folds + dents + foot) * np.sin(angle),
            v * TALL + .5 * rise ** 2.5 * np.abs(np.cos(angle)) ** 2.4)


surface('body', body, 240, 160, tarp, around=True, scale=(2 * np.pi * ROUND, TALL))
lathe('bottom', [(0, .03), (.87, .03)], tarp)
tube('welt', [(.905 * math.cos(a), .905 * math.sin(a), .05) for a in np.linspace(0, 2 * np.pi, 40)[:-1]], .03, tarp, closed=True, steps=3)

# The rolled closure: a thick band whose ends meet above, in a buckle.
roll = [(-.3, 0, TALL + 1.13), (-.72, 0, TALL + 1.0), (-.95, 0, TALL + .68), (-.82, 0, TALL + .34), (-.45, 0, TALL + .1), (0, 0, TALL + .03)]
roll += [(-x, y, z) for x, y, z in reversed(roll[:-1])]
inwards = lambda t: (.9 * math.cos(math.pi * t * 1.25 - math.pi * .125), 0, 1.1 * math.sin(math.pi * t * 1.25 - math.pi * .125) + .001)
sweep('roll', curve(roll, 14), pill(.3, .24, .1, 6), tarp, up=inwards)
seam = material('seam', (.45, .1, .02), .4)
for y in (-.155, .155):
    for shift in (-.03, .05):
        tube('edge', [(x * (1 - shift * .2), y, z + shift) for x, _, z in roll], .014, seam, steps=12)
box('strip', (.5, .27, .07), (-.34, 0, TALL + 1.14), web, .03, turn=(0, -14, 0))
box('strip', (.5, .27, .07), (.34, 0, TALL + 1.14), web, .03, turn=(0, 14, 0))
box('socket', (.38, .34, .15), (.14, 0, TALL + 1.19), black, .05)
box('clip', (.26, .3, .11), (-.17, 0, TALL + 1.19), black, .04)
for y in (-.14, .14):
    box('finger', (.2, .05, .11), (-.03, y, TALL + 1.19), black, .02)

# What is printed on the front, wrapped around the body.
def front(x, z, lift=.012):
    angle = -math.pi / 2 + x / ROUND
    px, py, pz = body(np.array(angle / (2 * math.pi) % 1), np.array(z / TALL))
    return float(px) + lift * math.cos(angle), float(py) + lift * math.sin(angle), float(pz)


def printed(x, z, width, height):
    places = np.array([[front(x + (u - .5) * width, z + (v - .5) * height) for v in np.linspace(0, 1, 9)] for u in np.linspace(0, 1, 17)])
    surface('print', lambda *_: tuple(places[..., axis] for axis in range(3)), 16, 8, pale)


for i, (width, height) in enumerate(((.62, .035), (.62, .035), (.4, .035))):
    printed(-.1 if i < 2 else -.21, .72 - i * .09, width, height)
for i in range(5):
    printed(.5, .5 + i * .2, .14 if i % 2 else .22, .018)
printed(-.17, 1.12, .09, .36)
for x, z, w, h in ((.02, 1.28, .22, .06), (.02, .96, .22, .06), (-.06, 1.12, .07, .36), (.1, 1.12, .07, .36)):
    printed(x + .05, z, w, h)

# A carrying strap at the side.
side = [(.95, -.25, 2.0), (1.12, -.3, 1.6), (1.2, -.32, 1.1), (1.1, -.28, .55), (.93, -.22, .22)]
strap('strap', side, .22, .04, web, up=(1, -.3, 0))
for z in (2.0, .24):
    box('patch', (.05, .42, .3), (.94, -.22, z), tarp, .02, turn=(0, 0, -14))
shoot(turn=-16, tilt=12, fill=.86, ground=GREY)
