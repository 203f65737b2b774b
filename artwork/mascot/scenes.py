"""The hero loops: blender -b --python scenes.py -- shopping|checking|packing|shipping folder [width] [samples] [only]

Renders numbered frames of one seamless turn and writes their times beside them; loop.py makes the picture of them.
A turn fits into the three seconds that a slide moves, once or twice, so that it ends on its first frame. The mascot stands at the right, since the slide's text lies at the left;
only what is lower than the text reaches out to the left. `only` renders a single frame.
"""
import math
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from toolkit import camera, clean, daylight, film, shade, shoot, smooth

clean()
from mathutils import Vector

from mascot import Mascot
from props import carton, cart, cloud, magnifier, parcel, plane, tick
from toolkit import empty, toy

kind, folder, *rest = sys.argv[sys.argv.index('--') + 1:]
width, samples, only = (int(rest[i]) if len(rest) > i else usual for i, usual in enumerate((234, 24, -1)))
hero = Mascot()


def wave(t, times=1, shift=0.0):
    return math.sin(2 * math.pi * (t * times + shift))


def ease(t):
    t = min(max(t, 0), 1)
    return t * t * (3 - 2 * t)


def between(t, *stops):
    """The value at t of a path through stops (time, value), eased from each to the next; it closes at 1."""
    for (start, a), (end, b) in zip(stops, stops[1:]):
        if t <= end:
            part = ease((t - start) / (end - start))
            return tuple(p + (q - p) * part for p, q in zip(a, b)) if isinstance(a, tuple) else a + (b - a) * part
    return stops[-1][1]


def wink(t, *moments, long=.045):
    return min([1.0] + [abs(t - at) / long for at in moments])


def shopping():
    """It trots behind a full cart, two steps a turn."""
    turn = -.86
    trolley, wheels, goods = cart(hero.root, (0, -1.62, 0))
    trolley.scale = (.80,) * 3
    spots = [tuple(thing.location) for thing in goods]
    shade((-.1, -.05, .002), 1.0, .7, .42)
    shade((-1.23, -1.06, .003), .95, .7, .45)

    def at(t):
        step = 2 * math.pi * t
        feet, tips = [], []
        for side in (0, math.pi):
            stride, up = math.sin(step + side), max(0, math.cos(step + side))
            feet.append(((-.33, .33)[side > 0], -.30 * stride, .20 * up))
            tips.append(-.45 * up * (1 if stride < 0 else -.4))
        bob = abs(math.cos(step))
        hero.pose(turn=turn, lift=.07 * bob, squash=.975 + .035 * bob, lean=(-.04, .045 * math.sin(step), .52), feet=feet, tips=tips,
                  left=(-.30, -.90, .74), right=(.30, -.90, .74), bends=((-.85, -.75, .55), (.98, -.30, .50)),
                  look=(.1 * wave(t), .2), blink=wink(t, .62), tuft=.14 * math.sin(step * 2 - .8))
        trolley.rotation_euler = (.012 * math.sin(step * 2), 0, 0)
        for wheel in wheels:
            wheel.rotation_euler = (2 * math.pi * t, 0, 0)
        for i, thing in enumerate(goods):
            thing.location = (*spots[i][:2], spots[i][2] + .045 * abs(math.sin(step + i * .9)))
    return at


def checking():
    """It follows its magnifier over a parcel; then the seal appears."""
    box = parcel((.42, .36, .27), toy('box', '#D8A468', .7, 0), toy('strip', 'cream', .5, .1), at=(-1.34, -.62, 0))
    seal = tick(.17, at=(-1.13, -1.03, .29))
    glass = magnifier(hero.root)
    glass.scale = (.82,) * 3
    shade((0, -.02, .002), 1.1, .6, .5, color='#140A1E')
    shade((-1.34, -.62, .003), .72, .58, .6, color='#140A1E')

    def at(t):
        sweep = between(t, (0, 0.0), (.24, 1.0), (.48, 0.0), (1, 0.0))
        joy = between(t, (0, 0.0), (.50, 0.0), (.64, 1.0), (.84, 1.0), (1, 0.0))
        hand = (-1.00 + .30 * sweep + .06 * joy, -1.06, .32 + .05 * math.sin(sweep * math.pi) + .16 * joy)
        hop = .13 * abs(math.sin(max(0, min(1, (t - .58) / .28)) * 2 * math.pi))
        hero.pose(lean=(.04 - .05 * joy, -.12 + .12 * joy, -.34 + .08 * sweep + .26 * joy), slide=(-.06 + .06 * joy, 0), lift=hop, squash=.975 + .045 * joy,
                  left=hand, right=(.82 + .03 * joy, -.56, .58 + .88 * joy), bends=((-1.05, -.62, .52), (1.06, -.16, .52 + .2 * joy)),
                  feet=((-.33, 0, hop), (.33, 0, hop)), look=(-.9 + .5 * sweep + .7 * joy, -.8 + 1.1 * joy), blink=wink(t, .49), tuft=.12 * wave(t, 2))
        glass.location = hand
        glass.rotation_euler = (.10, -.55 + .25 * sweep + .25 * joy, -.2)
        shown = between(t, (0, 0.0), (.52, 0.0), (.60, 1.25), (.65, 1.0), (.90, 1.0), (.97, 0.0), (1, 0.0))
        seal.scale = (max(shown, .001),) * 3
    return at


