import math

from looks import grain, material, wood
from shapes import box, group, lathe, pill, slab
from studio import SAND, shoot

ash = wood('ash', (.66, .45, .26), (.42, .25, .12), .8)
dial = grain(material('dial', (.84, .81, .75), .75), .02, .1)
ink, brass = material('ink', (.035, .035, .035), .5), material('brass', (.78, .52, .2), .3, metal=1)

# Built lying on its back, then hung up.
parts = [lathe('frame', [(1.86, 0), (2.06, 0), (2.1, .06), (2.1, .36), (2.06, .42), (1.93, .42), (1.87, .36), (1.86, .16)], ash, steps=160, round=.04),
         lathe('dial', [(0, .16), (1.87, .16)], dial, steps=128)]
for minute in range(60):
    a = math.radians(6 * minute)
    hour = minute % 5 == 0
    long, wide = (.24, .045) if hour else (.09, .016)
    parts.append(box('mark', (wide, long, .012), ((1.68 - long / 2) * math.sin(a), (1.68 - long / 2) * math.cos(a), .166), ink, .002, turn=(0, 0, -6 * minute)))


def hand(angle, long, wide, height, look, tail=.3):
    a = math.radians(angle)
    reach = (long - tail) / 2
    return slab('hand', pill(wide, long + tail, wide / 2), .025, look, at=(reach * math.sin(a), reach * math.cos(a), height), turn=(0, 0, -angle), round=.006)


parts += [hand(304, .98, .085, .2, ink), hand(52, 1.42, .06, .235, ink), hand(186, 1.5, .02, .27, brass, .4),
          lathe('hub', [(0, .2), (.085, .2), (.085, .31), (0, .315)], brass, round=.01)]
group(*parts, at=(0, -.02, 0), turn=(90, 0, 0))
shoot(turn=-17, tilt=3, fill=.72, ground=SAND, wall=True, key=(-48, 52))
