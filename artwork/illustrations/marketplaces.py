"""The marketplaces' pictures from one template: blender -b --python marketplaces.py -- id artwork|banner out.png [width] [samples]

Each has its colour, its letters (our own, as on its icon) and a still life of what people buy there.
The artwork is the still life alone on a clear ground; the banner sets it on a stage beside the letters.
"""
import math
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(HERE, '../mascot'))
import bpy
from toolkit import ball, bolt, camera, clean, daylight, empty, film, keep, lamp, letters, pillow, rounded, shade, shoot, slab, smooth, toy, tube

clean()
from mascot import Mascot
from props import bottle, coin, disc, parcel

name, kind, out, *rest = sys.argv[sys.argv.index('--') + 1:]
width, samples = (int(rest[i]) if len(rest) > i else usual for i, usual in enumerate((360, 16)))
FONT = os.path.join(HERE, '../../node_modules/@expo-google-fonts/noto-sans/900Black/NotoSans_900Black.ttf')
cream, ink, kraft = toy('cream', 'white', .45, .2), toy('ink', '#2A2A33', .35, .4), toy('kraft', '#DDAA6C', .75, 0)
yellow, orange, blue, pink, mint, red = (toy(c, c, .45, .25) for c in ('#FFCB2E', '#FF6A1F', '#5B9DF0', '#FF8FA8', '#6FD3AE', '#E0392F'))


def box(half_x, half_z, corner):
    return rounded([(-half_x, -half_z), (half_x, -half_z), (half_x, half_z), (-half_x, half_z)], corner)


def bag(look, mark, at, size=1.0, turn=0.0):
    whole = empty('bag', at=at)
    whole.scale, whole.rotation_euler = (size,) * 3, (0, 0, turn)
    slab('bag', rounded([(-.34, 0), (.34, 0), (.30, .80), (-.30, .80)], .05), .30, look, (0, 0, 0), whole, edge=.02)
    for y in (-.10, .10):
        tube('loop', [(.13 * math.cos(a), y, .78 + .22 * math.sin(a)) for a in (i * math.pi / 20 for i in range(21))], .018, mark, whole)
    slab('mark', bolt(.20, .12), .02, mark, (0, -.155, .40), whole, edge=.005)


def sneaker(look, at, size=1.0, turn=0.0):
    """Seen from its side, the toe at the left."""
    whole = empty('sneaker', at=at)
    whole.scale, whole.rotation_euler = (size,) * 3, (0, 0, turn)
    side = [(-.74, .10), (.64, .10), (.68, .46), (.70, .84), (.58, .84), (.46, .68), (.28, .70), (.16, .90), (.03, .88), (-.10, .64), (-.36, .46), (-.62, .40), (-.77, .26)]
    slab('upper', rounded(side, .10, 8), .40, look, parent=whole, edge=.10)
    slab('sole', rounded([(-.82, 0), (.74, 0), (.77, .19), (.30, .15), (-.40, .15), (-.86, .20)], .06, 8), .46, cream, parent=whole, edge=.05)
    slab('cap', rounded([(-.80, .16), (-.50, .16), (-.54, .30), (-.66, .37), (-.78, .27)], .05, 8), .43, cream, parent=whole, edge=.09)
    slab('heel', rounded([(.54, .16), (.70, .16), (.71, .50), (.60, .50)], .04, 8), .42, orange, parent=whole, edge=.06)
    slab('mark', [(x * 1.2, y) for x, y in bolt(.17, .12)], .43, cream, (.20, 0, .40), whole, edge=.01)
    for i in range(4):
        x, z = -.34 + i * .10, .49 + i * .088
        tube('lace', [(x + .05, -.205, z - .11), (x + .01, -.14, z), (x, .14, z + .01)], .022, cream, whole)


def phone(at, screen, size=1.0, turn=0.0):
    whole = empty('phone', at=at)
    whole.scale, whole.rotation_euler = (size,) * 3, (-.10, 0, turn)
    slab('case', box(.34, .68, .11), .09, ink, (0, 0, .68), whole, edge=.025)
    slab('screen', box(.30, .64, .08), .02, screen, (0, -.045, .68), whole, edge=.004)
    return whole


def everyday():
    bag(orange, cream, (-.55, .15, 0), 1.1, .15)
    parcel((.34, .28, .26), kraft, cream, at=(.28, .10, 0))
    bottle(blue, cream, at=(.86, -.02, 0)).scale = (1.25,) * 3
    ball('ball', (.20, .20, .20), yellow, (.30, .05, .72))
    ball('ball', (.13, .13, .13), pink, (-.02, -.42, .13))


