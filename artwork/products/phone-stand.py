from looks import blank, brushed, material, picture
from PIL import Image
from shapes import box, lathe, pill, slab, tube
from studio import BUTTER, shoot

steel, rubber = brushed('steel', (.7, .71, .73), .3), material('rubber', (.02, .02, .022), .6)
glass = material('glass', (.008, .009, .012), .08, coat=1)

slab('base', pill(1.7, 1.5, .3), .1, steel, round=.03)
lathe('joint', [(0, .1), (.16, .1), (.16, .2), (0, .2)], steel, at=(0, .35, 0), round=.02)
tube('arm', [(0, .35, .15), (0, .42, .6), (0, .3, 1.1)], .07, steel)

# The phone leans back a little; what it shows is a dawn.
lean = {'turn': (72, 0, 0)}
slab('rest', pill(1.1, 1.3, .12), .06, steel, at=(0, .28, 1.1), round=.02, **lean)
box('lip', (1.1, .3, .08), (0, .0, .48), steel, .03, turn=(-18, 0, 0))
box('pad', (.9, .2, .03), (0, -.02, .53), rubber, .01, turn=(-18, 0, 0))
dawn = blank(1, 4)
for y, color in enumerate([(38, 52, 110), (214, 108, 124), (255, 190, 92), (255, 226, 150)]):
    dawn.putpixel((0, y), color)
slab('phone', pill(1.24, 2.5, .17), .1, glass, at=(0, .13, 1.72), round=.035, **lean)
slab('screen', pill(1.14, 2.4, .13), .004, picture('dawn', dawn.resize((300, 600), Image.BICUBIC), .2, glow=.5, size=(1.14, 2.4), at=(-.57, -1.2)),
     at=(0, .03, 1.753), round=.001, **lean)
shoot(turn=26, tilt=12, fill=.86, ground=BUTTER)
