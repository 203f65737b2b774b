"""blender -b --python brand.py -- logo|icon|foreground|splash out [width] [samples]: the marks that belong to the mascot.

The icon is the mascot seen so close that its body fills the picture, so that any launcher's mask suits it.
`splash` renders numbered frames into the folder `out`.
"""
import glob
import math
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)
import bpy
from toolkit import bolt, camera, clean, daylight, empty, film, flat, letters, rounded, shoot, slab, toy

clean()
from mascot import HALF, Mascot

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
        thing.hide_render = thing.name.split('.')[0] in ('arm', 'leg', 'palm', 'thumb', 'upper', 'sole', 'bolt') or (clear and thing.name == 'body')
    slab('badge', bolt(.115, .12), .03, hero.looks['shoe'], (0, -HALF[1] - .03, .335), hero.torso, edge=.01)
    daylight()
    camera((0, 0, 1.06), 1.72 if clear else 1.22, pitch=0)
    film(width, width, samples, clear=clear)
    shoot(out)


{'logo': logo, 'icon': lambda: icon(False), 'foreground': lambda: icon(True)}[kind]()
