"""Clothes, bags, camping, tools and electronics."""
from kit import *


def women_s_t_shirts():
    again('heavyweight-boxy-tee', jersey=(.62, .20, .17), rib=(.58, .18, .15), thread=(.45, .13, .11))


def women_s_sneakers():
    again('classic-canvas-sneakers', canvas=(.66, .34, .33), stripe=(.66, .34, .33))


FOOT = [(0, 0), (.55, .1), (.72, .7), (.66, 1.6), (.74, 2.6), (1.0, 3.6), (.98, 4.4), (.6, 5.0), (.1, 5.15), (-.4, 4.85), (-.72, 4.2), (-.8, 3.4), (-.6, 2.4), (-.62, 1.4), (-.68, .6), (-.5, .1)]


def insoles():
    outline = [(x, y) for x, y, _ in curve([(x, y, 0) for x, y in FOOT], 8, closed=True)]
    for side, at, turn in ((1, (1.25, -2.5, 0), -8), (-1, (-1.3, -2.6, 0), 10)):
        shape = [(side * x, y) for x, y in outline][::side]
        parts = [slab('foam', shape, .2, paint((.03, .03, .035), .8), round=.06), slab('top', [(x * .985, 2.55 + (y - 2.55) * .99) for x, y in shape], .05, fabric('mesh', (.05, .28, .36), 'plain', .06, .6), (0, 0, .19), round=.02)]
        parts += [slab('gel', ring(.46, 32), .03, paint((.85, .45, .05), .3, coat=.4), (0, .75, .23), round=.01), slab('gel', pill(1.1, .8, .38), .03, paint((.85, .45, .05), .3, coat=.4), (side * .1, 3.7, .23), round=.01)]
        group(*parts, at=at, turn=(0, 0, turn))
    return dict(turn=14, tilt=50, ground=GREY)


def hiking_boots():
    DYES.update({'canvas': (.17, .085, .04), 'lining': (.05, .05, .05), 'rubber': (.035, .033, .03), 'stripe': (.3, .05, .02), 'lace': (.55, .08, .03), 'thread': (.45, .3, .15)})
    from shoe import canvas, lace, lining, shoe
    parts = shoe()
    oval = lambda wide, long, z, lean=0: [(wide * math.cos(a), 2.35 + lean + long * math.sin(a), z) for a in (2 * math.pi * i / 48 for i in range(48))]
    rows = [oval(1.0, 2.0, 2.7, .1), oval(.98, 1.92, 3.6), oval(1.02, 1.85, 4.5, -.1), oval(1.08, 1.9, 5.2, -.2)]
    shaft = lambda u, v: tuple(sum(np.clip(1 - np.abs(v * 3 - row), 0, 1) * np.interp(u * 48, np.arange(49), [p[axis] for p in rows[row]] + [rows[row][0][axis]]) for row in range(4)) for axis in range(3))
    parts.append(surface('shaft', shaft, 96, 24, canvas, around=True, scale=(12, 4), thick=.16))
    parts.append(tube('collar', oval(1.08, 1.9, 5.2, -.2), .2, lining, closed=True, smooth=False))
    for z in (3.75, 4.25, 4.75):
        y = 4.15 + (4.2 - z) * .1
        parts.append(strap('lace', [(.75, y - .45, z), (.4, y + .12, z + .12), (0, y + .22, z + .2), (-.4, y + .12, z + .12), (-.75, y - .45, z)], .2, .07, lace, up=(0, .5, 1), steps=6))
    group(*parts)
    return dict(turn=118, tilt=16, ground=SAGE)


