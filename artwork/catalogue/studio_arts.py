"""Calligraphy, painting and seals."""
from kit import *


def ink_painting(kind, wide=600, high=900):
    """Mountains, bamboo or a few large signs in ink."""
    image = printed(wide, high, PRINT_PAPER)
    pen, rng = ImageDraw.Draw(image, 'RGBA'), np.random.default_rng(5)
    if kind == 'hills':
        for layer, (base, shade) in enumerate(((.42, 60), (.56, 95), (.72, 150))):
            points, x = [(0, high)], 0
            while x <= wide:
                points.append((x, high * base - 120 * abs(math.sin(x / (70 + layer * 34) + layer * 2)) - rng.uniform(0, 18)))
                x += 12
            pen.polygon([*points, (wide, high)], fill=(40, 50, 56, shade))
        pen.ellipse([wide * .66, high * .1, wide * .66 + 84, high * .1 + 84], fill=(200, 52, 40, 210))
    if kind == 'bamboo':
        for x in (wide * .3, wide * .42, wide * .62):
            for joint in range(7):
                pen.line([(x + joint * 5, high - joint * high / 7), (x + joint * 5 + 5, high - (joint + .93) * high / 7)], fill=(30, 34, 32, 215), width=15)
        for _ in range(60):
            x, y, a = rng.uniform(.25, .85) * wide, rng.uniform(.08, .75) * high, rng.uniform(.3, 1.3)
            dx, dy = 70 * math.cos(a), 70 * math.sin(a)
            pen.polygon([(x, y), (x + dx * .5 - dy * .1, y + dy * .5 + dx * .1), (x + dx, y + dy), (x + dx * .5 + dy * .1, y + dy * .5 - dx * .1)], fill=(26, 30, 28, int(rng.uniform(110, 230))))
    pen.rectangle([wide * .08, high * .86, wide * .08 + 54, high * .86 + 54], fill=(186, 30, 24))
    return image


def scroll(image, size, at, turn=0, mount=(.60, .52, .36), standing=False):
    """A picture on its mount, between two rods."""
    wide, high = size
    parts = [slab('mount', pill(wide * 1.24, high * 1.3, .01, 2), .02, fabric('damask', mount, 'twill', .05, .3, rough=.6), round=.004), sheet(image, size, (0, 0, .022))]
    for side in (-1, 1):
        long = wide * .7
        parts.append(pose(lathe('rod', [(0, -long), (.13, -long), (.13, -wide * .63), (.08, -wide * .63), (.08, wide * .63), (.13, wide * .63), (.13, long), (0, long)], timber(DARK_WOOD, 'z', .3, .5), 32), (0, side * high * .65, .06), (0, 90, 0)))
    parts.append(tube('cord', [(-wide * .3, high * .65, .1), (0, high * .65 + .5, .06), (wide * .3, high * .65, .1)], .03, paint(RED, .7)))
    return group(*parts, at=at, turn=(90 if standing else 0, 0, turn))


def brush(at, turn, size=1.0, kind=BAMBOO, wet=False, tilt=90):
    parts = [lathe('handle', [(0, 0), (.11, .02), (.12, 3.2), (.16, 3.4), (.15, 3.7), (0, 3.7)], timber(kind, 'z', .2, .3), 32, round=.02), lathe('hair', [(.14, 3.68), (.17, 3.95), (.13, 4.4), (0, 4.95)], grain(paint((.03, .028, .03) if wet else (.74, .62, .42), .7), .03, .5, stretch=(1, 1, .06)), 40, round=.05)]
    parts.append(tube('loop', [(-.03, 0, 0), (-.08, 0, -.3), (.08, 0, -.3), (.03, 0, 0)], .02, paint(RED)))
    return group(*parts, at=at, turn=(tilt, 0, turn), scale=size)


def chinese_calligraphy_prints():
    image = printed(1000, 460, PRINT_PAPER, ('宁静致远', 210, (470, 220), PRINT_INK))
    ImageDraw.Draw(image).rectangle([900, 330, 950, 390], fill=(186, 30, 24))
    for side in (-1, 1):
        box('frame', (5.6, .2, .22), (0, side * 1.35, .11), timber(DARK_WOOD, 'x', .4, .4), .04)
        box('frame', (.2, 2.9, .22), (side * 2.7, 0, .11), timber(DARK_WOOD, 'y', .4, .4), .04)
    sheet(image, (5.3, 2.5), (0, 0, .03))
    return dict(FLAT, ground=SAND)


def chinese_art_prints():
    for side in (-1, 1):
        box('frame', (3.3, .18, .22), (0, side * 2.3, .11), timber(PALE_WOOD, 'x'), .04)
        box('frame', (.18, 4.78, .22), (side * 1.58, 0, .11), timber(PALE_WOOD, 'y'), .04)
    sheet(ink_painting('hills'), (3.0, 4.5), (0, 0, .03))
    return dict(FLAT, ground=SAGE)


