import numpy as np
from PIL import ImageDraw

from looks import blank, fabric, leather, material
from shapes import pill, pose, slab, strap, surface, sweep, tube
from studio import SAGE, shoot

# A woven check: where two stripes cross the colour is full.
grid = blank(400, 400, (222, 208, 180))
pen = ImageDraw.Draw(grid, 'RGBA')
for low, high, color in ((0, 110, (150, 52, 30, 130)), (180, 200, (40, 70, 70, 120)), (290, 310, (40, 70, 70, 120))):
    pen.rectangle([low, 0, high, 400], fill=color)
    pen.rectangle([0, low, 400, high], fill=color)
wool = fabric('wool', (1, 1, 1), 'twill', .06, .5, sheen=.5, gap=.7, pattern=grid, repeat=.95)
backing = fabric('backing', (.06, .1, .1), 'ripstop', .2, .2, rough=.5)
hide, brass = leather('hide', (.24, .09, .03), .035), material('brass', (.75, .5, .2), .28, metal=1)

LONG, LAYERS, INNER, STEP = 3.9, 5.4, .2, .135

# The roll: a spiral whose end runs out on the ground.
turns = np.linspace(0, LAYERS * 2 * np.pi, 360)
radius = INNER + STEP * turns / (2 * np.pi)
last = radius[-1]
spiral = np.column_stack([-radius * np.sin(turns[-1] - turns), last - radius * np.cos(turns[-1] - turns)])
out = np.column_stack([np.linspace(.03, 2.3, 60), .01 + .035 * np.sin(np.linspace(0, 9, 60)) ** 2])
path = np.vstack([spiral, out])
length = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(path, axis=0), axis=1))])
path[:, 1] += .05


def cloth(lift):
    normal = np.gradient(path, axis=0)
    normal = np.column_stack([-normal[:, 1], normal[:, 0]]) / np.linalg.norm(normal, axis=1, keepdims=True)
    line = path + normal * lift

    def shape(u, v):
        spot = v * (len(path) - 1)
        y, z = (np.interp(spot, np.arange(len(path)), line[:, axis]) for axis in (0, 1))
        loose = np.clip((v - .86) / .14, 0, 1)
        side = (u - .5) * LONG
        return side * (1 + .012 * np.sin(v * 55)), -y - .05 * loose * np.sin(side * 2.1), z + .045 * loose * (1 + np.sin(side * 2.6 + v * 30))
    return shape


surface('wool', cloth(.028), 60, len(path) - 1, wool, scale=(LONG, length[-1]), thick=.05)
surface('backing', cloth(-.028), 60, len(path) - 1, backing, scale=(LONG, length[-1]), thick=.03)
yarn = material('yarn', (.72, .6, .45), .9)
for i in range(78):
    x = (i / 77 - .5) * LONG
    end = cloth(.0)(np.array(i / 77), np.array(1.0))
    tube('fringe', [tuple(map(float, end)), (x + .03 * np.sin(i * 5), float(end[1]) - .12, .05), (x + .06 * np.sin(i * 3), float(end[1]) - .26, .02)], .014, yarn, sides=6, steps=4)

# Two belts and a handle between them.
middle, reach = last + .05, last + .08
for side in (-1, 1):
    x = side * 1.0
    ring = [(x, reach * np.sin(a), middle + reach * np.cos(a)) for a in np.linspace(0, 2 * np.pi, 49)[:-1]]
    sweep('belt', ring, pill(.24, .05, .02, 3), hide, up=lambda t: (0, np.sin(t * 2 * np.pi), np.cos(t * 2 * np.pi)), closed=True)
    a = -.75
    buckle = slab('buckle', pill(.4, .34, .05), .05, brass, round=.02, holes=[pill(.28, .2, .03)[::-1]])
    pose(buckle, (x, (reach + .03) * np.sin(a), middle + (reach + .03) * np.cos(a)), (np.degrees(a), 0, 0))
top = middle + reach
strap('handle', [(-1.0, 0, top + .03), (-.86, 0, top + .2), (-.5, 0, top + .42), (0, 0, top + .48), (.5, 0, top + .42), (.86, 0, top + .2), (1.0, 0, top + .03)], .26, .07, hide, up=(0, 0, 1))
strap('bridge', [(-1.12, 0, top + .03), (0, 0, top + .035), (1.12, 0, top + .03)], .24, .05, hide)
shoot(turn=-32, tilt=24, fill=.9, ground=SAGE)
