"""Hair ornaments, sashes, purses and shoes in Chinese styles."""
from festivals import pouch
from kit import *


def jade(color=(.20, .42, .28)):
    return paint(color, .12, deep=.25, coat=.8)


def flower(at, color, size=1.0, petals=6, center=GOLD, turn=(0, 0, 0)):
    parts = []
    for ring_of, (reach, count, lift) in enumerate(((.34, petals, .05), (.2, petals, .14))):
        for k in range(count):
            a = 2 * math.pi * (k + ring_of * .5) / count
            petal = surface('petal', lambda u, v, a=a, reach=reach, lift=lift: (
                math.cos(a) * reach * 2 * v - math.sin(a) * (u - .5) * reach * 1.9 * np.sin(np.clip(v * .92 + .08, 0, 1) * math.pi) ** .6,
                math.sin(a) * reach * 2 * v + math.cos(a) * (u - .5) * reach * 1.9 * np.sin(np.clip(v * .92 + .08, 0, 1) * math.pi) ** .6,
                lift + .3 * v * v * reach * 2 + .12 * (2 * u - 1) ** 2 * v), 10, 12, fabric('petal', color, 'plain', .02, .3, rough=.6, sheen=.8), thick=.012)
            parts.append(petal)
    for k in range(7):
        parts.append(stone((.07 * math.cos(k), .07 * math.sin(k), .22), (.045,) * 3, 1, paint(center, .3, metal=.6)))
    return group(*parts, at=at, turn=turn, scale=size)


def hairpin(length, look, at, turn, prongs=1, ornament=None):
    parts = []
    for k in range(prongs):
        x = (k - (prongs - 1) / 2) * .34
        parts.append(lathe('pin', [(0, -length), (.03, -length + .1), (.075, -length * .5), (.09, 0), (0, .05)], look, 24, (x, 0, 0)))
    if prongs > 1:
        parts.append(tube('bow', [(-.17, 0, -.1), (-.16, 0, .14), (0, 0, .26), (.16, 0, .14), (.17, 0, -.1)], .085, look))
    parts += ornament or []
    return group(*parts, at=at, turn=(-90, 0, turn))


def chinese_hair_sticks():
    hairpin(4.6, timber(DARK_WOOD, 'z', .2, .6), (-1.0, 1.9, .15), 12, ornament=[lathe('cap', [(.09, 0), (.2, .1), (.24, .35), (.1, .6), (0, .62)], metal(), 32, round=.03)])
    hairpin(4.6, jade(), (.3, 1.9, .15), -4, ornament=[stone((0, 0, .3), (.2, .2, .3), 1, jade())])
    hairpin(4.4, metal((.80, .80, .82), .2), (1.5, 1.8, .15), -18, ornament=[stone((0, 0, .28), (.22,) * 3, 1, paint((.50, .02, .03), .1, coat=1))])
    return dict(turn=18, tilt=58, ground=SAND)


def traditional_hair_crowns():
    silver = metal((.78, .78, .80), .5)
    surface('crown', lambda u, v: ((1.0 - .25 * v) * np.cos(u * 2 * math.pi), (.75 - .15 * v) * np.sin(u * 2 * math.pi), v * (1.25 + .45 * np.sin(u * 2 * math.pi))), 96, 30, silver, around=True, thick=.06)
    lathe('rim', [(.98, -.04), (1.07, 0), (.98, .1)], metal()).scale = (1, .76, 1)
    stone((0, -.72, .55), (.2, .1, .26), 1, jade((.03, .25, .40)))
    group(lathe('pin', [(0, -2.0), (.05, -1.9), (.07, 1.6), (.18, 1.8), (.1, 2.05), (0, 2.1)], metal(), 24), at=(0, 0, .5), turn=(0, 90, 0))
    for side in (-1, 1):
        tube('scroll', [(side * .75, -.5, .2), (side * .9, -.62, .6), (side * .6, -.68, .85), (side * .45, -.72, .6)], .045, metal())
    return dict(turn=-16, tilt=14, ground=CLAY)


