from cloth import Sewn, mirror
from looks import fabric, material
from studio import GREY, shoot

cotton = fabric('cotton', (.2, .14, .075), 'twill', .045, .45, gap=.65)
thread = material('thread', (.36, .27, .15), .8)
horn, dark = material('horn', (.1, .06, .03), .25, coat=.5), material('lining', (.08, .06, .04), .9)

half = [(0, 3.85), (1.42, 3.9), (1.66, 2.6), (1.74, 1.2), (1.64, -2.0), (1.5, -4.2), (.55, -4.25), (.42, -2.0), (.06, 1.15), (0, 1.2)]
trousers = Sewn('trousers', mirror(half), cotton, .085, open_at=lambda x, y: y > 3.8 or y < -4.15, air=.7, grow=.045, stiff=.55, weight=.6, floor=-.1,
                puff=.12, frames=32)
trousers.ribbon('waistband', [(-1.43, 3.68), (0, 3.62), (1.43, 3.68)], .42, cotton, .045, smooth=True, steps=30)
trousers.seam([(-1.42, 3.5), (1.42, 3.5)], thread, steps=50)
trousers.seam([(-1.4, 3.83), (1.4, 3.83)], thread, steps=50)
for x in (-1.15, -.55, .55, 1.15):
    trousers.ribbon('loop', [(x, 3.92), (x, 3.36)], .13, cotton, .1, steps=8)
trousers.button(.02, 3.66, .11, horn, thread)
trousers.seam([(.3, 3.45), (.3, 2.3), (.2, 1.95), (.02, 1.75)], thread, smooth=True, steps=12, double=.05)
trousers.cord('fly', [(0, 3.45), (0, 2.4), (0, 1.2)], [(-.025, -.02), (.025, -.02), (.025, .025), (-.025, .025)], cotton)
for side in (-1, 1):
    mouth = [(side * .95, 3.44), (side * 1.3, 2.75), (side * 1.6, 2.1)]
    trousers.ribbon('pocket', mouth, .05, dark, .012, smooth=True)
    trousers.ribbon('pocket edge', [(x - side * .06, y - .03) for x, y in mouth], .1, cotton, .04, smooth=True)
    trousers.seam([(x - side * .13, y - .07) for x, y in mouth], thread, smooth=True, double=.05 * side)
    trousers.seam([(side * .6, 3.4), (side * .6, 2.75)], thread, steps=10)
    trousers.seam([(side * .62, -3.95), (side * 1.46, -3.92)], thread, steps=20)
shoot(turn=0, tilt=86, fill=.9, ground=GREY, key=(-70, 26), blur=0)
