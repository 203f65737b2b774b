"""A canvas shoe with its laces tied."""
import numpy as np
from mathutils import Vector

from looks import brushed, fabric, grain, material
from shapes import box, curve, group, lathe, stitches, strap, surface, sweep, tube

canvas = fabric('canvas', (.05, .115, .085), 'plain', .055, .7, gap=.5)
lining = fabric('lining', (.6, .54, .43), 'plain', .06, .5)
rubber = grain(material('rubber', (.76, .71, .6), .5, deep=.02), .03, .06)
stripe, thread = material('stripe', (.05, .115, .085), .5), material('thread', (.72, .66, .52), .8)
lace, eye = fabric('lace', (.8, .76, .67), 'webbing', .06, .6), brushed('eye', (.75, .75, .72), .25)

# The shoe stands along y, heel first; every line runs from the heel around the outer side to the toe and back.
SOLE = [(0, 0), (.85, .22), (1.22, 1.2), (1.2, 3.0), (1.38, 5.0), (1.72, 7.0), (1.5, 8.9), (.85, 9.85), (0, 10.1), (-.95, 9.75), (-1.5, 8.7), (-1.5, 7.0), (-1.12, 5.0), (-1.05, 3.0), (-1.15, 1.2), (-.85, .22)]
RIM = [(0, .12, 4.0), (.62, .5, 3.8), (.86, 1.5, 3.25), (.86, 2.9, 3.0), (.72, 4.0, 3.42), (.74, 5.2, 2.9), (.68, 6.3, 2.4), (.42, 7.05, 2.12), (0, 7.25, 2.06),
       (-.42, 7.05, 2.12), (-.68, 6.3, 2.4), (-.74, 5.2, 2.9), (-.72, 4.0, 3.42), (-.82, 2.9, 3.0), (-.84, 1.5, 3.25), (-.62, .5, 3.8)]
FLOOR = .62
low = np.array(curve([(x, y, FLOOR) for x, y in SOLE], 16, closed=True))
high = np.array(curve(RIM, 16, closed=True))
count = len(low)


def upper(u, v, lift=0.0):
    """From the sole outwards, then in to the rim."""
    spot = np.asarray(u) % 1 * count
    pick = lambda line: np.stack([np.interp(spot, np.arange(count + 1), np.append(line[:, axis], line[0, axis])) for axis in range(3)])
    a, c = pick(low), pick(high)
    toe = np.clip((a[1] - 6.2) / 3.4, 0, 1)
    heel = np.clip((1.0 - a[1]) / 1.0, 0, 1)
    b = np.stack([a[0] * (1.08 - .02 * toe), a[1] + .28 * toe - .22 * heel, a[2] + (c[2] - a[2]) * (.62 + .5 * toe)])
    v = np.asarray(v)
    point = (1 - v) ** 2 * a + 2 * v * (1 - v) * b + v * v * c
    if lift:
        middle = np.stack([np.zeros_like(point[0]), np.clip(point[1], 1.5, 7.5), np.full_like(point[2], 1.4)])
        way = point - middle
        point = point + lift * way / np.linalg.norm(way, axis=0)
    return point[0], point[1], point[2]


def spot(u, v, lift=0.0):
    return np.array([float(axis) for axis in upper(np.array(u), np.array(v), lift)])


def find(y, outer, v):
    """The place on the rim's way where the shoe is y long."""
    span = np.linspace(0, .5, 200) if outer else np.linspace(1, .5, 200)
    return float(span[np.argmin(np.abs(upper(span, np.full(200, v))[1] - y))])


