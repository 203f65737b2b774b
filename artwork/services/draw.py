"""Takes the example pictures of what the warehouse does for a price. Needs Debian's blender and python3-pil.

    blender -b -t 4 --python draw.py -- serial          into assets/services
    blender -b -t 4 --python draw.py -- serial /tmp     a quick look
    ... -- shoe-trees.at-work                           the same thing closer, for the example of how it is done

Each is a scene below or in packaging.py, made of what products are made of. film.sh takes a short film of one.
"""
import math
import os
import sys
import tempfile

import numpy as np

here = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [here, os.path.join(here, '../products')]
from PIL import Image

import packaging
import studio
from carton import carton, ink
from looks import fabric, material
from shapes import box, group, lathe, pose, strap, surface, sweep, tube
from studio import BUTTER, CLAY, GREY, SAGE, SAND, WARM, job, shoot
from things import (black, camera, cotton, film, foam, green, kraft, label, magnifier, mug, open_box, print_of, red, scissors, sheet, shoebox, steel, tag,
                    white, yellow)

name, *rest = sys.argv[sys.argv.index('--') + 1:]
name, *closer = name.split('.')
moment = float(rest[1]) if rest[1:] else .75

def manual():
    carton()
    group(sheet((0, 0, 0), done=3), at=(3.4, -.7, 0), turn=(0, 0, -14))
    shoot(turn=12, tilt=36, fill=.72, ground=SAGE)


def basic():
    for place, turn, look in (((-1.6, .4, 0), 12, green), ((0, .7, .04), -6, yellow), ((1.5, .3, .02), 9, red), ((-.1, -.8, .08), -3, material('blue', (.04, .12, .3), .4))):
        print_of(place, turn, look)
    shoot(turn=8, tilt=48, fill=.72, ground=SAND)


def speedy_response():
    dial = group(lathe('case', [(0, 0), (1.4, 0), (1.5, .1), (1.5, .34), (1.38, .42), (1.36, .36), (0, .36)], steel, round=.03),
                 lathe('face', [(0, .362), (1.35, .362), (1.35, .366), (0, .37)], white),
                 *[box('mark', (.05, .2, .01), (1.15 * math.sin(a), 1.15 * math.cos(a), .375), ink, .002, (0, 0, -math.degrees(a))) for a in (i * math.pi / 6 for i in range(12))],
                 box('hand', (.07, 1.0, .03), (.3, .38, .4), red, .01, (0, 0, -38)), lathe('pin', [(0, .36), (.09, .36), (.09, .44), (0, .44)], black),
                 box('neck', (.3, .5, .24), (0, 1.68, .2), steel, .05), box('crown', (.52, .26, .34), (0, 2.0, .2), yellow, .06), turn=(68, 0, 0), at=(0, 0, 1.5))
    box('ledge', (3.4, 1.2, .3), (0, .1, -.15), white, .06)
    shoot(turn=-18, tilt=12, fill=.66, ground=BUTTER)


def priority_stock_in():
    for level in (0, 2.5):
        box('shelf', (6.4, 2.4, .14), (0, 0, level), steel, .03)
    for x in (-3.1, 3.1):
        for y in (-1.1, 1.1):
            box('post', (.14, .14, 4.4), (x, y, 2.0), black, .03)
    box('first', (1.7, 1.5, 1.3), (-1.9, 0, .74), kraft, .03)
    box('second', (1.5, 1.5, 1.7), (1.9, 0, .92), kraft, .03)
    box('urgent', (2.0, 1.6, 1.4), (0, 0, 3.28), kraft, .03)
    box('band', (2.02, .34, 1.42), (0, 0, 3.28), yellow, .02)
    box('band', (.34, 1.62, 1.42), (0, 0, 3.28), yellow, .02)
    box('seal', (.7, .02, .5), (.6, -.82, 3.4), white, .004)
    shoot(turn=22, tilt=14, fill=.72, ground=GREY)


def photos():
    camera((0, 0, 0), 24)
    print_of((2.1, -.9, 0), -16, green)
    shoot(turn=10, tilt=22, fill=.7, ground=SAGE)


