"""How a parcel is packed for its journey: outer packaging, and what protects it. draw.py takes the pictures."""
import math

import numpy as np

from carton import board, ink, paper, tape
from looks import grain, material, wood
from shapes import box, group, lathe, make_mesh, place, pose, surface, sweep
from studio import BUTTER, CLAY, GREY, SAGE, SAND, WARM, shoot
from things import black, film, foam, green, kraft, label, mug, open_box, red, white, yellow

pine = wood('pine', (.70, .47, .25), (.52, .31, .14), .35, .65)
foil = grain(material('foil', (.70, .72, .75), .4, metal=1), .25, .1)


def parcel(size=(3.2, 2.3, 2.0), at=(0, 0, 0), turn=0, look=board, taped=True, labelled=True):
    """A closed carton that stands on its place."""
    x, y, z = size
    parts = [box('carton', size, (0, 0, z / 2), look, .035), box('seam', (x * .985, .02, .012), (0, 0, z), ink, .004)]
    if taped:
        parts += [box('tape', (x * 1.004, .36, .014), (0, 0, z + .006), tape, .005)]
        parts += [box('tape', (.014, .36, z * .3), (side * (x / 2 + .006), 0, z * .85), tape, .005) for side in (-1, 1)]
    if labelled:
        parts.append(label((x * .2, -y / 2 - .001, z * .55), (90, 0, 0), x * .17, paper))
    return group(*parts, at=at, turn=(0, 0, turn))


def cross_section(cores, at, turn):
    """A piece of the box's wall, cut open: flat liners with waves of card between them."""
    step, wide, high = .34, 2.5, 1.15
    parts = []
    for layer in range(cores + 1):
        parts.append(box('liner', (wide, .045, high), (0, layer * step, high / 2), board, .008))
        if layer < cores:
            wave = [(x, layer * step + step / 2 + (step / 2 - .035) * math.sin(x * (9.5 + layer % 2 * 3.5)), 0) for x in np.linspace(-wide / 2, wide / 2, 120)]
            parts.append(sweep('core', [(x, y, high / 2) for x, y, _ in wave], [(-.018, -high / 2), (.018, -high / 2), (.018, high / 2), (-.018, high / 2)], kraft, up=(0, 0, 1)))
    return group(*parts, at=at, turn=(0, 0, turn))


def corrugated(cores, ground):
    parcel((3.0, 2.2, 2.1), (-.55, .6, 0), 14)
    cross_section(cores, (1.2, -1.75, 0), -14)
    shoot(turn=4, tilt=34, fill=.84, ground=ground)


def soft_mailer():
    rise = lambda t, edge: np.clip(t / edge, 0, 1) ** .55
    bag = lambda u, v: ((u - .5) * 3.5, (v - .5) * 2.6, .03 + .42 * rise(.5 - np.abs(u - .5), .22) * rise(.5 - np.abs(v - .5), .22) * (1 + .07 * np.sin(u * 15 + v * 7) + .05 * np.sin(v * 21 - u * 8)))
    surface('bag', bag, 150, 110, material('plastic', (.30, .33, .37), .32, coat=.25), thick=.02)
    box('seal', (3.5, .26, .03), (0, 1.36, .05), material('strip', (.18, .2, .23), .3), .01)
    label((.1, -.15, .5), (2, 0, 4), .72)
    shoot(turn=-16, tilt=42, fill=.84, ground=SAND)


def bubbles(size, look, gap=.3, radius=.14):
    """A cushion of air bubbles over the four sides and the top of a box."""
    x, y, z = size
    places = []
    for a in np.arange(-x / 2 + gap / 2, x / 2, gap):
        places += [((a, side * y / 2, c), (0, side, 0)) for c in np.arange(gap / 2, z, gap) for side in (-1, 1)] + [((a, b, z), (0, 0, 1)) for b in np.arange(-y / 2 + gap / 2, y / 2, gap)]
    for b in np.arange(-y / 2 + gap / 2, y / 2, gap):
        places += [((side * x / 2, b, c), (side, 0, 0)) for c in np.arange(gap / 2, z, gap) for side in (-1, 1)]
    rings, turns = 5, 12
    points, faces = [], []
    for at, out in places:
        out = np.array(out, float)
        first = np.roll(out, 1)
        second = np.cross(out, first)
        start = len(points)
        for ring in range(rings):
            angle = math.pi / 2 * ring / (rings - 1)
            for turn in range(turns):
                around = 2 * math.pi * turn / turns
                points.append(np.array(at) + radius * (math.cos(angle) * (math.cos(around) * first + math.sin(around) * second) + .62 * math.sin(angle) * out))
                if ring:
                    here, before = start + ring * turns, start + (ring - 1) * turns
                    faces.append((before + turn, before + (turn + 1) % turns, here + (turn + 1) % turns, here + turn))
    faces = np.array(faces)
    return place('bubbles', make_mesh('bubbles', np.array(points), faces, np.zeros((*faces.shape, 2))), look)


