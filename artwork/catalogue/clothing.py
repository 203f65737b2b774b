"""Clothes in Chinese styles, laid out flat. Each is sewn from a few outlines, so that the cloth settles only once for many."""
from kit import *


def silk(color, weave='twill', rough=.45):
    return fabric('cloth', color, weave, .05, .4, rough=rough, gap=.75)


# Half of an outline, from the neck around the right side to the hem.
ROBE = [(0, 3.1), (.5, 3.2), (4.3, 2.95), (4.35, .9), (3.6, .55), (1.5, 1.55), (1.7, -1.5), (2.0, -4.1), (0, -4.2)]
TOP = [(0, 2.6), (.5, 2.7), (4.2, 2.45), (4.3, .3), (3.4, .1), (1.55, 1.1), (1.75, -1.7), (0, -1.8)]
NARROW = [(0, 2.9), (.5, 3.0), (2.0, 2.6), (4.0, .2), (3.3, -.35), (1.75, 1.1), (1.85, -2.5), (0, -2.6)]
VEST = [(0, 2.7), (.5, 2.8), (1.5, 2.5), (1.35, 1.2), (1.75, .7), (1.9, -2.6), (0, -2.7)]
GOWN = [(0, 3.6), (.45, 3.7), (1.25, 3.4), (2.1, 2.5), (1.55, 2.0), (1.2, 2.3), (1.0, .9), (1.45, -.6), (1.6, -4.1), (0, -4.2)]


def sewn(half, cloth, air=.4):
    return Sewn('garment', mirror(half), cloth, .15, air=air, grow=.05, stiff=.5, weight=.5, floor=-.1, puff=.11, frames=20)


def crossed(made, trim, neck, to=(1.15, .2), wide=.34, band=None):
    """A collar that crosses in front and ends at the side."""
    made.ribbon('collar', [(.62, neck + .05), (.3, neck - .75), (-to[0], to[1])], wide, trim, .05, smooth=True, steps=14)
    made.ribbon('collar', [(-.62, neck + .05), (-.3, neck - .75), (to[0], to[1])], wide, trim, .09, smooth=True, steps=14)
    if band is not None:
        made.ribbon('band', [(-1.6, band), (0, band - .06), (1.6, band)], .5, trim, .12, smooth=True, steps=20)


def cuffs(made, trim, x, high, low, wide=.3):
    for side in (-1, 1):
        made.ribbon('cuff', [(side * (x - .16), high - .1), (side * (x - .12), low + .12)], wide, trim, .05, steps=12)


def opened(made, trim, neck, hem, wide=.3, gap=.18):
    """Two borders that run down the open front."""
    for side in (-1, 1):
        made.ribbon('border', [(side * .55, neck), (side * gap, neck - .8), (side * gap, hem)], wide, trim, .06, smooth=True, steps=30)
    made.cord('opening', [(0, neck - .8), (0, hem)], ring(.03, 6), paint((.03, .02, .02)), .05, smooth=False, steps=30)


def frogs(made, look, top, count, step, reach=.42, x=0.0):
    """Buttons of knotted cord."""
    for i in range(count):
        y = top - i * step
        made.ribbon('frog', [(x - reach, y), (x, y), (x + reach, y)], .09, look, .1, steps=6)
        stone(tuple(made.at(x, y, .16)), (.1, .1, .08), 1, look)
        for side in (-1, 1):
            made.cord('loop', [(x + side * (reach + .12 * math.cos(a)), y + .12 * math.sin(a)) for a in np.linspace(0, 6.28, 12)], ring(.035, 6), look, .08, steps=2)


def standing(made, trim, neck, wide=.3):
    made.ribbon('collar', [(-.55, neck + .06), (-.2, neck - .12), (0, neck - .16), (.2, neck - .12), (.55, neck + .06)], wide, trim, .1, smooth=True, steps=6)


def pleated(cloth, trim=None, high=4.6, top=1.3, hem=2.6, at=(0, 0, 0), pleats=16, deep=.1, waist=(.55, .05, .06), panels=None):
    """A skirt with its band and two ribbons."""
    x, y, z = at
    wide = lambda v: top + (hem - top) * v ** .85
    shape = lambda u, v: (x + (2 * u - 1) * wide(v), y - v * high - .12 * (1 - (2 * u - 1) ** 2), z + .12 + deep * (1 + np.sin(u * pleats * 2 * math.pi) * (.25 + .75 * v)))
    parts = [surface('skirt', shape, 340, 30, cloth, scale=(5, 4.6), thick=.02)]
    if panels:
        for k in range(0, pleats, 2):
            parts.append(surface('panel', lambda u, v, k=k: tuple(part + (.02 if i == 2 else 0) for i, part in enumerate(shape((k + u) / pleats, v))), 20, 30, panels, scale=(.4, 4.6)))
    if trim:
        parts.append(surface('hem', lambda u, v: tuple(part + (.025 if i == 2 else 0) for i, part in enumerate(shape(u, .9 + v * .085))), 340, 4, trim, scale=(5, .4)))
    band = paint(waist, .6)
    parts.append(box('band', (top * 2.06, .42, .2), (x, y + .1, z + .2), fabric('waist', waist, 'twill', .05, .4), .06))
    for side in (-1, 1):
        parts.append(strap('ribbon', [(x + side * .15, y + .05, z + .34), (x + side * .25, y - 1.1, z + .5), (x + side * .5, y - 2.3, z + .48)], .2, .02, band))
    return parts