def traditional_two_pronged_hairpins():
    gold = metal()
    for at, turn, color in (((-.8, 1.4, .15), 10, (.55, .02, .03)), ((1.1, 1.2, .15), -14, (.03, .28, .40))):
        hairpin(3.9, gold, at, turn, 2, [stone((0, -.12, .3), (.18, .1, .18), 1, paint(color, .1, coat=1)), *[stone((.3 * math.cos(a), -.05, .3 + .3 * math.sin(a)), (.1, .07, .1), 1, gold) for a in np.linspace(0, 6.283, 8, endpoint=False)]])
    return dict(turn=14, tilt=56, ground=SAGE)


def buyao_dangling_hair_ornaments():
    gold = metal((.86, .55, .15), .2)
    hairpin(3.8, gold, (-1.2, 1.7, .2), 24, 2)
    flower((-1.0, 2.0, .25), (.70, .25, .28), .95)
    for k, long in enumerate((1.9, 2.5, 1.9)):
        x = -.3 + k * .45
        spots = [(x + .05 * i, 1.6 - long * i / 7, .1) for i in range(8)]
        tube('chain', spots, .02, gold)
        for i, spot in enumerate(spots[1:]):
            stone(spot, (.07,) * 3, 1, paint((.85, .82, .75), .15, coat=1) if i % 2 else gold)
        stone((spots[-1][0], spots[-1][1] - .16, .12), (.11, .18, .11), 1, jade())
    return dict(turn=0, tilt=62, ground=SAND)


def hanfu_hair_ribbons():
    for shift, color in ((-.8, (.56, .05, .07)), (.9, (.06, .22, .36))):
        path = [(shift + 1.2 * math.sin(t * 1.9), 2.6 - t * 1.2, .25 + .2 * math.cos(t * 3.1)) for t in np.linspace(0, 4.4, 80)]
        sweep('ribbon', path, [(-.24, -.01), (.24, -.01), (.24, .01), (-.24, .01)], fabric('satin', color, 'twill', .04, .3, rough=.35, sheen=.4), up=lambda t: (.5 * math.sin(t * 12), 0, 1))
        for k in (0, -1):
            stone(path[k], (.12,) * 3, 1, jade())
    return dict(turn=0, tilt=54, ground=CLAY)


def ronghua_silk_flower_hair_accessories():
    for at, color, size in (((-.8, .5, .3), (.66, .10, .14), 2.2), ((1.2, .9, .25), (.80, .50, .42), 1.5), ((.9, -.9, .25), (.82, .70, .48), 1.3)):
        flower(at, color, size, 8)
    leaf = fabric('leaf', (.07, .20, .08), 'plain', .02, .3, rough=.6, sheen=.8)
    for x, y, turn in ((-2.2, -.4, 210), (-1.9, 1.7, 130), (2.0, .0, -10)):
        slab('leaf', [(0, 0), (.6, .22), (1.2, 0), (.6, -.22)], .04, leaf, (x * .7, y * .7, .2), (0, -12, turn), round=.015)
    hairpin(2.6, metal(), (-.6, -.9, .1), 14, 2)
    return dict(turn=8, tilt=54, ground=SAGE)


def traditional_forehead_bands_ornaments():
    gold = metal((.86, .55, .15), .2)
    arc = [(2.5 * math.sin(a), 1.9 * math.cos(a) - 1.0, .12) for a in np.linspace(-1.35, 1.35, 60)]
    strap('band', arc[::4], .34, .05, fabric('satin', (.46, .02, .03), 'twill', .04, .3, rough=.35), steps=5)
    for i in range(3, 58, 6):
        stone((arc[i][0], arc[i][1], .18), (.1, .1, .07), 1, gold)
    stone((0, .86, .2), (.24, .3, .12), 1, jade())
    for k in range(-2, 3):
        tube('chain', [(k * .35, .7 - abs(k) * .05, .12), (k * .37, .1 - abs(k) * -.12, .08)], .02, gold)
        stone((k * .37, .02 + abs(k) * .12, .1), (.08, .12, .08), 1, paint((.50, .02, .03), .1, coat=1))
    return dict(turn=0, tilt=62, ground=SAND)