def calligraphy_painting_albums():
    image = ink_painting('bamboo', 600, 760)
    for i in range(4):
        x = -2.7 + i * 1.75
        page = image if i % 2 else printed(600, 760, PRINT_PAPER, ('清风\n明月', 150, (300, 370), PRINT_INK))
        sheet(page, (1.78, 2.3), (x, (i % 2 - .5) * .55, 1.2), (90, 0, 18 if i % 2 else -18), .03)
    box('cover', (1.85, .1, 2.4), (-4.35, .25, 1.2), fabric('brocade', (.05, .12, .22), 'twill', .05, .4), .02, (0, 0, 18))
    return dict(turn=8, tilt=16, ground=CLAY)


def decorative_print_scrolls():
    scroll(ink_painting('hills'), (2.2, 3.6), (-.2, 0, 3.0), standing=True)
    return dict(turn=-12, tilt=2, ground=SAND)


def blank_mounted_hanging_scrolls():
    scroll(blank(300, 500, (240, 234, 220)), (2.0, 3.4), (-1.5, 0, 3.0), standing=True)
    scroll(blank(300, 500, (240, 234, 220)), (2.0, 3.4), (1.6, .3, 3.0), mount=(.06, .16, .22), standing=True)
    return dict(turn=0, tilt=2, ground=SAGE)


def blank_couplet_paper():
    for i, turn in enumerate((10, 2, -7)):
        image = printed(200, 900, PRINT_RED, frame=PRINT_GOLD)
        pen = ImageDraw.Draw(image)
        for k in range(5):
            pen.ellipse([40, 40 + k * 170, 160, 160 + k * 170], outline=PRINT_GOLD, width=5)
        sheet(image, (1.15, 5.2), ((i - 1) * 1.2, 0, .02 + i * .03), (0, 0, turn))
    return dict(FLAT, ground=WARM)


def scroll_storage_tubes():
    for at, color, turn in (((-.5, .3, .48), (.05, .10, .20), 30), ((.9, -.7, .42), (.40, .05, .05), 22)):
        look = fabric('brocade', color, 'twill', .06, .4, rough=.5)
        group(lathe('tube', [(0, -2.6), (.44, -2.6), (.46, -2.55), (.46, 1.9), (0, 1.9)], look, 64), lathe('lid', [(.46, 1.85), (.5, 1.87), (.5, 2.6), (0, 2.64)], look, 64, round=.02), lathe('ring', [(.49, 1.82), (.53, 1.85), (.49, 1.95)], metal(), 64), lathe('ring', [(.45, -2.58), (.5, -2.5), (.45, -2.4)], metal(), 64), at=at, turn=(90, 0, turn))
    strap('strap', [(-1.9, -1.8, .7), (-2.4, -.3, .1), (-1.3, 1.6, .1), (.7, 2.4, .7)], .2, .05, leather('strap', (.10, .05, .03)))
    return dict(turn=0, tilt=36, ground=SAGE)


