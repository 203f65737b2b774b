"""Takes the pictures of the sandbox's categories: a photograph for its products, and one without backdrop for the directory.

    export OMP_NUM_THREADS=1
    blender -b -t 4 --python draw.py -- camping-tents           into sandbox/media/catalog
    blender -b -t 4 --python draw.py -- camping-tents /tmp      a quick look

The models are functions with the category's name, in the files of this folder. Needs the same packages as artwork/products.
"""
import os
import runpy
import sys
import tempfile

here = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [here, os.path.join(here, '../products')]
from PIL import Image

import studio
from cutouts import alone

# These categories have a photographed product already, so they need only the picture for the directory.
PRODUCTS = {
    'men-s-t-shirts': 'heavyweight-boxy-tee', 'casual-trousers': 'relaxed-tapered-trousers', 'rain-jackets': 'packable-rain-shell',
    'knitted-hats': 'recycled-knit-cap', 'men-s-sneakers': 'classic-canvas-sneakers', 'crossbody-bags': 'utility-crossbody-bag',
    'camping-stools': 'folding-camp-stool', 'picnic-mats': 'compact-picnic-blanket', 'water-bottles': 'insulated-trail-bottle',
    'dry-bags': 'waterproof-dry-bag', 'desk-lamps': 'smart-desk-light', 'phone-chargers': 'portable-gan-charger',
    'power-banks': 'magnetic-wireless-power-bank', 'wireless-headphones': 'velmora-wireless-headphones',
    'digital-cameras': 'velmora-pocket-camera', 'mechanical-keyboards': 'compact-mechanical-keyboard',
    'storage-boxes-chests': 'stackable-storage-crates', 'desk-organizers': 'modular-desk-organizer',
    'cushion-covers': 'linen-cushion-cover-pair', 'bath-mats': 'soft-loop-bath-mat', 'wall-clocks': 'minimal-wall-clock',
    'pour-over-coffee-sets': 'ceramic-pour-over-set',
}
MODULES = ('everyday', 'tea', 'festivals', 'clothing', 'accessories', 'studio_arts', 'music', 'games')

name, *rest = sys.argv[sys.argv.index('--') + 1:]
folder = rest[0] if rest else os.path.join(here, '../../sandbox/media/catalog')
work = tempfile.mkdtemp()


def model():
    known = name.replace('-', '_')
    for module in MODULES:
        if os.path.exists(os.path.join(here, module + '.py')) and hasattr(__import__(module), known):
            return getattr(sys.modules[module], known)
    raise SystemExit(f'There is no model of {name}')


job = studio.job
job.size, job.samples, job.path = (160, 6, os.path.join(work, 'photo.png')) if rest else (480, 12, os.path.join(work, 'photo.png'))
if name in PRODUCTS:
    job.size, job.samples = 64, 2
    runpy.run_path(os.path.join(here, '../products', PRODUCTS[name] + '.py'))
    view = None
else:
    view = model()()
if not studio.scene.camera:
    studio.shoot(**{'turn': 14, 'tilt': 22, 'fill': .84, 'ground': studio.WARM, **(view or {})})
if name not in PRODUCTS:
    Image.open(job.path).convert('RGB').save(os.path.join(folder, name + '.webp'), quality=80, method=6)

if not rest:
    studio.shoot_alone(os.path.join(work, 'alone.png'))
    # the app has the pictures of most categories itself
    own = os.path.join(here, '../../assets/categories', name + '.webp')
    icon = own if os.path.exists(own) else os.path.join(folder, name + '.icon.webp')
    alone(Image.open(job.path).convert('RGBA')).save(icon, quality=80, method=6)
