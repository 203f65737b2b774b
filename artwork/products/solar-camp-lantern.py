from looks import blank, brushed, grain, material, picture
from PIL import ImageDraw
from shapes import lathe, pill, pose, ring, slab, tube
from studio import SAGE, shoot

body = grain(material('body', (.055, .09, .075), .5), .012, .15)
milk = material('milk', (1, .72, .38), .5, glow=1.15)
steel, rubber = brushed('steel', rough=.3), material('rubber', (.85, .53, .05), .5)

lathe('base', [(0, 0), (.86, 0), (.92, .06), (.92, .4), (.86, .48), (0, .48)], body, round=.05)
lathe('band', [(.925, .16), (.945, .17), (.945, .25), (.925, .26)], rubber, round=.01)
# The shade folds together like a bellows.
folds = [(.8 + (.045 if i % 2 else -.035), .5 + i * .135) for i in range(10)]
lathe('shade', folds, milk, round=.03)
top = 1.72
lathe('lid', [(0, top), (.84, top), (.93, top + .05), (.93, top + .24), (.86, top + .3), (.78, top + .3), (.77, top + .275), (0, top + .275)], body, round=.03)

# Solar cells: dark blue fields with fine silver lines.
cells = blank(600, 600, (14, 20, 38))
pen = ImageDraw.Draw(cells)
for i in range(0, 600, 12):
    pen.line([(i, 0), (i, 600)], fill=(44, 54, 82), width=1)
for i in range(0, 601, 150):
    pen.line([(i, 0), (i, 600)], fill=(190, 195, 205), width=5)
    pen.line([(0, i), (600, i)], fill=(190, 195, 205), width=5)
slab('panel', ring(.72, 72), .02, picture('cells', cells, .25, coat=.25, size=(1.5, 1.5), at=(-.75, -.75)), at=(0, 0, top + .275), round=.005)

for side in (-1, 1):
    pose(lathe('pin', [(0, -.05), (.07, -.05), (.07, .06), (0, .06)], steel, round=.015), (side * .96, 0, top + .14), (0, 90, 0))
tube('handle', [(-.99, 0, top + .14), (-1.0, -.12, top + .5), (-.72, -.28, top + .9), (0, -.38, top + 1.08), (.72, -.28, top + .9), (1.0, -.12, top + .5), (.99, 0, top + .14)], .035, steel)
tube('grip', [(-.3, -.36, top + 1.045), (0, -.38, top + 1.08), (.3, -.36, top + 1.045)], .065, rubber)
pose(slab('button', pill(.26, .14, .07), .05, rubber, round=.02), (.17, -.9, .33), (90, 0, 11))
for i in range(4):
    pose(lathe('led', [(.02, 0), (0, .012)], material('led', (.4, 1, .5) if i < 3 else (.1, .1, .1), glow=3 if i < 3 else 0), steps=12), (-.28 + i * .07, -.877 - i * .012, .34), (90, 0, -14))
shoot(turn=14, tilt=24, fill=.84, ground=SAGE, power=.62)