def videos():
    camera((0, 0, 2.6), 14)
    box('head', (.7, .7, .2), (0, 0, 2.52), steel, .04)
    for i in range(3):
        angle = math.radians(90 + 120 * i)
        tube('leg', [(.15 * math.cos(angle), .15 * math.sin(angle), 2.45), (1.25 * math.cos(angle), 1.25 * math.sin(angle), 0)], .08, black, smooth=False)
    mug((2.6, -1.2, 0), yellow)
    shoot(turn=22, tilt=10, fill=.68, ground=CLAY)


def power():
    glow = material('glow', (1, .62, .22), .4, glow=4.5)
    lathe('foot', [(0, 0), (.9, 0), (.95, .05), (.95, .14), (.2, .22), (.1, .3), (.1, 1.9), (0, 1.9)], black, round=.03)
    lathe('shade', [(.35, 2.9), (1.05, 1.75), (1.02, 1.73), (.3, 2.9)], white)
    lathe('bulb', [(0, 1.75), (.2, 1.8), (.32, 2.05), (.2, 2.35), (0, 2.4)], glow, round=.05)
    tube('cord', [(.9, 0, .07), (1.6, -.3, .05), (2.1, .2, .05), (2.7, -.2, .06), (3.0, -.2, .2)], .05, black)
    group(box('plug', (.6, .5, .4), (0, 0, .25), white, .1), box('pin', (.4, .05, .1), (.45, .13, .25), steel, .01), box('pin', (.4, .05, .1), (.45, -.13, .25), steel, .01), at=(3.2, -.2, 0), turn=(0, 0, -8))
    shoot(turn=14, tilt=16, fill=.72, ground=GREY, power=.7)


def serial():
    box('device', (3.4, 2.2, .5), (0, 0, .25), black, .14)
    label((0, 0, .5), size=1.0)
    magnifier((-1.1 + 2.2 * moment, -.2 + .25 * math.sin(moment * 6), 1.25), (8, 0, -38), .72)
    shoot(turn=10, tilt=46, fill=.7, ground=SAND)


def repack():
    open_box((-1.9, 0, 0), (2.2, 1.8, 1.3))
    mug((-1.9, 0, .08))
    group(box('new', (2.2, 1.9, 1.5), (0, 0, .75), white, .03), box('tape', (2.22, .34, .02), (0, 0, 1.51), yellow, .004), box('tape', (.02, .34, .5), (-1.11, 0, 1.27), yellow, .004), at=(2.0, -.2, 0), turn=(0, 0, -10))
    shoot(turn=14, tilt=28, fill=.76, ground=SAGE)


def foam_wrap():
    spiral = [((.25 + .055 * i / 12) * math.cos(i * math.pi / 12), (.25 + .055 * i / 12) * math.sin(i * math.pi / 12)) for i in range(24 * 7)]
    path = [(x, 0, z + .95) for x, z in spiral]
    sweep('roll', path, [(-1.3, -.02), (1.3, -.02), (1.3, .02), (-1.3, .02)], foam, up=lambda t: (-math.cos(t * 14 * math.pi), 0, -math.sin(t * 14 * math.pi)))
    box('sheet', (3.4, 2.6, .05), (1.7, 0, .03), foam, .01)
    mug((2.6, 0, .08), red)
    shoot(turn=18, tilt=20, fill=.74, ground=CLAY)


def dust():
    def bag(u, v):
        angle, wide = u * 2 * math.pi, 1.25 * (1 - .72 * _smooth((v - .68) / .16) + .5 * _smooth((v - .86) / .14)) * (.84 + .16 * _smooth(v / .12))
        fold = 1 + (.03 + .1 * _smooth((v - .6) / .2)) * np.sin(angle * 11 + v * 3)
        return wide * fold * np.cos(angle), .62 * wide * fold * np.sin(angle), v * 3.2
    surface('bag', bag, 220, 90, cotton, around=True, scale=(7, 3.2), thick=.03)
    tube('cord', [(.42 * math.cos(a), .3 * math.sin(a), 2.62) for a in (i * math.pi / 8 for i in range(16))], .06, black, closed=True)
    tube('end', [(.3, -.3, 2.62), (.5, -.6, 2.3), (.45, -.82, 1.8), (.6, -.84, 1.5)], .05, black)
    tube('end', [(.2, -.3, 2.62), (.2, -.62, 2.2), (.1, -.85, 1.75)], .05, black)
    shoot(turn=12, tilt=10, fill=.64, ground=WARM)