def chinese_style_front_opening_vests():
    made = sewn(VEST, silk((.05, .13, .20)))
    trim = silk((.60, .48, .28))
    opened(made, trim, 2.6, -2.6)
    frogs(made, paint((.60, .48, .28), .6), 1.2, 4, .95)
    return dict(FLAT, ground=SAND)


def chinese_frog_button_jackets():
    made = sewn(NARROW, silk((.10, .16, .11)))
    standing(made, silk((.08, .13, .09)), 2.85)
    made.cord('opening', [(0, 2.6), (0, -2.55)], ring(.03, 6), paint((.02, .03, .02)), .05, smooth=False, steps=30)
    frogs(made, paint((.55, .42, .20), .6), 2.1, 5, .95)
    return dict(FLAT, ground=CLAY)


def tang_style_jackets():
    made = sewn(NARROW, silk((.40, .02, .025), rough=.35))
    standing(made, silk(GOLD), 2.85)
    made.cord('opening', [(0, 2.6), (0, -2.55)], ring(.03, 6), paint(DEEP_RED), .05, smooth=False, steps=30)
    frogs(made, paint(GOLD, .5), 2.1, 5, .95)
    for x, y in ((-1.0, .8), (1.0, .8), (-1.0, -1.2), (1.0, -1.2)):
        made.patch('medal', lambda u, v, x=x, y=y: (x + .42 * v * math.cos(u * 6.283), y + .42 * v * math.sin(u * 6.283)), silk(GOLD), .02, (24, 4), thick=.01)
    return dict(FLAT, ground=SAND)


def modern_chinese_style_dresses():
    made = sewn(GOWN, silk((.16, .30, .27)))
    standing(made, silk((.70, .62, .45)), 3.55, .26)
    frogs(made, paint((.70, .62, .45), .6), 2.75, 2, .5, .26, .45)
    made.ribbon('hem', [(-1.5, -3.95), (1.5, -3.95)], .26, silk((.70, .62, .45)), .04, steps=30)
    return dict(FLAT, ground=CLAY)


def qipao_style_tops():
    made = sewn([(0, 2.6), (.45, 2.7), (1.3, 2.4), (2.35, 1.35), (1.85, .75), (1.4, 1.15), (1.2, .0), (1.5, -2.0), (0, -2.1)], silk((.62, .22, .28), rough=.35))
    trim = silk((.16, .02, .04))
    standing(made, trim, 2.55, .28)
    made.ribbon('edge', [(.1, 2.2), (.55, 1.6), (1.2, 1.15)], .13, trim, .06, smooth=True)
    frogs(made, paint((.16, .02, .04), .5), 1.75, 1, 1, .24, .5)
    frogs(made, paint((.16, .02, .04), .5), 2.15, 1, 1, .24, .1)
    made.ribbon('hem', [(-1.4, -1.95), (1.4, -1.95)], .14, trim, .04, steps=24)
    return dict(FLAT, ground=SAGE)


def hanfu_trousers():
    half = [(0, 3.2), (1.4, 3.25), (1.9, 1.5), (2.2, -3.4), (.75, -3.5), (.25, .4), (0, .5)]
    made = sewn(half, silk((.66, .58, .44), 'plain'))
    made.ribbon('band', [(-1.35, 3.0), (1.35, 3.0)], .5, silk((.74, .68, .56), 'plain'), .05, steps=24)
    for side in (-1, 1):
        made.ribbon('tie', [(side * .08, 2.95), (side * .3, 2.2), (side * .2, 1.5)], .12, silk((.74, .68, .56), 'plain'), .14, smooth=True)
    return dict(FLAT, ground=SAGE)


def hanfu_undergarments():
    made = sewn(TOP, silk((.82, .80, .74), 'plain'))
    crossed(made, silk((.74, .71, .64), 'plain'), 2.55)
    return dict(FLAT, ground=CLAY)


