"""Puts cut-out products together to the pictures of categories, into assets/categories.

    python3 categories.py FOLDER [NAME ...]      where draw.py left the cut-outs, at 600 pixels
"""
import os
import sys

from PIL import Image, ImageChops, ImageDraw, ImageFilter

# Each product with its width in the picture and the middle of its foot, from behind to the front.
SCENES = {
    'electronics': [('velmora-wireless-headphones', .82, .4, .8), ('velmora-pocket-camera', .6, .7, .96)],
    'home': [('linen-cushion-cover-pair', .86, .44, .84), ('ceramic-pour-over-set', .62, .68, .97)],
    'fashion': [('utility-crossbody-bag', .74, .4, .82), ('classic-canvas-sneakers', .74, .62, .97)],
    'outdoor': [('insulated-trail-bottle', .76, .36, .84), ('solar-camp-lantern', .68, .66, .96)],
}


# In the directory one thing stands for its category, on a small disc.
ALONE = {
    'casual-shirts': 'everyday-overshirt', 'compasses': 'navigational-compass', 'camping-lights': 'solar-camp-lantern',
    'outlets': 'wall-socket', 'phone-stands': 'phone-stand', 'storage-baskets': 'storage-basket', 'capacitors': 'capacitor',
}


def lifted(cutout):
    """Keeps the thing as it is, and makes its shadow light, warm and gone before the picture's edge."""
    cover = cutout.getchannel('A')
    thing = cover.point(lambda alpha: 255 if alpha > 235 else 0).filter(ImageFilter.MaxFilter(5))
    frame = Image.new('L', cutout.size)
    ImageDraw.Draw(frame).rectangle([30, 30, cutout.width - 31, cutout.height - 31], fill=255)
    shade = Image.new('RGBA', cutout.size, (58, 46, 34, 0))
    shade.putalpha(ImageChops.multiply(cover.point(lambda alpha: alpha * .5), frame.filter(ImageFilter.GaussianBlur(14))))
    return Image.composite(cutout, shade, thing)


def save(picture, name, size):
    here = os.path.dirname(os.path.abspath(__file__))
    picture.resize((size, size), Image.LANCZOS).save(os.path.join(here, '../../assets/categories', name + '.webp'), quality=88)


folder, *wanted = sys.argv[1:]
cut = lambda thing: lifted(Image.open(os.path.join(folder, thing + '.png')).convert('RGBA'))
edges = lambda cutout: cutout.getchannel('A').point(lambda alpha: 255 if alpha > 200 else 0).getbbox()

for name, things in SCENES.items():
    if wanted and name not in wanted:
        continue
    scene = Image.new('RGBA', (800, 800))
    for thing, wide, x, y in things:
        cutout = cut(thing)
        solid = edges(cutout)
        cutout = cutout.resize([round(side * wide * 800 / cutout.width) for side in cutout.size], Image.LANCZOS)
        left, _, right, foot = (round(edge * wide * 800 / 600) for edge in solid)
        layer = Image.new('RGBA', scene.size)
        layer.paste(cutout, (round(x * 800 - (left + right) / 2), round(y * 800 - foot)))
        scene = Image.alpha_composite(scene, layer)
    save(scene, name, 400)

for name, thing in ALONE.items():
    if wanted and name not in wanted:
        continue
    cutout = cut(thing)
    left, top, right, foot = edges(cutout)
    # its corners stay within the disc
    side = round(max(right - left, foot - top) * 1.42)
    x, y = (left + right - side) // 2, (top + foot - side) // 2
    save(cutout.crop((x, y, x + side, y + side)), name, 240)
