import math

from looks import fabric, material, tint
from shapes import lathe, tube
from studio import WARM, shoot

rope = tint(material('rope', (.5, .35, .19), .85, sheen=.2), (.33, .21, .1), .1)
inside = fabric('linen', (.72, .66, .56), size=.04)

# Plaited: rows of rope that go in front of one upright and behind the next.
uprights, rows = 28, 13
for row in range(rows):
    height, wide = .08 + row * .115, 1 + .16 * row / rows
    path = []
    for step in range(uprights * 2 + 1):
        angle = step * math.pi / uprights
        reach = wide + (.045 if (step // 1 + row) % 2 else -.045)
        path.append((1.25 * reach * math.cos(angle), reach * math.sin(angle), height))
    tube('row', path, .062, rope)
top = .08 + rows * .115
rim = [(1.25 * 1.17 * math.cos(a * math.pi / 24), 1.17 * math.sin(a * math.pi / 24), top) for a in range(49)]
tube('rim', rim, .085, rope)
lining = lathe('lining', [(0, .06), (.94, .06), (1.1, top - .02)], inside)
lining.scale = (1.25, 1, 1)
for side in (-1, 1):
    tube('handle', [(side * 1.46, -.36, top - .05), (side * 1.56, -.26, top + .3), (side * 1.56, .26, top + .3), (side * 1.46, .36, top - .05)], .06, rope)
shoot(turn=18, tilt=26, fill=.88, ground=WARM)