def hanfu_jiaoyu_panel_skirts():
    pleated(silk((.05, .20, .24)), None, waist=(.62, .56, .42), panels=silk((.60, .17, .12)), pleats=12, deep=.05, at=(0, 2.2, 0))
    return dict(FLAT, ground=SAND)


def hanfu_cross_collar_tops():
    made = sewn(TOP, silk((.40, .52, .50)))
    crossed(made, silk((.78, .75, .66)), 2.55)
    cuffs(made, silk((.78, .75, .66)), 4.25, 2.4, .35)
    return dict(FLAT, ground=SAND)


def hanfu_cross_collar_robes():
    made = sewn(ROBE, silk((.045, .09, .19)))
    crossed(made, silk((.72, .66, .52)), 3.05, band=.3)
    cuffs(made, silk((.72, .66, .52)), 4.3, 2.9, .95)
    return dict(FLAT, ground=SAND)


def hanfu_round_collar_robes():
    made = sewn(ROBE, silk((.46, .04, .035)))
    trim = silk((.80, .52, .16))
    made.ribbon('collar', [(-.6, 3.1), (-.3, 2.72), (0, 2.62), (.3, 2.72), (.6, 3.1)], .24, trim, .08, smooth=True, steps=6)
    made.ribbon('belt', [(-1.55, .1), (0, .04), (1.55, .1)], .4, leather('belt', (.04, .02, .015), .04), .1, smooth=True, steps=20)
    made.patch('badge', lambda u, v: ((u - .5) * 1.5, 2.05 - v * 1.4), trim, .03, (16, 16))
    return dict(FLAT, ground=GREY)


def hanfu_front_opening_tops():
    made = sewn(TOP, silk((.70, .45, .42)))
    opened(made, silk((.82, .76, .66)), 2.5, -1.75, .26)
    frogs(made, paint((.45, .12, .14), .6), .8, 1, 1, .2)
    return dict(FLAT, ground=SAGE)


def hanfu_pibo_stoles():
    gauze = fabric('gauze', (.36, .55, .62), 'plain', .025, .2, rough=.4, sheen=.5, gap=.9)
    path = [(3.0 * math.cos(t) * (1 - t * .06), 2.4 * math.sin(t * 1.02) - .3 * t, .35 + .24 * math.sin(t * 4.2)) for t in np.linspace(-.4, 6.6, 150)]
    sweep('stole', path, [(-.55 + 1.1 * i / 14, .07 * math.sin(i * 1.9)) for i in range(15)] + [(.55 - 1.1 * i / 14, .07 * math.sin((14 - i) * 1.9) + .015) for i in range(15)], gauze, up=lambda t: (.4 * math.sin(t * 16), .3 * math.cos(t * 13), 1))
    return dict(turn=0, tilt=56, ground=SAND)


def hanfu_cloaks():
    half = [(0, 3.4), (.5, 3.5), (1.5, 3.1), (2.4, 1.2), (3.1, -3.6), (1.5, -4.0), (0, -4.1)]
    made = sewn(half, silk((.42, .03, .04), rough=.6))
    fur = grain(paint((.86, .83, .78), .95, sheen=.9), .06, 1)
    made.cord('fur', [(-.9, 3.25), (-.5, 2.7), (0, 2.5), (.5, 2.7), (.9, 3.25)], ring(.26, 12), fur, .12)
    for side in (-1, 1):
        made.cord('fur', [(side * .12, 2.4), (side * .12, -4.0)], ring(.13, 10), fur, .06, smooth=False, steps=30)
        made.ribbon('tie', [(side * .1, 2.35), (side * .4, 1.4), (side * .3, .6)], .1, silk(GOLD), .3, smooth=True)
    return dict(FLAT, ground=GREY)


def hanfu_bijia_vests():
    made = sewn([(0, 3.2), (.5, 3.3), (1.35, 3.0), (1.3, 1.6), (1.6, 1.1), (2.1, -3.9), (0, -4.0)], silk((.05, .22, .20)))
    opened(made, silk((.76, .62, .36)), 3.1, -3.9, .28)
    frogs(made, paint((.76, .62, .36), .6), 1.6, 3, .9, .24)
    return dict(FLAT, ground=SAND)


def hanfu_pleated_skirts():
    pleated(silk((.62, .25, .26)), silk((.82, .66, .50)), waist=(.80, .74, .62), pleats=22, at=(0, 2.2, 0))
    return dict(FLAT, ground=SAGE)


def hanfu_standing_collar_tops():
    made = sewn(TOP, silk((.56, .42, .20)))
    standing(made, silk((.80, .75, .64)), 2.55)
    frogs(made, metal(), 2.0, 4, .85, .2)
    cuffs(made, silk((.80, .75, .64)), 4.25, 2.4, .35)
    return dict(FLAT, ground=GREY)


