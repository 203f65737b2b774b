import math

from cloth import Sewn, mirror
from looks import fabric, material
from shapes import ring
from studio import WARM, shoot

twill = fabric('twill', (.085, .095, .045), 'twill', .05, .5, gap=.6)
inner = fabric('inner', (.07, .08, .04), 'twill', .05, .4, gap=.6)
thread = material('thread', (.22, .22, .12), .8)
horn = material('horn', (.16, .09, .045), .25, coat=.5)

half = [(0, 3.0), (.5, 3.04), (.8, 3.2), (2.25, 2.75), (2.75, 2.2), (4.05, -2.65), (3.13, -2.95), (2.22, .85), (2.28, -3.3), (1.4, -3.45), (0, -3.5)]
shirt = Sewn('shirt', mirror(half), twill, .085, open_at=lambda x, y: (y > 2.95 and abs(x) < .82) or y < -3.25 or (abs(x) > 3.05 and y < -2.6),
             air=.5, grow=.035, stiff=.6, weight=.6, floor=-.1, puff=.12, frames=32)
shirt.open_front(lambda x, y: y > 2.3 + abs(x) * .7)

# Collar: two leaves that lie open, with the band of the back between them.
shirt.ribbon('back collar', [(-.85, 3.12), (-.4, 2.98), (0, 2.95), (.4, 2.98), (.85, 3.12)], .3, inner, -.04, side=-1, smooth=True)
shirt.cord('neck', [(-.8, 3.17), (-.5, 3.02), (0, 2.98), (.5, 3.02), (.8, 3.17)], ring(.07, 10), inner, side=-1)
for side in (-1, 1):
    def leaf(u, v, side=side):
        inner_edge = (side * (.03 + .82 * u), 2.28 + .92 * u)
        outer = (side * (.62 + .78 * u), 1.98 + .96 * u + .1 * math.sin(u * 3))
        return inner_edge[0] + (outer[0] - inner_edge[0]) * v, inner_edge[1] + (outer[1] - inner_edge[1]) * v
    shirt.patch('collar', leaf, twill, .09, (16, 10), (1.4, .7), thick=.05)
    shirt.seam([leaf(.04, .9), leaf(.96, .9)], thread, steps=20)
    shirt.seam([leaf(.05, .1), leaf(.05, .9)], thread, steps=12)
    # Chest pockets with a pointed flap.
    x = side * 1.22
    shirt.patch('pocket', lambda u, v: (x + (u - .5) * 1.12, 1.0 - v * 1.25 - .1 * (1 - abs(2 * u - 1)) * v), twill, .03, (14, 14), (1.1, 1.25))
    shirt.patch('flap', lambda u, v: (x + (u - .5) * 1.2, 1.12 - v * (.34 + .12 * (1 - abs(2 * u - 1)))), twill, .06, (14, 6), (1.2, .45))
    shirt.seam([(x - .5, .95), (x - .5, -.2), (x, -.28), (x + .5, -.2), (x + .5, .95)], thread, steps=14)
    shirt.seam([(x - .54, .82), (x, .72), (x + .54, .82)], thread, steps=12)
    shirt.button(x, .84, .07, horn, thread)
    # Sleeves: armhole and cuff.
    shirt.cord('armhole', [(side * 2.2, 2.72), (side * 2.0, 2.0), (side * 2.05, 1.3), (side * 2.22, .85)], [(-.02, -.02), (.02, -.02), (.02, .02), (-.02, .02)], twill)
    shirt.seam([(side * 2.12, 2.7), (side * 1.92, 2.0), (side * 1.97, 1.3), (side * 2.12, .85)], thread, smooth=True)
    shirt.patch('cuff', lambda u, v: (side * (3.15 + .87 * u - .14 * v), -2.93 + .28 * u + v * .55), twill, .035, (12, 6), (.9, .5))
    shirt.button(side * 3.27, -2.64, .07, horn, thread)
shirt.ribbon('placket', [(.0, 2.28), (.0, -3.42)], .46, twill, .045, steps=70)
for edge in (-.18, .18):
    shirt.seam([(edge, 2.25), (edge, -3.4)], thread, steps=80)
for i in range(6):
    shirt.button(0, 1.85 - i * .95, .085, horn, thread)
shirt.seam([(-2.2, -3.1), (-1.4, -3.25), (-.25, -3.3)], thread, steps=24)
shirt.seam([(.25, -3.3), (1.4, -3.25), (2.2, -3.1)], thread, steps=24)
shoot(turn=0, tilt=86, fill=.88, ground=WARM, key=(-75, 30), blur=0, power=1.15)
