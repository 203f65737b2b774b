"""Stage, parade, lanterns and games."""
from kit import *


def kuaiban_bamboo_clappers():
    bamboo = timber(BAMBOO, 'y', .3, .3)
    for x, turn, lift in ((-1.0, 16, .1), (-.45, 2, .28)):
        group(slab('plate', pill(.95, 3.6, .14), .16, bamboo, round=.05), lathe('hole', [(0, .161), (.07, .161), (0, .163)], paint(INK), 20, (0, 1.5, 0)), at=(x, .3, lift), turn=(0, 0, turn))
    for i in range(5):
        slab('small plate', pill(.62, 2.0, .1), .09, bamboo, (1.55 + i * .08, -.5 - i * .05, i * .13), (0, 0, -14 + i * 5), round=.03)
    strap('ribbon', [(-1.4, 1.7, .3), (-.9, 2.2, .5), (-.1, 2.1, .4), (.8, 1.7, .1), (1.5, .4, .7), (1.9, .6, .3), (2.3, -.2, .05)], .2, .03, paint(RED, .6, sheen=.4))
    return dict(turn=10, tilt=46, ground=SAGE)


def face(u, v):
    """The front of a head: u from ear to ear, v from chin to forehead."""
    side, up = (u - .5) * 2, v * 2 - 1
    wide = 1.2 * np.clip(1 - np.abs(2 * v ** .86 - 1) ** 2.5, .02, 1) ** .5
    bulge = np.clip(1 - side ** 2, 0, 1) ** .5
    nose = .42 * np.exp(-(side / .12) ** 2) * np.clip((v - .32) / .12, 0, 1) * np.clip((.62 - v) / .3, 0, 1)
    brow = .1 * np.exp(-((v - .66) / .05) ** 2) * (np.abs(side) < .8)
    socket = -.13 * np.exp(-((np.abs(side) - .38) / .16) ** 2 - ((v - .56) / .06) ** 2)
    lips = .1 * np.exp(-(side / .26) ** 2 - ((v - .22) / .045) ** 2)
    return side * wide, -(bulge * 1.05 * np.interp(v, [0, .3, .7, 1], [.72, 1, 1, .62]) + nose + brow + socket + lips), up * 1.6


def painted_face(base, *marks):
    image = blank(800, 800, base)
    pen = ImageDraw.Draw(image)
    for color, points in marks:
        for side in (1, -1):
            pen.polygon([(400 + side * x, y) for x, y, _ in curve([(x, y, 0) for x, y in points], 8, closed=True)], fill=color)
    return image


def mask(base, marks, at, turn):
    image = painted_face(base, *marks)
    look = picture('mask', image, .25, coat=.7)
    head = surface('mask', face, 120, 120, look, scale=(1, 1), thick=.05)
    return group(head, at=at, turn=turn)


BLACK, WHITE = (22, 20, 22), (238, 234, 226)
BROWS = (BLACK, [(30, 330), (120, 250), (290, 210), (250, 290), (90, 350)])
EYES = (BLACK, [(60, 340), (150, 310), (270, 330), (250, 390), (150, 400), (80, 380)])
WHITES = (WHITE, [(110, 350), (160, 335), (215, 352), (160, 375)])
PUPILS = (BLACK, [(145, 340), (175, 340), (175, 372), (145, 372)])
MOUTH = ((52, 8, 12), [(0, 610), (70, 600), (120, 625), (70, 660), (0, 670)])
CHEEKS = (WHITE, [(40, 420), (150, 420), (250, 460), (210, 560), (80, 520)])
FLAME = ((226, 170, 40), [(0, 60), (30, 130), (14, 240), (0, 270)])


def chinese_opera_masks():
    mask((186, 22, 20), [CHEEKS, BROWS, EYES, WHITES, PUPILS, MOUTH, FLAME], (-1.35, .4, 1.7), (-12, 0, 14))
    mask((24, 52, 120), [(WHITE, [(20, 420), (190, 410), (250, 520), (120, 590), (20, 520)]), BROWS, EYES, WHITES, PUPILS, MOUTH, (WHITE, [(0, 60), (40, 200), (0, 260)])], (1.35, -.3, 1.6), (-12, 0, -14))
    return dict(turn=0, tilt=6, ground=SAND)