def wholesale():
    wood = toy('wood', '#C98E4E', .8, 0)
    for x in (-.8, -.4, 0, .4, .8):
        pillow('plank', (.17, .55, .035), wood, (x, 0, .17), power=8, cuts=8)
    for x in (-.8, 0, .8):
        pillow('foot', (.12, .50, .06), wood, (x, 0, .07), power=8, cuts=8)
    for x, z, look in ((-.64, .21, kraft), (0, .21, yellow), (.64, .21, kraft), (-.34, .73, kraft), (.32, .73, kraft), (0, 1.25, orange)):
        parcel((.31, .36, .255), look, cream, at=(x, 0, z))


def shop():
    pillow('room', (.80, .35, .52), cream, (0, .2, .52), power=10, cuts=16)
    for i in range(7):
        strip = pillow('awning', (.135, .36, .05), (red, cream)[i % 2], (-.78 + i * .26, -.22, 1.04), power=5, cuts=10)
        strip.rotation_euler = (.42, 0, 0)
        ball('hem', (.132, .06, .09), (red, cream)[i % 2], (-.78 + i * .26, -.54, .88))
    pillow('sign', (.50, .07, .13), yellow, (0, -.05, 1.30), power=5, cuts=12)
    slab('door', box(.17, .30, .05), .04, red, (.42, -.16, .32), edge=.01)
    slab('window', box(.32, .20, .05), .04, toy('pane', '#BFE6FF', .1, .8, glow=.25), (-.28, -.16, .48), edge=.01)
    parcel((.17, .15, .13), kraft, cream, at=(-.78, -.62, 0))
    ball('bush', (.17, .17, .20), mint, (.86, -.50, .18))


def electronics():
    slab('lid', box(.74, .48, .06), .05, ink, (-.12, .28, .56), edge=.015)
    slab('screen', box(.68, .42, .04), .02, toy('glow', '#6AA8FF', .3, .3, glow=.45), (-.12, .245, .56), edge=.004)
    slab('bolt', bolt(.20, .12), .02, cream, (-.12, .225, .56), edge=.004)
    pillow('keys', (.76, .34, .035), toy('steel', '#C9CDD8', .3, .4), (-.12, -.12, .04), power=8, cuts=16)
    for side in (-1, 1):
        pillow('ear', (.09, .17, .20), red, (.78 + side * .26, -.30, .24), power=3, cuts=14)
    tube('band', [(.78 + .27 * math.cos(a), -.30, .36 + .36 * math.sin(a)) for a in (i * math.pi / 24 for i in range(25))], .048, cream)


def sneakers():
    disc(.92, .16, cream, (0, 0, .08), standing=False)
    sneaker(mint, (-.02, -.05, .17), 1.06, .24)
    parcel((.30, .24, .17), yellow, cream, at=(.88, .45, 0))


def live():
    ring = toy('ring', '#FFE3A6', .4, 0, glow=2.2 if kind == 'banner' else .15)
    tube('light', [(.60 * math.cos(a), .25, .98 + .60 * math.sin(a)) for a in (i * math.pi / 40 for i in range(80))], .065, ring, closed=True)
    tube('stand', [(0, .28, .38), (0, .28, .03)], .035, ink)
    disc(.30, .05, ink, (0, .28, .03), standing=False)
    shown = phone((0, .10, .42), toy('show', '#FF4E6A', .3, .3, glow=.35), .80)
    slab('play', rounded([(-.11, -.14), (-.11, .14), (.15, 0)], .03), .03, cream, (0, -.07, .68), shown, edge=.006)
    bag(yellow, ink, (-.80, -.05, 0), .78, .2)
    pillow('tube', (.10, .10, .24), toy('aqua', '#35D0D0', .35, .4), (.66, -.22, .24), power=4, cuts=12)
    ball('ball', (.15, .15, .15), toy('rose', '#FF4E6A', .35, .4), (.93, -.05, .15))


def together():
    for x, y, size, colors in ((-.72, .2, .44, ('#FF8FA8', '#FF7E9B', '#A3195B')), (.72, .2, .44, ('#8FD9C0', '#7FD0B5', '#2E8C77')), (0, 0, .56, ('#FFC90A', '#FFBE08', 'orange'))):
        one = Mascot((x, y, 0), *colors)
        one.root.scale = (size,) * 3
        one.pose(turn=-x * .3, left=(-1.08, -.2, 1.72), right=(1.08, -.2, 1.72), bends=((-1.2, -.1, .95), (1.2, -.1, .95)), tuft=x * .2, look=(-x, .2))
    for x, z, turn in ((-.36, 1.34, .4), (.36, 1.34, -.4)):
        coin(.12, (x, 0, z), turn)


