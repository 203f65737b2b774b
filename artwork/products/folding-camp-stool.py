import numpy as np

from looks import fabric, grain, material
from shapes import lathe, pose, ring, stitches, surface, sweep, tube
from studio import GREY, shoot

canvas = fabric('canvas', (.82, .52, .04), 'plain', .035, .5)
frame = grain(material('frame', (.03, .03, .032), .4, coat=.1), .01, .1)
steel, rubber = material('steel', (.7, .7, .7), .25, metal=1), material('rubber', (.02, .02, .02), .7)

WIDE, DEEP, TALL = 1.35, 1.0, 2.15


def leg(side, deep):
    """One of two hoops that cross: a rail above on one side, a rail below on the other."""
    x, low = side * WIDE, .09
    corners = [(x, -deep, TALL), (-x, -deep, low), (-x, deep, low), (x, deep, TALL)]
    path = []
    for i in range(4):
        before, corner, after = (np.array(corners[(i + n) % 4], float) for n in (-1, 0, 1))
        a, b = before - corner, after - corner
        start, end = corner + a / np.linalg.norm(a) * .2, corner + b / np.linalg.norm(b) * .2
        path += [(1 - t) ** 2 * start + 2 * t * (1 - t) * corner + t * t * end for t in np.linspace(0, 1, 9)]
    sweep('hoop', path, ring(.075, 20), frame, closed=True)
    for end in (-1, 1):
        tube('shoe', [(-x, end * deep * .8, low), (-x, end * deep * .55, low)], .095, rubber, smooth=False)


leg(1, DEEP)
leg(-1, DEEP - .17)
for end in (-1, 1):
    pose(lathe('pivot', [(0, 0), (.07, 0), (.07, .05), (0, .06)], steel, round=.02), (0, end * (DEEP + .07), (TALL + .09) / 2), (-90 * end, 0, 0))

HALF = DEEP - .24


def seat(u, v):
    x = (u * 2 - 1) * (WIDE + .0)
    sag = .3 * (1 - (x / WIDE) ** 2) * (1 - .1 * np.cos((v - .5) * 5))
    fold = .012 * np.sin(x * 5 + np.cos(v * 6)) * (1 - (x / WIDE) ** 2) + .01 * np.sin(v * 40) * np.abs(x / WIDE) ** 6
    return x, (v * 2 - 1) * (HALF - .05 * (1 - (x / WIDE) ** 2)), TALL + .09 - sag + fold


surface('seat', seat, 90, 60, canvas, scale=(3.1, 2), thick=.04)
for side in (-1, 1):
    wrap = [(side * (WIDE + .1 * np.sin(a)), 0, TALL + .1 * np.cos(a)) for a in np.linspace(-.3, 4.2, 24)]
    path = np.array(wrap)
    surface('sleeve', lambda u, v: (np.interp(u, np.linspace(0, 1, 24), path[:, 0]), (v * 2 - 1) * HALF, np.interp(u, np.linspace(0, 1, 24), path[:, 2])), 24, 30, canvas, scale=(.5, 2), thick=.03)
thread = material('thread', (.9, .72, .35), .8)
for x in (-1.12, -1.05, 1.05, 1.12):
    points = [tuple(float(axis) for axis in seat(np.array((x / WIDE + 1) / 2), np.array(v))) for v in np.linspace(.03, .97, 40)]
    stitches(points, thread, .045, .025, .008, .008)
for v in (.05, .95):
    points = [tuple(float(axis) for axis in seat(np.array(u), np.array(v))) for u in np.linspace(.1, .9, 60)]
    stitches(points, thread, .045, .025, .008, .008)
shoot(turn=-30, tilt=20, fill=.84, ground=GREY)