def _smooth(t):
    t = np.clip(t, 0, 1)
    return t * t * (3 - 2 * t)


def air():
    lathe('bottle', [(0, .1), (.42, .1), (.46, .2), (.46, 1.6), (.2, 1.95), (.17, 2.5), (0, 2.5)], green, round=.05)
    for i in range(14):
        angle = i * 2 * math.pi / 14
        column = lathe('column', [(0, 0), (.12, .04), (.18, .2), (.18, 2.5), (.12, 2.66), (0, 2.7)], film, 32, round=.05)
        pose(column, (.84 * math.cos(angle), .84 * math.sin(angle), 0))
    shoot(turn=10, tilt=18, fill=.64, ground=BUTTER)


def epe():
    open_box((0, 0, 0), (3.4, 2.6, 1.3), (150, 150, 150, 150))
    for x in (-1.3, 1.3):
        for y in (-.95, .95):
            box('block', (.72, .62, 1.1), (x, y, .62), foam, .05)
    box('block', (1.6, .5, 1.0), (0, 1.0, .55), foam, .05)
    mug((0, -.15, .08), yellow)
    shoot(turn=16, tilt=40, fill=.76, ground=SAGE)


def vacuum():
    wave = lambda x, y: .03 * np.sin(x * 9 + y * 2) + .025 * np.sin(y * 11 - x * 4)
    shape = lambda u, v: ((u - .5) * 3.8, (v - .5) * 2.8, .04 + .5 * _smooth((.5 - np.abs(u - .5)) / .16) * _smooth((.5 - np.abs(v - .5)) / .16) * (1 + wave(u * 4, v * 3)))
    surface('jumper', lambda u, v: tuple(a * b for a, b in zip(shape(.12 + u * .76, .12 + v * .76), (1, 1, .93))), 60, 50, fabric('jumper', (.45, .06, .05), 'knit', .09, .9))
    surface('bag', shape, 120, 90, film, thick=.01)
    box('seam', (3.8, .16, .05), (0, 1.42, .05), material('zip', (.05, .2, .5), .35), .02)
    lathe('valve', [(0, .5), (.22, .5), (.22, .6), (.14, .64), (0, .64)], white, at=(1.2, -.75, -.05))
    shoot(turn=-14, tilt=40, fill=.74, ground=GREY)


def seal():
    box('box', (2.2, 1.5, 1.7), (0, 0, .86), red, .05)
    box('front', (1.3, .02, .8), (0, -.76, .95), white, .004)
    box('film', (2.42, 1.72, 1.86), (0, 0, .93), film, .12)
    for side in (-1, 1):
        box('seam', (.5, .05, 1.5), (side * 1.42, 0, .9), film, .02)
    shoot(turn=26, tilt=20, fill=.72, ground=SAND)


def mailer():
    puff = lambda u, v: ((u - .5) * 3.4, (v - .5) * 2.4, .03 + .26 * _smooth((.5 - np.abs(u - .5)) / .2) * _smooth((.5 - np.abs(v - .5)) / .22) + .008 * np.sin(u * 70) * np.sin(v * 50))
    surface('mailer', puff, 150, 110, kraft, thick=.02)
    surface('flap', lambda u, v: ((u - .5) * 3.4, 1.2 + v * .55, .04 + .12 * v), 20, 8, kraft, thick=.02)
    label((-.3, -.05, .31), (0, 0, 3), .72)
    shoot(turn=-16, tilt=42, fill=.74, ground=CLAY)


def remove_packaging():
    open_box((-1.7, .4, 0), (2.2, 1.8, 1.3), (160, 140, 150, 155))
    mug((1.5, -.5, 0), red)
    tag((2.6, .9, 0), 30)
    for i in range(14):
        angle = i * 2.4
        strap('strip', [(-1.7 + .5 * math.cos(angle), .4 + .4 * math.sin(angle), 1.0 + .1 * (i % 4)), (-1.7 + .7 * math.cos(angle + .8), .4 + .5 * math.sin(angle + .8), 1.3 + .1 * (i % 3)), (-1.7 + .4 * math.cos(angle + 2), .4 + .4 * math.sin(angle + 2), 1.1)], .1, .01, white)
    shoot(turn=12, tilt=28, fill=.76, ground=WARM)


