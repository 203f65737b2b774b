"""Pictures of the demonstration data, made from those of the shop and the sandbox. Needs Debian's python3-pil and ffmpeg.

    /usr/bin/python3 demonstration.py
"""
import pathlib
import subprocess
import tempfile

from PIL import Image, ImageDraw, ImageEnhance, ImageFilter, ImageOps

ROOT = pathlib.Path(__file__).parent / '../..'
PICTURES = ROOT / 'src/features/previews/pictures'
SHOP, TABLE = ROOT / 'assets/products', ROOT / 'sandbox/media'
SIZE = 360
# What the staff take of one thing: all of it, and three corners from near by.
VIEWS = [(0, 0, 1, 1), (.28, .06, .78, .56), (.4, .3, .9, .8), (.14, .3, .64, .8)]


def keep(picture, name):
    picture.convert('RGB').resize((SIZE, SIZE), Image.LANCZOS).save(PICTURES / f'{name}.jpg', quality=58, optimize=True, progressive=True)


def views(photo, name):
    for number, view in enumerate(VIEWS, 1):
        keep(photo.crop([round(edge * photo.width) for edge in view]), f'{name}-{number}')


def painted(picture, dark, light):
    """The same thing in another colour: its darkest and lightest tones are given."""
    return ImageOps.colorize(ImageOps.autocontrast(picture.convert('L'), 1), dark, light)


def player(colour, size=420):
    """A music player: a slim case with a large screen."""
    scale = 4
    case = Image.new('RGBA', (250 * scale, 400 * scale))
    draw = ImageDraw.Draw(case)
    box = lambda x, y, width, height: [edge * scale for edge in (x, y, x + width, y + height)]
    draw.rounded_rectangle(box(0, 0, 250, 400), 26 * scale, fill=tuple(tone // 2 for tone in colour))
    draw.rounded_rectangle(box(3, 2, 242, 394), 24 * scale, fill=colour)
    draw.rounded_rectangle(box(14, 16, 220, 366), 10 * scale, fill=(16, 18, 24))
    draw.rounded_rectangle(box(38, 48, 172, 172), 8 * scale, fill=(226, 150, 76))
    draw.ellipse(box(74, 84, 100, 100), fill=(244, 214, 160))
    draw.rounded_rectangle(box(38, 240, 130, 10), 5 * scale, fill=(236, 236, 240))
    draw.rounded_rectangle(box(38, 260, 84, 7), 3 * scale, fill=(130, 134, 146))
    draw.rounded_rectangle(box(38, 290, 172, 4), 2 * scale, fill=(72, 76, 88))
    draw.rounded_rectangle(box(38, 290, 70, 4), 2 * scale, fill=(236, 236, 240))
    draw.polygon([(edge * scale) for edge in (114, 314, 114, 342, 138, 328)], fill=(236, 236, 240))
    return case.rotate(14, Image.BICUBIC, expand=True).resize((size, round(size * 1.34)), Image.LANCZOS)


def laid(ground, thing, at):
    picture = ground.convert('RGB')
    shadow = Image.new('RGBA', thing.size, (20, 22, 26, 0))
    shadow.putalpha(thing.getchannel('A').filter(ImageFilter.GaussianBlur(8)).point(lambda value: value * .55))
    picture.paste(shadow, (at[0] + 10, at[1] + 12), shadow)
    picture.paste(thing, at, thing)
    return picture


def film(photo, path):
    with tempfile.NamedTemporaryFile(suffix='.png') as still:
        photo.resize((1040, 1040), Image.LANCZOS).save(still.name)
        move = "zoompan=z='1.5':x='(iw-iw/zoom)*on/45':y='(ih-ih/zoom)/2':d=45:s=360x360:fps=15,format=yuv420p"
        options = ['-c:v', 'libx264', '-profile:v', 'baseline', '-level', '3.0', '-crf', '32', '-movflags', '+faststart']
        subprocess.run(['ffmpeg', '-y', '-loglevel', 'error', '-i', still.name, '-vf', move, '-frames:v', '45', *options, str(path)], check=True)


PICTURES.mkdir(exist_ok=True)
headphones = Image.open(SHOP / 'velmora-wireless-headphones.jpg')
keep(painted(headphones, '#08090b', '#d9d5cf'), 'headphones-black')
keep(ImageEnhance.Brightness(painted(headphones, '#4b4b4c', '#fffdf8')).enhance(1.05), 'headphones-silver')
keep(headphones, 'headphones-blue')
keep(painted(headphones, '#8a4452', '#fff2f0'), 'headphones-pink')
sneakers = Image.open(SHOP / 'classic-canvas-sneakers.jpg')
keep(sneakers, 'sneakers')
for name, dark, light in [('black', '#08090b', '#d9d5cf'), ('red', '#4a0d12', '#fff3ee'), ('sand', '#4d3a24', '#fffaf0')]:
    keep(painted(sneakers, dark, light), f'sneakers-{name}')
keep(Image.open(SHOP / 'packable-rain-shell.jpg'), 'jacket')
keep(Image.open(SHOP / 'insulated-trail-bottle.jpg'), 'bottle')
paper = Image.new('RGB', (800, 800), (226, 219, 206))
blue, black = (52, 92, 158), (52, 54, 60)
keep(laid(paper, player(blue), (190, 118)), 'player-blue')
keep(laid(paper, player(black), (190, 118)), 'player-black')

table = Image.open(TABLE / 'table.jpg')
keep(table, 'table')
views(Image.open(TABLE / 'velmora-wireless-headphones.jpg'), 'inspection')
views(Image.open(TABLE / 'packable-rain-shell.jpg'), 'jacket')
views(Image.open(TABLE / 'insulated-trail-bottle.jpg'), 'bottle')
views(laid(table, player(blue, 250), (130, 78)), 'player')
for number, view in enumerate([(60, 330, 360, 630), (450, 300, 750, 600)], 1):
    keep(headphones.crop(view), f'close-up-{number}')
film(Image.open(TABLE / 'velmora-wireless-headphones.jpg'), PICTURES / 'walkaround.mp4')