def chinese_opera_water_sleeves():
    silk = fabric('silk', (.86, .84, .80), 'plain', .03, .15, rough=.4, sheen=.4, gap=.9)
    for side in (-1, 1):
        wave = lambda u, v: (side * (.5 + 2.1 * v + .35 * np.sin(v * 7)), 2.4 - 5 * v + .3 * np.sin(v * 5 + 1), .12 + (u * .0) + .32 * np.sin(v * 10 + u * 2) ** 2)
        surface('sleeve', lambda u, v: (wave(u, v)[0] + (u - .5) * 1.5, wave(u, v)[1] + (u - .5) * .5, wave(u, v)[2] + .12 * np.sin(u * 9 + v * 6) + .1), 40, 120, silk, scale=(1.5, 6), thick=.015)
        surface('cuff', lambda u, v: (wave(u, v * .14)[0] + (u - .5) * 1.52, wave(u, v * .14)[1] + (u - .5) * .5 + .05, wave(u, v * .14)[2] + .12 * np.sin(u * 9 + v * .84) + .13), 40, 12, fabric('trim', (.05, .22, .36), 'twill', .05, .4, rough=.4))
    return dict(turn=0, tilt=58, ground=CLAY)


def yangge_dance_ribbons():
    for shift, color in ((-.7, (.60, .02, .03)), (.9, (.10, .38, .12))):
        silk = fabric('silk', color, 'plain', .04, .15, rough=.35, sheen=.5, gap=.9)
        path = [(shift + 1.5 * math.sin(t * 2.1), 3 - t * 1.15, .35 + .3 * math.cos(t * 3.3)) for t in np.linspace(0, 5.2, 90)]
        sweep('ribbon', path, [(-.34, -.01), (.34, -.01), (.34, .01), (-.34, .01)], silk, up=lambda t: (.5 * math.sin(t * 14), 0, 1))
        tube('stick', [(shift, 3.0, .3), (shift + .3, 4.4, .2)], .07, timber(PALE_WOOD))
    return dict(turn=0, tilt=50, ground=BUTTER)


def lion_dance_heads():
    red, gold, white, black = paint((.55, .02, .015), .4, coat=.3), paint((.88, .52, .05), .35, coat=.4), paint((.85, .82, .76), .8, sheen=.5), paint(INK, .2, coat=.8)
    ball = lambda name, size, at, look: pose(lathe(name, [(math.sin(a) or 0, -math.cos(a)) for a in np.linspace(0, math.pi, 24)], look, 48), at, (0, 0, 0), size)
    ball('head', (1.55, 1.35, 1.25), (0, 0, 2.1), red)
    ball('brow', (1.25, .6, .4), (0, -.95, 2.75), gold)
    ball('nose', (.42, .38, .32), (0, -1.5, 2.0), gold)
    ball('jaw', (1.15, .8, .32), (0, -.75, .95), red)
    ball('mouth', (1.0, .72, .36), (0, -.78, 1.3), paint((.12, .005, .008), .6))
    for k in range(-4, 5):
        box('tooth', (.17, .1, .24), (k * .2, -1.6 + .035 * k * k, 1.52), white, .04, (0, 0, k * 8))
    for side in (-1, 1):
        ball('eye', (.4, .34, .4), (side * .68, -1.18, 2.38), white)
        ball('pupil', (.2, .12, .2), (side * .7, -1.47, 2.36), black)
        for size, look, y in (((.36, .14, .52), gold, 0), ((.22, .1, .36), red, -.1)):
            ball('ear', size, (side * 1.3, -.15 + y, 3.15), look).rotation_euler = (0, side * .6, 0)
    rng = np.random.default_rng(5)
    for center, count, spread in (((0, -.85, 3.05), 90, 1.2), ((0, -1.0, .95), 80, 1.15)):
        for _ in range(count):
            a = rng.uniform(-1, 1) * spread
            x = math.sin(a) * 1.25
            y = center[1] - .3 * math.cos(a)
            tube('fur', [(x, y, center[2]), (x * 1.12, y - .22, center[2] - .02), (x * 1.2, y - .3, center[2] - .35 - rng.uniform(0, .2))], .045, white, steps=3, sides=6)
    stone((0, -.85, 3.42), (.24,) * 3, 1, paint((.05, .30, .45), .1, coat=1))
    for side in (-1, 0, 1):
        stone((side * .5, -.55, 3.5 - abs(side) * .12), (.2,) * 3, 1, gold)
    return dict(turn=-18, tilt=6, ground=SAND)


