"""Things for tea and incense."""
from kit import *

CELADON, IVORY, CLAY_POT = (.36, .50, .40), (.80, .77, .69), (.30, .11, .06)


def bowl(profile, look, at=(0, 0, 0), scale=1.0, round=.05):
    return pose(lathe('bowl', profile, look, 96, round=round), at, (0, 0, 0), scale)


CUP = [(0, 0), (.3, 0), (.34, .06), (.38, .12), (.72, .5), (.82, .95), (.78, .95), (.66, .52), (.3, .18), (0, .16)]
TEA = ((.48, .17, .03), .05)


def filled(at, scale=1.0, look=None, drink=True):
    parts = [bowl(CUP, look or glaze('cup', IVORY))]
    if drink:
        parts.append(lathe('tea', [(0, .74), (.74, .74)], paint(TEA[0], TEA[1], coat=1), 64))
    return group(*parts, at=at, scale=scale)


def gongdao_tea_pitchers():
    look = glaze('celadon', CELADON)
    profile = lambda v: np.interp(v, [0, .1, .35, .7, .88, 1], [.62, .95, 1.12, .82, .74, .84])
    def body(u, v, inner=0.0):
        angle = u * 2 * math.pi
        spout = .5 * np.exp(-(np.minimum(np.abs(angle - math.pi), 2 * math.pi) / .26) ** 2) * np.clip((v - .72) / .28, 0, 1) ** 1.5
        reach = profile(v) - inner + spout
        return reach * np.cos(angle), reach * np.sin(angle), v * 2.1 + spout * .25
    surface('body', body, 128, 50, look, around=True, thick=.07)
    lathe('foot', [(0, 0), (.62, 0), (.62, .05), (0, .08)], look)
    tube('handle', [(.82, 0, 1.7), (1.45, 0, 1.7), (1.6, 0, 1.2), (1.35, 0, .65), (1.02, 0, .55)], .1, look)
    lathe('tea', [(0, 1.35), (.82, 1.35)], paint(*TEA, coat=1))
    filled((-1.9, -1.1, 0), .7, look)
    return dict(turn=8, tilt=24, ground=SAND)


def gaiwan_tea_bowls():
    white, blue = glaze('porcelain', (.84, .84, .82), (.84, .84, .82)), paint((.02, .07, .28), .25, coat=.6)
    lathe('saucer', [(0, .1), (.6, .08), (1.5, .32), (1.52, .38), (.62, .2), (0, .2)], white, round=.04)
    bowl([(0, .15), (.42, .15), (.46, .28), (.9, .85), (1.22, 1.7), (1.16, 1.7), (.84, .9), (.4, .36), (0, .34)], white)
    lathe('band', [(1.098, 1.36), (1.148, 1.5)], blue)
    lathe('rim', [(1.45, .325), (1.525, .35), (1.5, .372)], blue)
    group(lathe('lid', [(1.1, 0), (1.06, .04), (.7, .3), (.3, .42), (.3, .55), (.36, .66), (.28, .66), (.2, .52), (0, .5)], white, round=.03), lathe('ring', [(.62, .345), (.7, .305)], blue), at=(.1, 0, 1.66), turn=(0, 9, 0))
    filled((-2.0, -.9, 0), .62, white)
    return dict(turn=0, tilt=22, ground=SAGE)


def tea_aroma_cups():
    look = glaze('white', (.82, .81, .77), (.82, .81, .77))
    slab('tray', pill(3.6, 1.9, .35), .2, timber(), round=.06)
    lathe('tall', [(0, .2), (.4, .2), (.44, .28), (.46, 1.75), (.41, 1.75), (.39, .34), (0, .32)], look, at=(-.85, 0, 0), round=.04)
    filled((.85, 0, .2), .8, look)
    return dict(turn=-14, tilt=24, ground=CLAY)


