"""Photographs goods on the warehouse's table, beside a ruler. Needs Debian's python3-pil, and ffmpeg for the films.

    for one in ../../assets/products/*.jpg shipping-carton dented-carton; do       each takes a minute, see draw.py
        blender -b --python ../products/draw.py -- $(basename $one .jpg) /tmp/cutouts 480 48 cutout
    done
    /usr/bin/python3 table.py /tmp/cutouts

The pictures go where the sandbox serves them from.
"""
import pathlib
import random
import subprocess
import sys
import tempfile

from PIL import Image, ImageChops, ImageDraw, ImageFilter, ImageFont

HERE = pathlib.Path(__file__).parent
MEDIA = HERE / '../../sandbox/media'
SIZE = 520
NAMES = {'shipping-carton': 'carton', 'dented-carton': 'dent'}


def table():
    """Grey laminate under neon light, with the edge of a cutting mat."""
    picture = Image.new('RGB', (SIZE, SIZE), (176, 181, 180))
    draw = ImageDraw.Draw(picture)
    draw.polygon([(0, 70), (SIZE, 40), (SIZE, 445), (0, 430)], fill=(96, 128, 118))
    for step in range(-4, 24):
        draw.line([(step * 30, 70 - step * 1.7), (step * 30 - 14, 432)], fill=(116, 147, 137))
    for step in range(1, 13):
        draw.line([(0, 70 + step * 30), (SIZE, 40 + step * 33.5)], fill=(116, 147, 137))
    random.seed(4)
    grain = Image.frombytes('L', (SIZE, SIZE), bytes(random.randrange(123, 133) for _ in range(SIZE * SIZE)))
    light = Image.radial_gradient('L').resize((SIZE * 2, SIZE * 2)).crop((SIZE // 3, SIZE // 2, SIZE // 3 + SIZE, SIZE // 2 + SIZE))
    picture = ImageChops.multiply(picture, ImageChops.invert(light.point(lambda value: value * .35)).convert('RGB'))
    return ImageChops.add(picture, grain.convert('RGB'), offset=-128)


def ruler():
    """Thirty centimetres of steel."""
    strip = Image.new('RGBA', (1500, 110), (206, 210, 212, 255))
    draw = ImageDraw.Draw(strip)
    font = ImageFont.truetype(str(HERE / '../../assets/fonts/NotoSans_600SemiBold.ttf'), 30)
    for mark in range(301):
        x = 30 + mark * 4.8
        length = 44 if mark % 10 == 0 else 32 if mark % 5 == 0 else 20
        draw.line([(x, 0), (x, length)], fill=(40, 42, 44, 255), width=3 if mark % 10 == 0 else 2)
        if mark % 10 == 0 and mark:
            draw.text((x, 72), str(mark // 10), (40, 42, 44, 255), font, anchor='mm')
    strip = strip.rotate(1.5, Image.BICUBIC, expand=True)
    return strip.resize((490, strip.height * 490 // strip.width), Image.LANCZOS)


def whole(cutout):
    """The cutout's own shadow may run out of its frame: there it fades."""
    thing = Image.open(cutout).convert('RGBA').resize((420, 420), Image.LANCZOS)
    alpha = thing.getchannel('A')
    middle = Image.new('L', thing.size)
    middle.paste(255, (45, 45, 375, 375))
    faded = ImageChops.multiply(alpha, middle.filter(ImageFilter.GaussianBlur(18)))
    thing.putalpha(Image.composite(alpha, faded, alpha.point(lambda value: 255 if value > 215 else 0)))
    return thing


def lay(picture, thing, at, shadow=5):
    """The thing with a short shadow under it."""
    dark = Image.new('RGBA', thing.size, (12, 20, 20, 0))
    dark.putalpha(thing.getchannel('A').filter(ImageFilter.GaussianBlur(4)).point(lambda value: value * .5))
    picture.paste(dark, (at[0] + shadow, at[1] + shadow), dark)
    picture.paste(thing, at, thing)


def photograph(cutout=None):
    picture = table()
    if cutout:
        thing = whole(cutout)
        runs_out = lambda x: thing.getchannel('A').crop((x, 0, x + 1, thing.height)).getextrema()[1] > 215
        # a cable that leaves the cutout has to leave the picture too
        across = SIZE - thing.width if runs_out(thing.width - 1) else 0 if runs_out(0) else 50
        lay(picture, thing, (across, 18))
    lay(picture, ruler(), (14, 446), 3)
    return picture


def keep(photo, name):
    photo.save(MEDIA / f'{name}.jpg', quality=62, optimize=True, progressive=True)


def film(picture, path):
    """Three seconds in which the camera comes closer: plain enough for every phone."""
    with tempfile.NamedTemporaryFile(suffix='.png') as still:
        picture.resize((1040, 1040), Image.LANCZOS).save(still.name)
        move = "zoompan=z='1+on/180':x='(iw-iw/zoom)/2':y='(ih-ih/zoom)/2':d=45:s=360x360:fps=15,format=yuv420p"
        options = ['-c:v', 'libx264', '-profile:v', 'baseline', '-level', '3.0', '-crf', '31', '-movflags', '+faststart']
        subprocess.run(['ffmpeg', '-y', '-loglevel', 'error', '-i', still.name, '-vf', move, '-frames:v', '45', *options, str(path)], check=True)


keep(photograph(), 'table')
for cutout in sorted(pathlib.Path(sys.argv[1]).glob('*.png')):
    photo = photograph(cutout)
    keep(photo, NAMES.get(cutout.stem, cutout.stem))
    if cutout.stem != 'dented-carton':
        film(photo, MEDIA / f'{NAMES.get(cutout.stem, cutout.stem)}.mp4')