def bubble_wrap():
    plastic = material('bubble', (.80, .88, .93), .12, coat=1)
    plastic.node_tree.nodes['Principled BSDF'].inputs['Alpha'].default_value = .2
    inside = parcel((2.5, 1.7, 1.5), labelled=False)
    wrap = group(box('film', (2.66, 1.86, 1.62), (0, 0, .81), film, .1), bubbles((2.68, 1.88, 1.64), plastic))
    group(inside, wrap, turn=(0, 0, 20), at=(-.9, .2, 0))
    roll = [((.3 + .05 * i / 12) * math.cos(i * math.pi / 12), (.3 + .05 * i / 12) * math.sin(i * math.pi / 12)) for i in range(24 * 6)]
    coil = sweep('roll', [(x, 0, z + .9) for x, z in roll], [(-.95, -.02), (.95, -.02), (.95, .02), (-.95, .02)], plastic, up=lambda t: (-math.cos(t * 12 * math.pi), 0, -math.sin(t * 12 * math.pi)))
    pose(coil, (1.75, -.2, 0), (0, 0, 35))
    shoot(turn=6, tilt=26, fill=.84, ground=CLAY)


def moisture_bag():
    rise = lambda t, edge: np.clip(t / edge, 0, 1) ** .6
    bag = lambda u, v: ((u - .5) * 3.0, (v - .5) * 3.4, .03 + .5 * rise(.5 - np.abs(u - .5), .2) * rise(.46 - np.abs(v - .5), .2) * (1 + .09 * np.sin(u * 17 + v * 9) + .07 * np.sin(v * 23 - u * 10)))
    surface('bag', bag, 150, 150, foil, thick=.02)
    box('zip', (3.0, .1, .06), (0, 1.42, .06), material('zip', (.05, .2, .5), .35), .02)
    label((0, -.2, .58), (0, 0, 0), .62)
    for x, y, turn in ((2.2, -.9, 12), (2.5, .1, -18)):
        group(box('pack', (.95, .7, .16), (0, 0, .1), white, .07), box('stripe', (.96, .2, .165), (0, 0, .1), material('blue', (.04, .18, .5), .5), .02), at=(x, y, 0), turn=(0, 0, turn))
    shoot(turn=-10, tilt=46, fill=.86, ground=GREY)


def stretch_film():
    size = (2.7, 2.0, 2.1)
    wrapped = [parcel(size)]
    for i in range(7):
        wrapped.append(box('film', (size[0] + .06 + .012 * i, size[1] + .06 + .012 * i, .62), (0, 0, .33 + i * .245), film, .05, (0, 2.2 * (-1) ** i, 0)))
    group(*wrapped, at=(-.7, .3, 0), turn=(0, 0, 18))
    core = lathe('core', [(.2, 0), (.27, 0), (.27, 2.1), (.2, 2.1), (.2, 0)], kraft, round=.01)
    roll = lathe('roll', [(.27, .18), (.55, .18), (.55, 1.92), (.27, 1.92)], material('wound', (.70, .80, .86), .12, coat=1), round=.02)
    group(core, roll, at=(1.75, -.5, 0))
    shoot(turn=4, tilt=22, fill=.84, ground=SAGE)


def reinforcement():
    size = x, y, z = (3.0, 2.2, 1.9)
    strong = material('strong tape', (.86, .62, .10), .3, coat=.4)
    parts = [parcel(size, taped=False)]
    parts += [box('tape', (x + .05, .34, z + .05), (0, 0, z / 2), strong, .03), box('tape', (.34, y + .03, z + .03), (-x * .28, 0, z / 2), strong, .03), box('tape', (.34, y + .03, z + .03), (x * .28 + .52, 0, z / 2), strong, .03)]
    group(*parts, at=(-.6, .2, 0), turn=(0, 0, 20))
    roll = group(lathe('roll', [(.46, 0), (.78, 0), (.78, .42), (.46, .42), (.46, 0)], strong, round=.01), lathe('core', [(.4, -.01), (.47, -.01), (.47, .43), (.4, .43), (.4, -.01)], kraft), at=(1.9, -.9, 0))
    shoot(turn=2, tilt=28, fill=.84, ground=SAND)


