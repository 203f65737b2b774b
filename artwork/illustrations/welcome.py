"""The sign-in pictures, which stand on the brand's yellow: blender -b --python welcome.py -- launch|invitation|coin out.png [width] [samples]

launch: a parcel on its way over the globe from a shop in China to a home abroad. invitation: the mascot brings a friend.
"""
import math
import os
import sys

sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), '../mascot'))
from toolkit import (ball, bolt, camera, clean, daylight, empty, film, flat, pillow, rgb, rounded, shade, shoot, slab, smooth,
                     toy, tube)

clean()
from mascot import Mascot
from props import cloud, coin, disc, parcel

kind, out, *rest = sys.argv[sys.argv.index('--') + 1:]
width, samples = (int(rest[i]) if len(rest) > i else usual for i, usual in enumerate((267, 24)))


def globe(radius, at):
    earth = toy('earth', '#3C8FE0', .45, .3)
    nodes, links = earth.node_tree.nodes, earth.node_tree.links
    noise, ramp, where = nodes.new('ShaderNodeTexNoise'), nodes.new('ShaderNodeValToRGB'), nodes.new('ShaderNodeTexCoord')
    noise.inputs['Scale'].default_value, noise.inputs['Detail'].default_value = .95 / radius * 1.2, 2
    ramp.color_ramp.elements[0].position, ramp.color_ramp.elements[0].color = .515, (*rgb('#4AA3EC'), 1)
    ramp.color_ramp.elements[1].position, ramp.color_ramp.elements[1].color = .53, (*rgb('#7FDDA8'), 1)
    links.new(where.outputs['Object'], noise.inputs[0])
    links.new(noise.outputs[0], ramp.inputs[0])
    links.new(ramp.outputs[0], nodes['Principled BSDF'].inputs['Base Color'])
    thing = ball('globe', (radius,) * 3, earth, at)
    thing.rotation_euler = (2.3, .9, .4)
    return thing


def on_globe(angle, radius, at=(0, 0, 0), front=.0):
    """A place on the globe's upper edge, standing upright there; the angle runs clockwise from the top."""
    spot = empty('spot', at=(at[0] + radius * math.sin(angle), at[1] + front, at[2] + radius * math.cos(angle)))
    spot.rotation_euler = (0, angle, 0)
    return spot


def pagoda(parent):
    wall, roof, gold = toy('wall', '#FFF6E4', .6, .1), toy('roof', '#E8452C', .45, .3), toy('gold', 'accent', .35, .4)
    for i, (half, z) in enumerate(((.34, 0), (.26, .46), (.18, .86))):
        pillow('floor', (half, half * .9, .19), wall, (0, 0, z + .16), parent, power=8, cuts=14)
        pillow('eaves', (half * 1.55, half * 1.4, .055), roof, (0, 0, z + .37), parent, power=5, cuts=20)
        pillow('roof', (half * 1.12, half * 1.0, .10), roof, (0, 0, z + .42), parent, power=3.2, taper=.3, cuts=16)
        for side in (-1, 1):
            ball('tip', (.05, .05, .05), gold, (side * half * 1.5, -half * .9, z + .42), parent)
    pillow('door', (.10, .03, .14), toy('door', '#8C2F1F', .6, .1), (0, -.31, .13), parent, power=4, cuts=10)
    ball('top', (.06, .06, .12), gold, (0, 0, 1.42), parent)


def house(parent):
    wall, roof = toy('wall', '#FFF6E4', .6, .1), toy('roof', '#4F6FE0', .45, .3)
    pillow('room', (.40, .34, .30), wall, (0, 0, .28), parent, power=9, cuts=16)
    slab('gable', rounded([(-.56, .50), (.56, .50), (0, 1.02)], .07), .86, roof, parent=parent, edge=.04)
    pillow('chimney', (.07, .07, .18), wall, (.27, .05, .92), parent, power=6, cuts=8)
    pillow('door', (.09, .03, .16), toy('door', 'orange', .5, .2), (-.15, -.34, .16), parent, power=4, cuts=10)
    pillow('window', (.09, .03, .09), toy('window', '#FFD84D', .3, .3, glow=.5), (.16, -.34, .32), parent, power=5, cuts=10)