def leaves(at, reach, count, color=(.035, .06, .02), seed=2, high=.2):
    rng, look = np.random.default_rng(seed), paint(color, .75)
    parts = []
    for _ in range(count):
        a, r = rng.uniform(0, 6.28), math.sqrt(rng.uniform(0, 1))
        x, y, z = at[0] + r * reach[0] * math.cos(a), at[1] + r * reach[1] * math.sin(a), at[2] + rng.uniform(0, high) * (1 - r * .7)
        turn = rng.uniform(0, 6.28)
        dx, dy = .16 * math.cos(turn), .16 * math.sin(turn)
        parts.append(tube('leaf', [(x - dx, y - dy, z), (x, y, z + .05), (x + dx, y + dy, z + .01)], .032, look, steps=3, sides=6))
    return parts


def tea_presentation_holders():
    bamboo = timber(BAMBOO, 'x', .35, .3)
    surface('holder', lambda u, v: ((v - .5) * 4.2, np.sin((u - .5) * 2.3) * (.95 - .28 * np.clip(v - .6, 0, 1)), .72 - np.cos((u - .5) * 2.3) * .68 + .12 * np.clip(.2 - v, 0, 1)), 40, 80, bamboo, thick=.09)
    leaves((-.3, 0, .16), (1.25, .42), 170, (.045, .075, .025))
    return dict(turn=-26, tilt=36, ground=CLAY)


def tea_scoops():
    for y, turn, kind in ((.5, 12, BAMBOO), (-.8, -4, DARK_WOOD)):
        look = timber(kind, 'x', .3, .3)
        scoop = surface('scoop', lambda u, v: (v * 4.6 - 2.3, np.sin((u - .5) * 2) * np.interp(v, [0, .28, .42, 1], [.52, .48, .13, .17]), .2 - np.cos((u - .5) * 2) * np.interp(v, [0, .28, .42, 1], [.3, .26, .06, .05]) + .1 + .3 * np.clip(v - .4, 0, 1) ** 1.4), 30, 90, look, thick=.07)
        pose(scoop, (0, y, 0), (0, 0, turn))
    leaves((-1.75, .02, .12), (.3, .22), 36)
    return dict(turn=14, tilt=44, ground=SAGE)


def tea_leaf_funnels():
    look = timber(DARK_WOOD, 'z', .3, .5)
    lathe('funnel', [(.95, 0), (1.02, .02), (1.06, .2), (1.72, .8), (1.76, .92), (1.68, .94), (.98, .3), (.92, .06), (.95, 0)], look, round=.03)
    lathe('ring', [(1.74, .84), (1.79, .88), (1.74, .95), (1.66, .95)], metal())
    return dict(turn=0, tilt=34, ground=SAND)


def teapot_spout_clearing_needles():
    for y, kind, turn in ((.4, DARK_WOOD, 10), (-.6, BAMBOO, -6)):
        group(lathe('grip', [(0, -2.4), (.13, -2.36), (.2, -1.6), (.14, -.9), (.17, -.3), (.1, -.1), (0, -.1)], timber(kind, 'z', .25, .5), 32, round=.05), lathe('ring', [(.1, -.14), (.13, -.08), (.1, 0)], metal(), 32), lathe('needle', [(.045, -.1), (.045, 1.6), (.012, 2.4), (0, 2.42)], metal((.78, .78, .8), .18), 20), at=(0, y, .2), turn=(90, 0, 70 + turn))
    return dict(turn=10, tilt=44, ground=CLAY)


