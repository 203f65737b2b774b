import numpy as np

from looks import fabric, material
from shapes import pill, surface
from studio import SAGE, shoot

wool = fabric('wool', (.7, .4, .035), 'knit', .075, .8, sheen=.7, gap=.45, slub=.1)
RIBS = 44


def ribbed(radius, z, u, depth):
    """Two stitches up, two back; the wool gives way a little all around."""
    angle = u * 2 * np.pi
    wave = np.clip(np.sin(angle * RIBS) * 1.8, -1, 1)
    loose = .02 * np.sin(angle * 3 + z * 2) + .015 * np.sin(angle * 7 - z * 3)
    r = radius * (1 + loose) + depth * wave
    return 1.04 * r * np.cos(angle), .9 * r * np.sin(angle), z + .02 * np.sin(angle * 4)


def crown(u, v):
    t = np.clip(v, 0, 1)
    angle = t * np.pi / 2
    radius = 1.03 * np.cos(angle) ** .62 * (1 + .05 * np.sin(t * np.pi))
    z = .35 + 1.72 * np.sin(angle) ** 1.05
    x, y, z = ribbed(radius, z, u, .034 * np.clip(radius * 1.6, .0, 1))
    slouch = np.clip((z - 1.0) / 1.1, 0, 1) ** 2
    return x + .16 * slouch, y + .08 * slouch, z - .07 * slouch * np.sin(u * 2 * np.pi * 2 + 1)


fold = np.array([(x, y) for x, y in pill(.15, .86, .072, 6)])
fold = np.vstack([fold, fold[:1]])
around_fold = np.concatenate([[0], np.cumsum(np.hypot(*np.diff(fold, axis=0).T))])


def cuff(u, v):
    """Turned up once, so it has an outer and an inner side."""
    side, up = (np.interp(v * around_fold[-1], around_fold, fold[:, axis]) for axis in (0, 1))
    return ribbed(1.09 + side, .43 + up, u, .034)


surface('crown', crown, 900, 220, wool, around=True, scale=(6.6, 2.6))
surface('cuff', cuff, 900, 120, wool, around=True, scale=(6.6, 2.0))

# A woven label, sewn on at its four corners.
tag, ink = fabric('tag', (.05, .055, .05), 'plain', .02, .3), material('ink', (.75, .7, .58), .8)


def around(x, z, lift):
    angle = -np.pi / 2 + x
    return 1.04 * (1.235 + lift) * np.cos(angle), .9 * (1.235 + lift) * np.sin(angle), z


surface('label', lambda u, v: around(.1 + u * .42, .28 + v * .3, .015), 16, 6, tag, scale=(.45, .3), thick=.015)
for i, width in enumerate((.2, .12, .2)):
    surface('mark', lambda u, v: around(.31 - width / 2 + u * width, .5 - i * .07 - v * .025, .03), 8, 2, ink)
shoot(turn=6, tilt=12, fill=.78, ground=SAGE)
