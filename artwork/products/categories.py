"""Puts cut-out products together to the pictures of categories, into assets/categories.

    python3 categories.py FOLDER [NAME ...]      where draw.py left the cut-outs, at 600 pixels
"""
import os
import sys

from PIL import Image

from cutouts import alone, edges, lifted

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


def save(picture, name, size):
    here = os.path.dirname(os.path.abspath(__file__))
    picture.resize((size, size), Image.LANCZOS).save(os.path.join(here, '../../assets/categories', name + '.webp'), quality=88)


folder, *wanted = sys.argv[1:]
cut = lambda thing: lifted(Image.open(os.path.join(folder, thing + '.png')).convert('RGBA'))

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
    save(alone(Image.open(os.path.join(folder, thing + '.png')).convert('RGBA')), name, 240)
