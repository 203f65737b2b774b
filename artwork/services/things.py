"""Things and materials that the example pictures of services have in common."""
import math

from carton import board, ink, paper
from looks import brushed, fabric, grain, material
from shapes import box, group, lathe, pose, ring, slab, text, tube

black, white = material('black', (.02, .02, .024), .4), material('white', (.82, .82, .8), .45)
yellow, red, green = (material(look, color, .45) for look, color in (('yellow', (.9, .5, .02)), ('red', (.62, .05, .03)), ('green', (.05, .3, .12))))
steel = brushed('steel', rough=.22)
glass, film = material('glass', (.9, .95, 1), .05, coat=1), material('film', (.86, .93, .97), .1, coat=1)
for look, cover in ((glass, .12), (film, .17)):
    look.node_tree.nodes['Principled BSDF'].inputs['Alpha'].default_value = cover
foam = grain(material('foam', (.84, .85, .86), .75, deep=.1), .05, .5)
kraft = grain(material('kraft', (.52, .34, .18), .8), .04, .2)
cotton = fabric('cotton', (.72, .66, .55), 'plain', .035, .5)


def mug(at=(0, 0, 0), look=green):
    """What is sent, where it matters little what it is."""
    body = lathe('mug', [(0, 0), (.5, 0), (.56, .06), (.58, 1.2), (.53, 1.2), (.51, .1), (0, .08)], look, round=.03)
    handle = tube('handle', [(.55, 0, .95), (.85, 0, .95), (.95, 0, .6), (.8, 0, .25), (.55, 0, .25)], .07, look)
    return group(body, handle, at=at, turn=(0, 0, -35))


def magnifier(at, turn=(60, 0, 20), size=1.0):
    rim = lathe('rim', [(.92, -.07), (1.04, -.07), (1.04, .07), (.92, .07), (.92, -.07)], steel, round=.02)
    lens = lathe('lens', [(0, -.05), (.93, -.02), (.93, .02), (0, .05)], glass)
    grip = tube('grip', [(1.02, 0, 0), (1.4, 0, 0), (2.5, 0, 0)], .11, black)
    return group(rim, lens, grip, at=at, turn=turn, scale=size)


def tick(at, size, look, turn=(0, 0, 0)):
    return pose(tube('tick', [(-.45, .05, 0), (-.12, -.3, 0), (.5, .42, 0)], .07, look, smooth=False), at, turn, size)


def sheet(at, turn=0, lines=4, done=0):
    """A list with ticks."""
    parts = [box('sheet', (2.2, 3, .03), (0, 0, .015), white, .01)]
    for row in range(lines):
        y = .95 - row * .62
        parts += [box('line', (1.2, .09, .012), (.3, y, .035), ink, .004), box('field', (.34, .34, .014), (-.75, y, .035), paper, .004)]
        if row < done:
            parts.append(tick((-.72, y, .07), .4, green))
    return group(*parts, at=at, turn=(0, 0, turn))


def camera(at, turn=0, tilt=0):
    parts = [box('body', (2.1, .85, 1.35), (0, 0, .68), black, .12), box('top', (.8, .7, .3), (0, 0, 1.42), black, .08),
             box('grip', (.45, 1.05, 1.2), (-.85, -.1, .64), black, .14), lathe('button', [(0, 0), (.13, 0), (.13, .08), (0, .08)], yellow, at=(-.8, 0, 1.36))]
    parts.append(pose(lathe('tube', [(.0, 0), (.58, 0), (.58, .5), (.52, .52), (.52, .85), (.44, .9), (.42, .7), (0, .68)], steel, round=.02), (.12, -.4, .68), (90, 0, 0)))
    parts.append(pose(lathe('lens', [(0, .0), (.42, -.04), (.42, .02), (0, .1)], material('coated', (.03, .02, .08), .05, coat=1)), (.12, -1.12, .68), (90, 0, 0)))
    return group(*parts, at=at, turn=(tilt, 0, turn))


