from looks import brushed, grain, leather, material
from shapes import box, lathe, pill, pose, slab, strap, tube
from studio import WARM, shoot

yellow = grain(material('signal yellow', (.86, .55, .02), .34, coat=.3), .008, .06)
black = grain(material('black', (.025, .025, .027), .42), .01, .15)
skin, steel = leather('grip', (.03, .03, .032), .035), brushed('steel', rough=.2)
gloss = material('gloss', (.008, .008, .01), .05, coat=1)

body = slab('body', pill(3.0, 1.75, .3), .78, yellow, at=(0, .39, .875), turn=(90, 0, 0), round=.12, segments=8)
slab('band', pill(3.02, .78, .1), .795, skin, at=(0, .397, .72), turn=(90, 0, 0), round=.1)
slab('top plate', pill(2.5, .66, .2), .08, black, at=(0, 0, 1.72), round=.03)

# The lens: rings from the body outwards, then glass.
def lens(name, outline, look, round=.01):
    return pose(lathe(name, outline, look, round=round), (.28, -.38, .82), (90, 0, 0))


lens('mount', [(0, 0), (.74, 0), (.74, .06), (.66, .1), (0, .1)], steel)
lens('barrel', [(.64, .08), (.64, .34), (.6, .38), (.52, .38), (.46, .3), (.46, .2)], black)
lens('ring', [(.645, .14), (.665, .15), (.665, .24), (.645, .25)], yellow, .005)
lens('inner', [(.6, .3), (.59, .5), (.53, .52), (.44, .52), (.36, .38), (0, .37)], black)
lens('coating', [(0, .47), (.2, .455), (.36, .4)], material('coating', (.05, .035, .16), .03, coat=1, shine=1), 0)
lens('iris', [(.3, .43), (.42, .425), (.42, .44), (.3, .445)], gloss, 0)
for i in range(36):
    pose(box('rib', (.02, .03, .12), (0, 0, 0), black, .006), (.28, -.38, .82), (90, 0, 0))

slab('finder', pill(.5, .3, .05), .03, gloss, at=(-.95, -.39, 1.42), turn=(90, 0, 0), round=.01)
slab('flash frame', pill(.5, .26, .05), .03, black, at=(1.05, -.39, 1.45), turn=(90, 0, 0), round=.01)
slab('flash', pill(.42, .18, .03), .03, grain(material('flash', (.9, .9, .88), .15), .02, .9, stretch=(1, .02, .02)), at=(1.05, -.405, 1.45), turn=(90, 0, 0), round=.01)
lathe('button', [(.19, 1.78), (.19, 1.84), (0, 1.85)], steel, at=(-1.0, 0, 0), round=.02)
lathe('red button', [(.12, 1.84), (.12, 1.9), (0, 1.905)], material('red', (.7, .08, .03), .35), at=(-1.0, 0, 0), round=.02)
lathe('dial', [(.27, 1.78), (.27, 1.93), (0, 1.93)], black, at=(.85, .02, 0), round=.02)
lathe('lamp', [(0, 0), (.04, 0), (0, .02)], material('lamp', (1, .35, .1), glow=2)).location = (-.45, -.4, 1.45)
pose(tube('eyelet', [(0, -.08, 0), (.1, -.08, 0), (.1, .08, 0), (0, .08, 0)], .025, steel, closed=True), (1.53, 0, 1.3))
strap('strap', [(1.6, 0, 1.28), (1.85, -.05, .95), (2.05, -.15, .4), (2.1, -.55, .06), (1.75, -1.1, .05), (1.2, -1.25, .05), (1.0, -1.0, .08), (1.5, -.75, .1), (1.95, -.4, .2), (1.9, -.1, .75), (1.62, .02, 1.26)], .13, .035, black, up=lambda t: (-.5 if t < .3 or t > .8 else 0, .3, 1))
shoot(turn=-24, tilt=14, fill=.86, ground=WARM)