def huadian_forehead_stickers():
    image = blank(900, 700, (236, 226, 208))
    pen = ImageDraw.Draw(image)
    for i in range(12):
        x, y, petals = 140 + i % 4 * 207, 130 + i // 4 * 220, 3 + i % 4
        for k in range(petals):
            a = -math.pi / 2 + 2 * math.pi * k / petals
            for reach, size, color in ((34, 27, (196, 30, 36)), (36, 13, (240, 180, 80))):
                pen.ellipse([x + reach * math.cos(a) - size, y + reach * math.sin(a) - size, x + reach * math.cos(a) + size, y + reach * math.sin(a) + size], fill=color)
        pen.ellipse([x - 12, y - 12, x + 12, y + 12], fill=(240, 190, 90))
    sheet(image, (4.6, 3.6), (0, 0, .02), (0, 0, 6))
    return dict(FLAT, ground=CLAY)


def yunjian_cloud_collars():
    red, gold = fabric('satin', (.50, .02, .03), 'twill', .05, .4, rough=.4), paint(GOLD, .4)
    lobes = lambda size: [(size * (1 + .2 * abs(math.cos(2 * a)) ** .5 + .05 * math.cos(12 * a)) * math.cos(a), size * (1 + .2 * abs(math.cos(2 * a)) ** .5 + .05 * math.cos(12 * a)) * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 240, endpoint=False)]
    for size, look, z in ((2.5, gold, 0), (2.4, red, .05), (1.75, gold, .1), (1.68, fabric('satin', (.05, .22, .26), 'twill', .05, .4, rough=.4), .14)):
        slab('collar', lobes(size), .05, look, (0, 0, z), round=.015, holes=[[(.75 * math.cos(-a), .75 * math.sin(-a)) for a in np.linspace(0, 2 * math.pi, 60, endpoint=False)]])
    for k in range(8):
        a = k * math.pi / 4
        flower((2.05 * math.cos(a), 2.05 * math.sin(a), .12), (.80, .42, .40), .5, 5)
        group(*flat_tassel((0, 0, 0), .6, None, .06), at=(2.95 * math.cos(a), 2.95 * math.sin(a), 0), turn=(0, 0, math.degrees(a) + 90))
    return dict(FLAT, ground=SAND)


def cord_belt(color, at, turn, ends=GOLD):
    path = [(at[0] + 1.6 * math.sin(t), at[1] + 1.9 - t * .9, .14 + .05 * math.cos(t * 2)) for t in np.linspace(0, 4.2, 60)]
    return [tube('cord', [(x + .07 * math.cos(i * .9 + k * 3.14), y, z + .07 * math.sin(i * .9 + k * 3.14)) for i, (x, y, z) in enumerate(path)], .075, paint(color, .6, sheen=.4), smooth=False, sides=8) for k in (0, 1)] + [group(*flat_tassel((0, 0, 0), 1.2, paint(ends, .6, sheen=.4), .13), at=path[-1], turn=(0, 0, 20))]


def traditional_decorative_sashes():
    cord_belt((.52, .02, .03), (-1.2, .2), 0)
    cord_belt((.05, .20, .32), (1.2, .2), 0)
    pose(lathe('ring', [(.3, 0), (.52, .02), (.56, .1), (.5, .18), (.3, .16), (.3, 0)], jade(), 60, round=.03), (.1, 1.2, .1))
    return dict(turn=0, tilt=58, ground=SAGE)


def traditional_embroidered_handkerchiefs():
    cloth = fabric('silk', (.78, .72, .64), 'plain', .03, .3, rough=.5)
    surface('cloth', lambda u, v: ((u - .5) * 4.2, (v - .5) * 4.2, .08 + .05 * np.sin(u * 9 + v * 4) + .04 * np.sin(v * 11)), 90, 90, cloth, scale=(4, 4), thick=.015)
    tube('edge', [(2.1, 2.1, .12), (-2.1, 2.1, .12), (-2.1, -2.1, .12), (2.1, -2.1, .12)], .04, paint((.56, .14, .18), .6), closed=True, smooth=False)
    for at, color, size in (((.9, -.9, .15), (.66, .16, .20), .8), ((1.45, -.2, .15), (.80, .45, .40), .6), ((.25, -1.45, .15), (.80, .60, .30), .55)):
        flower(at, color, size, 5)
    tube('stem', [(.25, -1.4, .17), (-.5, -.9, .16), (-1.0, .1, .16)], .03, paint((.07, .22, .08), .7))
    return dict(FLAT, ground=SAGE)


