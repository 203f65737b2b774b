"""blender -b --python links.py -- out [name ...]: the ten quick links of Home, made of the same stuff as the mascot.

They come out at twice the size of the pictures in the app; then, for each: cwebp -q 88 -alpha_q 90 -resize 180 180.
"""
import math
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(HERE, '../mascot'))
import bpy
from toolkit import ball, bolt, bow, camera, clean, daylight, empty, film, letters, pillow, rounded, shoot, slab, toy, tube

out, *wanted = sys.argv[sys.argv.index('--') + 1:]
FONT = os.path.join(HERE, '../../node_modules/@expo-google-fonts/noto-sans/900Black/NotoSans_900Black.ttf')


def box(wide, high):
    return [(-wide / 2, -high / 2), (wide / 2, -high / 2), (wide / 2, high / 2), (-wide / 2, high / 2)]


def ring(radius, steps=48, start=0.0, end=360.0):
    turns = [math.radians(start + (end - start) * i / steps) for i in range(steps + (end - start < 360))]
    return [(radius * math.cos(a), radius * math.sin(a)) for a in turns]


def plate(name, wide, high, thick, look, at, parent, corner=.16, edge=.05):
    return slab(name, rounded(box(wide, high), corner), thick, look, at, parent, edge=edge)


def tick(size, radius, look, at, parent):
    x, y, z = at
    path = [(-.5, 0), (-.14, -.36), (.52, .38)]
    return tube('tick', [(x + a * size, y, z + b * size) for a, b in path], radius, look, parent)


def categories(root):
    for x, z, color in ((-1, 1, 'yellow'), (1, 1, 'orange'), (-1, -1, '#5FB4F5'), (1, -1, '#55CDA2')):
        pillow('tile', (.44, .26, .44), toy(color, color), (x * .49, 0, z * .49), root, power=5)


def user_guide(root):
    cover, paper = toy('cover', 'yellow'), toy('paper', 'white', .6, 0)
    plate('back', 1.46, 1.84, .1, cover, (0, .2, 0), root, .14, .04)
    plate('pages', 1.34, 1.72, .3, paper, (.03, 0, 0), root, .08, .03)
    plate('front', 1.46, 1.84, .1, cover, (0, -.2, 0), root, .14, .04)
    plate('spine', .2, 1.86, .54, toy('spine', 'amber'), (-.68, 0, 0), root, .09, .05)
    letters('mark', '?', 1.55, .12, toy('ink', 'ink'), FONT, (.08, -.3, -.42), root, edge=.03)
    slab('ribbon', [(-.13, .4), (-.13, -.3), (0, -.17), (.13, -.3), (.13, .4)], .08, toy('ribbon', 'orange'), (.34, 0, -.88), root, edge=.02)


def estimate(root):
    plate('body', 1.5, 1.94, .42, toy('body', 'yellow'), (0, 0, 0), root, .3, .11)
    plate('screen', 1.12, .46, .1, toy('screen', 'ink', .25, .6), (0, -.2, .56), root, .1, .03)
    keys = {'white': toy('key', 'white'), 'orange': toy('sum', 'orange')}
    for row in range(3):
        for column in range(3):
            last = row == 2 and column == 2
            pillow('key', (.155, .12, .135), keys['orange' if last else 'white'], ((column - 1) * .4, -.24, .1 - row * .36), root, power=4)


def inspection(root):
    paper, tape = toy('box', '#E2AE6B', .6, .05), toy('tape', 'cream', .5, .1)
    pillow('box', (.74, .5, .66), paper, (-.28, .3, -.14), root, power=9)
    pillow('tape', (.15, .515, .675), tape, (-.28, .3, -.14), root, power=9)
    lens = empty('lens', root, (.2, -.55, .16))
    tube('rim', [(x, 0, z) for x, z in ring(.54)], .105, toy('rim', 'yellow'), lens, closed=True)
    slab('glass', ring(.52), .04, toy('glass', '#BFE6FF', .08, .6, alpha=.55), (0, 0, 0), lens, edge=.01)
    tick(.52, .07, toy('good', 'ink'), (0, -.08, 0), lens)
    tube('handle', [(.45, 0, -.45), (.84, 0, -.84)], .15, toy('handle', 'orange'), lens)
    ball('end', (.15, .15, .15), toy('end', 'orange'), (.84, 0, -.84), lens)


def support(root):
    band, dark = toy('band', 'yellow'), toy('dark', 'ink', .4, .4)
    tube('band', [(x, 0, z + .02) for x, z in ring(.84, start=-6, end=186)], .125, band, root)
    for side in (-1, 1):
        pillow('cup', (.2, .34, .4), band, (side * .88, 0, -.3), root, power=4)
        pillow('pad', (.15, .28, .33), dark, (side * .66, 0, -.3), root, power=4)
    tube('boom', bow((.86, -.06, -.62), (.74, -.2, -1.04), (.2, -.28, -1.0)), .055, dark, root)
    pillow('mic', (.2, .13, .12), toy('mic', 'orange'), (.14, -.28, -1.0), root, power=3)