def corner_protection():
    size = x, y, z = (3.2, 2.3, 2.0)
    plastic = material('corner', (.035, .04, .05), .35)
    parts = [parcel(size)]
    arm, thick = .62, .07
    for sx in (-1, 1):
        for sy in (-1, 1):
            for up in (0, 1):
                cx, cy, cz = sx * x / 2, sy * y / 2, z * up
                inward = -1 if up else 1
                parts += [box('corner', (arm, arm, thick), (cx - sx * (arm / 2 - thick), cy - sy * (arm / 2 - thick), cz - inward * .02), plastic, .02),
                          box('corner', (thick, arm, arm), (cx + sx * .02, cy - sy * (arm / 2 - thick), cz + inward * (arm / 2 - thick)), plastic, .02),
                          box('corner', (arm, thick, arm), (cx - sx * (arm / 2 - thick), cy + sy * .02, cz + inward * (arm / 2 - thick)), plastic, .02)]
    group(*parts, at=(0, 0, .08), turn=(0, 0, 24))
    shoot(turn=0, tilt=26, fill=.8, ground=BUTTER)


def edge_reinforcement():
    size = x, y, z = (3.2, 2.3, 2.0)
    strip = material('edge', (.80, .78, .72), .6)
    parts, wide, thick = [parcel(size)], .4, .06
    for sx in (-1, 1):
        for sy in (-1, 1):
            parts += [box('edge', (wide, thick, z), (sx * (x / 2 - wide / 2 + thick), sy * (y / 2 + .025), z / 2), strip, .015), box('edge', (thick, wide, z), (sx * (x / 2 + .025), sy * (y / 2 - wide / 2 + thick), z / 2), strip, .015)]
    for sy in (-1, 1):
        parts += [box('edge', (x * .72, wide, thick), (0, sy * (y / 2 - wide / 2 + thick), z + .025), strip, .015), box('edge', (x * .72, thick, wide), (0, sy * (y / 2 + .025), z - wide / 2 + thick), strip, .015)]
    for sx in (-1, 1):
        parts += [box('edge', (wide, y * .6, thick), (sx * (x / 2 - wide / 2 + thick), 0, z + .025), strip, .015), box('edge', (thick, y * .6, wide), (sx * (x / 2 + .025), 0, z - wide / 2 + thick), strip, .015)]
    for at in (-.75, .75):
        parts.append(box('strap', (.13, y + .14, z + .12), (at, 0, z / 2 + .01), black, .03))
    group(*parts, turn=(0, 0, 24))
    shoot(turn=0, tilt=26, fill=.8, ground=SAGE)


def foam_filling():
    open_box((0, 0, 0), (3.6, 2.7, 1.6), (155, 150, 152, 155))
    parcel((1.6, 1.1, 1.1), (0, 0, .28), 0, green, labelled=False)
    for x, y, wide, deep in ((-1.3, 0, .78, 2.4), (1.3, 0, .78, 2.4), (0, .95, 1.75, .62), (0, -.95, 1.75, .62)):
        box('foam', (wide, deep, 1.38), (x, y, .74), foam, .07)
    shoot(turn=16, tilt=44, fill=.86, ground=CLAY)