def lion_dance_body_covers():
    cloth, fur = fabric('satin', (.55, .03, .02), 'twill', .06, .4, rough=.4), paint((.86, .80, .68), .9, sheen=.8)
    rows = 7
    for row in range(rows):
        z, y = .1 + .09 * row, 2.6 - row * .8
        surface('panel', lambda u, v, y=y, z=z: ((u - .5) * 4.4, y - v * .95, z + .22 * np.cos((u - .5) * 3) + .03 * np.sin(u * 40)), 90, 8, cloth if row % 2 else fabric('yellow satin', (.82, .46, .04), 'twill', .06, .4, rough=.4), scale=(4, 1), thick=.03)
        edge = [((u - .5) * 4.4, y - .95 + .05 * math.sin(u * 60), z + .05 + .22 * math.cos((u - .5) * 3)) for u in np.linspace(0, 1, 80)]
        tube('fur', edge, .11, grain(fur, .05, .9), smooth=False, sides=8)
    return dict(turn=20, tilt=50, ground=SAGE)


def dragon_dance_pearls():
    pole = lathe('pole', [(.06, 0), (.06, 3.2)], timber(PALE_WOOD, 'z'), 20)
    gold, red = paint((.88, .55, .06), .25, coat=.7), paint((.60, .02, .015), .3, coat=.5)
    stone((0, 0, 4.1), (.74,) * 3, 1, red)
    for turn in range(0, 180, 30):
        pose(tube('cage', [(.98 * math.cos(a), 0, .98 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 48, endpoint=False)], .04, gold, closed=True, smooth=False), (0, 0, 4.1), (0, 0, turn))
    for k in range(9):
        a = math.radians(k * 40)
        slab('flame', [(0, 0), (.3, .3), (.12, .5), (.34, 1.0), (-.1, .62), (-.22, .25)], .05, gold, (.75 * math.cos(a), 0, 4.1 + .75 * math.sin(a)), (90, -math.degrees(a) + 90, 0), round=.015)
    for x in (-.1, .1):
        strap('ribbon', [(0, -.1, 3.1), (x * 6, -.3, 2.6), (x * 4, -.2, 2.0), (x * 7, -.3, 1.4)], .16, .02, red, up=(0, 1, 0))
    return dict(turn=-14, tilt=8, ground=GREY)


def dragon_dance_bodies():
    scales = blank(400, 400, (214, 150, 26))
    pen = ImageDraw.Draw(scales)
    for row in range(9):
        for column in range(-1, 9):
            x, y = column * 50 + (row % 2) * 25, 400 - row * 50
            pen.ellipse([x, y - 56, x + 50, y + 6], fill=(232, 176, 44), outline=(170, 34, 18), width=6)
    path = [(3.2 * t - 5, 1.1 * math.sin(t * 2.4), 1.4 + .7 * math.cos(t * 2.4)) for t in np.linspace(0, 3.1, 120)]
    sweep('body', path, ring(.62, 40), fabric('scales', (1, 1, 1), 'plain', .03, .1, rough=.35, gap=.95, pattern=scales, repeat=1.3), up=(0, 0, 1))
    fin = paint((.60, .02, .02), .5)
    for i in range(2, 118, 5):
        x, y, z = path[i]
        slab('fin', [(-.16, 0), (.16, 0), (.1, .34), (0, .5), (-.1, .34)], .04, fin, (x, y, z + .56), (90, 0, 0), round=.01)
    for i in (12, 60, 108):
        x, y, z = path[i]
        tube('pole', [(x, y, 0), (x, y, z - .5)], .07, timber(PALE_WOOD, 'z'))
    return dict(turn=-24, tilt=14, ground=SAND)


