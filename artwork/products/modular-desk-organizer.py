from looks import brushed, grain, material, wood
from shapes import box, group, lathe, pill, pose, slab, tube
from studio import SAGE, shoot

oak = wood('oak', (.62, .41, .22), (.38, .21, .1), .9)
upright = wood('upright oak', (.62, .41, .22), (.38, .21, .1), .9, along='z')
felt = grain(material('felt', (.16, .17, .16), .95, sheen=.5), .03, .5)
steel, brass = brushed('steel', rough=.25), material('brass', (.75, .5, .2), .3, metal=1)


def tray(at, size, wall=.09, look=oak):
    x, y, z = size
    return group(box('floor', (x - .02, y - .02, wall), (0, 0, wall / 2), look, .01), box('felt', (x - wall * 2, y - wall * 2, .03), (0, 0, wall + .01), felt, .005),
                 *[box('long', (x, wall, z), (0, side * (y - wall) / 2, z / 2), look, .025) for side in (-1, 1)],
                 *[box('short', (wall, y - wall * 2 + .01, z), (side * (x - wall) / 2, 0, z / 2), look, .02) for side in (-1, 1)], at=at)


tray((0, 0, 0), (3.6, 1.5, .42))
tray((-1.15, 1.2, 0), (1.3, .85, 1.25), look=upright)
tray((.72, 1.2, 0), (2.35, .85, .8))
box('divider', (.07, 1.34, .32), (.35, 0, .25), oak, .015)
box('lip', (1.5, .07, .3), (1.1, .1, .24), oak, .015)

# What a desk collects.
woods = [(.8, .5, .04), (.08, .2, .2), (.6, .16, .06), (.03, .03, .03)]
for i, color in enumerate(woods):
    x, lean = -1.55 + i * .26, (-7, 3, -4, 8)[i]
    long = (1.9, 2.15, 1.75, 2.0)[i]
    shaft = tube('pencil', [(0, 0, 0), (0, 0, long)], .055, material('paint', color, .35, coat=.3), sides=6, smooth=False)
    tip = lathe('tip', [(.055, long), (.018, long + .15)], material('cut wood', (.75, .52, .3), .7), steps=12)
    lead = lathe('lead', [(.019, long + .15), (0, long + .2)], material('lead', (.03, .03, .03), .4), steps=12)
    group(shaft, tip, lead, at=(x, 1.15 + .1 * (i % 2), .12), turn=(lean / 2 - 3, lean, i * 20))
slab('ruler', pill(.24, 2.3, .02), .03, steel, at=(-.72, 1.38, 1.2), turn=(84, 0, 12), round=.006)
for i, (color, tall, thick) in enumerate((((.7, .42, .1), 1.25, .16), ((.12, .25, .24), 1.1, .12), ((.78, .73, .63), 1.3, .2))):
    box('notebook', (thick, .62, tall), (.0 + i * .24, 1.2, .12 + tall / 2), grain(material('cover', color, .6), .02, .2), .02, turn=(0, 5, 0))
    box('pages', (thick * .8, .6, tall - .02), (.0 + i * .24, 1.19, .135 + tall / 2), material('pages', (.85, .8, .72), .8), .005, turn=(0, 5, 0))
for i in range(9):
    a, x, y = i * 47, .62 + .3 * (i % 4) + .04 * (i % 3), -.22 - .1 * (i % 3)
    wire = [(0, 0, 0), (.26, 0, 0), (.3, .05, 0), (.26, .1, 0), (-.02, .1, 0), (-.06, .03, 0), (-.02, -.04, 0), (.22, -.04, 0)]
    pose(tube('clip', wire, .012, brass, sides=8, steps=5), (x, y, .14 + .012 * i), (0, 6, a))
box('eraser', (.5, .26, .16), (1.15, .42, .2), material('eraser', (.8, .78, .73), .7), .04, turn=(0, 0, 14))
box('sleeve', (.3, .27, .17), (1.25, .445, .2), material('sleeve', (.05, .2, .22), .6), .03, turn=(0, 0, 14))
for i in range(3):
    box('note', (.78, .78, .05), (-1.2, 0, .16 + i * .055), material('note', ((.86, .68, .25), (.85, .78, .6), (.5, .6, .5))[i], .85), .004, turn=(0, 0, 8 + i * 3))
tube('pen', [(-.45, -.5, .18), (-.2, .5, .18)], .05, material('pen', (.03, .03, .035), .3, coat=.5), smooth=False)
shoot(turn=-28, tilt=30, fill=.88, ground=SAGE)