def notes():
    heart = [(.16 * math.sin(a) ** 3, .01 * (13 * math.cos(a) - 5 * math.cos(2 * a) - 2 * math.cos(3 * a) - math.cos(4 * a))) for a in (i * math.pi / 24 for i in range(48))]
    for x, y, turn, look in ((-.52, .25, .13, pink), (.10, .12, -.08, yellow)):
        card = empty('card', at=(x, y, .62))
        card.rotation_euler = (-.12, turn, 0)
        slab('card', box(.38, .54, .07), .05, cream, parent=card, edge=.015)
        slab('photo', box(.32, .34, .05), .02, look, (0, -.035, .13), card, edge=.004)
        slab('heart', heart, .03, red, (-.20, -.04, -.36), card, edge=.01)
        slab('line', box(.14, .025, .02), .02, toy('grey', '#D9D4CF', .6, 0), (.12, -.035, -.36), card, edge=.004)
    pillow('flask', (.19, .12, .22), toy('scent', '#FFB9C6', .12, .9), (.72, -.18, .22), power=5, cuts=14)
    pillow('cap', (.08, .08, .09), yellow, (.72, -.18, .52), power=5, cuts=10)
    pillow('stick', (.065, .065, .15), ink, (-1.02, -.10, .15), power=5, cuts=10)
    pillow('rouge', (.045, .045, .10), red, (-1.02, -.10, .36), power=3, cuts=10)


def own():
    one = Mascot((0, 0, 0))
    one.root.scale = (.66,) * 3
    one.pose(lean=(0, .05, .1), left=(-1.14, -.22, 1.55), right=(1.0, -.4, .66), bends=((-1.15, -.1, .9), None), tuft=.12, look=(0, .2))
    bag(orange, cream, (.98, .12, 0), .86, -.15)
    parcel((.26, .22, .20), kraft, cream, at=(-.98, .05, 0))


SHOPS = {
    'velmora': (own, '', '#FFCC00', 1.36), 'taobao': (everyday, 'T', '#FF6B1A', 1.30), '1688': (wholesale, '1688', '#F2900D', 1.84),
    'weidian': (shop, 'W', '#E5483B', 1.50), 'jd': (electronics, 'JD', '#C4161C', 1.16), 'poizon': (sneakers, 'P', '#10A8A5', 1.26),
    'douyin': (live, 'D', '#20222B', 1.70), 'pinduoduo': (together, 'PD', '#A3195B', 1.50), 'xiaohongshu': (notes, 'XH', '#FF3B5C', 1.28),
}
build, text, tint, tall = SHOPS[name]


def blend(color, other, part):
    pairs = [(int(color[i:i + 2], 16), int(other[i:i + 2], 16)) for i in (1, 3, 5)]
    return '#' + ''.join(f'{round(a + (b - a) * part):02X}' for a, b in pairs)


def banner():
    night = name == 'douyin'
    wall = toy('wall', blend(tint, '#FFFFFF', .06 if night else .34), .9, 0)
    curve = [(-8, 0), (1.4, 0)] + [(1.4 + math.sin(a), 1 - math.cos(a)) for a in (i * math.pi / 32 for i in range(1, 17))] + [(2.4, 9)]
    mesh, n = bpy.data.meshes.new('sweep'), len(curve)
    mesh.from_pydata([(x, y, z) for x in (-9, 9) for y, z in curve], [], [(i, i + 1, n + i + 1, n + i) for i in range(n - 1)])
    for face in mesh.polygons:
        face.use_smooth = True
    keep(bpy.data.objects.new('sweep', mesh), wall)
    deep, pale = toy('deep', blend(tint, '#000000', 0 if night else .06), .5, .2), toy('pale', blend(tint, '#FFFFFF', .16 if night else .60), .8, 0)
    disc(1.30, .10, pale, (.92, 1.75, 1.35))
    disc(1.42, .14, pale, (.92, .1, .07), standing=False)
    stage = empty('stage', at=(.92, 0, .14))
    for thing in list(bpy.data.objects):
        if thing.name in still and not thing.parent:
            thing.parent = stage
    tile = empty('tile', at=(-1.18, .30, .92))
    tile.rotation_euler = (0, 0, .26)
    slab('tile', box(.66, .66, .22), .26, cream, parent=tile, edge=.07)
    letters('text', text, {1: 1.62, 2: 1.32}.get(len(text), .84), .07, deep, FONT, (0, -.15, {1: -.38, 2: -.31}.get(len(text), -.20)), tile, edge=.02)
    pillow('foot', (.52, .32, .13), pale, (-1.18, .30, .13), power=6)
    daylight(.42 if night else .92, ambient=.26 if night else .55, rim=.5)
    if night:
        lamp((-3, -1.5, 1.2), (-.6, .8, .6), 1.2, 70, '#35D0D0')
        lamp((4, -1.5, 1.4), (1, .8, .6), 1.2, 80, '#FF4E6A')
    camera((0, 0, 1.14), 2.95, pitch=8)
    return 126 / 193


def artwork():
    shade((0, .05, .003), 1.35, .62, .34)
    daylight()
    camera((0, 0, tall * .5 - .05), max(tall * 1.2, 1.4), pitch=8)
    return 48 / 90


build()
still = {thing.name for thing in bpy.data.objects}
shape = {'banner': banner, 'artwork': artwork}[kind]()
film(width, round(width * shape), samples, clear=kind == 'artwork')
smooth(2 if width > 500 else 1)
shoot(out)