def backpack(color, accent, tall=3.3, pockets=1, roll=False):
    cloth = fabric('cordura', color, 'plain', .014, .5, rough=.7)
    web, dark, pull = fabric('webbing', tuple(part * .5 for part in color), 'webbing', .07, .7), paint((.02, .02, .02)), paint(accent, .5)
    parts = [box('body', (2.5, 1.25, tall), (0, 0, tall / 2), cloth, .5, segments=10)]
    low = tall * .46
    parts.append(box('pocket', (2.0, .62, low), (0, -.72, low / 2 + .12), cloth, .26, segments=8))
    if pockets > 1:
        parts.append(box('pocket', (1.7, .4, tall * .26), (0, -.7, tall * .68), cloth, .16, segments=6))
    arch = lambda wide, y, foot, top: [(-wide, y, foot), (-wide * .97, y, top - .35), (-wide * .7, y, top - .04), (0, y, top), (wide * .7, y, top - .04), (wide * .97, y, top - .35), (wide, y, foot)]
    parts.append(strap('zip', arch(1.12, -.5, tall * .55, tall - .16), .12, .05, dark, up=(0, -1, 0)))
    parts.append(strap('zip', arch(.86, -1.02, low * .5, low - .02), .1, .04, dark, up=(0, -1, 0)))
    for x, y, z in ((.5, -1.07, low - .06), (-.7, -.6, tall - .3)):
        parts += [tube('pull', [(x, y, z), (x + .03, y - .06, z - .2), (x + .02, y - .05, z - .42)], .04, pull)]
    parts.append(strap('handle', [(-.35, .25, tall - .05), (-.33, .25, tall + .28), (0, .25, tall + .4), (.33, .25, tall + .28), (.35, .25, tall - .05)], .22, .07, web, up=(0, 1, 0)))
    for side in (-1, 1):
        parts.append(strap('strap', [(side * .6, .55, tall - .1), (side * 1.25, .95, tall * .8), (side * 1.55, .9, tall * .4), (side * 1.25, .55, .2)], .38, .12, cloth, up=(side * .8, .6, 0)))
    parts.append(slab('patch', pill(.62, .3, .05), .03, leather('patch', (.3, .13, .05)), (0, -1.04, low * .45), (90, 0, 0), round=.01))
    if roll:
        parts.append(pose(lathe('mat', [(0, -1.35), (.36, -1.35), (.4, -1.3), (.4, 1.3), (.36, 1.35), (0, 1.35)], paint(accent, .8), round=.03), (0, -.45, -.4), (0, 90, 0)))
        parts += [strap('belt', [(x, -.1, 0), (x, -.45, -.84), (x, -.9, -.4), (x, -.45, .02)], .16, .04, dark, up=lambda t: (0, math.cos(t * 6), math.sin(t * 6))) for x in (-.7, .7)]
    return parts


def business_laptop_backpacks():
    group(*backpack((.035, .038, .045), (.5, .5, .5), 3.5))
    return dict(turn=-24, tilt=10, ground=GREY)


def outdoor_travel_backpacks():
    group(*backpack((.035, .12, .10), (.85, .42, .03), 3.9, 2, True), at=(0, 0, .8))
    return dict(turn=24, tilt=10, ground=SAND)


def school_backpacks():
    group(*backpack((.05, .14, .42), (.85, .55, .04), 3.0, 2))
    return dict(turn=-20, tilt=10, ground=BUTTER)


def camping_tents():
    cloth, fly, dark = fabric('tent', (.72, .27, .03), 'ripstop', .12, .1, rough=.6), fabric('fly', (.5, .52, .5), 'ripstop', .12, .1, rough=.6), paint((.03, .03, .035), .9)
    def dome(u, v, grow=1.0):
        angle, up = u * 2 * math.pi, v * math.pi / 2
        square = (np.abs(np.cos(angle)) ** 3.2 + np.abs(np.sin(angle)) ** 3.2) ** (-1 / 3.2)
        reach = np.cos(up) ** .62 * grow
        return 2.2 * reach * square * np.cos(angle), 1.8 * reach * square * np.sin(angle), 2.35 * np.sin(up) * grow
    surface('tent', dome, 128, 40, cloth, around=True, scale=(12, 3))
    surface('fly', lambda u, v: dome(u, .42 + v * .58, 1.025), 128, 24, fly, around=True, scale=(12, 2))
    door = lambda u, v: dome(.75 + (u - .5) * .17 * (1 - .62 * v), .02 + v * .52, 1.012)
    surface('door', door, 24, 20, dark)
    surface('flap', lambda u, v: tuple(axis + shift for axis, shift in zip(dome(.665 - u * .05 * (1 - .5 * v), .02 + v * .5, 1.03 + .03 * np.sin(u * 3)), (0, -.03, 0))), 8, 20, fly)
    for corner in (.125, .375, .625, .875):
        tube('pole', [tuple(float(part) for part in dome(np.array(corner), np.array(t), 1.035)) for t in np.linspace(0, .98, 24)], .04, dark, smooth=False)
        x, y, _ = (float(part) for part in dome(np.array(corner), np.array(0.0)))
        tube('line', [(x, y, .5), (x * 1.32, y * 1.32, 0)], .014, paint((.8, .7, .1)), smooth=False)
    return dict(turn=-26, tilt=16, ground=SAGE)


