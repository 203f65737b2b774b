import math

from looks import brushed, grain, material, tint
from shapes import lathe, pose, stone, tube
from studio import SAGE, prop, shoot

lacquer = grain(material('powder coat', (.02, .13, .15), .42, coat=.15), .012, .25)
rubber = material('rubber', (.02, .02, .022), .55)
steel = brushed('steel', rough=.22)

lathe('body', [(0, 0), (.42, 0), (.47, .05), (.47, 1.6), (.44, 1.74), (.34, 1.9), (.34, 1.98), (0, 1.98)], lacquer, round=.06)
lathe('foot', [(.3, -.03), (.44, -.03), (.475, 0), (.478, .16), (.465, .16)], rubber, round=.02)
lathe('neck', [(.345, 1.9), (.35, 1.9), (.35, 1.99), (.3, 1.99)], steel)
lathe('cap', [(0, 2), (.37, 2), (.375, 2.02), (.375, 2.26), (.35, 2.3), (0, 2.31)], rubber, round=.02)
for i in range(40):
    angle = i * math.pi / 20
    pose(tube('rib', [(0, 0, 2.05), (0, 0, 2.24)], .012, rubber, sides=8), (.375 * math.cos(angle), .375 * math.sin(angle), 0))
pose(tube('loop', [(-.27, 0, 2.2), (-.25, 0, 2.42), (-.15, 0, 2.56), (0, 0, 2.6), (.15, 0, 2.56), (.25, 0, 2.42), (.27, 0, 2.2)], .045, rubber), turn=(0, 0, 25))

# A mark of three hills, pressed into the lacquer, and a cord to hang it by.
pale = material('print', (.62, .68, .64), .4)
for x, height in ((-.15, .13), (0, .2), (.15, .11)):
    for side in (-1, 1):
        line = [(x + side * .13 * t, height * (1 - t)) for t in (0, .25, .5, .75, 1)]
        tube('hill', [(.474 * math.sin(a / .47), -.474 * math.cos(a / .47), 1.12 + z) for a, z in line], .009, pale, smooth=False, sides=8)
cord = grain(material('cord', (.8, .48, .03), .7), .02, .6)
tube('lanyard', [(-.12, -.05, 2.56), (-.2, -.2, 2.45), (-.32, -.36, 2.2), (-.38, -.42, 1.9), (-.3, -.47, 1.7), (-.24, -.46, 1.85), (-.2, -.4, 2.15), (-.1, -.2, 2.48), (-.1, .05, 2.58)], .022, cord)

# Pebbles from the trail.
slate, sand = (grain(tint(material(name, color, .8), other, .3, .7), .03, .3) for name, color, other in (('slate', (.1, .11, .11), (.2, .2, .19)), ('sandstone', (.4, .32, .23), (.25, .18, .12))))
prop(stone((1.0, .25, .22), (.62, .48, .3), 3, slate))
prop(stone((.78, -.42, .1), (.3, .24, .15), 5, sand))
prop(stone((-1.0, .5, .16), (.44, .36, .22), 8, sand))
shoot(turn=10, tilt=11, fill=.84, ground=SAGE)