def lantern(at=(0, 0, 0), size=1.0, color=(.62, .02, .015), shape='round', glow=.35, word=None, ends=GOLD, tail=True):
    """It hangs with its middle at this place."""
    silk, gold = material('silk', color, .5, glow=glow, sheen=.3), metal(ends, .3)
    outline = {'round': [(.45, -.95), (.9, -.72), (1.18, -.3), (1.25, 0), (1.18, .3), (.9, .72), (.45, .95)], 'tall': [(.5, -1.3), (.8, -1.15), (.86, 0), (.8, 1.15), (.5, 1.3)], 'flat': [(.5, -.6), (1.2, -.42), (1.5, 0), (1.2, .42), (.5, .6)]}[shape]
    line = [(x, z) for x, z, _ in curve([(x, z, 0) for x, z in outline], 8)]
    top = line[-1][1]
    parts = [surface('shell', lambda u, v: tuple(part for part in (
        np.interp(v, np.linspace(0, 1, len(line)), [x for x, _ in line]) * (1 - .035 * np.abs(np.cos(u * 12 * math.pi)) ** 3) * np.cos(u * 2 * math.pi),
        np.interp(v, np.linspace(0, 1, len(line)), [x for x, _ in line]) * (1 - .035 * np.abs(np.cos(u * 12 * math.pi)) ** 3) * np.sin(u * 2 * math.pi),
        np.interp(v, np.linspace(0, 1, len(line)), [z for _, z in line]))), 144, 40, silk, around=True)]
    for end in (-1, 1):
        parts.append(lathe('cap', [(.3, end * top), (.5, end * top), (.5, end * (top + .12)), (.3, end * (top + .12))], gold, 48, round=.02))
    parts.append(tube('loop', [(-.3, 0, top + .1), (-.16, 0, top + .5), (0, 0, top + .62), (.16, 0, top + .5), (.3, 0, top + .1)], .03, gold))
    if word:
        parts.append(text('word', word, .95, (0, -1.3 if shape == 'round' else -.92, 0), metal(ends, .3), (90, 0, 0), .01))
        parts[-1].data.font = bpy.data.fonts.load(SERIF)
    if tail:
        parts += tassel((0, 0, -top - .25), 1.25, paint((.88, .52, .06), .6, sheen=.4))
    return group(*parts, at=at, scale=size)


def traditional_palace_lantern_shells():
    dark, panel = wood('rosewood', *DARK_WOOD, .3, .3, 'z', .6), None
    art = printed(300, 500, PRINT_PAPER, ('梅\n兰\n竹\n菊', 84, (150, 250), PRINT_RED), frame=(160, 110, 60))
    parts = []
    for i in range(6):
        a = math.radians(60 * i + 30)
        look = picture('silk', art, .6, glow=.25, size=(1.1, 1.9), at=(-.55, -.95))
        x, y = 1.06 * math.cos(a), 1.06 * math.sin(a)
        parts.append(slab('panel', pill(1.1, 1.9, .02, 2), .03, look, (x, y, 0), (90, 0, 60 * i + 120), round=.005))
        b = math.radians(60 * i)
        cx, cy = 1.24 * math.cos(b), 1.24 * math.sin(b)
        parts.append(box('post', (.12, .12, 2.3), (cx, cy, 0), dark, .03))
        parts.append(tube('arm', [(cx * .9, cy * .9, 1.1), (cx * 1.25, cy * 1.25, 1.2), (cx * 1.45, cy * 1.45, 1.5)], .05, dark))
        group(*tassel((0, 0, 0), .8, paint((.62, .02, .02), .6), .08), at=(cx * 1.45, cy * 1.45, 4.2))
    for z in (-1.05, 1.05):
        parts.append(slab('frame', ring(1.34, 6), .16, dark, (0, 0, z - .08), round=.03))
    parts.append(slab('roof', ring(.8, 6), .3, dark, (0, 0, 1.14), round=.06))
    group(*parts, at=(0, 0, 2.8))
    group(*tassel((0, 0, 0), 1.4), at=(0, 0, 1.6))
    tube('hook', [(0, 0, 4.2), (0, 0, 4.9)], .04, metal())
    return dict(turn=12, tilt=6, ground=SAND)