def sleeping_bags():
    shell, inside = fabric('shell', (.03, .10, .26), 'ripstop', .3, .08, rough=.5), fabric('lining', (.70, .33, .04), 'plain', .06, .3)
    wide = lambda v: np.interp(v, [0, .05, .3, .68, .8, .92, 1], [.55, .95, 1.15, 1.55, 1.45, 1.05, .55])
    def bag(u, v, lift=1.0):
        across = 2 * u - 1
        return across * wide(v), v * 6.4 - 3.2, lift * .62 * np.clip(1 - across ** 4, 0, 1) ** .5 * (.72 + .28 * np.abs(np.sin(v * 11 * math.pi)) ** .5) * np.interp(v, [0, .04, .9, 1], [.3, 1, 1, .4])
    surface('bag', bag, 60, 240, shell, scale=(3, 6), thick=.03)
    group(lathe('hood', [(0, 0), (.62, .02), (.78, .12), (.7, .2), (.55, .12), (0, .08)], inside, 60, round=.05), at=(0, 2.32, .48), scale=(1.05, .8, 1))
    tube('zip', [tuple(float(part) for part in bag(np.array(.86), np.array(t), 1.03)) for t in np.linspace(.25, .8, 30)], .035, paint((.75, .4, .03)), smooth=False)
    sack = lathe('sack', [(0, 0), (.62, 0), (.7, .08), (.7, 1.5), (.62, 1.62), (.2, 1.7), (0, 1.68)], shell, round=.08)
    pose(sack, (2.5, -1.6, .7), (90, 0, 30))
    return dict(turn=24, tilt=44, ground=CLAY)


def navigational_compasses():
    again('navigational-compass')


def outdoor_gloves():
    cloth, palm = fabric('softshell', (.05, .055, .06), 'twill', .05, .4), leather('grip', (.75, .38, .03), .05)
    hand = [(-.75, -2.2), (.75, -2.2), (.85, -.7), (1.0, -.2), (1.75, .5), (1.85, .95), (1.5, 1.12), (.98, .72), (1.02, 1.1), (1.12, 2.5), (.98, 2.75), (.72, 2.72), (.6, 2.5), (.54, 1.35), (.5, 1.35), (.5, 2.95), (.34, 3.15), (.08, 3.14), (-.04, 2.95), (-.06, 1.35), (-.1, 1.35), (-.16, 2.75), (-.3, 2.95), (-.54, 2.9), (-.64, 2.7), (-.6, 1.3), (-.64, 1.3), (-.82, 2.15), (-.95, 2.3), (-1.15, 2.2), (-1.2, 2.0), (-1.02, .6), (-.95, -.6)]
    for side, at, turn in ((1, (1.5, -.2, .25), -10), (-1, (-1.5, -.3, .25), 12)):
        outline = [(side * x, y) for x, y in hand][::side]
        glove = Sewn('glove', outline, cloth, .11, air=2.2, grow=.0, stiff=2, frames=16, puff=.14)
        parts = [glove.thing, glove.ribbon('cuff', [(-.72, -1.55), (.72, -1.55)], .26, palm, .04, steps=16), glove.patch('knuckles', lambda u, v: ((u - .5) * 1.7, .35 + v * .55), palm, .05, (14, 6))]
        group(*parts, at=at, turn=(0, 0, turn))
    return dict(FLAT, ground=SAGE)