def shoe_trees():
    from shoe import shoe
    group(*shoe())
    for y, size in ((3.0, .62), (4.2, .72), (5.4, .78)):
        lathe('air', [(0, -size), (size * .7, -size * .7), (size, 0), (size * .7, size * .7), (0, size)], film, 40, (0, y, 2.9 - (y - 3) * .2), round=.2)
    lathe('air', [(0, -.8), (.5, -.6), (.66, 0), (.6, .8), (.3, 1.3), (0, 1.4)], film, 40, (0, 1.9, 3.4), round=.2)
    shoot(turn=118, tilt=26, fill=.78, ground=SAND)


def fold_shoebox():
    shoebox((-1.3, .4, 0), turn=12)
    for level, (wide, deep, look) in enumerate(((3.4, 2.2, green), (3.0, 1.8, green), (3.1, 1.9, yellow))):
        box('flat', (wide, deep, .05), (2.3 - level * .1, -.6 + level * .1, .03 + level * .055), look, .01, (0, 0, -8 + level * 5))
    shoot(turn=8, tilt=34, fill=.76, ground=GREY)


def remove_tags():
    tag((-.9, .4, 0), 14, white)
    tag((-.6, -.9, .05), -12, yellow)
    scissors((1.0, -.1, .02), 168)
    shoot(turn=-6, tilt=52, fill=.72, ground=SAGE)


def model_try_on():
    linen = fabric('linen', (.66, .6, .5), 'plain', .05, .5)
    torso = [(0, 1.2), (.62, 1.2), (.72, 1.5), (.6, 2.2), (.78, 2.9), (.72, 3.3), (.3, 3.6), (.2, 3.8), (.2, 4.0), (0, 4.05)]
    figure = lathe('torso', torso, linen, round=.3)
    figure.scale = (1.15, .72, 1)
    lathe('pole', [(0, 0), (.9, 0), (.9, .08), (.08, .16), (.08, 1.25), (0, 1.25)], black, round=.02)
    lathe('knob', [(0, 4.0), (.14, 4.03), (.16, 4.15), (0, 4.3)], black, round=.04)
    scarf = fabric('scarf', (.62, .06, .04), 'knit', .07, .9)
    strap('scarf', [(.42, -.2, 3.45), (.3, .32, 3.7), (-.3, .32, 3.7), (-.44, -.2, 3.42), (-.1, -.56, 3.15), (.2, -.7, 2.5), (.26, -.66, 1.7)], .42, .08, scarf, up=(0, -.5, .9))
    strap('scarf', [(.42, -.2, 3.45), (.1, -.6, 3.1), (-.18, -.74, 2.5), (-.24, -.7, 1.9)], .42, .08, scarf, up=(0, -1, .2))
    camera((2.3, -.9, 0), -40)
    shoot(turn=6, tilt=8, fill=.68, ground=BUTTER)


SCENES = {'epe': epe, 'foam': foam_wrap, 'kraft': mailer}


def come_closer():
    frame = studio._frame
    studio._frame = lambda points, middle, size, turn, tilt, fill, lens, shift: frame(points, middle, size, turn - 34, tilt + 6, fill * 1.2, lens, shift)


if closer:
    come_closer()
job.size, job.samples, job.cutout = (260, 24, False) if rest else (480, 28, False)
job.path = os.path.join(tempfile.mkdtemp(), 'photo.png')
(SCENES.get(name) or packaging.SCENES.get(name) or globals()[name.replace('-', '_')])()

photo = Image.open(job.path).convert('RGB')
margin = photo.height // 8
folder = rest[0] if rest else os.path.join(here, '../../assets/services')
file = '.'.join([name, *closer, *rest[1:]]) + '.webp'
photo.crop((0, margin, photo.width, photo.height - margin)).save(os.path.join(folder, file), quality=82, method=6)
