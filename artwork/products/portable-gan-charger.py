from looks import brushed, grain, material
from shapes import box, cut, lathe, pill, pose, slab, text, tube
from studio import SAND, prop, shoot

white = grain(material('white', (.86, .85, .82), .34, coat=.15), .006, .05)
face = grain(material('face', (.1, .1, .105), .3, coat=.4), .006, .05)
steel, black = brushed('steel', rough=.25), material('black', (.02, .02, .02), .4)

body = box('body', (1.16, 1.3, 1.2), (0, 0, .6), white, round=.17, segments=10)
front = slab('front', pill(.98, 1.02, .12), .03, face, at=(0, -.655, .6), turn=(90, 0, 0), round=.012)


def port(width, height, at, tongue):
    hole = slab('hole', pill(width, height, .05 if tongue > .02 else height), .24, black, at=(at[0], -.5, at[1]), turn=(90, 0, 0), round=.001)
    cut(front, hole)
    cut(body, hole)
    slab('rim', pill(width + .03, height + .03, .06 if tongue > .02 else height), .06, steel, at=(at[0], -.645, at[1]), turn=(90, 0, 0), round=.004, holes=[pill(width, height, .05 if tongue > .02 else height)[::-1]])
    box('tongue', (width * .75, .12, tongue), (at[0], -.6, at[1]), black, round=.004)


port(.34, .11, (0, .93), .02)
port(.34, .11, (0, .68), .02)
port(.5, .2, (0, .36), .06)
ink = material('ink', (.55, .55, .55), .5)
text('power', '65W', .085, (.36, -.688, .2), ink, (90, 0, 0))
for height, words in ((.93, '1'), (.68, '2'), (.36, '3')):
    text('number', words, .07, (-.38, -.688, height), ink, (90, 0, 0))
lathe('lamp', [(0, 0), (.018, 0), (0, .006)], material('lamp', (.5, 1, .7), glow=3), at=(0, 0, 0)).location = (.38, -.688, .93)

# A woven cable waits in front, one plug towards the ports.
cord = grain(material('cord', (.82, .8, .76), .7), .02, .6)
coil = [(1.55 + .52 * x, -.35 + .5 * y, .07 + i * .004) for i, (x, y) in enumerate([(-.7, -.7), (0, -1), (.7, -.7), (1, 0), (.7, .7), (0, 1), (-.7, .7), (-1, 0)] * 3)]
tube('cable', [(.05, -1.5, .07), (.45, -1.42, .07), (.85, -1.1, .07), *coil[1:], (1.6, -1.05, .2), (2.1, -1.25, .1), (2.5, -1.3, .07)], .05, cord)['prop'] = True
for at, turn in (((-.1, -1.5, .07), 3), ((2.62, -1.32, .07), 188)):
    prop(pose(slab('grip', pill(.36, .15, .06), .1, white, round=.03), (at[0], at[1], .02), (0, 0, turn)))
    prop(pose(slab('plug', pill(.2, .12, .05), .045, steel, round=.02), (at[0] - (.25 if turn < 90 else -.25), at[1], .05), (0, 0, turn)))
shoot(turn=28, tilt=20, fill=.56, ground=SAND, shift=(-.2, .12))
