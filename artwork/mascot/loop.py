"""python3 loop.py frames out.webp [--poster out.webp]: an animated WebP with a clear ground, and its first frame as a still.

The folder holds numbered PNG frames and `times`, a line of milliseconds for each. Most of the weight lies in soft
shadows, whose transparency WebP keeps exactly: fewer shades of it halve the file and nobody sees it.
"""
import argparse
import concurrent.futures
import glob
import os
import subprocess
import tempfile

words = argparse.ArgumentParser()
words.add_argument('folder')
words.add_argument('out')
words.add_argument('--poster')
words.add_argument('--quality', default='60')
words.add_argument('--shades', default='48')
words.add_argument('--over', action='store_true', help='draw each frame over the first one instead of in its place')
words.add_argument('--rounds', default='0', help='stop on the last frame after so many rounds, because a moving picture costs battery')
words = words.parse_args()


def run(*command):
    return subprocess.run(command, check=True, capture_output=True, text=True).stdout


with tempfile.TemporaryDirectory() as work:
    pictures = sorted(glob.glob(os.path.join(words.folder, '*.png')))
    times = open(os.path.join(words.folder, 'times')).read().split()
    wide, high = run('identify', '-format', '%w %h', pictures[0]).split()
    # A shadow that the left edge would cut off fades out before it.
    mask = os.path.join(work, 'mask.png')
    run('convert', '-size', f'{wide}x{high}', 'xc:white', '(', '-size', f'{high}x18', 'gradient:white-black', '-rotate', '90', ')',
        '-gravity', 'west', '-composite', mask)

    def draw(picture, shades, quality, name):
        run('convert', picture, '+dither', '(', '+clone', '-alpha', 'extract', '-statistic', 'median', '3x3', mask, '-compose', 'multiply', '-composite', '-posterize', shades, ')',
            '-compose', 'CopyOpacity', '-composite', name + '.png')
        run('cwebp', '-quiet', '-m', '5', '-q', quality, '-alpha_filter', 'best', name + '.png', '-o', name)

    names = [os.path.join(work, f'{i:03d}.webp') for i in range(len(pictures))]
    with concurrent.futures.ThreadPoolExecutor(3) as hands:
        list(hands.map(lambda each: draw(each[0], words.shades, words.quality, each[1]), zip(pictures, names)))
    frames = []
    for name, long in zip(names, times, strict=True):
        frames += ['-frame', name, f'+{long}+0+0+0' + ('+b' if words.over and frames else '-b')]
    run('webpmux', *frames, '-loop', words.rounds, '-bgcolor', '0,0,0,0', '-o', words.out)
    if words.poster:
        draw(pictures[0], '255', '84', words.poster)
        os.remove(words.poster + '.png')
print(os.path.getsize(words.out) // 1024, 'KB,', len(times), 'frames,', sum(map(int, times)), 'ms')