def tool_boxes():
    red, steel, dark = grain(paint((.50, .025, .015), .35, coat=.4), .02, .1), brushed('steel', rough=.25), paint((.02, .02, .02))
    box('box', (4.2, 1.9, 1.3), (0, 0, .65), red, .06)
    box('lid', (4.26, 1.96, .5), (0, 0, 1.6), red, .14)
    box('line', (4.22, 1.92, .05), (0, 0, 1.33), dark, .01)
    tube('handle', [(-1.1, 0, 1.82), (-1.1, 0, 2.25), (-.9, 0, 2.42), (.9, 0, 2.42), (1.1, 0, 2.25), (1.1, 0, 1.82)], .09, dark)
    for x in (-1.3, 1.3):
        box('latch', (.42, .08, .62), (x, -1.0, 1.3), steel, .03)
        box('hook', (.3, .1, .12), (x, -1.04, 1.5), steel, .03)
    for x in (-2.05, 2.05):
        for y in (-.9, .9):
            box('corner', (.2, .2, .3), (x, y, .15), dark, .05)
    return dict(turn=22, tilt=18, ground=GREY)


def driver(color, long, at, turn, cross=True):
    grip, black, steel = paint(color, .35, coat=.3), paint((.025, .025, .025), .6), brushed('steel', rough=.2)
    parts = [lathe('grip', [(0, 0), (.3, .02), (.36, .15), (.36, .5), (.3, .72), (.36, 1.0), (.36, 1.7), (.2, 1.95), (.14, 2.0)], grip, 12, round=.05), lathe('band', [(.375, 1.05), (.375, 1.6)], black, 12), lathe('end', [(0, -.02), (.22, 0), (.25, .06)], black)]
    parts.append(lathe('shaft', [(.11, 1.9), (.11, 2 + long), (.05 if cross else .11, 2.2 + long), (.02, 2.3 + long)], steel, 24))
    return group(*parts, at=at, turn=(-90, 0, turn))


def screwdrivers():
    for i, (color, long) in enumerate((((.80, .42, .02), 2.6), ((.50, .03, .02), 2.1), ((.03, .12, .34), 1.7))):
        driver(color, long, ((i - 1) * 1.0, -2.2 + i * .15, .37), (i - 1) * -12)
    return dict(turn=26, tilt=48, ground=WARM)


def wrenches():
    steel = brushed('steel', (.72, .72, .74), .22, along='y')
    for i, size in enumerate((1.0, .84, .7)):
        jaw = [(-.32, 3.3), (-.62, 3.75), (-.62, 4.3), (-.3, 4.62), (-.24, 4.05), (.24, 4.0), (.34, 4.58), (.62, 4.25), (.6, 3.7), (.32, 3.3)]
        parts = [slab('shaft', [(-.2, .3), (.2, .3), (.26, 3.4), (-.26, 3.4)], .16, steel, (0, 0, .04), round=.05), slab('ring', ring(.52, 40), .26, steel, round=.06, holes=[ring(.31, 12)[::-1]]), slab('jaw', jaw[::-1], .24, steel, round=.05)]
        group(*parts, at=((i - 1) * 1.45, -2 + i * .35, 0), turn=(0, 0, -8 + i * 4), scale=size)
    return dict(turn=24, tilt=52, ground=CLAY)


