"""Takes the grain out of a photograph, since Debian's Blender comes without a denoiser.

Every point becomes the mean of points nearby that look alike: same colour, same slope and about the same light. The
colour of the things themselves is divided out first, so that weaves, prints and stitches stay sharp.
"""
import numpy as np

REACH, PATCH = 8, 2


def clean(photo, colors, slopes, strength=1.0):
    """photo, colors and slopes are height × width × 3: the light that came in, and what it fell on."""
    paint = np.maximum(colors, 0) + .02
    light = np.log1p(4 * np.maximum(photo, 0) / paint)
    noise = _blur((light - _blur(light, 2)) ** 2, 5).mean(-1) * 1.08 + 1e-5
    guides = np.concatenate([colors * 7, slopes * 4], -1)
    total, weight = light.copy(), np.ones(light.shape[:2], np.float32)
    for dy in range(REACH + 1):
        for dx in range(-REACH, REACH + 1):
            if dy == 0 and dx <= 0 or dy * dy + dx * dx > REACH * REACH + 1:
                continue
            here, there = _pair(light.shape, dy, dx)
            apart = ((light[here] - light[there]) ** 2).mean(-1)
            level = (noise[here] + noise[there]) / 2
            apart = np.maximum(_blur(apart, PATCH) / level - 2.0, 0) / (.5 * strength)
            apart += ((guides[here] - guides[there]) ** 2).sum(-1)
            like = np.exp(-apart)
            total[here] += like[..., None] * light[there]
            total[there] += like[..., None] * light[here]
            weight[here] += like
            weight[there] += like
    return np.expm1(total / weight[..., None]) / 4 * paint


def _pair(shape, dy, dx):
    """The part of the picture that has a neighbour at that distance, and those neighbours."""
    tall, wide = shape[:2]
    left, right = max(0, -dx), wide - max(0, dx)
    return (slice(0, tall - dy), slice(left, right)), (slice(dy, tall), slice(left + dx, right + dx))


def _blur(image, reach):
    """The mean over a square, by running sums."""
    for axis in (0, 1):
        edge = [(0, 0)] * image.ndim
        edge[axis] = (reach + 1, reach)
        sums = np.cumsum(np.pad(image, edge, 'edge'), axis, dtype=np.float32)
        ahead, behind = [slice(None)] * image.ndim, [slice(None)] * image.ndim
        ahead[axis], behind[axis] = slice(2 * reach + 1, None), slice(0, -2 * reach - 1)
        image = (sums[tuple(ahead)] - sums[tuple(behind)]) / (2 * reach + 1)
    return image
