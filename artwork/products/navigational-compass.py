import math

from looks import blank, brushed, material, picture
from PIL import ImageDraw, ImageFont
from shapes import lathe, pose, slab
from studio import SAND, shoot

brass = brushed('brass', (.62, .42, .14), .28)

# The card, drawn large: a degree ring, the four winds and a rose.
card = blank(1000, 1000, (244, 238, 222))
pen, ink = ImageDraw.Draw(card), (40, 34, 28)
spot = lambda angle, reach: (500 + reach * math.sin(math.radians(angle)), 500 - reach * math.cos(math.radians(angle)))
for angle in range(0, 360, 5):
    pen.line([spot(angle, 470), spot(angle, 420 if angle % 30 == 0 else 445)], fill=ink, width=9 if angle % 30 == 0 else 4)
for angle in range(0, 360, 45):
    reach, color = (270, (176, 52, 38)) if angle % 90 == 0 else (180, (70, 96, 110))
    pen.polygon([spot(angle, reach), spot(angle + 90, 34), spot(angle - 90, 34)], fill=color)
font = ImageFont.load_default()
for angle, wind in ((0, 'N'), (90, 'E'), (180, 'S'), (270, 'W')):
    letter = blank(11, 11, (244, 238, 222))
    ImageDraw.Draw(letter).text((2, 0), wind, font=font, fill=ink)
    x, y = spot(angle, 345)
    card.paste(letter.resize((110, 110)), (round(x - 55), round(y - 55)))

lathe('case', [(0, 0), (.92, 0), (1.02, .06), (1.04, .3), (.98, .36), (.93, .36), (.92, .24), (0, .24)], brass, round=.03)
slab('card', [(.91 * math.cos(a / 48 * math.pi), .91 * math.sin(a / 48 * math.pi)) for a in range(96)], .02,
     picture('card', card, .5, size=(1.82, 1.82), at=(-.91, -.91)), at=(0, 0, .24), round=.004)
for turn, color in ((24, (.55, .03, .02)), (204, (.03, .03, .04))):
    slab('needle', [(0, .07), (-.05, 0), (0, -.07), (.72, 0)], .02, material('needle', color, .3, coat=.6), at=(0, 0, .3), turn=(0, 0, 90 - turn), round=.004)
lathe('pin', [(0, .3), (.07, .3), (.07, .35), (0, .37)], brass, round=.01)
pose(lathe('crown', [(0, 0), (.1, 0), (.1, .16), (0, .16)], brass, round=.03), (0, 1.02, .18), (-90, 0, 0))
loop = [(.16 * math.cos(a / 24 * math.pi), .16 * math.sin(a / 24 * math.pi)) for a in range(48)]
slab('loop', loop, .05, brass, at=(0, 1.3, .15), round=.02, holes=[[(x * .66, y * .66) for x, y in loop][::-1]])
shoot(turn=16, tilt=48, fill=.86, ground=SAND)