def tea_pet_figurines():
    clay = grain(paint(CLAY_POT, .5), .05, .12)
    for size, at in (((1.3, 1.05, .78), (0, 0, .8)), ((.78, .66, .5), (-.7, -.5, 1.35)), ((.42, .3, .26), (1.05, -.62, .3)), ((.42, .3, .26), (-1.15, -.75, .3)), ((.46, .4, .4), (1.05, .3, .42)), ((.2, .2, .2), (-1.05, -.75, 1.78)), ((.2, .2, .2), (-.4, -.92, 1.78))):
        stone(at, size, 3, clay)
    for x, y in ((-1.08, -.9), (-.42, -1.06)):
        stone((x, y, 1.82), (.09,) * 3, 3, metal())
    rng = np.random.default_rng(8)
    for _ in range(38):
        a, b = rng.uniform(.4, 2.6), rng.uniform(.25, 1.2)
        stone((1.26 * math.cos(a) * math.cos(b), 1.02 * math.sin(a) * math.cos(b) * .9, .8 + .78 * math.sin(b)), (.075,) * 3, 3, clay)
    coin = lathe('coin', [(.1, 0), (.42, 0), (.42, .07), (.1, .07), (.1, 0)], metal(), round=.01)
    pose(coin, (-.95, -1.25, .96), (70, 0, -18))
    return dict(turn=-14, tilt=16, ground=BUTTER)


def tea_ceremony_mats():
    cloth, trim = fabric('ramie', (.42, .36, .24), 'plain', .035, .6, slub=.35), fabric('trim', (.05, .10, .13), 'twill', .05, .4)
    spiral = [((.2 + .052 * t) * math.cos(t), 2.2, .62 + (.2 + .052 * t) * math.sin(t)) for t in np.linspace(0, 8 * math.pi - math.pi / 2, 170)]
    path = spiral[:-1] + [(spiral[-1][0] - s, 2.2, .02) for s in np.linspace(0, 5.4, 40)]
    sweep('mat', path, [(-1.25, -.02), (1.25, -.02), (1.25, .02), (-1.25, .02)], cloth, up=lambda t: (0, 0, 1) if t > .82 else (math.cos(t / .82 * 7.5 * math.pi), 0, math.sin(t / .82 * 7.5 * math.pi)))
    for side in (-1, 1):
        strap('trim', [(-.8, 2.2 + side * 1.14, .06), (-3, 2.2 + side * 1.14, .06), (-5.35, 2.2 + side * 1.14, .06)], .22, .03, trim)
    filled((-3.2, 2.2, .05), .55, glaze('cup', CELADON))
    return dict(turn=24, tilt=34, ground=SAND)


def tea_tray_wastewater_buckets():
    wall, steel = timber(PALE_WOOD, 'z', .35), metal((.62, .42, .14), .3)
    lathe('bucket', [(0, 0), (1.05, 0), (1.12, .05), (1.32, 2.2), (1.2, 2.22), (1.0, .2), (0, .16)], wall, round=.03)
    for z, wide in ((.45, 1.165), (1.7, 1.285)):
        lathe('hoop', [(wide - .02, z), (wide + .035, z), (wide + .05, z + .18), (wide, z + .18)], steel)
    tube('handle', [(-1.32, 0, 2.0), (-1.2, 0, 2.9), (-.6, 0, 3.45), (0, 0, 3.6), (.6, 0, 3.45), (1.2, 0, 2.9), (1.32, 0, 2.0)], .05, steel)
    lathe('lid', [(0, 2.16), (1.18, 2.16), (1.18, 2.3), (0, 2.32)], timber(PALE_WOOD, 'x', .35), round=.02)
    tube('hose', [(.7, 0, 2.3), (.9, -.3, 2.9), (1.7, -.8, 2.0), (1.9, -1.0, .3), (2.5, -1.3, .12)], .09, clear('hose', (.9, .92, .9), .1))
    return dict(turn=-16, tilt=18, ground=SAGE)


def gongfu_tea_strainers():
    look, mesh = glaze('white', (.82, .81, .77), (.82, .81, .77)), grain(metal((.72, .72, .74), .3), .05, .9, 'cells')
    lathe('ring', [(.82, .55), (1.05, .95), (1.14, 1.0), (1.06, 1.04), (.78, .62)], look, round=.03)
    lathe('mesh', [(0, .14), (.45, .22), (.82, .6)], mesh, round=.05)
    tube('handle', [(1.08, 0, .98), (1.7, 0, 1.08), (2.4, 0, 1.0)], .1, look)
    lathe('stand', [(.5, 0), (.75, 0), (.62, .12), (.58, .4), (.8, .62), (.72, .64), (.48, .4), (.5, 0)], look, round=.04)
    return dict(turn=-26, tilt=26, ground=CLAY)


