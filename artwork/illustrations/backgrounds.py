"""The stages behind the hero loops: blender -b --python backgrounds.py -- shopping|checking|packing|shipping out.png [width] [samples]

The left half stays calm, since text lies on it; the mascot stands at the right. The edges may be cut on narrow phones.
"""
import math
import os
import random
import sys

sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), '../mascot'))
import bpy
from toolkit import (ball, bolt, camera, clean, daylight, film, flat, keep, lamp, pillow, rgb, rounded, shoot, slab,
                     smooth, toy, tube)

clean()
from props import cloud, parcel

kind, out, *rest = sys.argv[sys.argv.index('--') + 1:]
width, samples = (int(rest[i]) if len(rest) > i else usual for i, usual in enumerate((398, 24)))
rng = random.Random(7)


def sweep(look, back=3.2, size=14):
    """A floor that turns into the wall without an edge."""
    curve = [(-8, 0), (back - 1.2, 0)] + [(back - 1.2 + 1.2 * math.sin(a), 1.2 - 1.2 * math.cos(a)) for a in (i * math.pi / 32 for i in range(1, 17))] + [(back, 12)]
    mesh = bpy.data.meshes.new('sweep')
    points = [(x, y, z) for x in (-size, size) for y, z in curve]
    n = len(curve)
    mesh.from_pydata(points, [], [(i, i + 1, n + i + 1, n + i) for i in range(n - 1)])
    for face in mesh.polygons:
        face.use_smooth = True
    return keep(bpy.data.objects.new('sweep', mesh), look)


def arch(half, high, thick, look, at):
    """A doorway-shaped block."""
    top = [(half * math.cos(a), high - half + half * math.sin(a)) for a in (i * math.pi / 32 for i in range(33))]
    return slab('arch', top + [(-half, 0), (half, 0)], thick, look, at, edge=.04)


def step(radius, high, look, at):
    disc = [(radius * math.cos(a), radius * math.sin(a)) for a in (i * math.pi / 64 for i in range(128))]
    return slab('step', disc, high, look, (at[0], at[1], at[2] + high / 2), edge=.03, standing=False)


def shopping():
    sweep(toy('wall', '#FFE08A', .9, 0))
    arch(1.15, 2.75, .3, toy('arch', '#FFD05A', .8, 0), (1.15, 2.2, 0))
    arch(.85, 2.35, .3, toy('arch', '#FFF0C4', .8, 0), (1.15, 1.98, 0))
    arch(.62, 1.7, .3, toy('arch', '#FFB85C', .8, 0), (2.55, 1.6, 0))
    step(1.5, .12, toy('step', '#FFF3D2', .7, .1), (1.15, .9, 0))
    pillow('block', (.26, .26, .26), toy('block', '#FF8A5C', .6, .1), (2.35, .7, .26), power=7)
    ball('ball', (.17, .17, .17), toy('ball', '#FFFDF8', .5, .2), (-.25, 1.1, .17))
    bag = slab('bag', rounded([(-.3, 0), (.3, 0), (.26, .72), (-.26, .72)], .05), .3, toy('bag', '#FFFDF8', .7, 0), (2.0, 1.3, 0), edge=.02)
    tube('loop', [(2.0 + .12 * math.cos(a), 1.15, .70 + .2 * math.sin(a)) for a in (i * math.pi / 20 for i in range(21))], .018, toy('loop', '#FF8A5C'), None)
    slab('mark', bolt(.17, .12), .02, toy('mark', 'orange'), (2.0, 1.13, .36), edge=.004)
    daylight(1.0, ambient=.62)


def checking():
    sweep(toy('wall', '#4B2F63', .9, 0), back=3.4)
    wood, card, tape = toy('shelf', '#6E4270', .7, .1), [toy('card', c, .8, 0) for c in ('#B97F62', '#A06A63', '#C99060', '#8A5A74')], toy('tape', '#E3BE8C', .7, 0)
    for level in (.12, 1.12, 2.12):
        pillow('board', (3.2, .42, .045), wood, (1.2, 2.5, level), power=9)
        x = -1.55
        while x < 3.6:
            half = rng.uniform(.18, .34)
            if rng.random() < .84:
                parcel((half, .3, rng.uniform(.18, .36)), rng.choice(card), tape, at=(x + half, 2.45, level + .05))
            x += 2 * half + rng.uniform(.05, .16)
    for x in (-1.85, 1.1, 3.9):
        pillow('post', (.05, .42, 1.8), wood, (x, 2.52, 1.6), power=9)
    daylight(.20, ambient=.20, tint='#B49BFF', rim=.2)
    lamp((1.6, -.6, 4.2), (1.1, 1.3, 0), .9, 260, '#FFC27A')


