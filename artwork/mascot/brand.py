"""blender -b --python brand.py -- logo|icon|foreground|splash|share out [width] [samples]: the marks that belong to the mascot.

The icon is the mascot seen so close that its body fills the picture, so that any launcher's mask suits it.
`splash` renders numbered frames and their times into the folder `out`: the mascot comes up behind the name, once.
`share` does so for the home header's button: three coins hop beside the sign for sharing, then rest.
"""
import math
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)
import bpy
from toolkit import bolt, camera, clean, daylight, film, flat, letters, shoot, slab, smooth, toy, tube

clean()
from mascot import HALF, Mascot
from props import coin, disc

kind, out, *rest = sys.argv[sys.argv.index('--') + 1:]
width = int(rest[0]) if rest else 300
samples = int(rest[1]) if len(rest) > 1 else 32
FONT = os.path.join(HERE, '../../node_modules/@expo-google-fonts/noto-sans/900Black_Italic/NotoSans_900Black_Italic.ttf')


def squircle(half, power=4.4, steps=160):
    turns = [2 * math.pi * i / steps for i in range(steps)]
    return [(half * math.copysign(abs(math.cos(a)) ** (2 / power), math.cos(a)),
             half * math.copysign(abs(math.sin(a)) ** (2 / power), math.sin(a))) for a in turns]


def logo():
    slab('parcel', squircle(1), .02, flat('yellow', 'accent'), edge=0)
    slab('bolt', [(x * 1.12, y) for x, y in bolt(.70, .14)], .02, flat('ink', 'ink'), (0, -.1, 0), edge=0)
    camera((0, 0, 0), 2.04, pitch=0)
    film(width, width, samples)
    shoot(out)


def icon(clear):
    hero = Mascot()
    hero.pose(look=(0, .1))
    for thing in bpy.data.objects:
        thing.hide_render = thing.name.split('.')[0] in ('arm', 'leg', 'palm', 'thumb', 'upper', 'sole', 'bolt', 'tape') or (clear and thing.name == 'body')
    # The tape runs straight up, out of the picture.
    slab('strip', [(-.155, .24), (.155, .24), (.155, 2), (-.155, 2)], .03, hero.looks['tape'], (0, -HALF[1] - .01, 0), hero.torso, edge=.01)
    slab('badge', bolt(.125, .12), .03, hero.looks['shoe'], (0, -HALF[1] - .045, .42), hero.torso, edge=.01)
    daylight()
    camera((0, 0, 1.05), 2.15 if clear else 1.16, pitch=0)
    film(width, width, samples, clear=clear)
    smooth(2 if width > 400 else 1)
    shoot(out)


def splash():
    name = letters('name', 'Velmora', 2.2, .02, flat('ink', 'ink'), FONT, (-.02, -1.2, -1.04), edge=0)
    name.data.space_character = .97
    hero = Mascot()
    hero.root.scale = (.88,) * 3
    for thing in bpy.data.objects:
        thing.hide_render = thing.name.split('.')[0] in ('leg', 'upper', 'sole')
    daylight()
    camera((0, 0, 0), 2.2, far=30, pitch=0)
    film(width, round(width * 100 / 282), samples)
    smooth(2 if width > 400 else 1)
    os.makedirs(out, exist_ok=True)
    moments = [(0, 0), (.3, 0), (.55, 0), (.8, 0), (1.04, 0), (1.1, 0), (1.05, 0), (1, 0), (1, .9), (1, .15), (1, .9), (1, 0), (1, 0)]
    for number, (up, shut) in enumerate(moments):
        hero.root.location = (1.20, 0, -.85 - 2.0 * (1 - up))
        grip = .70
        hero.pose(lean=(0, .05 * up, -.06), left=(-.74, -1.7, grip), right=(.80, -1.7, grip), bends=((-1.12, -.8, .95), (1.14, -.8, .95)),
                  blink=1 - shut, look=(-.2, 0), tuft=.10 + .5 * (1 - up), squash=1 + .05 * (up - 1))
        shoot(os.path.join(out, f'{number:03d}.png'))
    with open(os.path.join(out, 'times'), 'w') as times:
        times.write('\n'.join(['250'] + ['70'] * 6 + ['500'] + ['60'] * 3 + ['400', '1000']))


def share():
    ink = toy('sign', '#222222', .5, .1)
    round_end = [(1.0 + .44 * math.sin(a), .44 * math.cos(a)) for a in (i * math.pi / 24 for i in range(25))]
    slab('pill', round_end + [(-x, -y) for x, y in round_end], .16, toy('pill', '#FFEFB0', .5, .2), edge=.04)
    knots = [(-1.02, -.14, 0), (-.58, -.14, .23), (-.58, -.14, -.23)]
    for x, y, z in knots:
        disc(.115, .06, ink, (x, y, z), edge=.02)
    for end in knots[1:]:
        tube('line', [knots[0], end], .038, ink)
    coins = [coin(.29, (x, -.24 - .1 * i, 0)) for i, x in enumerate((.02, .46, .90))]
    daylight(1.1, ambient=.8)
    camera((0, 0, 0), 1.08, far=30, pitch=0)
    film(width, round(width * .36), samples)
    smooth(1)
    os.makedirs(out, exist_ok=True)
    for number in range(16):
        for i, one in enumerate(coins):
            way = min(max((number - 2.5 * i) / 9, 0), 1)
            one.location.z = .17 * math.sin(math.pi * way)
            one.rotation_euler = (0, .12, .25 + 2 * math.pi * (way * way * (3 - 2 * way)))
        shoot(os.path.join(out, f'{number:03d}.png'))
    with open(os.path.join(out, 'times'), 'w') as times:
        times.write('\n'.join(['1600'] + ['60'] * 15))


{'share': share, 'splash': splash, 'logo': logo, 'icon': lambda: icon(False), 'foreground': lambda: icon(True)}[kind]()