def home_automation_kits():
    white, grey, light = grain(paint((.84, .84, .82), .35, coat=.2), .01, .05), paint((.08, .085, .09), .4), material('glow', (.25, .65, 1), glow=5)
    lathe('hub', [(0, 0), (1.1, 0), (1.2, .1), (1.2, .42), (1.08, .54), (0, .56)], white, at=(-.9, .6, 0), round=.08)
    lathe('light', [(.62, .56), (.7, .575), (.78, .56)], light, at=(-.9, .6, 0))
    group(lathe('base', [(0, 0), (.26, 0), (.28, .5), (.34, .6)], brushed('thread', (.7, .7, .7), .3), round=.02), lathe('bulb', [(.34, .6), (.42, .9), (.66, 1.4), (.6, 1.95), (.3, 2.25), (0, 2.3)], material('milk', (.95, .9, .8), .3, glow=.7, deep=.2), round=.2), at=(1.4, .7, 0))
    box('sensor', (.5, .3, 1.2), (.1, -1.1, .6), white, .08)
    box('magnet', (.26, .28, .8), (.62, -1.1, .4), white, .07)
    box('eye', (.16, .02, .16), (.1, -1.26, .9), grey, .02)
    box('button', (.9, .9, .28), (1.75, -1.0, .14), white, .12)
    lathe('key', [(0, .28), (.26, .28), (.28, .32), (0, .34)], grey, at=(1.75, -1.0, 0), round=.02)
    return dict(turn=10, tilt=24, ground=SAND)


def power_outlets_sockets():
    again('wall-socket')


def light_switches():
    white, line = grain(paint((.85, .84, .81), .3, coat=.25), .01, .04), paint((.35, .35, .34), .5)
    slab('plate', pill(3.4, 3.4, .3), .2, white, round=.07)
    for x, tip in ((-.72, 4), (.72, -4)):
        box('gap', (1.42, 2.72, .04), (x, 0, .2), line, .01)
        box('rocker', (1.36, 2.66, .24), (x, 0, .24), white, .07, (tip, 0, 0))
        box('lamp', (.3, .05, .02), (x, -.95, .36 + tip * .016), material('lamp', (.2, .8, .4), glow=1.5), .01, (tip, 0, 0))
    return dict(turn=18, tilt=58, ground=CLAY)


def mobile_phone_stands():
    again('phone-stand')


def mobile_phone_charms_straps():
    colors = ((.80, .25, .28), (.85, .60, .12), (.18, .50, .48), (.85, .80, .72), (.35, .28, .62), (.16, .42, .74))
    for loop, at, shift in ((1.5, (-1.2, .2), 0), (1.15, (1.6, -.5), 2)):
        path = [(at[0] + loop * math.cos(a) * .78, at[1] + loop * math.sin(a), .2) for a in np.linspace(.35, 2 * math.pi - .35, 26)]
        tube('cord', path, .03, paint((.85, .82, .75)))
        for i, spot in enumerate(path):
            if i % 6 == 3:
                star = [((.34 if k % 2 == 0 else .17) * math.sin(k * math.pi / 5), (.34 if k % 2 == 0 else .17) * math.cos(k * math.pi / 5)) for k in range(10)]
                slab('star', star[::-1], .18, paint((.90, .66, .10), .3, coat=.5), (spot[0], spot[1], .1), (0, 0, i * 20), round=.05)
            else:
                stone(spot, (.18, .18, .18), 1, paint(colors[(i + shift) % 6], .25, coat=.6)).data.update()
    return dict(turn=8, tilt=58, ground=SAND)


