import math

from looks import brushed, grain, material
from shapes import lathe, pose, tube
from studio import SAGE, shoot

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
shoot(turn=10, tilt=10, ground=SAGE)
