from looks import grain, material
from shapes import box, group, pill, pose, slab
from studio import WARM, shoot

butter = grain(material('butter', (.86, .66, .28), .45, deep=.03), .015, .08)
WIDE, DEEP, TALL = 3.4, 2.4, 1.55


def wall(length):
    """A frame full of slots, with a grip in the upper part."""
    holes, columns = [], round(length / .34)
    for column in range(columns):
        x = (column - (columns - 1) / 2) * (length - .35) / columns
        for low, high in ((-.58, -.06), (.02, .46)):
            if high > .3 and abs(x) < .5:
                high = .16
            holes.append([(x + a, (low + high) / 2 + b) for a, b in pill(.17, high - low, .07, 4)][::-1])
    holes.append([(a, .4 + b) for a, b in pill(.86, .26, .13)][::-1])
    return slab('wall', pill(length, TALL, .08), .09, butter, round=.025, holes=holes, segments=3)


def crate(at, turn):
    parts = []
    for side in (-1, 1):
        parts.append(pose(wall(WIDE), (0, side * DEEP / 2 + .045, TALL / 2 + .05), (90, 0, 0)))
        parts.append(pose(wall(DEEP), (side * WIDE / 2 - .045, 0, TALL / 2 + .05), (90, 0, 90)))
        parts.append(box('rim', (WIDE + .16, .17, .13), (0, side * DEEP / 2, TALL + .04), butter, .04))
        parts.append(box('rim', (.17, DEEP + .16, .13), (side * WIDE / 2, 0, TALL + .04), butter, .04))
        parts.append(box('base', (WIDE + .05, .15, .12), (0, side * DEEP / 2, .1), butter, .03))
        parts.append(box('base', (.15, DEEP + .05, .12), (side * WIDE / 2, 0, .1), butter, .03))
        for end in (-1, 1):
            parts.append(box('corner', (.24, .24, TALL), (side * WIDE / 2, end * DEEP / 2, TALL / 2 + .08), butter, .07))
            parts.append(box('foot', (.34, .34, .1), (side * (WIDE / 2 - .12), end * (DEEP / 2 - .12), .02), butter, .03))
    parts.append(box('floor', (WIDE, DEEP, .07), (0, 0, .1), butter, .02))
    return group(*parts, at=at, turn=(0, 0, turn))


crate((0, 0, 0), 0)
crate((0, 0, TALL + .14), 0)


def towel(at, size, color, turn):
    """Folded cloth: every layer bends over the front edge."""
    look = grain(grain(material('towel', color, .95, sheen=.8, shine=.1), .035, .9), .3, .3)
    x, y, z = size
    return group(*[box('fold', (x - .03 * (i % 2), y, z / 3.1), (.015 * (i % 2), -.02 * (i % 2), z / 3 * (i + .5)), look, z / 7) for i in range(3)], at=at, turn=(0, 0, turn))


floor = TALL + .3
for i, color in enumerate(((.72, .68, .6), (.3, .36, .3), (.72, .68, .6), (.55, .3, .18))):
    towel((-.75, 0, floor + .39 * i), (1.6, 1.9, .38), color, (1, -2, 2, -1)[i])
for i, color in enumerate(((.62, .55, .45), (.78, .74, .66), (.22, .3, .32))):
    towel((.9, 0, floor + .42 * i), (1.45, 1.8, .4), color, (-2, 1, -1)[i])
shoot(turn=-32, tilt=22, fill=.88, ground=WARM)