def mobile_phone_accessory_sets():
    case = paint((.10, .25, .24), .5, deep=.05)
    hole = pill(.9, .95, .2)
    slab('case', pill(2.0, 4.1, .34), .2, case, (-1.35, .2, 0), (0, 0, 8), round=.07, holes=[[(x - .42, y + 1.4) for x, y in hole][::-1]])
    white, grey = grain(paint((.84, .83, .8), .34, coat=.15), .01, .05), paint((.1, .1, .1))
    box('plug', (.95, .95, .95), (1.0, 1.4, .48), white, .14)
    for z in (.36, .62):
        box('port', (.42, .02, .12), (1.0, .92, z), grey, .03)
    spiral = [(1.25 + (.5 + .03 * i / 8) * math.cos(i * .26), -.9 + (.5 + .03 * i / 8) * math.sin(i * .26), .07 + .012 * (i // 24)) for i in range(100)]
    tube('cable', spiral, .06, white, smooth=False)
    box('end', (.2, .5, .12), (2.2, -1.1, .1), white, .04, (0, 0, 20))
    lathe('ring', [(.34, 0), (.48, 0), (.48, .08), (.34, .08), (.34, 0)], metal((.8, .8, .8)), at=(2.35, .5, 0), round=.02)
    return dict(turn=10, tilt=48, ground=CLAY)


def chip(at, turn, pins, wide, long, words):
    body, leg, ink = grain(paint((.022, .022, .024), .55), .02, .15), material('tin', (.8, .8, .8), .28, metal=1), paint((.6, .6, .58))
    parts = [box('body', (wide, long, .4), (0, 0, .42), body, .04), text('words', words, .3, (0, 0, .63), ink, (0, 0, 90)), lathe('dot', [(0, .621), (.09, .621), (0, .623)], ink, at=(-wide * .32, long * .42, 0))]
    for i in range(pins):
        y = (i - (pins - 1) / 2) * long / pins
        for side in (-1, 1):
            parts.append(strap('pin', [(side * wide / 2, y, .42), (side * (wide / 2 + .18), y, .42), (side * (wide / 2 + .28), y, .2), (side * (wide / 2 + .3), y, .02), (side * (wide / 2 + .55), y, .01)], .14, .05, leg, up=(0, 0, 1), steps=3))
    return group(*parts, at=at, turn=(0, 0, turn))


def integrated_circuits():
    chip((-.9, .2, 0), 16, 8, 1.5, 3.6, 'VM 7400')
    chip((1.5, -.6, 0), -12, 4, 1.1, 1.7, 'VM 555')
    return dict(turn=14, tilt=40, ground=SAGE)


def capacitors():
    again('capacitor')


def resistors():
    tin = material('tin', (.8, .8, .8), .25, metal=1)
    bands = (((.45, .16, .05), (.02, .02, .02), (.55, .03, .02), GOLD), ((.72, .5, .02), (.25, .05, .4), (.45, .16, .05), GOLD), ((.03, .2, .06), (.03, .1, .4), (.7, .2, .02), GOLD))
    for i, colors in enumerate(bands):
        outline = [(0, -1.1), (.3, -1.08), (.4, -.9), (.36, -.62), (.3, -.5), (.3, .5), (.36, .62), (.4, .9), (.3, 1.08), (0, 1.1)]
        parts = [lathe('body', outline, paint((.62, .48, .30), .35, coat=.4), round=.06), tube('wire', [(0, 0, -3), (0, 0, 3)], .045, tin, smooth=False)]
        for z, color in zip((-.78, -.28, .08, .78), colors):
            wide = .405 if abs(z) > .6 else .306
            parts.append(lathe('band', [(wide, z - .09), (wide, z + .09)], paint(color, .35, coat=.4)))
        group(*parts, at=((i - 1) * 1.25, (i - 1) * .3, .4), turn=(90, 0, -10 + i * 8))
    return dict(turn=22, tilt=46, ground=BUTTER)


def storage_baskets():
    again('storage-basket')


def drawer_organizers_dividers():
    card = fabric('felt', (.55, .52, .46), 'plain', .015, .4)
    box('floor', (4.6, 3.4, .08), (0, 0, .04), card, .02)
    for x in (-2.3, -.77, .77, 2.3):
        box('wall', (.09, 3.4, 1.0), (x, 0, .5), card, .03)
    for y in (-1.7, 0, 1.7):
        box('wall', (4.6, .09, 1.0), (0, y, .5), card, .03)
    colors = ((.06, .13, .30), (.62, .22, .16), (.75, .70, .60), (.13, .20, .13), (.72, .50, .14), (.10, .10, .11))
    for i, color in enumerate(colors):
        cloth = fabric('sock', color, 'knit', .07, .6)
        for k in (-.32, .32):
            x, y = (i % 3 - 1) * 1.54 + k, (i // 3 - .5) * 1.7
            pose(lathe('roll', [(0, -.62), (.26, -.6), (.33, -.45), (.34, .45), (.26, .6), (0, .62)], cloth, 40, round=.08), (x, y, .42), (90, 0, 0))
    return dict(turn=20, tilt=44, ground=CLAY)