def shoe():
    parts = [surface('upper', lambda u, v: upper(u, v), 256, 40, canvas, around=True, scale=(24, 4), thick=.1)]
    parts.append(surface('lining', lambda u, v: upper(u, .35 + .62 * v, -.13), 200, 20, lining, around=True, scale=(24, 3)))
    # Sole: a tall band with a line around it, and a rubber toe.
    def band(name, profile, look):
        path = [(x * 1.0, y, 0) for x, y, _ in low]
        return sweep(name, path, profile, look, up=(0, 0, 1), closed=True)
    parts.append(band('sole', [(.14, .1), (.12, .02), (0, 0), (-.3, 0), (-.3, .72), (.04, .72), (.1, .69), (.13, .6)], rubber))
    parts.append(band('line', [(.12, .46), (.12, .52), (.152, .52), (.152, .46)], stripe))
    parts.append(band('tread', [(.1, .05), (.16, .06), (.165, .2), (.14, .23), (.1, .23)], rubber))
    parts.append(surface('floor', lambda u, v: (np.interp(u * count, np.arange(count), low[:, 0]) * v, 5 + (np.interp(u * count, np.arange(count), low[:, 1]) - 5) * v, .8 + 0 * v), 100, 8, lining, around=True))
    limit = lambda u: np.clip(.74 * np.sqrt(np.clip(1 - ((u - .5) / .118) ** 2, 0, 1)), 0, 1)
    toe = lambda u, v: upper(.382 + u * .236, v * limit(.382 + u * .236), .075)
    parts.append(surface('toe', toe, 80, 24, rubber, thick=.08))
    parts.append(surface('heel', lambda u, v: upper(.965 + u * .07, v * .93, .05), 16, 24, rubber, thick=.05))
    # Tongue, eyelets and laces.
    tongue = lambda u, v: ((u - .5) * (1.0 + .55 * v), 7.3 - 4.1 * v + .1 * np.cos((u - .5) * 3), 1.95 + 2.45 * v ** .92 - .32 * (2 * u - 1) ** 2 * (.4 + v) + .12 * np.sin(v * 3))
    parts.append(surface('tongue', tongue, 24, 40, canvas, scale=(1.5, 4.6), thick=.12))
    rows = []
    for i in range(6):
        y = 6.55 - i * .52
        pair = []
        for outer in (True, False):
            u = find(y, outer, .88)
            at, off = spot(u, .88, .1), spot(u, .88, .4)
            ringlet = lathe('eyelet', [(.055, 0), (.075, .035), (.12, .03), (.135, 0)], eye, 24, at)
            ringlet.rotation_euler = Vector(off - at).to_track_quat('Z', 'Y').to_euler()
            parts.append(ringlet)
            pair.append(spot(u, .88, .14))
        rows.append(pair)
    top = lambda y: 1.95 + 2.45 * np.clip((7.3 - y) / 4.1, 0, 1) ** .92 + .24
    for right, left in rows:
        middle = (right + left) / 2
        middle[2] = max(top(middle[1]), middle[2] + .06)
        shoulder = lambda end: end * .45 + middle * .55 + (0, 0, .07)
        parts.append(strap('lace', [right - (0, 0, .1), right + (0, 0, .04), shoulder(right), middle, shoulder(left), left + (0, 0, .04), left - (0, 0, .1)], .26, .06, lace, up=(0, .4, 1), steps=6))
    knot = (rows[5][0] + rows[5][1]) / 2
    knot[2] = top(knot[1]) + .12
    parts.append(box('knot', (.3, .24, .2), knot, lace, .08))
    for side in (-1, 1):
        loop = [knot, knot + (side * .55, .2, .22), knot + (side * 1.15, .55, -.15), knot + (side * 1.2, .85, -.55), knot + (side * .7, .6, -.2), knot + (side * .1, .08, .0)]
        parts.append(strap('bow', loop, .18, .05, lace, up=(0, .7, .8)))
        end = [knot, knot + (side * .35, .45, .0), knot + (side * .85, 1.0, -.5), knot + (side * 1.15, 1.5, -1.1)]
        parts.append(strap('end', end, .18, .05, lace, up=(0, .6, .8)))
    # Seams: around the rim, along the eyelets, down the side.
    for v in (.955, .9):
        parts.append(stitches([spot(u, v, .06) for u in np.linspace(.0, .33, 120)], thread, .08, .05, .016))
        parts.append(stitches([spot(u, v, .06) for u in np.linspace(1, .67, 120)], thread, .08, .05, .016))
    for start, end in ((.27, .31), (.73, .69)):
        for gap in (0, .006 if start < .5 else -.006):
            parts.append(stitches([spot(start + gap + (end - start) * t ** 2, .9 - .85 * t, .06) for t in np.linspace(0, 1, 50)], thread, .08, .05, .016))
    parts.append(tube('binding', [spot(u, 1.0, .02) for u in np.linspace(0, 1, 97)[:-1]], .075, canvas, closed=True, steps=2, sides=10))
    return parts
