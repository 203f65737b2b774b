import math

import numpy as np

from looks import clear, glaze, grain, material, wood
from shapes import lathe, surface, tube
from studio import CLAY, shoot

chalk = glaze('chalk glaze', (.8, .76, .69))
glass = clear('glass', (.98, .99, .98))
coffee = material('coffee', (.035, .012, .004), .08, coat=.6)
oak = wood('oak', (.55, .34, .17), (.3, .16, .07), .5)

# The server: a glass jug with coffee in it and a wooden collar.
lathe('server', [(0, .02), (.7, .02), (.86, .12), (.88, .5), (.62, 1.0), (.46, 1.2), (.5, 1.42), (.47, 1.42), (.43, 1.2), (.59, .98), (.84, .5), (.82, .14), (.68, .06), (0, .06)], glass, round=.12)
lathe('coffee', [(0, .065), (.67, .065), (.81, .15), (.83, .5), (.76, .66), (0, .66)], coffee, round=.08)
lathe('collar', [(.52, 1.02), (.6, 1.02), (.53, 1.3), (.485, 1.3)], oak, round=.02)

# The dripper: a ribbed cone on a saucer, with a handle.
lathe('saucer', [(0, 1.43), (.78, 1.43), (.8, 1.47), (.78, 1.51), (.34, 1.53)], chalk, round=.03)


def cone(u, v):
    inner = v > .5
    t = np.where(inner, 1 - v, v) * 2
    wave = .012 * np.cos(u * 2 * np.pi * 20) * np.where(inner, 1, 0)
    radius = .33 + .55 * t ** .9 - np.where(inner, .055, 0) + wave
    return radius * np.cos(u * 2 * np.pi), radius * np.sin(u * 2 * np.pi), 1.5 + .92 * t


surface('cone', cone, 240, 60, chalk, around=True)
lathe('lip', [(.82, 2.41), (.89, 2.42), (.88, 2.455), (.83, 2.45)], chalk, round=.02)
tube('handle', [(.62, 0, 2.12), (.98, 0, 2.16), (1.2, 0, 1.98), (1.12, 0, 1.74), (.84, 0, 1.66), (.5, 0, 1.68)], .06, chalk)
paper = material('paper filter', (.62, .47, .3), .9)


def filter_paper(u, v):
    radius = .3 + .52 * v + .012 * np.cos(u * np.pi * 2 * 20) * v
    return radius * np.cos(u * 2 * np.pi), radius * np.sin(u * 2 * np.pi), 1.56 + .98 * v


surface('filter', filter_paper, 240, 20, paper, around=True, thick=.008)
lathe('grounds', [(0, 2.08), (.5, 2.1), (.6, 2.14)], grain(material('grounds', (.05, .02, .01), .9), .03, 1), round=.05)


# Two cups of the same clay.
def cup(at, turn):
    parts = [lathe('cup', [(0, .05), (.3, .05), (.33, 0), (.36, .05), (.44, .2), (.46, .72), (.43, .73), (.41, .25), (.3, .12), (0, .12)], chalk, round=.05, at=at),
             lathe('drink', [(0, .56), (.42, .56)], coffee, at=at)]
    a = math.radians(turn)
    points = [(r * math.cos(a) + at[0], r * math.sin(a) + at[1], z) for r, z in ((.43, .58), (.66, .6), (.72, .42), (.62, .24), (.42, .22))]
    parts.append(tube('ear', points, .045, chalk))


cup((-1.2, -.75, 0), 200)
cup((1.0, -1.15, 0), -25)
shoot(turn=4, tilt=15, fill=.88, ground=CLAY)
