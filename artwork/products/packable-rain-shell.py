import math

from cloth import Sewn, mirror
from looks import fabric, material
from shapes import ring, stitches
from studio import BUTTER, shoot

shell = fabric('shell', (.04, .13, .16), 'ripstop', .12, .12, rough=.42, sheen=.1, gap=.9, slub=.04)
lining = fabric('lining', (.32, .36, .36), 'plain', .06, .3)
zipper, pull = material('zip', (.85, .5, .03), .5), material('pull', (.85, .5, .03), .4)
tape, black = material('tape', (.02, .05, .06), .35), material('black', (.02, .02, .02), .45)

half = [(0, 4.55), (.5, 4.5), (.95, 4.2), (1.1, 3.7), (1.0, 3.05), (2.3, 2.65), (2.8, 2.1), (3.8, -1.9), (2.9, -2.2), (2.25, .75), (2.32, -3.3), (0, -3.4)]
coat = Sewn('coat', mirror(half), shell, .085, open_at=lambda x, y: y < -3.2 or (abs(x) > 2.85 and y < -1.85), air=.6, grow=.045, stiff=.45, weight=.5,
            floor=-.1, puff=.14, frames=32)

# The hood stands open: its rim frames the lining.
rim = lambda scale: [(scale * .78 * math.sin(a), 3.55 - scale * .72 * math.cos(a)) for a in (math.radians(i * 15) for i in range(25))]
coat.open_front(lambda x, y: math.hypot(x / .78, (y - 3.55) / .72) < 1)
coat.patch('lining', lambda u, v: ((u - .5) * 1.75, 2.75 + v * 1.6), lining, -.05, (16, 16), (1.7, 1.6), side=-1, thick=.01)
coat.ribbon('rim', rim(1.08), .2, shell, .05, smooth=True, steps=3)
for side in (-1, 1):
    coat.cord('drawcord', [(side * .32, 2.92), (side * .42, 2.5), (side * .36, 2.05)], ring(.03, 8), pull, .08)
    coat.cord('toggle', [(side * .42, 2.5), (side * .41, 2.32)], ring(.075, 12), black, .1)
    coat.cord('armhole', [(side * 2.2, 2.7), (side * 1.7, 1.9), (side * 1.9, 1.2), (side * 2.25, .75)], [(-.02, -.015), (.02, -.015), (.02, .02), (-.02, .02)], tape)
    pocket = [(side * 1.0, -.6), (side * 1.55, -2.15)]
    coat.ribbon('garage', pocket, .2, tape, .02)
    coat.ribbon('pocket zip', pocket, .06, zipper, .045)
    coat.cord('puller', [(side * 1.02, -.66), (side * .98, -1.0)], ring(.04, 8), pull, .09)
    coat.patch('cuff', lambda u, v: (side * (2.95 + .86 * u - .1 * v), -2.17 + .28 * u + v * .32), tape, .025, (12, 5), (.9, .3))
    coat.patch('tab', lambda u, v: (side * (3.1 + .45 * u - .06 * v), -2.04 + .14 * u + v * .2), black, .06, (6, 4), (.5, .2))
coat.ribbon('flap', [(0, 2.78), (0, -3.32)], .34, tape, .03, steps=70)
coat.ribbon('zip', [(0, 2.8), (0, -3.3)], .11, zipper, .05, steps=70)
teeth = material('teeth', (.5, .28, .02), .4)
stitches(coat.line([(0, 2.78), (0, -3.28)], .085, 80), teeth, .03, .03, .03)
coat.cord('puller', [(0, 2.62), (.03, 2.2)], ring(.05, 8), pull, .12)
coat.ribbon('hem', [(-2.3, -3.2), (0, -3.28), (2.3, -3.2)], .14, tape, .02, smooth=True, steps=30)
coat.patch('mark', lambda u, v: (1.05 + u * .42, 1.5 + v * .1), material('mark', (.7, .72, .7), .3), .012, (6, 3))
shoot(turn=0, tilt=86, fill=.9, ground=BUTTER, key=(-75, 32), blur=0, power=1.1)