def silk_lantern_shells():
    lantern((-.95, .3, 3.2), 1, (.86, .74, .55), 'round', .3, tail=False)
    lantern((1.15, -.4, 1.5), .72, (.66, .22, .25), 'flat', .3, tail=False)
    lantern((1.3, .5, 3.6), .62, (.12, .34, .36), 'tall', .25, tail=False)
    return dict(turn=0, tilt=4, ground=CLAY)


def traditional_decorative_lantern_shells():
    lantern((0, 0, 3), 1, (.06, .22, .38), 'round', .2)
    return dict(turn=0, tilt=4, ground=BUTTER)


def chinese_kites():
    art = blank(800, 600, (236, 190, 60))
    pen = ImageDraw.Draw(art)
    for side in (1, -1):
        flip = lambda points: [(400 + side * x, y) for x, y in points]
        pen.polygon(flip([(0, 80), (390, 20), (340, 250), (60, 330)]), fill=(192, 30, 24))
        pen.polygon(flip([(40, 320), (250, 290), (300, 560), (120, 480)]), fill=(28, 70, 130))
        for x, y, size, color in ((240, 140, 62, (246, 220, 130)), (240, 140, 34, (20, 30, 60)), (170, 390, 44, (246, 220, 130)), (170, 390, 22, (192, 30, 24))):
            pen.ellipse([400 + side * x - size, y - size, 400 + side * x + size, y + size], fill=color)
    half = [(0, -1.2), (.35, -1.0), (1.3, -2.2), (2.2, -1.7), (1.9, -.2), (3.3, .4), (3.7, 2.0), (2.4, 2.1), (.6, 1.4), (0, 1.6)]
    wing = [(x, y) for x, y in half] + [(-x, y) for x, y in reversed(half[1:-1])]
    slab('silk', wing, .03, picture('silk', art, .6, size=(7.6, 4.6), at=(-3.8, -2.3)), (0, 0, .25), round=.008)
    stick = timber(BAMBOO, 'x')
    for path in ([(-3.4, 1.9, .3), (0, 1.4, .34), (3.4, 1.9, .3)], [(0, -1.6, .32), (0, 1.8, .34)], [(-2.0, -1.5, .3), (0, .4, .34), (2.0, -1.5, .3)]):
        tube('stick', path, .04, stick)
    for x in (-.25, .25):
        strap('tail', [(x, -1.5, .3), (x * 3, -2.4, .15), (x * 1.2, -3.2, .2), (x * 4, -4.0, .1)], .2, .015, paint((.60, .03, .03), .6))
    return dict(turn=0, tilt=62, ground=SAGE)


def luban_lock_puzzles():
    pine, dark = timber(PALE_WOOD, 'x', .5), timber(PALE_WOOD, 'z', .5)
    parts = []
    for k in (-.26, .26):
        parts += [box('bar', (3.2, .5, .5), (0, k, 0), timber(PALE_WOOD, 'x', .5), .05), box('bar', (.5, 3.2, .5), (0, 0, k), timber(((.52, .30, .14), (.34, .17, .07)), 'y', .5), .05), box('bar', (.5, .5, 3.2), (k, 0, 0), timber(((.60, .38, .20), (.40, .22, .10)), 'z', .5), .05)]
    group(*parts, at=(0, 0, 1.55), turn=(0, 0, 28))
    for y, turn in ((-2.2, 12), (-2.9, -10)):
        box('piece', (2.0, .42, .42), (1.6, y, .21), pine, .04, (0, 0, turn))
    return dict(turn=4, tilt=24, ground=CLAY)


def tangram_puzzles():
    pieces = (([(0, 0), (4, 0), (2, 2)], RED), ([(0, 0), (2, 2), (0, 4)], (.03, .14, .40)), ([(4, 0), (4, 2), (3, 1)], (.80, .45, .04)), ([(2, 2), (3, 1), (4, 2), (3, 3)], (.05, .28, .14)), ([(2, 2), (3, 3), (1, 3)], (.45, .12, .35)), ([(0, 4), (1, 3), (3, 3), (2, 4)], (.75, .30, .04)), ([(2, 4), (4, 2), (4, 4)], (.05, .35, .42)))
    for outline, color in pieces:
        cx, cy = (sum(p[k] for p in outline) / len(outline) for k in (0, 1))
        slab('piece', [((x - cx) * .97, (y - cy) * .97) for x, y in outline], .26, paint(color, .4, coat=.2), (cx - 2 + (cx - 2) * .05, cy - 2 + (cy - 2) * .05, .12), round=.05)
    box('tray', (4.9, 4.9, .12), (0, 0, .06), timber(), .04)
    for side in (-1, 1):
        box('rim', (4.9, .2, .42), (0, side * 2.4, .21), timber(), .04)
        box('rim', (.2, 4.9, .42), (side * 2.4, 0, .21), timber(PALE_WOOD, 'y'), .04)
    return dict(turn=22, tilt=50, ground=GREY)