def packing():
    sweep(toy('wall', '#CDEBDD', .9, 0))
    kraft, tape = [toy('card', c, .8, 0) for c in ('#E2B57E', '#D9A768', '#EBC597')], toy('tape', 'cream', .6, 0)
    yellow = toy('yellow', '#FFCF3F', .6, .1)
    for x, y, z, half, look in ((1.95, 1.9, 0, (.58, .45, .40), kraft[0]), (2.05, 1.9, .80, (.42, .40, .30), yellow), (1.95, 1.9, 1.40, (.27, .3, .20), kraft[2]),
                                (.75, 2.1, 0, (.46, .4, .34), kraft[1]), (.68, 2.1, .68, (.30, .3, .22), kraft[2]), (2.95, 1.6, 0, (.36, .4, .32), yellow)):
        parcel(half, look, tape, at=(x, y, z))
    ring = [(.85 * math.cos(a), .85 * math.sin(a)) for a in (i * math.pi / 64 for i in range(128))]
    slab('sun', ring, .06, toy('sun', '#FFF1CB', .9, 0), (1.35, 2.85, 2.05), edge=.02)
    daylight(1.0, ambient=.62)


def shipping():
    sky = flat('sky', '#FFFFFF')
    nodes, links = sky.node_tree.nodes, sky.node_tree.links
    where, ramp, split = nodes.new('ShaderNodeTexCoord'), nodes.new('ShaderNodeValToRGB'), nodes.new('ShaderNodeSeparateXYZ')
    links.new(where.outputs['Window'], split.inputs[0])
    links.new(split.outputs['Y'], ramp.inputs[0])
    links.new(ramp.outputs[0], nodes['Emission'].inputs[0])
    stops = ramp.color_ramp.elements
    stops[0].position, stops[0].color = .02, (*rgb('#D8775F'), 1)
    stops[1].position, stops[1].color = 1, (*rgb('#16204F'), 1)
    for place, color in ((.24, '#93558C'), (.52, '#353C88')):
        stops.new(place).color = (*rgb(color), 1)
    mesh = bpy.data.meshes.new('sky')
    mesh.from_pydata([(-20, 9, -12), (20, 9, -12), (20, 9, 12), (-20, 9, 12)], [], [(0, 1, 2, 3)])
    keep(bpy.data.objects.new('sky', mesh), sky)
    star = flat('star', '#FFF3D2')
    for _ in range(60):
        x, z = rng.uniform(-4, 4.5), rng.uniform(1.2, 3.6)
        size = rng.uniform(.006, .017)
        ball('star', (size,) * 3, star, (x * 1.4, 8, z * 1.4 - .4))
    sea = toy('earth', '#3C63C9', .6, .2)
    nodes, links = sea.node_tree.nodes, sea.node_tree.links
    noise, ramp, where = nodes.new('ShaderNodeTexNoise'), nodes.new('ShaderNodeValToRGB'), nodes.new('ShaderNodeTexCoord')
    noise.inputs['Scale'].default_value, noise.inputs['Detail'].default_value = .62, 3
    ramp.color_ramp.interpolation = 'EASE'
    ramp.color_ramp.elements[0].position, ramp.color_ramp.elements[0].color = .525, (*rgb('#3558B8'), 1)
    ramp.color_ramp.elements[1].position, ramp.color_ramp.elements[1].color = .545, (*rgb('#63C4A0'), 1)
    links.new(where.outputs['Object'], noise.inputs[0])
    links.new(noise.outputs[0], ramp.inputs[0])
    links.new(ramp.outputs[0], nodes['Principled BSDF'].inputs['Base Color'])
    earth = ball('earth', (3.6, 3.6, 3.6), sea, (.9, 4.4, -3.05))
    earth.rotation_euler = (.4, .9, .3)
    route, pin = toy('route', 'accent', .4, 0, glow=.9), toy('pin', 'orange', .4, .2, glow=.4)
    # Dashes from one pin to the other, high over the horizon.
    start, end = -.55, 3.1
    for i in range(0, 30, 2):
        dash = []
        for k in range(6):
            part = (i + k / 5) / 29
            dash.append((start + (end - start) * part, 3.0, .05 + 1.05 * math.sin(math.pi * part) + .42 * (1 - part)))
        tube('dash', dash, .018, route)
    for x, z in ((start, .42), (end, 0)):
        ball('pin', (.09, .09, .09), pin, (x, 3.0, z + .05))
    soft = toy('cloud', '#F5C6C0', .9, 0)
    for x, y, z, size in ((2.9, 5, 2.3, .62), (-2.9, 5, .5, .55), (1.0, 6, 2.9, .4)):
        cloud(at=(x, y, z), size=size, look=soft)
    daylight(.55, ambient=.35, tint='#AFA4FF', rim=1)


{'shopping': shopping, 'checking': checking, 'packing': packing, 'shipping': shipping}[kind]()
camera((-.05, 0, 1.34), 3.1, pitch=7)
film(width, round(width * 720 / 1194), samples, clear=False)
smooth(2 if width > 500 else 1)
shoot(out)
