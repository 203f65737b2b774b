from looks import grain, material
from shapes import book, lathe, pill, pose, slab, tube
from studio import SAND, shoot

black = grain(material('black', (.025, .025, .027), .42, coat=.1), .01, .12)
metal = material('gunmetal', (.12, .12, .125), .3, metal=1)

lathe('base', [(0, 0), (.88, 0), (.9, .03), (.9, .13), (.86, .16), (0, .165)], black, round=.03)
lathe('dial', [(0, .16), (.2, .16), (.2, .22), (.18, .235), (0, .235)], metal, round=.01, at=(.35, -.42, 0))
lathe('dial light', [(.205, .163), (.235, .163), (.235, .172), (.205, .172)], material('ring', (1, .75, .4), glow=4), at=(.35, -.42, 0))
post, elbow, head = (-.35, .2, .15), (-1.1, .2, 1.75), (.25, .2, 2.85)
tube('lower arm', [post, elbow], .07, black, smooth=False)
tube('upper arm', [elbow, head], .06, black, smooth=False)
for at in (post, elbow, head):
    pose(lathe('joint', [(0, -.12), (.14, -.12), (.14, .12), (0, .12)], metal, round=.02), at, (90, 0, 0))
slab('head', pill(2.3, .46, .2), .11, black, at=(1.0, .2, 2.72), turn=(0, 8, 0), round=.04)
slab('diffuser', pill(2.1, .34, .15), .02, material('diffuser', (1, .8, .55), glow=16), at=(1.0, .2, 2.705), turn=(0, 8, 0), round=.008)
cord = material('cord', (.03, .03, .03), .6)
tube('cable', [(-.8, .35, .05), (-1.3, .7, .04), (-1.8, 1.4, .04), (-3.2, 1.8, .04)], .035, cord)['prop'] = True
book((1.55, .25, 0), (1.5, 1.05, .2), 12, (.3, .09, .035))
book((1.6, .3, .2), (1.3, .95, .14), -6, (.07, .13, .12))
tube('pencil', [(1.15, .1, .375), (2.05, .35, .375)], .035, material('pencil', (.85, .55, .05), .4), sides=6, smooth=False)
shoot(turn=-12, tilt=12, fill=.88, ground=SAND, power=.72)