def nine_linked_rings_puzzles():
    steel = metal((.80, .80, .82), .16)
    tube('bar', [(-3.0, .3, .3), (2.6, .3, .3), (2.9, 0, .3), (2.6, -.3, .3), (-3.0, -.3, .3)], .07, steel)
    tube('handle', [(-3.0, .3, .3), (-3.3, .12, .3), (-4.6, 0, .3)], .1, steel)
    tube('handle', [(-3.0, -.3, .3), (-3.3, -.12, .3), (-4.6, 0, .3)], .1, steel)
    for i in range(9):
        x = -2.5 + i * .58
        pose(tube('ring', [(.72 * math.cos(a), .72 * math.sin(a), 0) for a in np.linspace(0, 2 * math.pi, 40, endpoint=False)], .055, steel, closed=True, smooth=False), (x, 0, .32), (24, 62, 0))
        tube('post', [(x + .2, 0, .3), (x + .2, 0, -.1)], .03, steel)
    return dict(turn=14, tilt=44, ground=CLAY)


def jianzi_shuttlecocks():
    for at, colors, lean in (((-1, .2, 0), ((.60, .02, .02), (.85, .45, .04)), 0), ((1.3, -.5, 0), ((.04, .25, .40), (.10, .42, .16)), 10)):
        parts = [lathe('disc', [(.12, i * .07), (.56, i * .07), (.56, i * .07 + .05), (.12, i * .07 + .05)], metal((.75, .62, .35) if i % 2 else (.7, .7, .72)), 40) for i in range(4)]
        for k in range(12):
            a = 2 * math.pi * k / 12
            feather = paint(colors[k % 2], .8, sheen=.7)
            path = [(.1 * math.cos(a), .1 * math.sin(a), .3), (.35 * math.cos(a), .35 * math.sin(a), 1.4), (.95 * math.cos(a), .95 * math.sin(a), 2.6)]
            parts.append(sweep('feather', curve(path, 8), [(-.26, -.01), (.26, -.01), (.26, .01), (-.26, .01)], feather, up=(math.cos(a), math.sin(a), .3), taper=lambda t: .25 + 1.1 * math.sin(min(t * 1.15, 1) * math.pi * .72)))
        group(*parts, at=at, turn=(lean, lean, 0))
    return dict(turn=0, tilt=16, ground=BUTTER)


def touhu_pitch_pot_game_sets():
    bronze = grain(metal((.30, .24, .12), .35), .15, .2)
    lathe('pot', [(0, 0), (.9, .02), (1.05, .2), (1.1, .9), (.85, 1.5), (.42, 1.9), (.38, 3.1), (.5, 3.3), (.42, 3.32), (.32, 3.1)], bronze, round=.06)
    for side in (-1, 1):
        lathe('ear', [(.18, 2.5), (.24, 2.5), (.24, 3.2), (.18, 3.2)], bronze, 32, (side * .66, 0, 0), .02)
    for i, (x, y, lean, turn) in enumerate(((0, 0, 8, 20), (.05, .05, 10, 190), (-.05, 0, 7, 110))):
        feather = paint(((.60, .02, .02), (.05, .2, .4), (.85, .5, .05))[i], .7)
        group(tube('arrow', [(0, 0, 0), (0, 0, 4.6)], .04, timber(BAMBOO, 'z')), *[slab('feather', [(0, 0), (.22, .15), (.22, .8), (0, 1.0)], .02, feather, (0, 0, 3.5), (90, 0, k * 120), round=.005) for k in range(3)], at=(x, y, 1.2), turn=(lean, 0, turn))
    return dict(turn=0, tilt=10, ground=SAND)