def print_of(at, turn, look):
    """A small photograph with a white edge."""
    return group(box('edge', (1.3, 1.5, .025), (0, 0, .012), white, .01), box('view', (1.06, 1.0, .01), (0, .12, .03), look, .003),
                 lathe('thing', [(0, 0), (.24, 0), (.24, .012), (0, .012)], white, at=(0, .12, .034)), at=at, turn=(0, 0, turn))


def label(at, turn=(0, 0, 0), size=1.0, look=white):
    parts = [box('label', (2.2, 1.4, .02), (0, 0, .01), look, .01)]
    left = -.92
    for bar in range(26):
        wide = .022 + .026 * (bar * 7 % 3)
        parts.append(box('bar', (wide, .62, .008), (left + wide / 2, .2, .024), ink, .002))
        left += wide + .03
    parts.append(text('number', 'SN 4207 118', .24, (0, -.36, .026), ink))
    return group(*parts, at=at, turn=turn, scale=size)


def open_box(at=(0, 0, 0), size=(2.6, 2.0, 1.5), flaps=(120, 125, 118, 128), look=board):
    """A carton with its flaps folded back."""
    x, y, z = size
    parts = [box('floor', (x, y, .05), (0, 0, .03), look, .01)]
    for side, angle in zip((-1, 1), flaps[:2]):
        parts.append(box('wall', (.05, y, z), (side * x / 2, 0, z / 2), look, .01))
        lean = math.radians(angle - 90)
        parts.append(box('flap', (y * .5, y, .045), (side * (x / 2 + y * .25 * math.cos(lean)), 0, z - y * .25 * math.sin(lean)), look, .01, (0, side * (angle - 90), 0)))
    for side, angle in zip((-1, 1), flaps[2:]):
        parts.append(box('wall', (x, .05, z), (0, side * y / 2, z / 2), look, .01))
        lean = math.radians(angle - 90)
        parts.append(box('flap', (x, y * .5, .045), (0, side * (y / 2 + y * .25 * math.cos(lean)), z - y * .25 * math.sin(lean)), look, .01, (-side * (angle - 90), 0, 0)))
    return group(*parts, at=at)


def shoebox(at=(0, 0, 0), lid=None, turn=0):
    parts = [box('box', (3, 1.8, 1.0), (0, 0, .5), green, .03)]
    if lid is None:
        parts.append(box('lid', (3.08, 1.88, .36), (0, 0, .88), yellow, .03))
    return group(*parts, at=at, turn=(0, 0, turn))


def scissors(at, turn=0):
    parts = []
    for side in (-1, 1):
        blade = slab('blade', [(0, -.08), (1.7, 0), (1.7, .02), (0, .14)], .05, steel, round=.01)
        shank = tube('shank', [(0, 0, .03), (-.5, -.12, .03), (-.8, -.3, .03)], .06, steel)
        loop = tube('loop', [(-1.15 + .34 * math.cos(a), -.36 + .24 * math.sin(a), .03) for a in (i * math.pi / 6 for i in range(12))], .07, red, closed=True)
        parts.append(group(blade, shank, loop, at=(0, 0, .02 + .05 * (side > 0)), turn=(0 if side > 0 else 180, 0, side * 14)))
    return group(*parts, at=at, turn=(0, 0, turn))


def tag(at, turn=0, look=white):
    outline = [(-.9, -.45), (.6, -.45), (.9, -.15), (.9, .15), (.6, .45), (-.9, .45)]
    card = slab('tag', outline, .04, look, holes=[[(.68 + x, y) for x, y in ring(.09, 20)]], round=.01)
    cord = tube('cord', [(.68, 0, .05), (1.0, .1, .16), (1.4, .5, .05), (1.8, .35, .05), (1.5, -.1, .06), (.95, -.08, .12), (.68, 0, 0)], .022, black)
    return group(card, text('price', '59', .5, (-.25, 0, .05), ink), cord, at=at, turn=(0, 0, turn))
