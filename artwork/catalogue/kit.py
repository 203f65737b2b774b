"""What the models of the catalogue are made with: shapes, materials and sewing of the products' studio, and prints."""
import math
import os
import runpy
import sys

here = os.path.dirname(os.path.abspath(__file__))
PRODUCTS = os.path.join(here, '../products')
sys.path.append(PRODUCTS)
import bpy
import numpy as np
from PIL import Image, ImageDraw, ImageFont

from cloth import Sewn, bowed, mirror
from looks import DYES, blank, brushed, clear, fabric, glaze, grain, leather, material, picture, tint, wood
from shapes import (book, box, copy, curve, cut, group, lathe, pill, place, pose, ring, slab, stitches, stone, strap, surface, sweep, text, thicken, tube)
from studio import BUTTER, CLAY, GREY, SAGE, SAND, WARM, shoot

RED, DEEP_RED, GOLD, INK, CREAM = (.52, .016, .012), (.22, .008, .01), (.80, .50, .13), (.02, .02, .022), (.80, .74, .62)
NAVY, TEAL, OLIVE, PINK, SKY = (.02, .045, .12), (.02, .16, .17), (.13, .16, .06), (.72, .30, .30), (.22, .45, .66)
BAMBOO, DARK_WOOD, PALE_WOOD = ((.66, .46, .22), (.48, .30, .12)), ((.16, .065, .03), (.07, .03, .014)), ((.68, .47, .27), (.45, .27, .13))

# How a thing that lies flat is photographed: from above, in light from the side.
FLAT = dict(turn=0, tilt=86, blur=0, key=(-70, 26), fill=.84)

PRINT_RED, PRINT_GOLD, PRINT_INK, PRINT_PAPER = (188, 24, 20), (236, 186, 84), (28, 26, 26), (240, 232, 214)
SERIF = '/usr/share/fonts/opentype/noto/NotoSerifCJK-Bold.ttc'


def paint(color, rough=.45, **more):
    return material('paint', color, rough, **more)


def metal(color=GOLD, rough=.26):
    return brushed('metal', color, rough)


def timber(kind=PALE_WOOD, along='x', size=.5, coat=0.0):
    return wood('timber', *kind, size, .5, along, coat)


def printed(wide, high, color, *texts, frame=None):
    """A print of wide × high pixels. Each text is (words, size, (x, y) of its middle, colour); a line break sets it upright."""
    image = blank(wide, high, color)
    pen = ImageDraw.Draw(image)
    if frame:
        for gap, line in ((.04, .012), (.07, .005)):
            side = round(min(wide, high) * gap)
            pen.rectangle([side, side, wide - side, high - side], outline=frame, width=max(2, round(min(wide, high) * line)))
    for words, size, at, ink in texts:
        pen.text(at, words, font=ImageFont.truetype(SERIF, size), fill=ink, anchor='mm', align='center', spacing=size * .1)
    return image


def sheet(image, size, at=(0, 0, 0), turn=(0, 0, 0), thick=.02, rough=.6, corner=.01, outline=None):
    """A flat thing with a print that fills it."""
    wide, high = size
    look = picture('print', image, rough, size=size, at=(-wide / 2, -high / 2))
    return slab('sheet', outline or pill(wide, high, corner, 4), thick, look, at, turn, round=min(.006, thick * .3))


def again(script, **dyes):
    """The model of a product in other colours."""
    DYES.update({name.replace('_', ' '): color for name, color in dyes.items()})
    runpy.run_path(os.path.join(PRODUCTS, script + '.py'))


def tassel(at, length=1.2, look=None, wide=.16):
    """Threads below a knot."""
    look = look or paint(RED, .7, sheen=.5)
    x, y, z = at
    rng = np.random.default_rng(3)
    parts = [lathe('head', [(0, .12), (wide * .8, .04), (wide * .9, -.1), (wide * .7, -.2)], look, 24, at, .03)]
    for _ in range(60):
        angle, reach = rng.uniform(0, 6.28), wide * math.sqrt(rng.uniform(0, 1))
        dx, dy = reach * math.cos(angle), reach * math.sin(angle)
        parts.append(tube('thread', [(x + dx * .6, y + dy * .6, z - .12), (x + dx, y + dy, z - length * .5), (x + dx * 1.15, y + dy * 1.1, z - length * rng.uniform(.94, 1))], .014, look, steps=3, sides=5))
    return parts


def flat_tassel(at, length=1.2, look=None, wide=.16, turn=0):
    """The same, lying on the table towards -y."""
    return [group(*tassel((0, 0, 0), length, look, wide), at=(at[0], at[1], at[2] + wide * .6), turn=(-90, 0, turn))]


def knot(at, size=1.0, look=None):
    """A flat lucky knot of one cord."""
    look = look or paint(RED, .6, sheen=.4)
    path = [(math.sin(3 * t) * size * .5 * (1 + .35 * math.cos(4 * t)), math.sin(4 * t + .6) * size * .5, .05 * math.cos(12 * t)) for t in np.linspace(0, 2 * math.pi, 140, endpoint=False)]
    return pose(tube('knot', path, .05 * size, look, closed=True, smooth=False, sides=8), at)