def membership(root):
    gold, stone = toy('gold', 'yellow', .32, .6), toy('stone', 'orange', .25, .8)
    crown = [(-.86, -.62), (.86, -.62), (1.0, .38), (.5, -.02), (0, .74), (-.5, -.02), (-1.0, .38)]
    slab('crown', rounded(crown, .1), .5, gold, (0, 0, .06), root, edge=.12)
    for x, z, size in ((-1.0, .56, .15), (0, .94, .18), (1.0, .56, .15)):
        ball('tip', (size,) * 3, stone, (x, 0, z), root)
    plate('rim', 1.86, .3, .62, toy('rim', 'amber', .32, .6), (0, 0, -.62), root, .12, .1)
    for x, look in ((-.5, stone), (0, toy('white', 'white', .2, .8)), (.5, stone)):
        ball('stone', (.1, .09, .1), look, (x, -.3, -.62), root)


def coupons(root):
    wide, high, bite = 1.1, .68, .2
    left = [(-wide + bite * math.sin(a), bite * math.cos(a)) for a in (math.pi * i / 14 for i in range(15))]
    right = [(-x, -z) for x, z in left]
    outline = [(-wide, high), *left, (-wide, -high), (wide, -high), *right, (wide, high)]
    outline = rounded(outline, .12, 4)
    ticket = empty('ticket', root)
    ticket.rotation_euler = (0, math.radians(-14), 0)
    slab('ticket', outline, .3, toy('ticket', 'orange'), (0, 0, 0), ticket, edge=.07)
    white = toy('white', 'white')
    letters('percent', '%', 1.2, .12, white, FONT, (.22, -.2, -.43), ticket, edge=.03)
    for i in range(4):
        ball('hole', (.05, .05, .065), white, (-.52, -.15, .42 - i * .28), ticket)


def check_in(root):
    plate('page', 1.66, 1.66, .36, toy('page', 'white', .5, .1), (0, 0, -.1), root, .26, .09)
    plate('head', 1.68, .52, .4, toy('head', 'yellow'), (0, 0, .5), root, .2, .1)
    for x in (-.42, .42):
        tube('ring', [(x, -.04, .58), (x, -.04, .98)], .085, toy('ring', 'ink'), root)
        ball('ring', (.085,) * 3, toy('ring', 'ink'), (x, -.04, .98), root)
    tick(.82, .11, toy('tick', '#2FBF8A'), (0, -.26, -.36), root)


def lucky_draw(root):
    red, ribbon = toy('box', 'orange'), toy('ribbon', 'yellow')
    pillow('box', (.78, .62, .56), red, (0, 0, -.42), root, power=9)
    pillow('lid', (.92, .74, .2), toy('lid', '#FF7F37'), (0, 0, .2), root, power=8)
    pillow('down', (.16, .64, .57), ribbon, (0, 0, -.42), root, power=9)
    pillow('over', (.17, .755, .215), ribbon, (0, 0, .2), root, power=8)
    for side in (-1, 1):
        loop = [(.36 * (1 + math.cos(a)), .15 * math.sin(a) * (1.3 + math.cos(a))) for a in (2 * math.pi * i / 28 for i in range(28))]
        lean = math.radians(32)
        tube('loop', [(side * (x * math.cos(lean) - z * math.sin(lean)), -.08, .46 + x * math.sin(lean) + z * math.cos(lean)) for x, z in loop],
             .085, ribbon, root, closed=True)
    ball('knot', (.15, .14, .13), ribbon, (0, -.1, .45), root)


def clearance(root):
    tag = empty('tag', root)
    tag.rotation_euler = (0, math.radians(32), 0)
    outline = rounded([(-.66, -1.0), (.66, -1.0), (.66, .5), (.28, 1.0), (-.28, 1.0), (-.66, .5)], .17)
    slab('tag', outline, .3, toy('tag', 'yellow'), (0, 0, 0), tag, edge=.07, holes=[[(x, z + .62) for x, z in ring(.15, 24)]])
    slab('bolt', bolt(.56, .1), .12, toy('bolt', 'orange'), (0, -.18, -.26), tag, edge=.04)
    loop = [(.16 * math.sin(a), .24 * math.sin(a), .62 + .34 * (1 - math.cos(a))) for a in (2 * math.pi * i / 28 for i in range(28))]
    tube('string', loop, .04, toy('string', 'ink'), tag, closed=True)


ICONS = {
    'categories': (categories, -18, 2.34), 'user-guide': (user_guide, -28, 2.56), 'estimate': (estimate, -24, 2.5), 'inspection': (inspection, -18, 2.36),
    'support': (support, -22, 2.5), 'membership': (membership, 18, 2.5), 'coupons': (coupons, -20, 2.6), 'check-in': (check_in, 24, 2.5),
    'lucky-draw': (lucky_draw, -26, 2.5), 'clearance': (clearance, 18, 2.8),
}

for name in wanted or ICONS:
    build, turn, height = ICONS[name]
    clean()
    root = empty('root')
    build(root)
    root.rotation_euler = (0, 0, math.radians(turn))
    daylight()
    camera((0, 0, 0), height, pitch=12)
    film(360, 360, int(os.environ.get('SAMPLES', 64)))
    shoot(os.path.join(out, f'{name}.png'))
