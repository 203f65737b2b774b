import math

from looks import fabric, grain, material, wood
from shapes import box, lathe, pill, pose, prop_book, slab, tube
from studio import SAND, shoot

black = grain(material('black', (.025, .025, .027), .42, coat=.1), .01, .12)
metal = material('gunmetal', (.12, .12, .125), .3, metal=1)

lathe('base', [(0, 0), (.88, 0), (.9, .03), (.9, .13), (.86, .16), (0, .165)], black, round=.03)
lathe('dial', [(0, .16), (.2, .16), (.2, .22), (.18, .235), (0, .235)], metal, round=.01, at=(.35, -.42, 0))
lathe('dial light', [(.205, .163), (.235, .163), (.235, .172), (.205, .172)], material('ring', (1, .75, .4), glow=4), at=(.35, -.42, 0))
post, elbow, head = (-.35, .2, .15), (-1.05, .2, 2.35), (.55, .2, 3.5)
tube('lower arm', [post, elbow], .055, black, smooth=False)
tube('upper arm', [elbow, head], .05, black, smooth=False)
for at in (post, elbow, head):
    pose(lathe('joint', [(0, -.1), (.12, -.1), (.12, .1), (0, .1)], metal, round=.02), at, (90, 0, 0))
bar = slab('head', pill(2.0, .3, .15), .09, black, at=(1.1, .2, 3.42), turn=(0, 9, 0), round=.035)
glow = slab('diffuser', pill(1.84, .2, .1), .02, material('diffuser', (1, .86, .66), glow=7), at=(1.1, .2, 3.405), turn=(0, 9, 0), round=.008)
cord = material('cord', (.03, .03, .03), .6)
tube('cable', [(-.8, .35, .05), (-1.3, .7, .04), (-1.8, 1.4, .04), (-3.2, 1.8, .04)], .035, cord)['prop'] = True
prop_book((1.55, .25, 0), (1.5, 1.05, .2), 12, (.62, .3, .16))
prop_book((1.6, .3, .2), (1.3, .95, .14), -6, (.8, .76, .68))
tube('pencil', [(1.15, .1, .375), (2.05, .35, .375)], .035, material('pencil', (.85, .55, .05), .4), sides=6, smooth=False)
shoot(turn=-12, tilt=12, fill=.86, ground=SAND)
