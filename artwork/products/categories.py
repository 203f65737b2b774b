"""Puts cut-out products together to the pictures of the four categories, into assets/categories.

    python3 categories.py FOLDER      where draw.py left the cut-outs, at 600 pixels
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



def lifted(cutout):
    """Keeps the thing as it is, and makes its shadow light, warm and gone before the picture's edge."""
    cover = cutout.getchannel('A')
    thing = cover.point(lambda alpha: 255 if alpha > 235 else 0).filter(ImageFilter.MaxFilter(5))
    frame = Image.new('L', cutout.size)
    ImageDraw.Draw(frame).rectangle([30, 30, cutout.width - 31, cutout.height - 31], fill=255)
    shade = Image.new('RGBA', cutout.size, (58, 46, 34, 0))
    shade.putalpha(ImageChops.multiply(cover.point(lambda alpha: alpha * .5), frame.filter(ImageFilter.GaussianBlur(14))))
    return Image.composite(cutout, shade, thing)


for name, things in SCENES.items():
    scene = Image.new('RGBA', (800, 800))
    for thing, wide, x, y in things:
        cutout = lifted(Image.open(os.path.join(sys.argv[1], thing + '.png')).convert('RGBA'))
        solid = cutout.getchannel('A').point(lambda alpha: 255 if alpha > 200 else 0).getbbox()
        cutout = cutout.resize([round(side * wide * 800 / cutout.width) for side in cutout.size], Image.LANCZOS)
        left, _, right, foot = (round(edge * wide * 800 / 600) for edge in solid)
        layer = Image.new('RGBA', scene.size)
        layer.paste(cutout, (round(x * 800 - (left + right) / 2), round(y * 800 - foot)))
        scene = Image.alpha_composite(scene, layer)
    scene.resize((400, 400), Image.LANCZOS).save(os.path.join(os.path.dirname(os.path.abspath(__file__)), '../../assets/categories', name + '.webp'), quality=88)
