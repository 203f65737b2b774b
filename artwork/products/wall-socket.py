from looks import grain, material
from shapes import box, lathe, pill, pose, ring, slab
from studio import GREY, shoot

white, dark = grain(material('white', (.86, .85, .82), .35, coat=.2), .01, .05), material('dark', (.012, .012, .014), .5)
steel = material('steel', (.8, .8, .8), .25, metal=1)

# Two round outlets and a pair of charging ports in one plate, upright as on a wall.
flat = {'turn': (90, 0, 0)}
slab('plate', pill(3.2, 1.75, .16), .12, white, at=(0, 0, 0), round=.04, **flat)
for x in (-.78, .78):
    slab('rim', ring(.62, 72), .06, white, at=(x, -.11, 0), round=.02, holes=[ring(.52, 72)[::-1]], **flat)
    slab('well', ring(.52, 72), .02, grain(material('well', (.74, .73, .7), .45), .01, .1), at=(x, -.115, 0), round=.004, **flat)
    for side in (-.2, .2):
        slab('hole', ring(.075, 32), .01, dark, at=(x + side, -.136, 0), round=.002, **flat)
    for height in (-.47, .47):
        box('earth', (.16, .05, .05), (x, -.15, height), steel, .01)
for height in (-.18, .18):
    slab('port', pill(.13, .24, .03), .012, dark, at=(0, -.118, height), round=.003, **flat)
pose(lathe('lamp', [(0, 0), (.025, 0), (0, .01)], material('lamp', (.3, 1, .5), glow=3)), (0, -.12, .56), (90, 0, 0))
shoot(turn=-24, tilt=10, fill=.86, ground=GREY)