def tea_cake(at=(0, 0, 0), turn=(0, 0, 0), scale=1.0):
    cake = grain(tint(paint((.075, .05, .03), .9), (.16, .12, .06), .12, .7), .09, 1)
    return group(lathe('cake', [(0, .05), (.5, .1), (1.1, 0), (1.5, .06), (1.58, .28), (1.3, .52), (0, .6)], cake, round=.12), at=at, turn=turn, scale=scale)


def tea_cake_display_stands():
    look = timber(DARK_WOOD, 'x', .4, .5)
    slab('foot', pill(2.8, 1.1, .2), .22, look, round=.05)
    for side in (-1, 1):
        tube('arm', [(side * .85, -.3, .2), (side * .95, -.45, .55), (side * .9, -.2, .3)], .1, look)
        tube('back', [(side * .85, .2, .2), (side * .8, .75, 1.9), (side * .55, .85, 2.15)], .09, look)
    tube('rail', [(-.8, .75, 1.9), (0, .8, 1.95), (.8, .75, 1.9)], .08, look)
    tea_cake((0, -.28, 1.85), (74, 0, 0))
    return dict(turn=-20, tilt=12, ground=SAND)


def tea_cake_picks_knives():
    steel = metal((.78, .78, .8), .2)
    for y, shape in ((.65, [(0, -.05), (1.9, -.02), (2.1, 0), (1.9, .02), (0, .05)]), (-.35, [(0, -.13), (1.7, -.12), (2.1, .03), (1.9, .12), (0, .13)])):
        group(slab('blade', shape, .07, steel, (0, 0, .12), round=.015), pose(lathe('grip', [(0, -1.9), (.15, -1.86), (.2, -1.0), (.16, -.1), (.1, 0), (0, 0)], timber(DARK_WOOD, 'z', .3, .5), 32, round=.04), (0, 0, .17), (0, 90, 0)), at=(-.1, y, 0), turn=(0, 0, 12))
    tea_cake((2.4, 1.6, 0), scale=.75)
    leaves((1.9, -.5, 0), (.35, .3), 26, (.06, .04, .025), high=.04)
    return dict(turn=6, tilt=46, ground=SAGE)


BRONZE = (.34, .22, .09)


def traditional_incense_burners():
    bronze = grain(metal(BRONZE, .32), .12, .18)
    lathe('body', [(0, .6), (.8, .62), (1.35, 1.0), (1.4, 1.5), (1.12, 1.85), (1.3, 2.05), (1.22, 2.1), (1.02, 1.9), (0, 1.8)], bronze, round=.08)
    for a in (30, 150, 270):
        x, y = .95 * math.cos(math.radians(a)), .95 * math.sin(math.radians(a))
        tube('leg', [(x * .8, y * .8, .9), (x * 1.05, y * 1.05, .5), (x, y, 0)], .17, bronze, taper=lambda t: 1.2 - .5 * t)
    for side in (-1, 1):
        tube('ear', [(side * 1.2, 0, 2.0), (side * 1.5, 0, 2.4), (side * 1.45, 0, 2.95), (side * 1.1, 0, 2.95), (side * 1.1, 0, 2.1)], .1, bronze)
    lathe('ash', [(0, 1.95), (1.05, 1.9)], grain(paint((.5, .49, .46), .95), .04, .7))
    for x, y in ((-.12, .05), (.1, .08), (0, -.12)):
        tube('stick', [(x, y, 1.8), (x * 1.8, y * 1.8, 4.2)], .025, paint((.30, .12, .05), .8), smooth=False)
        stone((x * 1.8, y * 1.8, 4.2), (.04,) * 3, 1, material('ember', (1, .25, .03), glow=4))
    return dict(turn=12, tilt=14, ground=CLAY)


