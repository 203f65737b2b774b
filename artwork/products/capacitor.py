from looks import blank, material, picture
from PIL import ImageDraw
from shapes import group, lathe, tube
from studio import SAGE, shoot

tin, cap = material('tin', (.8, .8, .8), .25, metal=1), material('cap', (.62, .63, .65), .3, metal=1)


def capacitor(at, wide, high, color, turn, words):
    """A can in its printed sleeve, on two legs."""
    sleeve = blank(1200, 400, color)
    pen = ImageDraw.Draw(sleeve)
    pen.rectangle([0, 0, 210, 400], fill=(214, 218, 222))
    for y in (60, 180, 300):
        pen.rectangle([70, y, 140, y + 22], fill=color)
    label = blank(46, 12, color)
    ImageDraw.Draw(label).text((1, 0), words, fill=(232, 236, 240))
    sleeve.paste(label.resize((460, 120)), (560, 140))
    around = 2 * 3.1416 * wide
    parts = [
        lathe('sleeve', [(wide, .2), (wide, .2 + high)], picture('sleeve', sleeve, .3, coat=.5, size=(around, high))),
        lathe('top', [(0, .19 + high), (wide * .82, .19 + high), (wide * .9, .22 + high), (wide, .2 + high)], cap, round=.01),
        lathe('foot', [(0, .16), (wide * .9, .16), (wide, .2)], material('foot', (.02, .02, .02), .6)),
        *(tube('leg', [(side * wide * .45, 0, .2), (side * wide * .45, 0, -.5)], .03, tin) for side in (-1, 1)),
    ]
    return group(*parts, at=at, turn=(0, 0, turn))


capacitor((-.5, .25, .5), .55, 1.75, (22, 44, 92), 200, '470uF')
capacitor((.62, -.1, .5), .42, 1.15, (18, 20, 24), 215, '100uF')
capacitor((.1, -.85, .5), .28, .72, (120, 28, 24), 190, '10uF')
shoot(turn=10, tilt=22, fill=.88, ground=SAGE)
