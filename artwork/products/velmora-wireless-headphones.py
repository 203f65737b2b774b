import math

import numpy as np

from looks import brushed, grain, leather, material
from shapes import group, lathe, pill, pose, sweep, tube
from studio import GREY, shoot

night = grain(material('midnight', (.018, .03, .065), .4, coat=.12), .008, .1)
pad, steel = leather('pad', (.015, .022, .045), .03, .55), brushed('steel', (.5, .53, .58), .25)
mesh = grain(material('mesh', (.01, .012, .018), .8), .03, .8, 'cells')


def arc(radius, lift, low, high, count=40):
    return [(radius * math.cos(a), 0, lift + radius * 1.12 * math.sin(a)) for a in np.linspace(math.radians(low), math.radians(high), count)]


up = lambda t: (math.cos(math.radians(8 + 164 * t)), 0, math.sin(math.radians(8 + 164 * t)))
sweep('band', arc(1.2, 1.5, 14, 166), pill(.36, .07, .03), night, up=up)
sweep('cushion', arc(1.11, 1.5, 30, 150), pill(.4, .16, .08, 6), pad, up=up, taper=lambda t: min(1, .55 + 6 * min(t, 1 - t)))


def cup(side):
    """Built around its own middle, lying flat with the ear side down, then hung on its arm."""
    parts = [
        lathe('shell', [(0, .3), (.3, .295), (.5, .27), (.62, .18), (.66, .05), (.66, -.04), (0, -.04)], night, round=.05),
        lathe('ring', [(.664, .0), (.672, .01), (.672, .035), (.664, .045)], steel),
        lathe('groove', [(.6, -.04), (.6, -.1)], mesh),
        lathe('pad', [(.36, -.1), (.34, -.2), (.4, -.33), (.5, -.36), (.6, -.33), (.67, -.22), (.64, -.1), (.36, -.1)], pad, round=.07),
        lathe('cloth', [(0, -.14), (.4, -.14)], mesh),
        lathe('plate', [(.34, .296), (.33, .306), (0, .31)], night, round=.004),
    ]
    for part in parts:
        part.scale = (1.16, .92, 1)
    holder = group(*parts)
    pose(holder, (side * 1.16, 0, .78), (0, 90 * side, 0))
    holder.rotation_euler = (0, math.radians(90 * side - 7 * side), 0)
    fork = [(side * (1.2 + .18 * math.sin(math.pi * t)), .72 * math.cos(math.pi * t), .8 + .84 * math.sin(math.pi * t)) for t in np.linspace(0, 1, 30)]
    sweep('fork', fork, pill(.1, .07, .03), night, up=(side, 0, .2))
    tube('slider', [(side * 1.3, 0, 1.55), (side * 1.19, 0, 1.95)], .07, steel, smooth=False)
    for end in (-1, 1):
        pose(lathe('pin', [(0, -.06), (.075, -.06), (.075, .06), (0, .06)], steel, round=.015), (side * 1.2, end * .69, .8), (90, 0, 0))


cup(-1)
cup(1)
shoot(turn=-38, tilt=12, fill=.84, ground=GREY)