def silk_scroll_mounting_fabric():
    for i, color in enumerate(((.60, .50, .32), (.06, .18, .22), (.42, .05, .06), (.46, .54, .42))):
        group(lathe('roll', [(0, -1.9), (.36, -1.9), (.4, -1.86), (.4, 1.86), (.36, 1.9), (0, 1.9)], fabric('damask', color, 'twill', .06, .5, rough=.45), 60), at=((i % 3 - 1) * .84 + (i // 3) * .42, 0, .4 + i // 3 * .7), turn=(90, 0, 0))
    surface('end', lambda u, v: (1.2 + v * 1.6, (u - .5) * 3.7, .03 + .05 * np.sin(v * 6)), 30, 30, fabric('damask', (.42, .05, .06), 'twill', .06, .5, rough=.45), scale=(3.7, 1.6), thick=.01)
    return dict(turn=-54, tilt=30, ground=SAND)


def chinese_calligraphy_painting_brushes():
    for i, size in enumerate((1.1, .95, .8, .68)):
        brush((-1.6 + i * 1.05, 2.2 - i * .3, .2), 8 - i * 3, size, (BAMBOO, DARK_WOOD)[i % 2])
    return dict(turn=20, tilt=56, ground=SAND)


def chinese_painting_calligraphy_ink():
    glass = paint((.012, .012, .014), .12, coat=1)
    lathe('bottle', [(0, 0), (.75, 0), (.82, .1), (.82, 1.7), (.4, 2.0), (.36, 2.25), (0, 2.25)], glass, at=(-.9, .3, 0), round=.08)
    lathe('cap', [(0, 2.2), (.42, 2.2), (.44, 2.25), (.42, 2.75), (0, 2.78)], paint((.48, .03, .03), .4), 40, (-.9, .3, 0), .03)
    label = picture('label', printed(600, 260, PRINT_PAPER, ('墨汁', 150, (300, 125), PRINT_INK), frame=PRINT_RED), .6, size=(2.0, 1.0), at=(3.86 - 1.0, 0))
    surface('label', lambda u, v: (-.9 + .83 * np.sin((u - .5) * 2.3), .3 - .83 * np.cos((u - .5) * 2.3), .5 + v * .95), 40, 4, picture('label', printed(600, 260, PRINT_PAPER, ('墨汁', 150, (300, 125), PRINT_INK), frame=PRINT_RED), .6))
    box('stick', (.62, 2.2, .36), (1.3, -.5, .18), grain(paint((.02, .02, .022), .5), .05, .1), .05, (0, 0, 18))
    sign = text('sign', '松烟', .42, (1.3, -.5, .365), metal(), (0, 0, 108), .004)
    sign.data.font = bpy.data.fonts.load(SERIF)
    return dict(turn=8, tilt=22, ground=CLAY)


def calligraphy_practice_paper():
    image = blank(600, 840, (242, 236, 220))
    pen = ImageDraw.Draw(image)
    for i in range(4):
        for j in range(5):
            x, y = 40 + i * 130, 60 + j * 145
            pen.rectangle([x, y, x + 125, y + 125], outline=(206, 70, 50), width=4)
            pen.line([(x, y), (x + 125, y + 125)], fill=(232, 170, 150), width=2)
            pen.line([(x + 125, y), (x, y + 125)], fill=(232, 170, 150), width=2)
            if j < 2:
                pen.text((x + 62, y + 58), '永字八法天地人和'[i + j * 4], font=ImageFont.truetype(SERIF, 104), fill=PRINT_INK, anchor='mm')
    for i in range(5):
        sheet(image if i == 4 else blank(20, 20, (238, 231, 214)), (3.0, 4.2), (-.4 + i * .03, 0, .02 + i * .05), (0, 0, 6 + i * 1.2), .05)
    brush((2.4, 1.8, .4), -8, .85, wet=True)
    return dict(FLAT, ground=SAGE, tilt=70)


def inkstones_ink_dishes():
    rock = grain(paint((.035, .035, .04), .5), .05, .12)
    slab('stone', pill(2.6, 3.6, .5), .55, rock, (-.5, 0, 0), (0, 0, 12), round=.08, holes=[pill(2.0, 2.9, .4)[::-1]])
    slab('bed', pill(2.1, 3.0, .4), .34, rock, (-.5, 0, 0), (0, 0, 12), round=.03)
    slab('ink', pill(1.7, .9, .4), .02, paint((.004, .004, .005), .05, coat=1), (-.78, 1.0, .345), (0, 0, 12), round=.005)
    lathe('dish', [(0, .1), (.5, .08), (.85, .3), (.88, .4), (.8, .4), (.5, .18), (0, .18)], glaze('white', (.82, .81, .77), (.82, .81, .77)), at=(1.9, -1.0, 0), round=.03)
    lathe('ink', [(0, .3), (.66, .3)], paint((.004, .004, .005), .05, coat=1), at=(1.9, -1.0, 0))
    return dict(turn=10, tilt=42, ground=SAND)


def traditional_chinese_paperweights():
    for y, turn in ((.55, 12), (-.65, 8)):
        parts = [box('bar', (4.2, .55, .42), (0, 0, .21), timber(DARK_WOOD, 'x', .4, .6), .06)]
        sign = text('sign', '宁静致远' if y > 0 else '厚德载物', .36, (0, 0, .423), metal(), (0, 0, 0), .004)
        sign.data.font = bpy.data.fonts.load(SERIF)
        group(*parts, sign, at=(0, y, 0), turn=(0, 0, turn))
    return dict(turn=10, tilt=46, ground=CLAY)


def calligraphy_painting_felt_mats():
    felt = grain(fabric('felt', (.07, .17, .12), 'plain', .04, .3, rough=.95), .08, .5)
    spiral = [((.24 + .028 * t) * math.cos(t), 1.9, .66 + (.24 + .028 * t) * math.sin(t)) for t in np.linspace(0, 7.5 * math.pi, 150)]
    path = spiral + [(spiral[-1][0] - s, 1.9, .04) for s in np.linspace(.05, 5.0, 40)]
    sweep('mat', path, [(-1.6, -.035), (1.6, -.035), (1.6, .035), (-1.6, .035)], felt, up=lambda t: (0, 0, 1) if t > .79 else (math.cos(t / .79 * 7.5 * math.pi), 0, math.sin(t / .79 * 7.5 * math.pi)))
    sheet(printed(340, 500, PRINT_PAPER, ('书\n画', 170, (170, 240), PRINT_INK)), (1.4, 2.0), (-3.0, 1.9, .09), (0, 0, 8))
    return dict(turn=22, tilt=36, ground=SAND)


def calligraphy_brush_pots():
    lathe('pot', [(0, 0), (.95, 0), (1.02, .06), (.98, 1.2), (1.04, 2.3), (.94, 2.3), (.88, 1.2), (.9, .2), (0, .2)], timber(DARK_WOOD, 'z', .5, .5), round=.05)
    for i, (x, y, lean, turn) in enumerate(((.3, .2, 9, 40), (-.4, .1, 10, 150), (.1, -.35, 8, 280), (-.1, .4, 5, 80))):
        brush((x, y, .2), turn, .8 + i * .05, (BAMBOO, DARK_WOOD)[i % 2], tilt=lean)
    return dict(turn=0, tilt=10, ground=CLAY)


def roll_up_brush_holders():
    slats = timber(BAMBOO, 'y', .2)
    for i in range(34):
        box('slat', (.11, 3.4, .07), (-2.2 + i * .13, 0, .05), slats, .02)
    for y in (-1.3, -.5, .5, 1.3):
        tube('thread', [(-2.25, y, .1), (2.15, y, .1)], .02, paint((.45, .10, .07), .8), smooth=False)
    strap('band', [(-2.25, -.9, .16), (2.15, -.9, .16)], .7, .04, fabric('cotton', (.06, .12, .22), 'twill', .06, .5))
    for i in range(4):
        brush((-1.5 + i * .95, -1.7, .3), 180 + (i - 1.5) * 2, .72, (BAMBOO, DARK_WOOD)[i % 2])
    return dict(turn=16, tilt=54, ground=SAGE)


def calligraphy_brush_racks():
    dark = timber(DARK_WOOD, 'x', .4, .5)
    slab('foot', pill(4.0, 1.2, .2), .24, dark, round=.06)
    for side in (-1, 1):
        tube('post', [(side * 1.6, 0, .2), (side * 1.7, 0, 2.4), (side * 1.55, 0, 4.5)], .13, dark)
    tube('rail', [(-2.1, 0, 4.75), (-1.6, 0, 4.5), (0, 0, 4.7), (1.6, 0, 4.5), (2.1, 0, 4.75)], .13, dark)
    for i in range(4):
        brush((-1.05 + i * .7, 0, 4.3), 0, .72 - i % 2 * .08, (BAMBOO, DARK_WOOD)[i % 2], tilt=180)
    return dict(turn=-16, tilt=6, ground=SAND)


def seal_carving_knives():
    steel = metal((.76, .76, .78), .22)
    for i in range(3):
        wide = .36 - i * .08
        parts = [box('blade', (wide, 4.2, .16), (0, 0, .14), steel, .02), slab('tip', [(-wide / 2, 0), (wide / 2, 0), (wide / 2, .3), (-wide / 2, .5)], .14, steel, (0, 2.05, .07), round=.01)]
        parts.append(tube('wrap', [(wide * .68 * math.cos(a), -1.2 + a * .028, .14 + .14 * math.sin(a)) for a in np.linspace(0, 66, 360)], .055, leather('wrap', ((.30, .05, .03), (.04, .08, .16), (.10, .06, .03))[i]), smooth=False, sides=8))
        group(*parts, at=(-1.0 + i * .95, -i * .15, 0), turn=(0, 0, 10 - i * 8))
    box('stone', (.9, .9, 1.6), (2.3, .9, .8), tint(paint((.50, .22, .14), .25, coat=.5), (.70, .56, .36), .5, .8), .05, (0, 0, 16))
    return dict(turn=16, tilt=44, ground=CLAY)


def seal_carving_layout_guides():
    wooden = timber(PALE_WOOD, 'x')
    slab('guide', [(-1.9, -1.9), (1.9, -1.9), (1.9, -1.1), (-1.1, -1.1), (-1.1, 1.9), (-1.9, 1.9)], .5, wooden, round=.05)
    stone_look = tint(paint((.36, .10, .07), .25, coat=.5), (.66, .42, .26), .5, .8)
    box('seal', (1.3, 1.3, 1.9), (-.4, -.4, .95), stone_look, .05)
    sheet(printed(500, 500, PRINT_PAPER, ('平安\n喜乐', 190, (250, 240), (186, 30, 24)), frame=(186, 30, 24)), (1.9, 1.9), (1.6, 1.2, .03), (0, 0, -10))
    lathe('paste', [(0, 0), (.62, 0), (.68, .08), (.66, .4), (.58, .4), (0, .34)], glaze('blue', (.06, .14, .30)), at=(2.2, -1.1, 0), round=.04)
    lathe('red', [(0, .38), (.57, .36)], grain(paint((.50, .02, .015), .6), .05, .5), at=(2.2, -1.1, 0))
    return dict(turn=12, tilt=36, ground=SAND)
