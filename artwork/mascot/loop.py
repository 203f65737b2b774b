"""python3 loop.py frames-folder out.webp [quality] [shades] [over]: an endless animated WebP with a clear ground.

The folder holds numbered PNG frames and `times`, a line of milliseconds for each. Most of the weight lies in soft
shadows, whose transparency WebP keeps exactly: fewer shades of it halve the file and nobody sees it.
With `over` each frame is drawn over the first one, otherwise it takes its place.
"""
import glob
import os
import subprocess
import sys
import tempfile

folder, out, *rest = sys.argv[1:]
quality, shades, over = (rest[i] if len(rest) > i else usual for i, usual in enumerate(('60', '48', '')))
times = open(os.path.join(folder, 'times')).read().split()
with tempfile.TemporaryDirectory() as work:
    frames = []
    for frame, long in zip(sorted(glob.glob(os.path.join(folder, '*.png'))), times, strict=True):
        name = os.path.join(work, os.path.basename(frame))
        subprocess.run(['convert', frame, '-channel', 'A', '-posterize', shades, '+channel', name], check=True)
        subprocess.run(['cwebp', '-quiet', '-m', '6', '-q', quality, '-alpha_filter', 'best', name, '-o', name + '.webp'], check=True)
        frames += ['-frame', name + '.webp', f'+{long}+0+0+0' + ('+b' if over and frames else '-b')]
    subprocess.run(['webpmux', *frames, '-loop', '0', '-bgcolor', '0,0,0,0', '-o', out], check=True, capture_output=True)
print(os.path.getsize(out) // 1024, 'KB,', len(times), 'frames,', sum(map(int, times)), 'ms')