def corrugated_dividers():
    size = x, y, z = (3.6, 2.7, 1.5)
    open_box((0, 0, 0), size, (160, 155, 155, 160))
    for at in (-x / 6, x / 6):
        box('wall', (.06, y * .97, z * .82), (at, 0, z * .44), kraft, .008)
    box('wall', (x * .97, .06, z * .82), (0, 0, z * .44), kraft, .008)
    for i, look in enumerate((green, white, red, yellow, green, white)):
        mug(((i % 3 - 1) * x / 3, (i // 3 - .5) * y / 2, .08), look)
    shoot(turn=14, tilt=46, fill=.86, ground=GREY)


def honeycomb_dividers():
    size = x, y, z = (3.6, 2.7, 1.4)
    open_box((0, 0, 0), size, (160, 155, 155, 160))
    radius = .25
    for row in range(9):
        for column in range(8):
            cx, cy = -x / 2 + .3 + column * radius * 1.74 + (row % 2) * radius * .87, -y / 2 + .3 + row * radius * 1.5
            if abs(cx) > x / 2 - .22 or abs(cy) > y / 2 - .2 or (abs(cx) < .72 and abs(cy) < .66):
                continue
            cell = [(cx + radius * math.cos(math.radians(60 * i + 30)), cy + radius * math.sin(math.radians(60 * i + 30)), z * .43) for i in range(6)]
            sweep('cell', cell, [(-.014, -.5), (.014, -.5), (.014, .5), (-.014, .5)], kraft, up=(0, 0, 1), closed=True)
    mug((-.05, 0, .08), red)
    shoot(turn=14, tilt=48, fill=.86, ground=BUTTER)


def box_in_box():
    open_box((0, 0, 0), (3.8, 2.9, 1.9), (155, 150, 152, 155))
    parcel((2.3, 1.6, 1.6), (0, 0, .3), 0, white, labelled=False)
    rng = np.random.default_rng(4)
    for _ in range(190):
        px, py = rng.uniform(-1.8, 1.8), rng.uniform(-1.35, 1.35)
        if abs(px) > 1.25 or abs(py) > .88:
            box('chip', (.3, .2, .16), (px, py, rng.uniform(1.0, 1.5)), foam, .07, tuple(rng.uniform(0, 180, 3)), 3)
    shoot(turn=16, tilt=42, fill=.86, ground=SAGE)


def planks(size, gap=0.0, count=5):
    x, y, z = size
    high = (z - gap * (count - 1)) / count
    parts = []
    for i in range(count):
        up = high / 2 + i * (high + gap)
        parts += [box('plank', (x, .1, high * .97), (0, side * y / 2, up), pine, .02) for side in (-1, 1)]
        parts += [box('plank', (.1, y, high * .97), (side * x / 2, 0, up), pine, .02) for side in (-1, 1)]
    return parts


def beams(size, thick=.2):
    x, y, z = size
    parts = [box('beam', (thick, thick, z + thick), (sx * x / 2, sy * y / 2, z / 2), pine, .02) for sx in (-1, 1) for sy in (-1, 1)]
    for up in (0, z):
        parts += [box('beam', (x + thick, thick, thick), (0, side * y / 2, up), pine, .02) for side in (-1, 1)]
        parts += [box('beam', (thick, y + thick, thick), (side * x / 2, 0, up), pine, .02) for side in (-1, 1)]
    return parts


def wooden_frame():
    size = (3.3, 2.4, 2.2)
    group(parcel((2.9, 2.0, 1.9), (0, 0, .12)), *beams(size), at=(0, 0, .1), turn=(0, 0, 24))
    shoot(turn=0, tilt=22, fill=.8, ground=WARM)


def wooden_crate():
    size = x, y, z = (3.3, 2.4, 2.1)
    lid = [box('plank', (x / 6 * .97, y + .2, .1), (-x / 2 + x / 12 + i * x / 6, 0, z + .05), pine, .02) for i in range(6)]
    rim = [box('beam', (.3, .08, z), (sx * (x / 2 - .15), -y / 2 - .08, z / 2), pine, .015) for sx in (-1, 1)]
    rim += [box('beam', (.08, .3, z), (x / 2 + .08, sy * (y / 2 - .15), z / 2), pine, .015) for sy in (-1, 1)]
    nails = [pose(lathe('nail', [(0, 0), (.035, 0), (.02, .02), (0, .025)], black, 12), (sx * (x / 2 - .15), -y / 2 - .12, up), (90, 0, 0)) for sx in (-1, 1) for up in (.2, .62, 1.05, 1.48, 1.9)]
    group(*planks(size), *lid, *rim, *nails, label((0, -y / 2 - .05, 1.05), (90, 0, 0), .5), turn=(0, 0, 24))
    shoot(turn=0, tilt=22, fill=.8, ground=GREY)


def pallet():
    x, y = 3.9, 2.9
    parts = [box('board', (x, y / 9, .1), (0, -y / 2 + y / 14 + i * y / 7, .5), pine, .015) for i in range(7)]
    parts += [box('block', (.42, .42, .34), (sx * (x / 2 - .22), sy * (y / 2 - .22), .28), pine, .02) for sx in (-1, 0, 1) for sy in (-1, 0, 1)]
    parts += [box('runner', (x, .42, .1), (0, sy * (y / 2 - .22), .05), pine, .015) for sy in (-1, 0, 1)]
    goods = [parcel((1.8, 1.3, 1.25), (sx * .92, sy * .67, .56), 0, labelled=sy < 0) for sx in (-1, 1) for sy in (-1, 1)]
    goods += [parcel((1.8, 1.3, 1.0), (-.9, 0, 1.83), 4)]
    group(*parts, *goods, turn=(0, 0, 24))
    shoot(turn=0, tilt=20, fill=.84, ground=CLAY)


SCENES = {
    'soft-mailer': soft_mailer, 'corrugated-5': lambda: corrugated(2, WARM), 'corrugated-7': lambda: corrugated(3, GREY), 'bubble-wrap': bubble_wrap,
    'moisture-bag': moisture_bag, 'stretch-film': stretch_film, 'parcel-reinforcement': reinforcement, 'corner-protection': corner_protection,
    'epe-foam-filling': foam_filling, 'edge-reinforcement': edge_reinforcement, 'parcel-corrugated-dividers': corrugated_dividers,
    'parcel-honeycomb-dividers': honeycomb_dividers, 'parcel-box-in-box': box_in_box, 'parcel-wooden-frame': wooden_frame,
    'parcel-wooden-crate': wooden_crate, 'parcel-pallet': pallet,
}
