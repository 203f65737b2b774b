"""blender -b --python services.py -- avatar|wallet|carton|forwarding out.png [width] [samples]: pictures of the account and of parcels.

`avatar` stands for every customer, `wallet` lies below the balances, `carton` takes the place of a missing photo, and
`forwarding` shows the way of a parcel: from our warehouse around the globe.
"""
import math
import os
import sys

sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), '../mascot'))
import bpy
from toolkit import ball, bolt, camera, clean, daylight, empty, film, flat, pillow, rgb, rounded, shade, shoot, slab, smooth, toy, tube

clean()
from mascot import Mascot
from props import cloud, coin, parcel

kind, out, *rest = sys.argv[sys.argv.index('--') + 1:]
width, samples = (int(rest[i]) if len(rest) > i else usual for i, usual in enumerate((300, 32)))


def paper(color, far=3):
    slab('paper', [(-30, -30), (30, -30), (30, 30), (-30, 30)], .02, flat('paper', color), (0, far, 0), edge=0)


def avatar():
    paper('#BFE0F5')
    hero = Mascot()
    hero.pose(lean=(0, .05, .1), look=(.1, .2), tuft=.12)
    daylight()
    camera((0, 0, 1.2), 2.5, pitch=4)
    film(width, width, samples, clear=False)


def wallet():
    paper('#FFE9AE', 4)
    for x, y, z, size, turn in ((-2.3, 0, .5, .8, .5), (-.9, 1.2, -.75, .6, -.4), (.5, .4, .55, .7, .3), (1.7, 0, -.35, .95, -.35), (2.9, 1, .9, .6, .5), (-2.9, 1, -.9, .5, 0)):
        coin(size, (x, y, z), turn)
    for x, z, size, color in ((-1.4, 1.0, .9, '#FFB27A'), (.9, -1.1, 1.0, '#FF9F6B'), (2.9, -1.1, .8, '#FFD34D'), (-3, .3, .7, '#FFF6DC')):
        ball('blot', (size, .1, size * .7), flat('blot', color), (x, 3, z))
    daylight(1, ambient=.9)
    camera((0, 0, 0), 2.9, pitch=0)
    film(width, round(width * 200 / 370), samples, clear=False)


def closed_carton(half, at, turn, looks):
    card, tape, label, ink = looks
    whole = parcel(half, card, tape, at=at)
    whole.rotation_euler = (0, 0, math.radians(turn))
    wide, high = half[0] * .34, half[2] * .3
    spot = (half[0] * .56, -half[1] * 1.005, half[2] * .62)
    slab('label', rounded([(-wide, -high), (wide, -high), (wide, high), (-wide, high)], .02), .012, label, spot, whole, edge=.003)
    for row, part in ((.45, .7), (0, .7), (-.45, .4)):
        left, up = -wide * .7, high * row
        slab('line', [(left, up - .012), (left + 2 * wide * part, up - .012), (left + 2 * wide * part, up + .012), (left, up + .012)], .006, ink,
             (spot[0], spot[1] - .01, spot[2]), whole, edge=0)
    return whole


def card_looks():
    return toy('card', '#DDA765', .7, .05), toy('tape', 'accent', .5, .15), toy('label', 'white', .6, 0), toy('print', '#5B5B60', .6, 0)


def carton():
    closed_carton((.80, .66, .58), (0, 0, 0), -28, card_looks())
    shade((0, 0, .002), 1.35, 1.1, .35, color='#3C4450')
    daylight()
    camera((0, 0, .56), 2.3, pitch=22)
    film(width, width, samples)


def forwarding():
    wall, roof, door, frame = toy('wall', 'white', .6, .1), toy('roof', 'orange', .45, .2), toy('door', '#F3D9A6', .6, .1), toy('frame', '#3A332C', .6, .1)
    globe((.95, 1.5, 1.55), 1.15)
    hall = empty('hall', at=(-.72, .2, 0))
    hall.rotation_euler = (0, 0, math.radians(14))
    slab('body', [(-1.0, 0), (1.0, 0), (1.0, 1.12), (0, 1.56), (-1.0, 1.12)], 1.5, wall, (0, 0, 0), hall, edge=.03)
    for side in (-1, 1):
        plate = pillow('roof', (.66, .86, .065), roof, (side * .56, 0, 1.40), hall, power=8)
        plate.rotation_euler = (0, side * math.atan2(.44, 1.0), 0)
    slab('gate', rounded([(-.66, 0), (.66, 0), (.66, .86), (-.66, .86)], .06), .05, frame, (0, -.76, 0), hall, edge=.01)
    for row in range(4):
        pillow('slat', (.6, .03, .075), door, (0, -.80, .74 - row * .155), hall, power=8)
    slab('mark', bolt(.17, .12), .05, roof, (0, -.78, 1.1), hall, edge=.012)
    closed_carton((.42, .36, .32), (.72, -.95, 0), -18, card_looks())
    closed_carton((.25, .22, .19), (-.05, -1.25, 0), 16, card_looks())
    shade((-.1, -.3, .002), 2.2, 1.5, .38, color='#7A4A00')
    cloud(at=(-1.25, 1.2, 2.45), size=.42)
    daylight()
    camera((.12, 0, 1.2), 3.78, pitch=9)
    film(width, round(width * 5 / 6), samples)


def globe(at, size):
    """The earth with a route from one pin to another."""
    whole = empty('globe', at=at)
    sea = toy('sea', '#5FB4F5', .4, .4)
    nodes, links = sea.node_tree.nodes, sea.node_tree.links
    noise, ramp, where = nodes.new('ShaderNodeTexNoise'), nodes.new('ShaderNodeValToRGB'), nodes.new('ShaderNodeTexCoord')
    noise.inputs['Scale'].default_value, noise.inputs['Detail'].default_value = 1.5, 2
    for stop, place, color in zip(ramp.color_ramp.elements, (.53, .55), ('#4FA3EE', '#5CCB94')):
        stop.position, stop.color = place, (*rgb(color), 1)
    links.new(where.outputs['Object'], noise.inputs[0])
    links.new(noise.outputs[0], ramp.inputs[0])
    links.new(ramp.outputs[0], nodes['Principled BSDF'].inputs['Base Color'])
    earth = ball('earth', (size,) * 3, sea, parent=whole)
    earth.rotation_euler = (.5, .3, 1.1)
    path = []
    for i in range(49):
        turn = math.radians(150 - 130 * i / 48)
        lift = size * (1.03 + .22 * math.sin(math.pi * i / 48))
        path.append((lift * math.cos(turn), -size * .25, lift * math.sin(turn)))
    route, pin = toy('route', 'white', .4, 0, glow=.5), toy('pin', 'orange', .4, .2)
    for i in range(0, 48, 6):
        tube('dash', path[i:i + 4], .028, route, whole)
    for end in (path[0], path[-1]):
        ball('pin', (.085,) * 3, pin, end, whole)


{'avatar': avatar, 'wallet': wallet, 'carton': carton, 'forwarding': forwarding}[kind]()
smooth(1)
shoot(out)