def hanfu_waist_sashes_belts():
    for y, color, trim in ((1.1, (.45, .03, .05), GOLD), (-.4, (.05, .14, .22), (.76, .70, .56)), (-1.8, (.70, .62, .46), (.40, .06, .08))):
        box('sash', (5.4, .95, .1), (0, y, .06), fabric('satin', color, 'twill', .05, .4, rough=.4), .03, (0, 0, 3))
        for side in (-1, 1):
            strap('edge', [(-2.68, y + side * .42 - .14, .13), (2.68, y + side * .42 + .14, .13)], .09, .02, paint(trim, .5))
        for x in (-1.6, 0, 1.6):
            flower((x, y + x * .05, .12), trim, .5, 5)
    return dict(turn=16, tilt=62, ground=CLAY)


def jinbu_waist_pendants():
    gold = metal((.86, .55, .15), .22)
    tube('cord', [(0, 3.4, .1), (0, 2.4, .1)], .05, paint(RED, .6))
    slab('cloud', [(-1.1, 0), (-.7, .4), (0, .55), (.7, .4), (1.1, 0), (.6, -.15), (0, .05), (-.6, -.15)], .12, jade(), (0, 2.0, .04), round=.04)
    for k in range(-2, 3):
        long = 3.4 - abs(k) * .5
        spots = [(k * .48, 1.85 - long * i / 9, .12) for i in range(10)]
        tube('chain', spots, .022, gold)
        for i, spot in enumerate(spots[1:-1]):
            stone(spot, (.09,) * 3, 1, jade() if i % 3 == 1 else gold if i % 3 else paint((.85, .82, .75), .15, coat=1))
        lathe('ring', [(.1, 0), (.24, .01), (.24, .08), (.1, .08), (.1, 0)], jade(), 32, (k * .48, spots[-1][1] - .2, .06), .02)
    group(*flat_tassel((0, 0, 0), 1.0), at=(0, -1.95, .02))
    return dict(FLAT, ground=SAND)


def traditional_frame_clasp_purses():
    silk, gold = fabric('brocade', (.06, .20, .19), 'twill', .06, .5, rough=.4), metal()
    surface('purse', lambda u, v: (np.interp(v, [0, .15, .6, 1], [.5, 1.35, 1.45, .95]) * np.cos(u * 2 * math.pi), np.interp(v, [0, .15, .6, 1], [.3, .6, .52, .14]) * np.sin(u * 2 * math.pi), v * 2.1), 120, 40, silk, around=True, scale=(6, 2.1))
    arch = [(-1.05, 0, 1.8), (-1.0, 0, 2.15), (-.5, 0, 2.32), (0, 0, 2.36), (.5, 0, 2.32), (1.0, 0, 2.15), (1.05, 0, 1.8)]
    tube('frame', arch, .09, gold)
    for side in (-1, 1):
        stone((side * .13, side * .05, 2.55), (.13,) * 3, 1, gold)
    flower((0, -.6, 1.05), (.72, .25, .25), 1.0, 6, turn=(88, 0, 0))
    return dict(turn=-16, tilt=10, ground=SAND)


def embroidered_handbags():
    silk = fabric('satin', (.44, .03, .05), 'twill', .05, .4, rough=.4)
    box('bag', (3.2, 1.0, 2.3), (0, 0, 1.15), silk, .28, segments=8)
    lathe('ring', [(.75, -.06), (.9, -.06), (.9, .06), (.75, .06), (.75, -.06)], timber(DARK_WOOD, 'x', .2, .5), at=(0, -.1, 2.95), round=.03).rotation_euler = (math.radians(90), 0, 0)
    for at, color, size in (((-.4, -.52, 1.1), (.80, .45, .42), 1.2), ((.6, -.52, 1.5), (.84, .66, .35), .8), ((.5, -.52, .7), (.84, .78, .70), .75)):
        flower(at, color, size, 6, turn=(88, 0, 0))
    strap('edge', [(-1.5, -.5, 2.1), (0, -.53, 2.16), (1.5, -.5, 2.1)], .1, .03, metal(), up=(0, -1, 0))
    return dict(turn=16, tilt=10, ground=SAGE)


def traditional_pouch_purses():
    pouch((0, 0, 0), fabric('satin', (.05, .12, .26), 'twill', .05, .4, rough=.4), 8)
    flower((.08, -.78, 1.05), (.80, .45, .42), .95, 6, turn=(80, 0, 8))
    return dict(turn=0, tilt=10, ground=CLAY)


