"""Paper, cloth and lanterns for festivals and weddings."""
from games import lantern
from kit import *


def card(words, size, at=(0, 0, 0), turn=(0, 0, 0), color=PRINT_RED, ink=PRINT_GOLD, frame=PRINT_GOLD, type=None, thick=.03, corner=.02):
    """A printed card with its words in the middle."""
    wide, high = (round(part * 200) for part in size)
    lines = words.count('\n') + 1
    image = printed(wide, high, color, (words, type or round(min(wide * .62, high * .62 / lines)), (wide // 2, high // 2), ink), frame=frame)
    return sheet(image, size, at, turn, thick, .55, corner)


def upright(word, wide, at, turn=(0, 0, 0), square=False, thick=.03):
    """A diamond whose sign stands upright."""
    image = blank(800, 800, PRINT_RED)
    pen = ImageDraw.Draw(image)
    pen.polygon([(400, 50), (750, 400), (400, 750), (50, 400)], outline=PRINT_GOLD, width=12)
    pen.text((400, 385), word, font=ImageFont.truetype(SERIF, 340), fill=PRINT_GOLD, anchor='mm')
    half = wide / 2
    return sheet(image, (wide, wide), at, turn, thick, .55, outline=[(0, -half), (half, 0), (0, half), (-half, 0)])


def envelope(word, at, turn=0, color=PRINT_RED, thick=.06, tilt=0):
    image = printed(340, 600, color, (word, 170, (170, 300), PRINT_GOLD), frame=PRINT_GOLD)
    ImageDraw.Draw(image).arc([-60, -170, 400, 130], 0, 180, fill=PRINT_GOLD, width=6)
    return sheet(image, (1.7, 3.0), at, (tilt, 0, turn), thick, .4, .06)


def gift_box(size, at=(0, 0, 0), turn=0, color=RED, word=None, ribbon=GOLD):
    x, y, z = size
    look, band = paint(color, .45, coat=.1), paint(ribbon, .35, sheen=.3)
    parts = [box('box', (x, y, z), (0, 0, z / 2), look, .03), box('lid', (x + .08, y + .08, z * .3), (0, 0, z * .87), look, .03)]
    parts += [box('ribbon', (.24, y + .1, z + .04), (0, 0, z / 2), band, .02), box('ribbon', (x + .1, .24, z + .04), (0, 0, z / 2), band, .02)]
    for side in (-1, 1):
        parts.append(strap('bow', [(0, 0, z + .05), (side * .4, .08, z + .42), (side * .85, .05, z + .34), (side * .7, -.05, z + .1), (0, 0, z + .06)], .26, .03, band, up=(0, 1, .2)))
        parts.append(strap('end', [(0, 0, z + .06), (side * .45, -.3, z + .12), (side * .75, -.6, z + .06)], .22, .02, band, up=(0, 0, 1)))
    parts.append(box('knot', (.26, .24, .18), (0, 0, z + .1), band, .07))
    return group(*parts, at=at, turn=(0, 0, turn))


def paper_bag(at=(0, 0, 0), turn=0, color=PRINT_RED, word='福', size=(2.0, .9, 2.6), ink=PRINT_GOLD, cord=GOLD):
    x, y, z = size
    look = paint(tuple((part / 255) ** 2.2 for part in color), .55)
    parts = [box('bag', (x, y, z), (0, 0, z / 2), look, .015), box('inside', (x * .95, y * .9, .04), (0, 0, z), paint((.04, .01, .01), .9), .004)]
    image = printed(400, round(400 * z / x), color, (word, 190, (200, round(200 * z / x)), ink), frame=ink)
    parts.append(sheet(image, (x * .97, z * .97), (0, -y / 2 - .004, z / 2), (90, 0, 0), .008))
    for side in (-1, 1):
        parts.append(tube('handle', [(-x * .22, side * y * .45, z - .1), (-x * .2, side * y * .5, z + .5), (0, side * y * .52, z + .75), (x * .2, side * y * .5, z + .5), (x * .22, side * y * .45, z - .1)], .035, paint(cord, .6)))
    return group(*parts, at=at, turn=(0, 0, turn))


def chinese_new_year_wrapping_paper():
    def roll(at, turn, color, dots):
        image = blank(600, 600, color)
        pen = ImageDraw.Draw(image)
        for i in range(6):
            for j in range(6):
                pen.text((50 + i * 100, 50 + j * 100), '福' if (i + j) % 2 else '春', font=ImageFont.truetype(SERIF, 46), fill=dots, anchor='mm')
        look = picture('paper', image, .45, size=(2.1, 2.1))
        return group(lathe('roll', [(.34, -2.3), (.34, 2.3)], look, 64), lathe('end', [(.34, 2.3), (.24, 2.3), (.22, 2.1)], paint((.7, .55, .35), .8), 48), lathe('end', [(.22, -2.1), (.24, -2.3), (.34, -2.3)], paint((.7, .55, .35), .8), 48), at=at, turn=(90, 0, turn))
    roll((-.9, .2, .34), 24, PRINT_RED, PRINT_GOLD)
    roll((.1, 0, .34), 20, PRINT_GOLD, PRINT_RED)
    roll((-.35, .1, .92), 22, (128, 14, 20), (240, 210, 150))
    return dict(turn=-14, tilt=34, ground=SAND)


def flag(image, size, at, turn=0, wave=.12, pole=True):
    wide, high = size
    look = picture('flag', image, .6, size=(wide, high))
    parts = [surface('flag', lambda u, v: (u * wide, wave * np.sin(u * 7 + v * 1.2) * (.3 + u), v * high), 90, 30, look, scale=(wide, high), thick=.012)]
    if pole:
        parts += [tube('pole', [(0, 0, -high * 1.6), (0, 0, high * 1.06)], .045, timber(PALE_WOOD, 'z'), smooth=False), stone((0, 0, high * 1.1), (.09,) * 3, 1, metal())]
    return group(*parts, at=at, turn=(0, 0, turn))


def chinese_new_year_flags_banners():
    for i, word in enumerate('新春快乐'):
        x = (i - 1.5) * 1.35
        image = printed(260, 400, PRINT_RED, (word, 170, (130, 190), PRINT_GOLD), frame=PRINT_GOLD)
        sheet(image, (1.15, 1.9), (x, 0, 2.2 - .22 * math.cos(x * .5)), (90, 0, x * 3), .03, outline=[(-.57, -.6), (0, -.95), (.57, -.6), (.57, .95), (-.57, .95)])
    tube('cord', [(-3.3, .02, 3.45), (-1.6, .02, 3.12), (0, .02, 3.0), (1.6, .02, 3.12), (3.3, .02, 3.45)], .035, paint(GOLD, .6))
    return dict(turn=10, tilt=4, ground=CLAY)


def chinese_new_year_prints():
    image = printed(600, 820, PRINT_PAPER, ('年\n年\n有\n余', 100, (510, 400), PRINT_RED), frame=PRINT_RED)
    pen = ImageDraw.Draw(image)
    pen.ellipse([90, 230, 420, 520], fill=(214, 60, 30))
    pen.polygon([(380, 330), (480, 230), (470, 400), (480, 560), (380, 430)], fill=(236, 150, 40))
    for k in range(5):
        pen.arc([120 + k * 45, 280, 220 + k * 45, 470], 270, 90, fill=PRINT_GOLD, width=8)
    pen.ellipse([130, 320, 172, 362], fill=(250, 250, 240))
    pen.ellipse([142, 332, 162, 352], fill=PRINT_INK)
    for x, y in ((140, 650), (260, 690), (370, 640)):
        for petal in range(5):
            a = petal * 1.257
            pen.ellipse([x + 34 * math.cos(a) - 24, y + 34 * math.sin(a) - 24, x + 34 * math.cos(a) + 24, y + 34 * math.sin(a) + 24], fill=(226, 90, 110))
        pen.ellipse([x - 16, y - 16, x + 16, y + 16], fill=PRINT_GOLD)
    sheet(image, (3.0, 4.1), (-.4, 0, .02), (0, 0, 5))
    card('福', (1.9, 2.6), (2.1, -1.1, .06), (0, 0, -9))
    return dict(FLAT, ground=SAND)


def chinese_new_year_tabletop_signs():
    slab('foot', pill(2.8, 1.0, .2), .25, timber(DARK_WOOD, coat=.5), round=.06)
    lathe('ring', [(1.15, -.08), (1.3, -.08), (1.3, .08), (1.15, .08), (1.15, -.08)], paint(RED, .3, coat=.5), at=(0, 0, 1.5), round=.03).rotation_euler = (math.radians(90), 0, 0)
    word = text('word', '福', 1.7, (0, .05, 1.5), metal(), (90, 0, 0), .07)
    word.data.font = bpy.data.fonts.load(SERIF)
    for side in (-1, 1):
        gift_box((.6, .6, .5), (side * 1.8, -.4, 0), side * 14)
    return dict(turn=-16, tilt=10, ground=SAND)


def chinese_new_year_gift_bags():
    paper_bag((-.9, .3, 0), 14)
    paper_bag((1.2, -.5, 0), -12, PRINT_GOLD, '春', (1.6, .75, 2.0), PRINT_RED, RED)
    return dict(turn=0, tilt=12, ground=SAGE)


def chinese_new_year_gift_boxes():
    gift_box((2.4, 2.0, 1.3), (-.6, .4, 0), 16)
    gift_box((1.4, 1.3, .9), (1.6, -.7, 0), -14, (.80, .48, .06), ribbon=RED)
    return dict(turn=0, tilt=22, ground=CLAY)


def paper_cut(at, size, petals=8, turn=0, color=RED):
    """A rosette with holes, as scissors make it from folded paper."""
    outline, holes = [], []
    for i in range(360):
        a = math.radians(i)
        reach = size * (1 + .08 * math.cos(petals * 2 * a) + .04 * math.cos(petals * 6 * a))
        outline.append((reach * math.cos(a), reach * math.sin(a)))
    for k in range(petals):
        for reach, long, wide, shift in ((.72, .17, .1, 0), (.46, .14, .07, .5), (.86, .05, .05, .5), (.58, .06, .05, .28), (.58, .06, .05, -.28), (.27, .09, .05, 0)):
            a = 2 * math.pi * (k + shift) / petals
            cx, cy = size * reach * math.cos(a), size * reach * math.sin(a)
            hole = [(cx + size * (long * math.cos(t) * math.cos(a) - wide * math.sin(t) * math.sin(a)), cy + size * (long * math.cos(t) * math.sin(a) + wide * math.sin(t) * math.cos(a))) for t in (-2 * math.pi * j / 16 for j in range(16))]
            holes.append(hole)
    return slab('paper', outline, .025, paint(color, .65), at, (0, 0, turn), round=.003, holes=holes, segments=1)


def chinese_new_year_window_paper_cuts():
    paper_cut((-.7, .5, .02), 1.9)
    paper_cut((1.7, -1.2, .05), 1.15, 6)
    return dict(FLAT, ground=SAND)


def folded_card(words, at, turn, size=(2.0, 2.8), **colors):
    """A card that stands on the table, half open."""
    wide, high = size
    front = card(words, size, (wide / 2 * math.cos(.45), -wide / 2 * math.sin(.45), high / 2), (90, 0, -26), **colors)
    back = slab('back', pill(wide, high, .02, 2), .03, paint((.78, .70, .55), .7), (wide / 2 * math.cos(.2), wide / 2 * math.sin(.2), high / 2), (90, 0, 11), round=.006)
    return group(front, back, at=at, turn=(0, 0, turn))


def chinese_new_year_greeting_cards():
    folded_card('恭贺\n新禧', (-2.0, .5, 0), 0)
    folded_card('春', (.5, -.7, 0), -4, (1.6, 2.1), color=PRINT_GOLD, ink=PRINT_RED, frame=PRINT_RED)
    return dict(turn=0, tilt=12, ground=SAGE)


def chinese_new_year_door_decorations():
    upright('福', 2.9, (0, 0, 3.0), (90, 0, 0), thick=.08)
    pose(knot((0, 0, 0), 1.3), (0, -.05, 4.9), (90, 0, 0))
    for x in (-.5, 0, .5):
        group(*tassel((0, 0, 0), 1.3, None, .1), at=(x, -.05, 1.5 + .45 * (x == 0) - .3 + abs(x)))
    return dict(turn=10, tilt=2, ground=SAND)


def spring_couplet_sets():
    card('春\n回\n大\n地\n千\n山\n秀', (1.0, 6.0), (-1.6, -.2, .02), type=130)
    card('日\n暖\n神\n州\n万\n物\n荣', (1.0, 6.0), (1.6, -.2, .02), type=130)
    card('万象更新', (2.9, .95), (0, 2.3, .03), type=120)
    upright('福', 1.9, (0, -.1, .03))
    return dict(FLAT, ground=WARM)


def chinese_new_year_red_envelopes():
    for i, word in enumerate('吉祥福'):
        envelope(word, ((i - 1) * .95, (i - 1) * .22, .05 + i * .09), 14 - i * 15)
    return dict(FLAT, ground=BUTTER, tilt=62, turn=8)


def chinese_new_year_decoration_sets():
    lantern((-1.1, .5, 2.1), .85, tail=False)
    upright('福', 2.0, (1.2, .3, 1.4), (74, 0, -12), thick=.06)
    envelope('吉', (.1, -1.2, .06), 20)
    gift_box((.9, .9, .7), (1.9, -1.1, 0), 14)
    return dict(turn=0, tilt=18, ground=CLAY)


def fu_character_door_decals():
    upright('福', 3.6, (-.5, .3, .02))
    upright('春', 2.2, (1.9, -1.5, .05))
    return dict(FLAT, ground=GREY)


def chinese_new_year_lanterns():
    lantern((-1.0, .3, 3.0), 1, word='福')
    lantern((1.5, -.3, 2.2), .72, word='春')
    return dict(turn=0, tilt=3, ground=SAND)


def decorative_imitation_firecracker_garlands_non_pyrotechnic():
    red, gold = paint(RED, .4, coat=.3), metal()
    tube('cord', [(0, 0, .2), (0, 0, 5.2)], .05, paint(GOLD, .6), smooth=False)
    for row in range(11):
        for side in (-1, 1):
            parts = [lathe('tube', [(0, 0), (.16, 0), (.16, .95), (0, .95)], red, 32, round=.02), lathe('band', [(.162, .1), (.175, .12), (.175, .2), (.162, .22)], gold, 32), lathe('band', [(.162, .74), (.175, .76), (.175, .84), (.162, .86)], gold, 32)]
            group(*parts, at=(side * .08, -.06 * (row % 2), .5 + row * .4), turn=(0, side * 128, row * 11))
    upright('福', 1.5, (0, -.02, 5.7), (90, 0, 0), thick=.1)
    group(*tassel((0, 0, 0), 1.0), at=(0, 0, .3))
    return dict(turn=12, tilt=4, ground=BUTTER)


def red_flag():
    image = blank(900, 600, (222, 28, 20))
    pen = ImageDraw.Draw(image)
    def star(x, y, size, aim):
        pen.polygon([(x + size * (1 if k % 2 == 0 else .382) * math.sin(aim + k * math.pi / 5), y - size * (1 if k % 2 == 0 else .382) * math.cos(aim + k * math.pi / 5)) for k in range(10)], fill=(255, 222, 0))
    star(150, 150, 90, 0)
    for x, y in ((300, 60), (360, 120), (360, 210), (300, 270)):
        star(x, y, 30, math.atan2(150 - x, y - 150))
    return image


def chinese_national_flags():
    flag(red_flag(), (3.9, 2.6), (-1.8, 0, 3.6))
    return dict(turn=-12, tilt=4, ground=SAND)


def chinese_national_day_flags_banners():
    for i in range(5):
        x = (i - 2) * 1.35
        flag(red_flag(), (1.2, .8), (x - .6, 0, 2.0 - .25 * math.cos(x * .5)), 0, .05, pole=False)
    tube('cord', [(-3.4, 0, 3.0), (-1.6, 0, 2.66), (0, 0, 2.56), (1.6, 0, 2.66), (3.4, 0, 3.0)], .035, paint(GOLD, .6))
    card('欢度国庆', (4.6, 1.0), (0, -.2, .9), (86, 0, 0), type=130, thick=.04)
    return dict(turn=8, tilt=6, ground=CLAY)


def chinese_national_day_tabletop_decorations():
    lathe('foot', [(0, 0), (.9, 0), (.95, .08), (.5, .2), (.2, .3), (0, .3)], timber(DARK_WOOD, 'z', coat=.5), round=.04)
    for side, turn in ((-1, 200), (1, -20)):
        group(flag(red_flag(), (1.7, 1.13), (0, 0, 1.9), 0, .06), at=(side * .1, 0, 0), turn=(0, side * 12, turn if side < 0 else 0))
    for side in (-1, 1):
        stone((side * 1.5, -.5, .3), (.3,) * 3, 1, paint((.85, .5, .05), .25, coat=.6))
    return dict(turn=0, tilt=8, ground=SAGE)


def stickers(words, at, color=PRINT_RED, ink=PRINT_GOLD):
    """A sheet of round stickers, one of them loose."""
    image = blank(800, 1000, (240, 238, 232))
    pen = ImageDraw.Draw(image)
    for i in range(12):
        x, y = 150 + i % 3 * 250, 140 + i // 3 * 240
        pen.ellipse([x - 105, y - 105, x + 105, y + 105], fill=color if i % 2 else ink)
        pen.text((x, y - 6), words[i % len(words)], font=ImageFont.truetype(SERIF, 120), fill=ink if i % 2 else color, anchor='mm')
    sheet(image, (3.6, 4.5), at, (0, 0, 8))
    one = printed(300, 300, color, (words[0], 180, (150, 142), ink))
    sheet(one, (1.5, 1.5), (2.5, -1.4, .05), (0, 0, -14), outline=ring(.74, 48))
    return dict(FLAT, ground=SAND)


def chinese_national_day_decorative_stickers():
    return stickers('国庆快乐', (-.6, .1, .02), (206, 28, 22), (250, 208, 60))


def mid_autumn_rabbit_god_figurines():
    white, red, gold, ink = paint((.84, .80, .74), .4, coat=.3), paint(RED, .4, coat=.3), paint((.85, .50, .05), .35, coat=.4), paint(INK)
    lathe('robe', [(0, 0), (1.0, 0), (1.05, .2), (.8, 1.2), (.62, 1.9), (.4, 2.2), (0, 2.25)], red, round=.1)
    lathe('hem', [(1.04, .05), (1.1, .12), (1.06, .32), (1.02, .3)], gold)
    stone((0, 0, 2.75), (.66, .6, .68), 1, white)
    for side in (-1, 1):
        stone((side * .27, .05, 3.9), (.16, .12, .85), 1, white)
        stone((side * .27, -.06, 3.9), (.08, .06, .6), 1, paint((.75, .25, .28), .5))
        stone((side * .24, -.55, 2.82), (.075, .05, .095), 1, ink)
        stone((side * .42, -.46, 2.6), (.13, .06, .1), 1, paint((.80, .25, .25), .6))
        tube('arm', [(side * .6, -.1, 1.8), (side * .75, -.5, 1.4), (side * .2, -.85, 1.35)], .17, gold)
    stone((0, -.6, 2.62), (.07, .05, .05), 1, red)
    lathe('moon cake', [(0, 0), (.4, 0), (.44, .05), (.4, .2), (0, .2)], paint((.42, .20, .06), .5), 16, (0, -.98, 1.32), .03).rotation_euler = (math.radians(80), 0, 0)
    return dict(turn=-12, tilt=6, ground=SAND)


def mid_autumn_handheld_lanterns():
    rod = timber(PALE_WOOD)
    tube('rod', [(-2.6, -.4, 2.2), (0, 0, 4.4)], .06, rod, smooth=False)
    tube('cord', [(0, 0, 4.4), (0, 0, 3.7)], .02, paint(RED))
    lantern((0, 0, 2.6), .9, (.85, .42, .08), 'flat', .5)
    return dict(turn=10, tilt=5, ground=SAGE)


def mid_autumn_hanging_decorations():
    gold = metal()
    moon = [(1.3 * math.cos(a), 1.3 * math.sin(a)) for a in np.linspace(.9, 5.4, 50)] + [(.3 + 1.05 * math.cos(a), 1.05 * math.sin(a)) for a in np.linspace(5.2, 1.1, 44)]
    slab('moon', moon, .12, paint((.85, .58, .10), .3, coat=.5), (0, 0, 3), (90, 0, 0), round=.04)
    stone((.35, 0, 2.6), (.3, .2, .3), 1, paint((.85, .82, .78), .5))
    for side in (-1, 1):
        stone((.35 + side * .12, 0, 3.05), (.07, .06, .24), 1, paint((.85, .82, .78), .5))
    tube('cord', [(0, 0, 4.2), (0, 0, 5.4)], .03, paint(RED, .7))
    group(*tassel((0, 0, 0), 1.4), at=(0, 0, 1.5))
    return dict(turn=12, tilt=2, ground=CLAY)


def qixi_needle_threading_craft_kits():
    cloth, rim = fabric('linen', (.70, .62, .48), 'plain', .04, .6), timber(PALE_WOOD, 'x')
    lathe('hoop', [(1.55, 0), (1.75, 0), (1.75, .22), (1.55, .22), (1.55, 0)], rim, at=(-.8, .4, 0), round=.03)
    lathe('cloth', [(0, .14), (1.56, .14)], cloth, at=(-.8, .4, 0))
    for k in range(5):
        a = k * 1.257
        stone((-.8 + .42 * math.cos(a), .4 + .42 * math.sin(a), .16), (.28, .2, .06), 1, fabric('silk', (.66, .16, .22), 'twill', .05, .5, rough=.5))
    stone((-.8, .4, .2), (.16, .16, .07), 1, paint((.85, .55, .08), .6))
    for i, color in enumerate(((.60, .03, .04), (.05, .25, .42), (.85, .55, .08), (.10, .32, .14))):
        group(lathe('thread', [(.16, 0), (.3, .04), (.3, .66), (.16, .7)], grain(paint(color, .6, sheen=.4), .03, .8, stretch=(.1, .1, 1)), 40), lathe('spool', [(0, -.06), (.32, -.06), (.32, .02), (.12, .04), (.12, .66), (.32, .68), (.32, .76), (0, .76)], timber(), 40), at=(1.5 + i % 2 * .8, 1.0 - i // 2 * .8, .06))
    for i in range(4):
        tube('needle', [(1.2 + i * .2, -1.9, .05), (1.45 + i * .2, -.75, .05)], .022, metal((.8, .8, .82)), smooth=False)
    return dict(turn=6, tilt=48, ground=SAGE)


def lantern_festival_riddle_cards():
    for i, (words, x, y, turn) in enumerate((('猜\n灯\n谜', -1.6, .2, 10), ('上元\n佳节', 0, .3, -2), ('谜\n底', 1.6, 0, -12))):
        card(words, (1.35, 3.2), (x, y, .03 + i * .03), (0, 0, turn), color=(PRINT_RED, PRINT_PAPER, PRINT_GOLD)[i], ink=(PRINT_GOLD, PRINT_RED, PRINT_RED)[i], frame=(PRINT_GOLD, PRINT_RED, PRINT_RED)[i], type=84)
        group(*flat_tassel((0, 0, 0), .7, None, .07), at=(x + .29 * math.sin(math.radians(turn)) * 2, y - 1.65, .03))
    return dict(FLAT, ground=CLAY)


FIVE = ((.60, .02, .02), (.85, .52, .04), (.05, .30, .12), (.84, .82, .76), (.03, .10, .30))


def dragon_boat_festival_five_color_cords():
    for at, size in (((-1.0, .4), 1.3), ((1.4, -.7), 1.0)):
        for k, color in enumerate(FIVE):
            path = [(at[0] + (size + .09 * math.cos(a * 14 + k * 1.257)) * math.cos(a), at[1] + (size + .09 * math.cos(a * 14 + k * 1.257)) * math.sin(a), .13 + .09 * math.sin(a * 14 + k * 1.257)) for a in np.linspace(.2, 2 * math.pi - .2, 260)]
            tube('cord', path, .055, paint(color, .6, sheen=.4), smooth=False, sides=8)
        for side in (-1, 1):
            group(*flat_tassel((0, 0, 0), .8, paint(FIVE[0 if side > 0 else 4], .6), .08), at=(at[0] + size, at[1] + side * .28, .05), turn=(0, 0, 90 - side * 14))
    return dict(turn=6, tilt=54, ground=SAND)


def dragon_boat_festival_fabric_zongzi_ornaments():
    for at, color, turn in (((-1.2, .2, 1.0), (.05, .30, .14), 10), ((1.1, -.3, .9), (.62, .05, .06), 60)):
        silk = fabric('silk', color, 'twill', .05, .4, rough=.45)
        corners = np.array([(1, 1, 1), (1, -1, -1), (-1, 1, -1), (-1, -1, 1)]) * .78
        def shape(u, v, corners=corners):
            a, b = u * 2 * math.pi, (v - .5) * math.pi
            way = np.stack([np.cos(b) * np.cos(a), np.cos(b) * np.sin(a), np.sin(b) + 0 * a])
            reach = sum(np.clip(np.tensordot(c / np.linalg.norm(c), way, 1), 0, 1) ** 5 for c in corners)
            return tuple((.72 + .75 * reach) * part for part in way)
        body = surface('zongzi', shape, 90, 60, silk, around=True, scale=(5, 3))
        cords = [tube('cord', [(.9 * math.cos(t), .9 * math.sin(t), z + .05 * math.sin(t * 3)) for t in np.linspace(0, 6.28, 40, endpoint=False)], .04, paint((.85, .55, .08), .6), closed=True, smooth=False) for z in (-.15, .15)]
        group(body, *cords, at=at, turn=(20, 30, turn))
        group(*flat_tassel((0, 0, 0), 1.0, None, .1), at=(at[0] + .5, at[1] - 1.1, 0), turn=(0, 0, 14))
    return dict(turn=0, tilt=24, ground=SAGE)


def pouch(at, look, turn=0, size=1.0, cord=GOLD, mark=None):
    """A small bag, drawn together at its neck."""
    def shape(u, v):
        angle = u * 2 * math.pi
        wide = np.interp(v, [0, .12, .4, .68, .78, .9, 1], [.1, .85, 1.12, .75, .42, .62, .8])
        fold = 1 + (.02 + .1 * np.clip((v - .5) / .25, 0, 1)) * np.sin(angle * 12)
        return wide * fold * np.cos(angle), .62 * wide * fold * np.sin(angle), v * 2.6
    parts = [surface('pouch', shape, 180, 60, look, around=True, scale=(6, 2.6), thick=.02)]
    parts.append(tube('cord', [(.44 * math.cos(a), .3 * math.sin(a), 2.03) for a in np.linspace(0, 6.28, 30, endpoint=False)], .06, paint(cord, .6), closed=True, smooth=False))
    for side in (-1, 1):
        parts.append(tube('loop', [(0, -.3, 2.03), (side * .5, -.6, 2.2), (side * .8, -.6, 1.9), (side * .4, -.55, 1.8), (0, -.32, 2.0)], .045, paint(cord, .6)))
        parts.append(tube('end', [(0, -.3, 2.0), (side * .25, -.72, 1.5), (side * .35, -.8, .9)], .045, paint(cord, .6)))
    if mark:
        sign = text('mark', mark, .9, (0, -.71, 1.0), paint(cord, .5), (88, 0, 0), .01)
        sign.data.font = bpy.data.fonts.load(SERIF)
        parts.append(sign)
    return group(*parts, at=at, turn=(0, 0, turn), scale=size)


def festival_sachet_bags():
    pouch((-1.1, .3, 0), fabric('silk', (.05, .24, .22), 'twill', .05, .5, rough=.45), 12, mark='安')
    pouch((1.3, -.4, 0), fabric('silk', (.62, .16, .20), 'twill', .05, .5, rough=.45), -14, .82, mark='福')
    return dict(turn=0, tilt=12, ground=SAND)


def festival_wish_cards_plaques():
    for x, y, words, turn in ((-1.2, .2, '心\n想\n事\n成', 8), (.6, .0, '平\n安\n喜\n乐', -6)):
        image = printed(300, 620, (214, 170, 112), (words, 110, (150, 320), (120, 20, 14)), frame=(150, 96, 48))
        sheet(image, (1.4, 2.9), (x, y, .02), (0, 0, turn), .14, .6, .1)
        strap('ribbon', [(x - .2, y + 1.3, .2), (x - .1, y + 2.1, .22), (x + .25, y + 2.3, .15), (x + .2, y + 1.3, .2)], .14, .02, paint(RED, .6))
        group(*flat_tassel((0, 0, 0), .9, None, .09), at=(x + .25, y - 1.45, .02))
    return dict(turn=10, tilt=60, ground=SAGE)


def chinese_wedding_keepsake_certificates():
    image = printed(900, 620, (236, 222, 190), ('永\n结\n同\n心', 92, (450, 310), (150, 20, 16)), ('百\n年\n好\n合', 62, (720, 310), PRINT_INK), ('两\n姓\n联\n姻', 62, (180, 310), PRINT_INK), frame=(176, 26, 22))
    sheet(image, (4.6, 3.16), (0, .1, .1), (0, 0, 4))
    for side in (-1, 1):
        pose(lathe('rod', [(0, -1.85), (.14, -1.85), (.14, -1.6), (.1, -1.6), (.1, 1.6), (.14, 1.6), (.14, 1.85), (0, 1.85)], timber(DARK_WOOD, 'z', .3, .5), 32), (side * 2.32 - .0, .1 + side * .16, .14), (90, 0, 4))
    box('seal', (.5, .5, .7), (2.0, -2.2, .35), paint((.45, .05, .04), .2, coat=.7), .05, (0, 0, 20))
    return dict(turn=8, tilt=54, ground=CLAY)


def chinese_wedding_gift_record_books():
    group(book((0, 0, 0), (2.6, 3.6, .4), 0, RED), card('礼\n金\n簿', (.8, 2.3), (.55, .3, .43), color=PRINT_PAPER, ink=PRINT_INK, frame=PRINT_RED, type=92, thick=.012), turn=(0, 0, 14), at=(-.4, .2, 0))
    tube('brush', [(1.5, -1.8, .1), (2.2, .9, .1)], .09, timber(BAMBOO, 'y'), smooth=False)
    return dict(turn=8, tilt=46, ground=BUTTER)


def chinese_wedding_invitations():
    folded_card('囍', (-2.1, .5, 0), 0, (2.0, 2.9))
    card('请\n柬', (1.5, 2.6), (1.2, -.9, .05), (0, 0, -12), color=(240, 226, 196), ink=PRINT_RED, frame=PRINT_RED, type=130)
    return dict(turn=0, tilt=26, ground=SAND)


def wedding_candy_boxes():
    for at, turn, size in (((-.9, .4, 0), 18, 1.0), ((1.3, -.5, 0), -14, .8)):
        parts = [lathe('box', [(0, 0), (1.05, 0), (1.05, 1.15), (0, 1.15)], paint(RED, .45), 6, round=.04), lathe('lid', [(0, 1.1), (1.1, 1.1), (1.1, 1.35), (0, 1.4)], paint((.83, .52, .10), .4, coat=.2), 6, round=.04)]
        sign = text('sign', '囍', .95, (0, -.925, .55), metal(), (90, 0, 0), .01)
        sign.data.font = bpy.data.fonts.load(SERIF)
        group(*parts, at=at, turn=(0, 0, turn + 30), scale=size)
        group(sign, at=at, turn=(0, 0, turn), scale=size)
    for i in range(5):
        stone((.2 + i * .36, -1.7 - (i % 2) * .25, .13), (.2, .13, .13), i, paint(((.75, .2, .25), (.85, .6, .1), (.8, .75, .7))[i % 3], .25, coat=.7))
    return dict(turn=0, tilt=20, ground=SAGE)


def wedding_candy_bags():
    gauze = material('gauze', (.62, .04, .05), .4, sheen=.4)
    pouch((-1.0, .2, 0), fabric('satin', (.58, .02, .03), 'twill', .05, .4, rough=.35), 10, mark='囍')
    pouch((1.2, -.4, 0), fabric('satin', (.80, .50, .12), 'twill', .05, .4, rough=.35), -12, .8, RED, '囍')
    return dict(turn=0, tilt=12, ground=CLAY)


def double_happiness_stickers():
    sign = text('sign', '囍', 4.4, (-.5, .2, .03), paint(RED, .6), (0, 0, 0), .012)
    sign.data.font = bpy.data.fonts.load(SERIF)
    other = text('sign', '囍', 2.2, (2.1, -1.7, .03), metal(), (0, 0, -10), .012)
    other.data.font = bpy.data.fonts.load(SERIF)
    return dict(FLAT, ground=SAND)


def round_fan_wedding_signs():
    image = printed(800, 800, (196, 24, 24), ('囍', 420, (400, 390), PRINT_GOLD))
    pen = ImageDraw.Draw(image)
    for k in range(16):
        a = k * math.pi / 8
        pen.ellipse([400 + 330 * math.cos(a) - 34, 400 + 330 * math.sin(a) - 34, 400 + 330 * math.cos(a) + 34, 400 + 330 * math.sin(a) + 34], fill=(240, 150, 150))
    sheet(image, (3.4, 3.4), (0, 0, 3.6), (90, 0, 0), .04, outline=ring(1.7, 72))
    tube('rim', [(1.72 * math.cos(a), 0, 3.6 + 1.72 * math.sin(a)) for a in np.linspace(0, 6.283, 64, endpoint=False)], .06, metal(), closed=True, smooth=False)
    tube('handle', [(0, 0, 1.9), (0, 0, .2)], .1, timber(DARK_WOOD, 'z', .3, .5), smooth=False)
    group(*tassel((0, 0, 0), 1.3), at=(.16, -.1, .2))
    return dict(turn=14, tilt=3, ground=SAND)


def wedding_red_envelopes():
    for i in range(3):
        envelope('囍', ((i - 1) * .95, (i - 1) * .2, .05 + i * .09), 12 - i * 13, (160, 18, 24))
    return dict(FLAT, ground=CLAY, tilt=62, turn=8)


def chinese_wedding_ceremonial_wine_cups():
    gold = metal((.84, .52, .14), .2)
    for side in (-1, 1):
        lathe('cup', [(0, 0), (.6, 0), (.62, .06), (.2, .2), (.14, .7), (.5, .95), (.78, 1.5), (.8, 1.95), (.73, 1.95), (.7, 1.5), (.4, 1.05), (0, 1.0)], gold, at=(side * 1.05, 0, 0), round=.05)
        lathe('wine', [(0, 1.7), (.72, 1.7)], paint((.30, .02, .02), .05, coat=1), at=(side * 1.05, 0, 0))
    strap('cord', [(-1.05, -.2, .5), (-.6, -.7, .2), (0, -.85, .08), (.6, -.7, .2), (1.05, -.2, .5)], .1, .08, paint(RED, .6))
    pose(knot((0, 0, 0), .7), (0, -1.0, .1))
    return dict(turn=-10, tilt=18, ground=CLAY)


def chinese_wedding_veil_lifting_rods():
    gold = metal((.84, .52, .14), .2)
    group(lathe('rod', [(0, -3), (.1, -3), (.13, -2.7), (.09, -2.5), (.075, 2.4), (.13, 2.6), (.1, 2.95), (0, 3)], timber(DARK_WOOD, 'z', .3, .6), 32), *[lathe('ring', [(.085, z), (.13, z + .03), (.085, z + .1)], gold, 32) for z in np.linspace(-2.3, 2.2, 12)], at=(0, .2, .15), turn=(90, 0, 66))
    for k, x in enumerate((-1.9, 2.3)):
        group(*flat_tassel((0, 0, 0), 1.3), at=(x, -.6 + k * 1.2, 0), turn=(0, 0, 10))
    pose(knot((0, 0, 0), 1.0), (.2, -1.1, .08))
    return dict(turn=0, tilt=50, ground=SAND)


def chinese_bridal_veils():
    silk = fabric('silk', (.56, .012, .018), 'twill', .05, .3, rough=.35, sheen=.4)
    def veil(u, v):
        a, reach = u * 2 * math.pi, v
        square = (np.abs(np.cos(a)) ** 5 + np.abs(np.sin(a)) ** 5) ** (-1 / 5)
        out = np.interp(v, [0, .35, .55, 1], [0, 1.0, 1.2, 1.62 ])
        return out * square ** (v * .8) * np.cos(a) * (1 + .05 * v * np.sin(a * 9)), out * square ** (v * .8) * np.sin(a) * (1 + .05 * v * np.sin(a * 9)), 3.4 - np.interp(v, [0, .2, .4, 1], [0, .1, .55, 3.1]) + .12 * v * np.sin(a * 8)
    surface('veil', veil, 200, 60, silk, around=True, scale=(8, 4), thick=.015)
    edge = [tuple(float(part) for part in veil(np.array(u), np.array(.985))) for u in np.linspace(0, 1, 140, endpoint=False)]
    tube('trim', edge, .05, metal(), closed=True, smooth=False)
    sign = text('sign', '囍', 1.2, (0, -1.42, 1.5), metal(), (80, 0, 0), .01)
    sign.data.font = bpy.data.fonts.load(SERIF)
    for u in (.125, .375, .625, .875):
        x, y, z = (float(part) for part in veil(np.array(u), np.array(1.0)))
        group(*tassel((0, 0, 0), .5, paint(GOLD, .5), .07), at=(x, y, z))
    return dict(turn=-14, tilt=10, ground=SAND)