def incense_sticks():
    rng = np.random.default_rng(4)
    colors = ((.26, .13, .06), (.30, .16, .07), (.22, .10, .05))
    for i in range(60):
        x, z = (i % 20 - 9.5) * .1, .07 + (i // 20) * .09
        tube('stick', [(x + rng.uniform(-.03, .03), -2.6 + rng.uniform(-.1, .1), z), (x + rng.uniform(-.06, .06), 2.6 + rng.uniform(-.1, .1), z)], .045, paint(colors[i % 3], .85), smooth=False, sides=8)
    band = sheet(printed(500, 160, PRINT_RED, ('檀香', 90, (250, 80), PRINT_GOLD), frame=PRINT_GOLD), (2.3, .74), (0, .2, .36), thick=.03)
    for side in (-1, 1):
        box('band', (.03, .74, .36), (side * 1.14, .2, .19), paint(RED), .01)
    slab('box', pill(.9, 5.4, .08), .5, paint(DEEP_RED, .5), (1.95, 0, 0), (0, 0, -5), round=.05)
    sheet(printed(150, 600, PRINT_PAPER, ('沉\n香', 90, (75, 300), PRINT_INK), frame=(160, 110, 60)), (.6, 2.4), (1.95, 0, .505), (0, 0, -5))
    return dict(turn=24, tilt=46, ground=SAND)


def spiral(turns, gap, wide, height=0.0, start=.15):
    return [((start + gap * t / (2 * math.pi)) * math.cos(t), (start + gap * t / (2 * math.pi)) * math.sin(t), wide - height * t / (2 * math.pi * turns)) for t in np.linspace(0, 2 * math.pi * turns, int(turns * 36))]


def incense_coils():
    for at, color in (((-.9, .5, 0), (.30, .15, .06)), ((1.5, -.9, 0), (.22, .09, .05)), ((-.9, .5, .2), (.30, .15, .06))):
        pose(tube('coil', spiral(5, .32, .09), .095, grain(paint(color, .9), .05, .3), smooth=False, sides=12), at, (0, 0, at[2] * 300))
    return dict(turn=10, tilt=42, ground=SAGE)


def horizontal_incense_boxes():
    look = timber(DARK_WOOD, 'x', .4, .5)
    box('box', (5.0, .95, .62), (0, 0, .31), look, .06)
    lid = box('lid', (5.0, .95, .3), (0, 0, .8), look, .06)
    for i in range(14):
        box('slot', (.12, .5, .04), (-2.1 + i * .323, 0, .95), paint((.01, .006, .004)), .02)
    box('line', (4.96, .96, .03), (0, 0, .63), metal(), .005)
    for side in (-1, 1):
        box('plate', (.08, .6, .55), (side * 2.5, 0, .42), metal(), .02)
    return dict(turn=-24, tilt=26, ground=CLAY)


def coil_incense_holders():
    brass = metal()
    lathe('plate', [(0, 0), (1.5, 0), (1.7, .12), (1.66, .2), (1.4, .1), (0, .1)], grain(metal(BRONZE, .35), .1, .2), round=.03)
    tube('stand', [(-1.2, .3, .1), (-1.45, .3, 1.8), (-1.0, .2, 3.2), (-.2, 0, 3.5), (0, 0, 3.3), (0, 0, 3.0)], .07, brass)
    tube('coil', [(x, y, z) for x, y, z in spiral(5, .24, 3.0, 1.3, .02)], .05, grain(paint((.30, .15, .06), .9), .05, .3), smooth=False)
    return dict(turn=-10, tilt=14, ground=SAND)


def stick_incense_holders():
    lathe('plate', [(0, 0), (.9, 0), (1.35, .2), (1.4, .32), (1.3, .34), (.85, .16), (0, .14)], glaze('celadon', CELADON), round=.04)
    lathe('lotus', [(0, .14), (.3, .14), (.34, .4), (.12, .5), (0, .45)], metal(), round=.04)
    tube('stick', [(0, 0, .4), (.55, 0, 4.0)], .03, paint((.28, .13, .06), .85), smooth=False)
    stone((.55, 0, 4.0), (.045,) * 3, 1, material('ember', (1, .25, .03), glow=4))
    tube('smoke', [(.55, 0, 4.05), (.75, .1, 4.5), (.5, 0, 4.95), (.8, 0, 5.4)], .018, material('smoke', (.75, .75, .78), 1, glow=.15))
    return dict(turn=10, tilt=12, ground=SAGE)


def ash_press(at, turn):
    return group(lathe('press', [(0, 0), (.72, 0), (.75, .04), (.72, .12), (.14, .2), (.1, .5), (0, .5)], metal(), round=.02), lathe('grip', [(0, .45), (.14, .45), (.17, .9), (.11, 1.7), (.16, 2.0), (0, 2.1)], timber(DARK_WOOD, 'z', .3, .5), 32, round=.05), at=at, turn=turn)


def incense_ash_presses():
    ash_press((-.9, .4, 0), (0, 0, 0))
    ash_press((1.3, -.6, .72), (82, 0, 40))
    return dict(turn=0, tilt=24, ground=CLAY)


def incense_ceremony_tool_sets():
    brass, grip = metal(), timber(DARK_WOOD, 'z', .3, .5)
    lathe('vase', [(0, 0), (.5, 0), (.62, .1), (.66, .6), (.42, 1.2), (.4, 1.5), (.48, 1.6), (.4, 1.6), (.34, 1.3), (0, 1.2)], grain(metal(BRONZE, .32), .1, .2), round=.05, at=(-1.2, .4, 0))
    for i, lean in enumerate((-16, -5, 6, 17)):
        tip = [lathe('spoon', [(0, 0), (.16, .06), (.2, .2), (0, .12)], brass, 24, (0, 0, 3.2)), box('spade', (.34, .04, .5), (0, 0, 3.3), brass, .02), lathe('knob', [(0, 3.0), (.12, 3.1), (0, 3.3)], brass, 24), tube('feather', [(0, 0, 3.0), (.08, 0, 3.8)], .12, paint((.7, .66, .58), .9), taper=lambda t: 1 - .8 * t)][i]
        group(tube('rod', [(0, 0, .9), (0, 0, 3.1)], .035, brass, smooth=False), tip, at=(-1.2, .4, 0), turn=(0, lean, 0))
    bowl([(0, 0), (.6, 0), (.7, .08), (1.05, .6), (1.0, 1.0), (.94, 1.0), (.96, .62), (.6, .16), (0, .14)], glaze('celadon', CELADON), (.9, .1, 0))
    lathe('ash', [(0, .8), (.92, .76)], grain(paint((.55, .54, .51), .95), .04, .7), at=(.9, .1, 0))
    ash_press((.2, -1.3, .6), (84, 0, 62))
    return dict(turn=0, tilt=20, ground=SAND)


def incense_powder_molds():
    plate = slab('plate', pill(2.6, 2.6, 1.25, 12), .14, metal(), (-.5, .2, 0), round=.03)
    groove = paint((.06, .035, .015), .7)
    path = [(-.5 + r * math.cos(t), .2 + r * math.sin(t), .145) for t, r in ((a, .25 + .14 * a / math.pi) for a in np.linspace(0, 6 * math.pi, 110))]
    sweep('pattern', path, [(-.05, -.02), (.05, -.02), (.05, .012), (-.05, .012)], groove, up=(0, 0, 1))
    tube('grip', [(.7, .2, .1), (1.4, .1, .3), (2.1, -.1, .25)], .1, timber(DARK_WOOD, 'x', .3, .5))
    lathe('jar', [(0, 0), (.5, 0), (.55, .1), (.5, .7), (.44, .7), (0, .55)], glaze('celadon', CELADON), at=(1.6, -1.5, 0), round=.05)
    lathe('powder', [(0, .62), (.2, .6), (.46, .52)], grain(paint((.36, .20, .09), .95), .03, .6), at=(1.6, -1.5, 0))
    return dict(turn=8, tilt=44, ground=BUTTER)