def launch():
    globe(1.42, (0, 0, 0))
    disc(2.05, .05, flat('moon', '#FFF0C2'), (0, 2.2, .75))
    for build, side in ((pagoda, -1), (house, 1)):
        spot = on_globe(side * .86, 1.37, front=-.25)
        spot.scale = (.82,) * 3
        build(spot)
    hero = Mascot()
    hero.root.scale, hero.root.location = (.86,) * 3, (0, -.30, 1.34)
    hero.pose(lean=(0, .06, .05), left=(-.50, -1.00, .60), right=(1.12, -.20, 1.56), bends=((-1.05, -.55, .55), (1.20, -.1, .90)),
              feet=((-.30, -.12, .0), (.33, .22, .10)), tips=(0, .3), look=(.2, .2), tuft=.15)
    gift = parcel((.25, .20, .19), toy('gift', '#E2A768', .7, 0), toy('ribbon', 'orange', .5, .1), hero.root, (-.46, -1.10, .34))
    gift.rotation_euler = (0, -.08, .1)
    route = toy('route', 'orange', .5, 0, glow=.3)
    for i in range(0, 30, 2):
        points = []
        for k in range(6):
            turn = -1.16 + 2.32 * (i + k / 5) / 29
            points.append((2.28 * math.sin(turn), 1.6, 1.02 + 2.30 * math.cos(turn)))
        tube('dash', points, .028, route)
    for x, y, z, size in ((-1.62, -.6, -.72, .62), (1.60, -.7, -.90, .70), (1.86, .8, 2.62, .42), (-1.86, .8, 2.30, .36)):
        cloud(at=(x, y, z), size=size)
    daylight()
    camera((0, 0, .98), 5.1, pitch=6)
    return 291 / 267


def invitation():
    disc(2.12, .05, flat('moon', '#FFE380'), (0, 2.4, 1.60))
    disc(1.72, .05, flat('sun', '#FFF3CF'), (0, 2.3, 1.60))
    hero, friend = Mascot((-1.02, 0, 0)), Mascot((1.10, .1, 0), '#FFF4E2', '#FFE9CC', '#3F8FE8')
    friend.root.scale = (.86,) * 3
    hero.pose(turn=.16, lean=(0, .05, .10), left=(-1.06, -.20, 1.62), right=(.80, -.92, .56), bends=((-1.15, -.1, .95), (1.05, -.45, .50)), look=(.6, .1), tuft=-.1)
    friend.pose(turn=-.2, lean=(0, -.06, -.10), left=(-.92, -.92, .60), right=(1.08, -.25, 1.70), bends=((-1.08, -.45, .52), (1.18, -.1, .95)), look=(-.6, .1), tuft=.12, lift=.0)
    letter = empty('letter', at=(.05, -1.15, .62))
    letter.scale = (.86,) * 3
    letter.rotation_euler = (0, -.10, 0)
    paper, fold = toy('paper', '#FFFFFF', .6, .1), toy('fold', '#FFE3A6', .6, .1)
    slab('envelope', rounded([(-.40, -.27), (.40, -.27), (.40, .27), (-.40, .27)], .06), .06, paper, parent=letter, edge=.02)
    slab('lid', rounded([(-.385, .26), (.385, .26), (0, -.06)], .05), .03, fold, (0, -.04, 0), letter, edge=.01)
    disc(.105, .05, toy('seal', 'orange', .4, .3), (0, -.07, -.01), letter, edge=.015)
    slab('bolt', bolt(.062, .12), .02, paper, (0, -.105, -.01), letter, edge=.004)
    for x, y, z, size, turn in ((-1.95, .6, 2.42, .20, .5), (2.02, .6, 2.35, .17, -.5), (.12, .9, 2.62, .26, .3), (-.62, 1.0, 3.10, .15, -.4), (.90, 1.0, 2.98, .16, .7)):
        coin(size, (x, y, z), turn)
    for i, (x, z) in enumerate(((-1.45, 2.95), (-.25, 2.30), (.50, 3.25), (1.55, 2.80), (-1.05, 2.62), (.62, 2.30))):
        bit = pillow('confetti', (.05, .02, .085), toy('bit', ('orange', '#3F8FE8', '#FF7FA0', '#35C08A')[i % 4], .5, .1), (x, .6, z), power=5, cuts=8)
        bit.rotation_euler = (.3, .7 * i, i)
    for x, wide in ((-1.02, 1.1), (1.10, .98)):
        shade((x, 0, .003), wide, .55, .45, color='#8A4B00')
    daylight()
    camera((0, 0, 1.86), 4.56, pitch=6)
    return 1


def one_coin():
    coin(turn=.42)
    daylight(1.1, ambient=.8)
    camera((.01, 0, 0), 2.16, pitch=4)
    return 1


shape = {'launch': launch, 'invitation': invitation, 'coin': one_coin}[kind]()
film(width, round(width * shape), samples)
smooth(2 if width > 400 else 1)
shoot(out)
