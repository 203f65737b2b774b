"""Chinese instruments."""
from kit import *

LACQUER = ((.10, .028, .014), (.035, .01, .006))


def smooth_outline(points, steps=8):
    return [(x, y) for x, y, _ in curve([(x, y, 0) for x, y in points], steps, closed=True)]


def both_sides(half):
    """Closes an outline whose right half runs upwards."""
    return [*half, *((-x, y) for x, y in reversed(half))]


def strings(count, wide, start, end, height, at=0.0, thick=.012, spread=1.0):
    """Along y, from start to end."""
    look = material('string', (.85, .84, .78), .3, metal=.4)
    for i in range(count):
        x = at + (i / max(count - 1, 1) - .5) * wide
        tube('string', [(x, start, height), (x * spread, end, height)], thick, look, sides=6, smooth=False)


def pegs(places, look, long=.5):
    for (x, y, z), side in places:
        pose(lathe('peg', [(0, 0), (.05, 0), (.045, long * .5), (.1, long * .62), (.11, long * .92), (.06, long), (0, long)], look, 20, round=.02), (x, y, z), (0, side * 90, 0))


def guqin_zithers():
    body = smooth_outline(both_sides([(.62, -4.0), (.68, -2.9), (.56, -2.45), (.66, -1.9), (.78, 1.5), (.84, 2.4), (.62, 2.75), (.66, 3.2), (.8, 3.5), (.78, 4.0)]), 5)
    slab('body', body, .34, wood('lacquer', *LACQUER, 1, .28, 'y', .6), round=.1)
    pearl = paint((.82, .80, .74), .2, coat=.5)
    for i, y in enumerate(np.linspace(-2.9, 2.3, 13)):
        lathe('mark', [(0, 0), (.045 + .02 * (i == 6), 0), (0, .008)], pearl, 20, (.58, y, .335))
    box('bridge', (1.3, .1, .09), (0, 3.3, .36), paint(INK, .3), .02)
    strings(7, .86, -3.95, 3.3, .40, spread=1.25)
    for y in (-2, 1.8):
        box('foot', (.9, .18, .2), (0, y, -.08), paint(INK, .3), .03)
    tassel_look = paint((.70, .45, .10), .7, sheen=.5)
    for x in (-.3, 0, .3):
        group(*flat_tassel((0, 0, 0), .7, tassel_look, .07), at=(x, 4.05, .1), turn=(0, 0, 180 + x * 30))
    return dict(turn=-58, tilt=34, ground=SAND)


def guzheng_zithers():
    top = wood('paulownia', (.62, .40, .20), (.38, .20, .08), 1, .4, 'y', .3)
    rim = wood('rosewood', *DARK_WOOD, .6, .3, 'y', .6)
    surface('top', lambda u, v: ((u - .5) * 2.2, (v - .5) * 8, .5 + .28 * np.cos((u - .5) * 2.6)), 24, 60, top)
    for side in (-1, 1):
        box('side', (.1, 8.1, .6), (side * 1.12, 0, .33), rim, .03)
        box('end', (2.3, .55, .62), (0, side * 3.85, .45), rim, .12)
    pale, thread = paint((.84, .80, .70), .3), material('string', (.8, .8, .75), .3, metal=.5)
    for i in range(15):
        x = (i / 14 - .5) * 1.9
        y, high = -2.2 + i * .28, .5 + .28 * math.cos(x * 1.18)
        slab('bridge', [(-.12, 0), (.12, 0), (.03, .3), (-.03, .3)], .07, pale, (x, y, high), (90, 0, 0), round=.01)
        tube('string', [(x, -3.6, high + .12), (x, y, high + .3), (x, 3.6, high + .12)], .011, thread, sides=6, smooth=False)
    return dict(turn=-58, tilt=30, ground=GREY)