def outfit(top, trim, skirt, hem, waist, collar='crossed', panels=None):
    """A top above its skirt."""
    made = sewn(TOP, silk(top))
    made.thing.location = (0, 0, 0)
    if collar == 'crossed':
        crossed(made, silk(trim), 2.55)
    else:
        standing(made, silk(trim), 2.55)
        frogs(made, metal(), 2.0, 4, .8, .2)
    cuffs(made, silk(trim), 4.25, 2.4, .35)
    pleated(silk(skirt), silk(hem), 4.2, 1.55, 2.7, (0, -1.45, -.1), waist=waist, panels=panels and silk(panels))


def hanfu_top_trouser_sets():
    made = sewn(TOP, silk((.50, .58, .46)))
    crossed(made, silk((.80, .76, .66)), 2.55)
    legs = Sewn('garment', [(x, y - 4.9) for x, y in mirror([(0, 3.2), (1.4, 3.25), (1.8, 1.5), (2.0, -1.2), (.7, -1.3), (.25, .9), (0, 1.0)])], silk((.78, .73, .62), 'plain'), .15, air=.4, grow=.05, stiff=.5, weight=.5, floor=-.1, puff=.11, frames=20)
    legs.thing.location.z = -.2
    return dict(FLAT, ground=CLAY)


def hanfu_aoqun_jacket_skirt_sets():
    outfit((.54, .10, .11), (.84, .78, .68), (.05, .10, .22), GOLD, (.80, .74, .62), 'standing')
    return dict(FLAT, ground=SAND)


def hanfu_beizi_overcoats():
    made = sewn([(0, 3.1), (.5, 3.2), (3.9, 2.0), (3.7, .6), (1.55, 1.5), (1.75, -1.5), (1.9, -4.1), (0, -4.2)], silk((.44, .54, .42)))
    opened(made, silk((.78, .60, .50)), 3.0, -4.1, .32, .3)
    cuffs(made, silk((.78, .60, .50)), 3.9, 1.9, .75)
    return dict(FLAT, ground=SAND)


def hanfu_ruqun_top_skirt_sets():
    outfit((.80, .74, .64), (.62, .20, .20), (.60, .24, .26), (.84, .72, .56), (.40, .06, .08))
    return dict(FLAT, ground=SAGE)


def xiuhe_bridal_outfits():
    outfit((.50, .012, .016), GOLD, (.46, .01, .014), GOLD, GOLD, 'standing', (.56, .02, .02))
    return dict(FLAT, ground=SAND)


def dragon_phoenix_bridal_outfits():
    outfit((.48, .01, .014), GOLD, (.50, .012, .016), GOLD, GOLD, 'standing', GOLD)
    return dict(FLAT, ground=CLAY)


def phoenix_bridal_crowns():
    gold, red, jade = metal((.86, .54, .14), .18), paint((.55, .01, .02), .1, coat=1), paint((.05, .35, .45), .2, coat=.8)
    lathe('crown', [(1.3, 0), (1.36, .04), (1.42, .7), (1.3, 1.3), (.9, 1.8), (0, 2.0)], gold, round=.05)
    for k in range(11):
        a = math.radians(-90 + (k - 5) * 17)
        x, y = 1.42 * math.cos(a), 1.42 * math.sin(a)
        stone((x, y, .35), (.14,) * 3, 1, red if k % 2 else paint((.85, .82, .75), .15, coat=1))
        size = 1.15 - abs(k - 5) * .1
        parts = [slab('feather', [(0, 0), (.3, .5), (.2, 1.2), (0, 1.5), (-.2, 1.2), (-.3, .5)], .04, gold, round=.015), slab('eye', ring(.13, 20), .05, jade, (0, .95, .0), round=.015)]
        group(*parts, at=(x * .94, y * .94, .8), turn=(78, 0, math.degrees(a) + 90), scale=size)
        tube('chain', [(x, y, .1), (x * 1.02, y * 1.02, -.5 - .25 * (abs(k - 5) > 3))], .02, gold)
        stone((x * 1.02, y * 1.02, -.58 - .25 * (abs(k - 5) > 3)), (.075,) * 3, 1, red)
    for side in (-1, 1):
        group(*tassel((0, 0, 0), 1.7, paint((.55, .01, .02), .6, sheen=.4), .1), at=(side * 1.45, -.3, 0))
    lathe('stand', [(0, -2.4), (.9, -2.4), (.9, -2.3), (.14, -2.2), (.14, 0), (0, 0)], timber(DARK_WOOD, 'z'), round=.03)
    return dict(turn=-12, tilt=6, ground=SAND)
