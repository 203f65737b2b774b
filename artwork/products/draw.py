"""Takes the catalogue's pictures. Needs Debian's blender and python3-pil.

    export OMP_NUM_THREADS=1                                     or the sewing crawls on a busy machine
    blender -b -t 4 --python draw.py -- smart-desk-light         the finished picture, into assets/products
    blender -b -t 4 --python draw.py -- smart-desk-light /tmp    a quick look, 300 pixels
    ... -- smart-desk-light /tmp 600 128 cutout                  with that size and care, and no backdrop
    ... -- smart-desk-light.silver                               in another colour of colors.py, into sandbox/media/catalog

A finished picture takes about a minute on four free cores; darkroom.py takes out its grain.
"""
import io
import os
import runpy
import sys
import tempfile

here = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, here)
import looks
import studio
from colors import COLORS
from cutouts import alone
from PIL import Image
from studio import job

name, *rest = sys.argv[sys.argv.index('--') + 1:]
name, *color = name.split('.')
folder = rest[0] if rest else os.path.join(here, '../../assets/products')
job.size, job.samples = (int(rest[1]), int(rest[2])) if rest[1:] else (300, 40) if rest else (800, 48)
job.cutout = rest[3:] == ['cutout']
job.path = os.path.join(folder, name + '.png') if job.cutout else os.path.join(tempfile.mkdtemp(), 'photo.png')


def save(photo, path, room=105_000):
    """The best quality that fits."""
    for quality in range(94, 60, -2):
        data = io.BytesIO()
        photo.save(data, 'JPEG', quality=quality, optimize=True, progressive=True)
        if data.tell() <= room:
            break
    with open(path, 'wb') as file:
        file.write(data.getvalue())


if color:
    looks.DYES.update(COLORS[name][color[0]])
    job.size, job.samples = 440, 14
runpy.run_path(os.path.join(here, name + '.py'))
if color:
    file = os.path.join(here, '../../sandbox/media/catalog', f'{name}.{color[0]}')
    Image.open(job.path).convert('RGB').save(file + '.webp', quality=80, method=6)
    studio.shoot_alone(job.path, 240)
    alone(Image.open(job.path).convert('RGBA')).save(file + '.icon.webp', quality=80, method=6)
elif not job.cutout:
    photo = Image.open(job.path).convert('RGB')
    save(photo if rest and job.size < 400 else photo.resize((800, 800), Image.LANCZOS), os.path.join(folder, name + '.jpg'))
