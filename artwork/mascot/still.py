"""blender -b --python still.py -- out.png [width] [samples]: the mascot as it greets on pages."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from toolkit import camera, clean, daylight, film, shade, shoot, smooth

clean()
from mascot import Mascot

words = sys.argv[sys.argv.index('--') + 1:]
width, samples = int(words[1]) if len(words) > 1 else 300, int(words[2]) if len(words) > 2 else 32
hero = Mascot()
hero.pose(lean=(0, .05, .12), left=(-1.16, -.22, 1.45), bends=((-1.12, -.1, .82), None), right=(1.04, -.3, .62), look=(0, .2), tuft=.12)
shade((0, -.02, .002), 1.25, .62, .42)
for side in (-1, 1):
    shade((side * .34, -.05, .004), .34, .36, .55)
daylight()
camera((-.03, 0, 1.05), 2.42, pitch=7)
film(width, round(width * 138 / 170), samples)
smooth()
shoot(words[0])
