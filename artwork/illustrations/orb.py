"""python3 orb.py folder [size] [frames]: the assistant's orb, a ball of glass with slow warm light in it.

Calculated point by point with numpy, so it has no noise. Every motion is a whole number of turns: the loop has no seam.
The glow around the ball stands still and is only in the first frame; the others draw the inside of the ball over it.
"""
import os
import subprocess
import sys

import numpy as np

folder, *rest = sys.argv[1:]
size, frames = (int(rest[i]) if len(rest) > i else usual for i, usual in enumerate((200, 45)))
TURN, RADIUS = 2 * np.pi, .84
y, x = np.mgrid[0:size, 0:size]
x, y = (x + .5) / size * 2 - 1, 1 - (y + .5) / size * 2
far = np.hypot(x, y)
edge = 2 / size
u, v = x / RADIUS, y / RADIUS
rim = np.clip(far / RADIUS, 0, 1)
depth = np.sqrt(np.clip(1 - rim ** 2, 0, 1))


def paint(color):
    return np.array([int(color[i:i + 2], 16) / 255 for i in (1, 3, 5)])


def step(low, high, value):
    part = np.clip((value - low) / (high - low), 0, 1)
    return part * part * (3 - 2 * part)


def mix(a, b, part):
    return a + (b - a) * part[..., None]


# Lights that wander inside: colour, size, strength, and a path of whole turns (reach, turns, start) for x and for y.
LIGHTS = [
    ('#FF4D5E', .62, .95, (.55, 1, .10), (.50, 1, .35)),
    ('#F45BB0', .46, .85, (.58, -1, .55), (.52, 1, .05)),
    ('#FFDC14', .70, .95, (.45, 1, .60), (.48, -1, .30)),
    ('#FF8A00', .50, .80, (.50, -1, .15), (.30, 2, .70)),
    ('#FFF8DF', .40, .95, (.26, 1, .85), (.24, 1, .62)),
]


def ball(t):
    # The glass bends what lies behind it, and the lights pull threads as they pass.
    bend = .82 + .30 * rim ** 4
    p, q = u * bend, v * bend
    p, q = p + .16 * np.sin(2.6 * q + TURN * t), q + .16 * np.sin(2.9 * p - TURN * t + 1)
    p, q = p + .08 * np.sin(5.2 * q - TURN * t + 2), q + .08 * np.sin(5.0 * p + TURN * t)
    color = mix(paint('#FF9A0F'), paint('#FFC61F'), step(-1, 1, v))
    for tint, wide, strong, (reach, turns, start), (rise, rounds, begin) in LIGHTS:
        cx, cy = reach * np.cos(TURN * (turns * t + start)), rise * np.sin(TURN * (rounds * t + begin))
        color = mix(color, paint(tint), strong * np.exp(-(((p - cx) ** 2 + (q - cy) ** 2) / wide ** 2) ** 1.15))
    # It is deeper in colour where it turns away from the light, and its edge catches the light again.
    color = mix(color, paint('#E8590C'), .50 * rim ** 4 * np.clip(.55 - .75 * v, 0, 1))
    color = mix(color, paint('#FFF4D0'), .75 * step(.80, 1.0, rim) * (.45 + .55 * np.clip(v * .8 + .2 - u * .3, 0, 1)))
    color = mix(color, paint('#FFE7B8'), .70 * step(.70, .93, rim) * step(1, .93, rim) * step(-.55, -.95, v))
    # A window at the upper left, its small companion, and a breath of sky over the upper half.
    color = mix(color, paint('#FFFFFF'), .10 * step(.97, .90, np.hypot(u / .86, (v - .30) / .62)) * step(-.2, .9, v))
    window = step(.80, .70, rim) * step(.60, .72, np.hypot(u - .10, v + .12)) * step(.50, .30, np.abs(np.arctan2(v, -u) - .92))
    color = mix(color, paint('#FFFFFF'), .92 * window)
    return np.clip(mix(color, paint('#FFFFFF'), .85 * step(1, .55, np.hypot((u - .47) / .055, (v - .50) / .055))), 0, 1)


os.makedirs(folder, exist_ok=True)
for number in range(frames):
    color = ball(number / frames)
    if number:
        solid = (far < RADIUS - 2 * edge).astype(float)
    else:
        disc = step(edge, -edge, far - RADIUS)
        glow = np.clip(1 - (far - RADIUS) / (1 - RADIUS), 0, 1) ** 2 * .42
        solid = disc + (1 - disc) * glow
        color = mix(np.broadcast_to(paint('#FFB52E'), color.shape), color, disc)
    picture = np.dstack([color, solid]) * 255 + .5
    subprocess.run(['convert', '-size', f'{size}x{size}', '-depth', '8', 'rgba:-', os.path.join(folder, f'{number:03d}.png')],
                   input=picture.astype(np.uint8).tobytes(), check=True)
with open(os.path.join(folder, 'times'), 'w') as times:
    times.write('\n'.join(['67'] * frames))
