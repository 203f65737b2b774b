import math

import numpy as np

from cloth import Sewn, bowed
from looks import brushed, fabric, material
from shapes import box, group, pill, pose, ring, slab, strap, tube
from studio import SAND, shoot

nylon = fabric('nylon', (.028, .028, .032), 'plain', .022, .4, rough=.55, sheen=.3, gap=.6)
web = fabric('webbing', (.022, .022, .025), 'webbing', .07, .8, rough=.6)
teeth, metal = material('zip', (.035, .035, .038), .35), brushed('metal', (.3, .3, .31), .25)
plastic, thread = material('plastic', (.018, .018, .02), .35), material('thread', (.11, .11, .115), .7)
pull = material('pull', (.85, .5, .03), .5)

OUTLINE = pill(4.1, 2.8, .6, 5)

# Built lying on its back and then set upright.
body = Sewn('body', bowed(OUTLINE, .28), nylon, .1, air=5, grow=.0, stiff=2, frames=35, puff=.5)
depth = float(body.at(0, 0)[2])
pocket = Sewn('pocket', bowed(pill(3.4, 1.6, .3, 5), .2), nylon, .09, air=4, grow=.01, stiff=2, frames=35, puff=.2)
pocket.thing.location = (0, -.45, depth * .72)
parts = [body.thing, pocket.thing]
parts.append(body.cord('piping', bowed(OUTLINE, .27), ring(.045, 8), nylon, smooth=False, steps=3))
zip_line = [(-1.85, 1.0), (-1, 1.06), (0, 1.08), (1, 1.06), (1.85, 1.0)]
parts += [body.ribbon('tape', zip_line, .26, web, .015, smooth=True), body.ribbon('teeth', zip_line, .08, teeth, .035, smooth=True)]
parts += body.seam([(x, y + .18) for x, y in zip_line], thread, smooth=True) + body.seam([(x, y - .18) for x, y in zip_line], thread, smooth=True)
inner = [(-1.5, .42), (0, .46), (1.5, .42)]
on_pocket = [pocket.ribbon('tape', inner, .22, web, .015, smooth=True, steps=20), pocket.ribbon('teeth', inner, .07, teeth, .03, smooth=True, steps=20),
             *pocket.seam([(x, y - .16) for x, y in inner], thread, smooth=True)]
on_pocket.append(pocket.patch('tag', lambda u, v: (.85 + u * .5, -.35 - v * .24), material('tag', (.3, .3, .3), .6), .02, (6, 4)))
for piece in on_pocket:
    piece.location = pocket.thing.location
parts += on_pocket


def puller(home, x, y, offset=(0, 0, 0)):
    spot = home.at(x, y, .07) + offset
    down = home.at(x + .06, y - .5, .1) + offset
    slider = box('slider', (.2, .13, .07), spot, metal, .025)
    return [slider, tube('cord', [spot, (spot + down) / 2 + (0, 0, .05), down], .028, pull), tube('end', [down, down + (down - spot) * .4], .045, pull, smooth=False)]


parts += puller(body, 1.45, 1.03) + puller(pocket, -1.2, .43, np.array(pocket.thing.location))
group(*parts, at=(0, 0, 1.5), turn=(80, 0, 0))

# The strap leaves the bag at its upper corners and lies down behind and beside it.
for side in (-1, 1):
    pose(slab('loop', pill(.46, .34, .05), .06, metal, round=.02, holes=[pill(.3, .18, .03)[::-1]]), (side * 2.13, .12, 2.62), (80, side * 35, 0))
over = [(-2.15, .14, 2.7), (-2.2, .2, 3.3), (-1.75, .3, 4.2), (-.7, .4, 4.85), (.6, .4, 4.8), (1.75, .3, 4.1), (2.25, .2, 3.3), (2.15, .14, 2.7)]
strap('strap', over, .32, .05, web, up=lambda t: (math.cos(math.pi * (1 - t)), -.25, math.sin(math.pi * t) + .02))
box('adjuster', (.46, .1, .3), (-1.97, .24, 3.85), plastic, .04, turn=(0, -62, 0))
shoot(turn=-20, tilt=10, fill=.86, ground=SAND)