def plucked(body, thick, face, frame, neck_to, neck_wide=.34, frets=0, count=4, head=None, from_y=0.0, height=None, holes=()):
    """A lute that lies on its back: its body, a neck towards y, a head with pegs, frets and strings."""
    top = height or thick
    slab('back', body, thick, frame, round=.16)
    slab('face', [(x * .94, y * .95 + .01) for x, y in body], .05, face, (0, 0, thick - .015), round=.01, holes=holes)
    low = max(y for _, y in body)
    box('neck', (neck_wide, neck_to - low + .5, .3), (0, (neck_to + low - .5) / 2, top - .06), frame, .07)
    slab('head', head or [(-.2, 0), (.2, 0), (.3, .9), (.12, 1.35), (-.12, 1.35), (-.3, .9)], .3, frame, (0, neck_to - .05, top - .2), round=.07)
    places = [((side * .18, neck_to + .25 + k * .36, top - .04), side) for k in range((count + 1) // 2) for side in (1, -1)][:count]
    pegs(places, paint(INK, .25, coat=.5), .55)
    pale = paint((.80, .70, .48), .35)
    for i in range(frets):
        y = from_y + (neck_to - .15 - from_y) * (1 - .94 ** (i * 1.15)) / (1 - .94 ** (frets * 1.15))
        box('fret', (neck_wide * (1.0 if y > low - .3 else 1.9), .05, .07), (0, y, top + (.13 if y > low - .5 else .06)), pale, .012)
    box('bridge', (.95, .14, .12), (0, min(y for _, y in body) * .58, thick + .08), frame, .03)
    strings(count, .26, min(y for _, y in body) * .58, neck_to + .15, top + .19, spread=.8)


def pipa_lutes():
    body = smooth_outline(both_sides([(.0, -2.5), (.9, -2.35), (1.42, -1.5), (1.3, -.4), (.8, .8), (.34, 1.9)]), 6)
    plucked(body, .55, wood('face', (.70, .50, .26), (.52, .32, .14), .8, .4, 'y'), wood('back', *DARK_WOOD, .5, .3, 'y', .5), 3.0, .36, 14, 4, from_y=-.9)
    return dict(turn=-30, tilt=42, ground=CLAY)


def ruan_lutes():
    rim = [(1.55 * math.cos(a), 1.55 * math.sin(a)) for a in (2 * math.pi * i / 72 for i in range(72))]
    holes = [[(side * .78 + .2 * math.cos(-a), .55 + .2 * math.sin(-a)) for a in (2 * math.pi * i / 24 for i in range(24))] for side in (-1, 1)]
    plucked(rim, .5, wood('face', (.74, .55, .30), (.56, .36, .17), .8, .4, 'y'), wood('back', *DARK_WOOD, .5, .3, 'y', .5), 4.1, .34, 12, 4, from_y=.35, holes=holes)
    return dict(turn=-30, tilt=42, ground=SAGE)


def sanxian_lutes():
    body = pill(1.7, 1.9, .75, 10)
    skin = tint(paint((.58, .50, .36), .4), (.12, .09, .05), .16, .9, edge=(.5, .56))
    plucked(body, .6, skin, wood('back', *DARK_WOOD, .5, .3, 'y', .5), 5.0, .22, 0, 3)
    return dict(turn=-32, tilt=42, ground=BUTTER)


def erhu_fiddles():
    dark, skin = wood('rosewood', *DARK_WOOD, .5, .28, 'z', .6), tint(paint((.50, .42, .28), .4), (.10, .07, .04), .13, .9, edge=(.5, .56))
    drum = slab('drum', ring(.62, 6), 1.15, dark, (0, .55, .75), (90, 0, 0), round=.05)
    drum.rotation_euler.y = math.radians(30)
    lathe('skin', [(0, 0), (.5, 0), (.5, .03), (0, .04)], skin, 6).rotation_euler = (math.radians(90), math.radians(30), 0)
    scene_skin = bpy.data.objects['skin']
    scene_skin.location = (0, -.59, .75)
    lathe('neck', [(.08, .2), (.09, 1.2), (.1, 5.4), (.16, 5.6), (.1, 5.9), (0, 5.95)], dark, 20)
    for z in (4.6, 5.1):
        pose(lathe('peg', [(0, -.35), (.05, -.35), (.06, .3), (.14, .5), (.15, .95), (0, 1.0)], dark, 20, round=.03), (0, 0, z), (90, 0, 0))
    cord = material('string', (.85, .84, .78), .3, metal=.4)
    for x in (-.07, .07):
        tube('string', [(x, -.66, .78), (x * .6, -.25, 4.6)], .014, cord, sides=6, smooth=False)
    tube('bow', [(.95, -.9, .15), (1.05, -.9, 2.2), (1.1, -.8, 4.2), (.85, -.8, 4.75)], .05, timber(BAMBOO, 'z'))
    strap('hair', [(.92, -.95, .3), (.9, -.9, 2.4), (.9, -.82, 4.6)], .09, .02, paint((.80, .76, .66), .7), up=(0, 1, 0))
    return dict(turn=18, tilt=8, ground=WARM, fill=.9)


def flute(long, wide, colors, bound, holes, at=(0, 0, 0), turn=0, tail=True):
    bamboo = wood('bamboo', *colors, .25, .35, 'z', .3)
    dark, hole = paint((.10, .02, .015), .4), paint((.005, .005, .005), .9)
    parts = [lathe('tube', [(wide * .72, -long / 2), (wide, -long / 2), (wide, long / 2), (wide * .72, long / 2), (wide * .7, -long / 2)], bamboo, 48, round=.02)]
    parts += [lathe('binding', [(wide, z - .09), (wide + .018, z - .08), (wide + .018, z + .08), (wide, z + .09)], dark, 40) for z in bound]
    for end in (-1, 1):
        parts.append(lathe('ring', [(wide, end * long / 2 - .06), (wide + .02, end * long / 2 - .06), (wide + .02, end * long / 2 + .01), (wide * .7, end * long / 2 + .01)], paint((.82, .78, .68), .3), 40))
    parts += [pose(lathe('hole', [(0, 0), (wide * .42, 0), (wide * .42, .03), (0, .03)], hole, 24), (0, -wide * .985, z), (90, 0, 0), (1, 1.25, 1)) for z in holes]
    return group(*parts, at=(at[0], at[1], wide), turn=(-90, 0, turn))


def dizi_flutes():
    flute(7.4, .26, BAMBOO, (-3.0, -2.2, -1.4, 1.0, 1.8, 2.6, 3.2), (-2.6, -2.1, -1.6, -.9, -.4, .1, 1.3, 2.2), turn=-56)
    group(*flat_tassel((0, 0, 0), 1.3, None, .13), at=(-2.55, -1.9, 0), turn=(0, 0, 20))
    return dict(turn=0, tilt=52, ground=SAGE)


def xiao_flutes():
    purple = ((.30, .14, .07), (.14, .055, .03))
    flute(8.6, .26, purple, (-3.8, 3.7), (-2.8, -1.9, -1.0, -.1, .8, 1.7), (-.5, 0, 0), -50)
    flute(7.2, .22, BAMBOO, (-3.2, 3.1), (-2.4, -1.6, -.8, 0, .8, 1.5), (.7, -.9, 0), -50)
    return dict(turn=0, tilt=52, ground=GREY)


def bawu_reed_pipes():
    flute(6.4, .3, ((.42, .20, .08), (.20, .08, .03)), (-2.7, -1.9, 1.5, 2.7), (-2.2, -1.6, -1.0, -.3, .3, .9), turn=-52)
    box('reed', (.7, .34, .1), (1.62, 1.27, .6), metal(), .02, (0, 0, 38))
    group(*flat_tassel((0, 0, 0), 1.2, None, .13), at=(-2.4, -1.6, 0), turn=(0, 0, 10))
    return dict(turn=0, tilt=50, ground=CLAY)


def sheng_mouth_organs():
    dark, brass = wood('blackwood', *DARK_WOOD, .4, .3, 'z', .5), metal()
    lathe('bowl', [(0, 0), (.5, .02), (.95, .35), (1.05, .85), (.98, 1.15), (0, 1.2)], dark, round=.08)
    lathe('rim', [(.98, 1.1), (1.08, 1.12), (1.06, 1.25), (0, 1.26)], brass, round=.02)
    pose(lathe('mouth', [(.2, 0), (.22, 1.1), (.3, 1.25), (.2, 1.3), (0, 1.2)], brass, 32), (0, -.85, .7), (105, 0, 0))
    bamboo = timber(BAMBOO, 'z', .25)
    for i in range(17):
        angle = math.radians(-70 + i * 320 / 16)
        high = 2.2 + 2.0 * math.sin(math.pi * ((i * .9 + 3) % 17) / 17)
        x, y = .72 * math.sin(angle), .72 * math.cos(angle)
        lathe('pipe', [(.13, 1.2), (.13, 1.2 + high), (.09, 1.2 + high), (.09, 1.2 + high - .2)], bamboo, 24, (x, y, 0))
    for z in (2.3, 2.6):
        lathe('band', [(.84, z), (.87, z), (.87, z + .12), (.84, z + .12)], brass)
    return dict(turn=-16, tilt=14, ground=SAND)


def suona_horns():
    dark, brass = wood('rosewood', *DARK_WOOD, .4, .3, 'z', .6), metal((.86, .56, .17), .18)
    parts = [lathe('tube', [(.12, 1.4), (.16, 1.6), (.42, 5.4), (.4, 5.5)], dark, 48), lathe('bell', [(.42, 5.3), (.5, 5.5), (.66, 6.1), (1.0, 6.8), (1.42, 7.2), (1.46, 7.22), (1.36, 7.15), (.9, 6.7), (.4, 5.6)], brass)]
    parts += [lathe('ring', [(.13 + .065 * i, 1.6 + i * .9 - .05), (.2 + .066 * i, 1.6 + i * .9), (.13 + .07 * i, 1.6 + i * .9 + .05)], dark, 40) for i in range(5)]
    parts += [pose(lathe('hole', [(0, 0), (.085, 0), (0, .02)], paint((.004, .004, .004)), 20), (0, -(.175 + .068 * (z - 1.6)), z), (90, 0, 0)) for z in (1.95, 2.45, 2.95, 3.5, 4.05, 4.55, 5.0)]
    parts.append(lathe('pipe', [(.05, 0), (.06, .3), (.26, .34), (.26, .38), (.07, .42), (.08, .8), (.2, .95), (.08, 1.1), (.12, 1.45)], brass, 40))
    group(*parts, at=(-2.6, -1.9, 1.1), turn=(-80, 0, -56))
    return dict(turn=0, tilt=40, ground=CLAY)


def tanggu_drums():
    red, hide = paint(RED, .28, coat=.6), tint(paint((.74, .62, .42), .6), (.6, .46, .28), .8, .5)
    lathe('body', [(1.42, 0), (1.62, .5), (1.7, 1.15), (1.62, 1.8), (1.42, 2.3)], red, at=(0, 0, .9))
    lathe('skin', [(1.46, 2.1), (1.47, 2.32), (1.4, 2.4), (0, 2.42)], hide, at=(0, 0, .9), round=.05)
    lathe('low skin', [(0, -.06), (1.4, -.04), (1.47, .05), (1.46, .22)], hide, at=(0, 0, .9), round=.05)
    brass = metal()
    for i in range(44):
        a = 2 * math.pi * i / 44
        for z in (.28, 2.04):
            stone((1.53 * math.cos(a), 1.53 * math.sin(a), .9 + z), (.055,) * 3, 2, brass)
    for a in (30, 150, 270):
        x, y = 1.3 * math.cos(math.radians(a)), 1.3 * math.sin(math.radians(a))
        tube('leg', [(x * 1.1, y * 1.1, 0), (x * .9, y * .9, .45), (x * 1.12, y * 1.12, .95)], .12, paint(RED, .3, coat=.5))
    for x, turn in ((-.35, 20), (.35, -24)):
        group(lathe('stick', [(0, -1.6), (.09, -1.6), (.11, 1.2), (.16, 1.4), (0, 1.6)], timber(PALE_WOOD, 'z'), 24, round=.03), at=(x, -.1, 3.46), turn=(90, 0, turn))
    return dict(turn=12, tilt=26, ground=BUTTER)


def xun_vessel_flutes():
    clay = grain(paint((.30, .12, .065), .55), .06, .15)
    lathe('body', [(0, 0), (.7, .02), (1.15, .5), (1.25, 1.1), (1.05, 1.9), (.6, 2.55), (.34, 2.8), (.3, 2.72), (0, 2.5)], clay, round=.2)
    for x, z in ((-.45, 1.15), (.45, 1.15), (-.55, 1.75), (.55, 1.75), (0, .7)):
        reach = np.interp(z, [0, .5, 1.1, 1.9, 2.55], [.7, 1.15, 1.25, 1.05, .6])
        lathe('hole', [(0, 0), (.11, 0), (0, .02)], paint((.006, .004, .004)), 24, (x, -math.sqrt(reach ** 2 - x * x) * 1.004, z)).rotation_euler = (math.radians(90), 0, math.asin(x / reach))
    strap('cord', [(-1.4, -1.0, .04), (-.6, -1.5, .04), (.6, -1.45, .04), (1.5, -.9, .04), (1.9, -1.3, .04)], .08, .05, paint(RED, .7))
    return dict(turn=0, tilt=16, ground=SAND)


def yangqin_hammered_dulcimers():
    dark, top = wood('rosewood', *DARK_WOOD, .6, .3, 'x', .6), wood('spruce', (.72, .50, .26), (.55, .34, .15), .8, .4, 'x')
    shape = lambda grow: [(-3.2 * grow, -1.3 * grow), (3.2 * grow, -1.3 * grow), (2.1 * grow, 1.3 * grow), (-2.1 * grow, 1.3 * grow)]
    slab('case', shape(1), .5, dark, round=.06)
    slab('top', shape(.93), .04, top, (0, 0, .49), round=.01)
    pale, cord = paint((.82, .78, .68), .3), material('string', (.84, .83, .78), .28, metal=.5)
    for x in (-1.0, .1, 1.2):
        for i in range(8):
            box('bridge', (.1, .2, .16), (x - .06 * i, -1.0 + i * .27, .6), pale, .02)
    for i in range(22):
        y = -1.05 + i * .1
        wide = 2.85 - (y + 1.3) * .42
        tube('string', [(-wide, y, .58), (wide, y + .03, .69)], .009, cord, sides=5, smooth=False)
    for y, turn in ((-.5, 14), (.3, -8)):
        group(tube('hammer', [(-1.6, 0, 0), (.8, 0, 0), (1.3, 0, .06)], .035, timber(BAMBOO)), box('tip', (.24, .08, .16), (1.3, 0, 0), timber(BAMBOO), .03), at=(.6, y, .82), turn=(0, 0, turn))
    return dict(turn=18, tilt=34, ground=GREY)


def hulusi_gourd_pipes():
    gourd, bamboo = paint((.62, .36, .12), .3, coat=.5), ((.50, .28, .10), (.30, .14, .05))
    lathe('gourd', [(0, 0), (.75, .1), (1.0, .65), (.8, 1.2), (.45, 1.55), (.52, 1.95), (.42, 2.35), (.16, 2.6), (.12, 3.2), (0, 3.22)], gourd, at=(0, 0, 3.4), round=.25)
    pipe = timber(bamboo, 'z', .3)
    for x, low, wide in ((0, 0, .24), (-.5, .9, .18), (.5, .9, .18)):
        lathe('pipe', [(wide * .7, low), (wide, low), (wide, 3.6)], pipe, 32, (x, 0, 0))
        lathe('ring', [(wide, low), (wide + .03, low), (wide + .03, low + .12), (wide, low + .13)], metal(), 32, (x, 0, 0))
    for i in range(6):
        lathe('hole', [(0, 0), (.08, 0), (0, .02)], paint((.005, .005, .005)), 20, (0, -.245, .6 + i * .42)).rotation_euler = (math.radians(90), 0, 0)
    group(*tassel((0, 0, 0), 1.5), at=(.85, -.4, 3.0))
    tube('cord', [(.5, -.2, 3.5), (.85, -.4, 3.1)], .03, paint(RED, .7))
    return dict(turn=10, tilt=8, ground=CLAY, fill=.88)


def singing_bowls():
    bronze = grain(metal((.62, .38, .12), .3), .12, .25)
    lathe('bowl', [(0, 0), (.8, .02), (1.3, .5), (1.5, 1.15), (1.48, 1.4), (1.38, 1.4), (1.36, 1.15), (1.16, .55), (.7, .14), (0, .12)], bronze, at=(0, 0, .5), round=.05)
    lathe('cushion', [(0, 0), (1.1, .02), (1.3, .25), (1.1, .5), (0, .42)], fabric('silk', (.42, .03, .05), 'twill', .06, .4, rough=.4), round=.16)
    group(lathe('mallet', [(0, -1.6), (.13, -1.6), (.16, .2), (.24, .35), (.25, 1.5), (0, 1.6)], timber(PALE_WOOD, 'z'), 32, round=.05), at=(2.0, -.9, .24), turn=(90, 0, 34))
    return dict(turn=10, tilt=24, ground=SAGE)
