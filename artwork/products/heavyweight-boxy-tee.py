import math

from cloth import Sewn, mirror
from looks import fabric, material
from shapes import ring
from studio import CLAY, shoot

jersey = fabric('jersey', (.6, .57, .5), 'knit', .03, .35, slub=.05, gap=.8)
rib = fabric('rib', (.57, .54, .47), 'webbing', .06, .6, slub=.03, gap=.7)
thread = material('thread', (.48, .45, .39), .8)

half = [(0, 2.78), (.35, 2.82), (.62, 2.94), (.78, 3.08), (2.35, 2.66), (3.75, 1.15), (2.85, .45), (2.25, 1.05), (2.28, -3.0), (0, -3.05)]
tee = Sewn('tee', mirror(half), jersey, .085, open_at=lambda x, y: (y > 2.7 and abs(x) < .8) or y < -2.95, air=.35, grow=.075, stiff=.35, weight=.6,
           floor=-.1, puff=.12, frames=32)
neck = lambda radius: [(radius * 1.0 * math.cos(a), 3.08 + radius * .98 * math.sin(a)) for a in (math.radians(180 + 180 * i / 16) for i in range(17))]
tee.open_front(lambda x, y: math.hypot(x, (y - 3.08) / .98) < .8)
tee.ribbon('neck', neck(.88), .24, rib, .035, smooth=True, steps=5)
tee.ribbon('back neck', [(-.78, 3.0), (-.4, 2.76), (0, 2.7), (.4, 2.76), (.78, 3.0)], .2, rib, -.03, side=-1, smooth=True)
tee.patch('label', lambda u, v: ((u - .5) * .5, 2.5 - v * .26), material('label', (.05, .05, .05), .7), -.03, (6, 4), side=-1, thick=.01)
tee.seam(neck(1.05), thread, smooth=True, steps=5)
for side in (-1, 1):
    tee.cord('armhole', [(side * 2.3, 2.68), (side * 2.02, 2.1), (side * 2.05, 1.5), (side * 2.25, 1.05)], [(-.02, -.02), (.02, -.02), (.02, .02), (-.02, .02)], jersey)
    tee.seam([(side * 3.62, 1.2), (side * 2.82, .58)], thread, double=.05 * side)
tee.seam([(-2.2, -2.78), (2.2, -2.78)], thread, double=.05, steps=60)
tee.cord('hem', [(-2.27, -2.98), (-1.2, -3.02), (0, -3.03), (1.2, -3.02), (2.27, -2.98)], ring(.035, 8), jersey)
shoot(turn=0, tilt=86, fill=.86, ground=CLAY, key=(-70, 24), blur=0)
