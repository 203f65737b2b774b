import numpy as np

from looks import fabric, grain, material
from shapes import group, make_mesh, pill, place, surface, tube
from studio import WARM, shoot

cotton = grain(material('cotton', (.42, .5, .45), .95, sheen=.6, shine=.1), .02, .5)
hem = fabric('hem', (.4, .48, .43), 'plain', .05, .6)
LONG, DEEP, STEP = 6.0, 3.8, .088


def loops(name, where, long, deep):
    """Every loop is a short bent thread; where() lays the flat mat into the room."""
    random = np.random.default_rng(7)
    x, y = (axis.ravel() for axis in np.meshgrid(np.arange(-long / 2, long / 2, STEP), np.arange(-deep / 2, deep / 2, STEP)))
    x, y = x + random.normal(0, STEP * .22, x.size), y + random.normal(0, STEP * .22, x.size)
    bend, turn = np.linspace(0, np.pi, 7), np.linspace(0, 2 * np.pi, 6)[:-1]
    way, tall = random.uniform(0, np.pi, x.size), random.uniform(.15, .22, x.size)
    lean_x, lean_y = random.normal(0, .05, (2, x.size))
    thread, wide = .028, .06
    along = wide * np.cos(bend)[:, None] * np.ones(5) + thread * np.cos(bend)[:, None] * np.cos(turn)
    up = np.sin(bend)[:, None] + thread * 5 * np.sin(bend)[:, None] * np.cos(turn)
    side = thread * np.sin(turn) * np.ones((7, 1))
    a, s, h = (part[None] for part in (along, side, up))
    put = lambda values: values[:, None, None]
    px = put(x) + a * np.cos(put(way)) - s * np.sin(put(way)) + put(lean_x) * h
    py = put(y) + a * np.sin(put(way)) + s * np.cos(put(way)) + put(lean_y) * h
    points = np.stack(where(px, py, h * put(tall)), -1).reshape(-1, 3)
    i, j = (axis.ravel() for axis in np.meshgrid(np.arange(6), np.arange(5), indexing='ij'))
    one = np.stack([i * 5 + j, i * 5 + (j + 1) % 5, (i + 1) * 5 + (j + 1) % 5, (i + 1) * 5 + j], -1)
    faces = (one[None] + np.arange(x.size)[:, None, None] * 35).reshape(-1, 4)
    return place(name, make_mesh(name, points, faces, np.zeros((len(faces), 4, 2))), cotton)


def flat(x, y, h):
    return x, y, .1 + h + .05 * np.sin(x * 1.1 + 1) * np.cos(y * .9) + .05


def rolled(x, y, h):
    """Rolled up with the loops outside."""
    turn = (x + LONG / 2) / .55 / (1 + (x + LONG / 2) * .06)
    radius = .32 + .055 * turn + h
    return radius * np.sin(turn), y, .98 + radius * np.cos(turn)


loops('pile', flat, LONG, DEEP)
surface('back', lambda u, v: flat((u - .5) * (LONG + .1), (v - .5) * (DEEP + .1), -.03), 60, 40, hem, scale=(LONG, DEEP), thick=.08)
corners = pill(LONG + .2, DEEP + .2, .2, 5)
edge = [(a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t) for a, b in zip(corners, corners[1:] + corners[:1]) for t in np.linspace(0, 1, 12, endpoint=False)]
tube('hem', [tuple(float(axis) for axis in flat(np.array(x), np.array(y), .02)) for x, y in edge], .09, hem, closed=True, smooth=False)
roll = [loops('roll', rolled, LONG, DEEP * .92), surface('roll back', lambda u, v: rolled((u - .5) * LONG, (v - .5) * DEEP * .95, -.02), 200, 20, hem, scale=(LONG, DEEP), thick=.04)]
group(*roll, at=(-.2, 2.75, -.1), turn=(0, 0, 84), scale=1)
shoot(turn=-24, tilt=32, fill=.92, ground=WARM)