def packing():
    """It packs one parcel after the other into a carton."""
    middle = (-1.20, -.94)
    box, flaps = carton(at=(*middle, 0))
    box.rotation_euler, box.scale = (0, 0, .16), (.92, .92, .80)
    cream = toy('strip', 'cream', .5, .1)
    goods = [parcel((.22, .19, .18), toy('good', color, .5, .1), cream) for color in ('#FF8FA3', '#FF8FA3')]
    shade((0, -.02, .002), 1.1, .6, .42)
    shade((*middle, .003), .95, .70, .5)

    def at(t):
        # One parcel goes down; the next, its twin, comes up with the hand and is the first one of the next turn.
        down = between(t, (0, 0.0), (.14, -.12), (.44, 1.0), (.58, 1.0), (.82, 0.0), (1, 0.0))
        reach = Vector((-1.06, -.98, .88)).lerp(Vector((middle[0] + .04, middle[1], .34)), down)
        for i, good in enumerate(goods):
            held = i == 0
            size = between(t, (0, 1.0), (.56, 1.0), (.62, 0.0), (1, 0.0)) if held else between(t, (0, 0.0), (.80, 0.0), (.90, 1.18), (1, 1.0))
            good.location = reach - Vector((0, 0, .10))
            good.rotation_euler = (0, -.16 * (1 - down), .16)
            good.scale = (max(size, .001),) * 3
        hero.pose(lean=(.02 + .08 * down, -.03 - .11 * down, -.24 - .05 * down), slide=(-.05 * down, -.03 * down), squash=1.01 - .035 * down,
                  left=tuple(reach + Vector((.18, -.06, .26))), right=(.80, -.58, .60 + .10 * (1 - down)), bends=((-.98, -.42, .98 - .1 * down), (1.08, -.14, .48)),
                  look=(-.8, -.2 - .7 * max(down, 0)), blink=wink(t, .36), tuft=.16 * wave(t, 1, .1))
        for i, flap in enumerate(flaps):
            flap.rotation_euler = (.95 + .06 * wave(t, 1, i * .2), 0, 0)
    return at


def shipping():
    """It flies round the world in a toy aeroplane, and clouds pass."""
    ship = empty('ship')
    craft, blades = plane(ship, (0, 0, .62))
    hero.root.parent = ship
    for limb in (*hero.legs, *(part for foot in hero.feet for part in foot.children)):
        limb.hide_render = True
    clouds = [cloud(size=size) for size in (.62, .46, .52)]

    def at(t):
        ship.location = (0, 0, .08 * wave(t))
        ship.rotation_euler = (.03 * wave(t, 1, .2), .06 * wave(t, 1, .1), -.66 + .03 * wave(t, 1, .3))
        blades.rotation_euler = (0, 2 * math.pi * t * 3.5, 0)
        hero.pose(lift=.42, lean=(.02 * wave(t, 2), .04 * wave(t, 1, .4), .30), left=(-.86, -.74, 1.12), right=(1.12, -.20, 2.10 + .05 * wave(t, 2)),
                  bends=((-1.05, -.5, .95), (1.25, 0, 1.30)), look=(.2, .2), blink=wink(t, .3, .38), tuft=.22 + .08 * wave(t, 2))
        hero.hands[1].rotation_euler = (0, .35 * wave(t, 2), 0)
        for i, puff in enumerate(clouds):
            way = (t + i / 3) % 1
            puff.location = (-2.2 + 3.6 * way, (-.9, 1.6, -1.5)[i], (-.28, 2.35, -.42)[i] - .1 * way)
            grow = math.sin(math.pi * way) ** .6
            puff.scale = ((.62, .46, .52)[i] * max(grow, .001),) * 3
    return at


EVEN = [(i / 18, 83) for i in range(18)]
# It looks closely and slowly, and is quick in its joy: still moments get fewer frames.
CHECKED = [(i / 18, 167) for i in range(9)] + [(.5 + i / 36, 83) for i in range(13)] + [(.861 + i * .0463, 139) for i in range(3)]

# Per scene: the middle of the picture, its height, the shape of the slide's mascot box, and the frames with their times.
VIEWS = {
    'shopping': (shopping, (-.58, 0, 1.14), 3.30, 247 / 222.3, EVEN), 'checking': (checking, (-.46, 0, 1.24), 3.40, 260 / 234, CHECKED),
    'packing': (packing, (-.53, 0, 1.27), 3.54, 260 / 234, EVEN), 'shipping': (shipping, (-.67, 0, 1.26), 4.0, 260 / 234, EVEN),
}
scene, aim, height, shape, frames = VIEWS[kind]
play = scene()
daylight(rim=1.15 if kind in ('checking', 'shipping') else 1)
camera(aim, height, pitch=9)
film(width, round(width * shape), samples)
smooth(2 if width > 400 else 1)
os.makedirs(folder, exist_ok=True)
with open(os.path.join(folder, 'times'), 'w') as times:
    times.write('\n'.join(str(long) for _, long in frames))
for number, (moment, _) in enumerate(frames):
    if only in (-1, number):
        play(moment)
        shoot(os.path.join(folder, f'{number:03d}.png'))