def dalian_double_pouches():
    cloth, trim = fabric('cotton', (.06, .12, .22), 'twill', .06, .6), fabric('trim', (.64, .55, .38), 'plain', .05, .5)
    box('band', (1.9, 5.6, .1), (0, 0, .08), cloth, .03)
    for side in (-1, 1):
        box('pocket', (1.95, 2.0, .42), (0, side * 1.8, .2), cloth, .18, segments=6)
        strap('edge', [(-.95, side * .85, .34), (.95, side * .85, .34)], .2, .04, trim)
        flower((0, side * 1.85, .42), (.70, .28, .26), .95, 6)
    return dict(turn=-50, tilt=46, ground=SAND)


def traditional_cloth_shoes():
    for at, turn in (((1.2, -.2, 0), -6), ((-1.3, .3, 0), 8)):
        sole = [(x, y) for x, y, _ in curve([(0, -2.3, 0), (.62, -2.0, 0), (.7, -.8, 0), (.62, .2, 0), (.86, 1.3, 0), (.55, 2.2, 0), (0, 2.45, 0), (-.55, 2.2, 0), (-.86, 1.3, 0), (-.62, .2, 0), (-.7, -.8, 0), (-.62, -2.0, 0)], 8, closed=True)]
        silk = fabric('satin', (.42, .02, .04), 'twill', .05, .4, rough=.4)
        count = len(sole)
        xs, ys = np.array(sole + sole[:1]).T
        def upper(u, v):
            x, y = np.interp(u * count, np.arange(count + 1), xs), np.interp(u * count, np.arange(count + 1), ys)
            inner = np.where(y > .2, .40, .97 - .08 * v)
            pull = 1 - v ** 2 * (1 - inner)
            return x * pull, y * np.where(y > .2, 1 - v ** 2 * .62, 1 - .05 * v) , .22 + np.sin(v * math.pi / 2) * np.where(y > .2, .82, 1.05)
        parts = [slab('sole', sole, .22, paint((.80, .76, .68), .8), round=.05), surface('upper', upper, 160, 24, silk, around=True, scale=(12, 1.5), thick=.06)]
        parts.append(slab('lining', [(x * .9, y * .95) for x, y in sole], .04, paint((.66, .58, .44), .9), (0, 0, .22), round=.01))
        parts.append(flower((0, 1.45, .98), (.84, .62, .35), .7, 6))
        group(*parts, at=at, turn=(0, 0, turn))
    return dict(turn=26, tilt=34, ground=SAGE)


def traditional_chinese_boots():
    cloth, sole = fabric('felt', (.03, .03, .035), 'twill', .06, .5), paint((.84, .81, .74), .7)
    for at, turn in (((.95, 0, 0), -6), ((-.95, .3, 0), 8)):
        shape = lambda grow: [(x * grow, y * grow) for x, y, _ in curve([(0, -1.0, 0), (.6, -.8, 0), (.66, .2, 0), (.72, 1.5, 0), (.45, 2.3, 0), (0, 2.5, 0), (-.45, 2.3, 0), (-.72, 1.5, 0), (-.66, .2, 0), (-.6, -.8, 0)], 8, closed=True)]
        parts = [slab('sole', shape(1.04), .42, sole, round=.06)]
        base = shape(1.0)
        xs, ys = np.array(base + base[:1]).T
        def leg(u, v):
            x, y = np.interp(u * len(base), np.arange(len(base) + 1), xs), np.interp(u * len(base), np.arange(len(base) + 1), ys)
            foot = np.clip(1 - v / .3, 0, 1) ** .6
            return x * (.92 + .12 * v), (y - .1) * foot + (.1 + .82 * np.sin(np.arctan2(y - .1, x * 1.1))) * (1 - foot), .4 + v * 4.0
        parts.append(surface('leg', leg, 120, 60, cloth, around=True, scale=(6, 4), thick=.08))
        parts.append(tube('edge', [tuple(float(part) for part in leg(np.array(u), np.array(1.0))) for u in np.linspace(0, 1, 50, endpoint=False)], .07, metal(), closed=True, smooth=False))
        group(*parts, at=at, turn=(0, 0, turn + 180))
    return dict(turn=-34, tilt=14, ground=CLAY)
