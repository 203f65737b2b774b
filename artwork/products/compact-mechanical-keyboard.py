import math

import bmesh
import bpy

from looks import brushed, grain, material
from shapes import box, copy, group, pill, place, slab, soften, text, tube
from studio import GREY, shoot

cream = grain(material('cream', (.78, .74, .66), .5), .03, .08)
stone = grain(material('stone', (.27, .29, .3), .5), .03, .08)
yellow = grain(material('yellow', (.86, .53, .04), .5), .03, .08)
dark, pale = material('dark print', (.06, .06, .06), .6), material('pale print', (.8, .78, .72), .6)

# Widths in keys; the legend decides the colour of the cap.
ROWS = [
    [('esc', 1), *[(each, 1) for each in '1234567890-='], ('back', 2)],
    [('tab', 1.5), *[(each, 1) for each in 'QWERTYUIOP[]'], ('\\', 1.5)],
    [('caps', 1.75), *[(each, 1) for each in "ASDFGHJKL;'"], ('enter', 2.25)],
    [('shift', 2.25), *[(each, 1) for each in 'ZXCVBNM,./'], ('shift', 2.75)],
    [('ctrl', 1.25), ('opt', 1.25), ('cmd', 1.25), ('', 6.25), ('cmd', 1.25), ('opt', 1.25), ('fn', 1.25), ('ctrl', 1.25)],
]


def cap(width):
    mesh, work = bpy.data.meshes.new('cap'), bmesh.new()
    bmesh.ops.create_cube(work, size=1)
    for vertex in work.verts:
        top = vertex.co.z > 0
        vertex.co.x *= width - (.34 if top else .07)
        vertex.co.y = vertex.co.y * (.68 if top else .93) + (.04 if top else 0)
        vertex.co.z *= .52
    work.to_mesh(mesh)
    work.free()
    return soften(place('cap', mesh, None), .07, 4)


parts, moulds = [], {}
for row, keys in enumerate(ROWS):
    x, y = -7.5, 2 - row
    for legend, width in keys:
        look = yellow if legend in ('esc', 'enter') else stone if len(legend) > 1 else cream
        if (width, look.name) not in moulds:
            moulds[width, look.name] = cap(width)
            moulds[width, look.name].data.materials.append(look)
            key = moulds[width, look.name]
        else:
            key = copy(moulds[width, look.name])
        key.location = (x + width / 2, y, .62 - .04 * math.sin(row))
        key.rotation_euler.x = math.radians((6, 2, 0, -3, -5)[row])
        size = .3 if len(legend) == 1 else .19
        mark = text('legend', legend, size, (x + width / 2 + (0 if len(legend) > 1 else -.14), y + (.04 if len(legend) > 1 else .12), .895 - .04 * math.sin(row)), pale if look is stone else dark)
        parts += [key, mark]
        x += width

shell = slab('case', pill(15.7, 5.7, .35), .85, grain(material('case', (.72, .68, .6), .38), .02, .05), at=(0, 0, -.25), round=.14)
well = slab('well', pill(15.15, 5.15, .12), .1, material('well', (.05, .05, .055), .6), at=(0, 0, .53), round=.02)
knobs = [box('foot', (1.4, .5, .5), (side * 6, 2.2, -.35), stone) for side in (-1, 1)]
group(shell, well, *knobs, *parts, at=(0, 0, .62), turn=(5, 0, 0))

cord = material('cord', (.82, .5, .05), .6)
turns = [(-3.5 + .16 * i / 8, 5.2 + .55 * math.cos(i * math.pi / 4), .62 + .5 * math.sin(i * math.pi / 4)) for i in range(8 * 22)]
tube('cable', [(-5, 2.9, .55), (-5.1, 3.8, .3), (-4.6, 4.9, .3), *turns, (.6, 5.3, .2), (2, 5.6, .15), (3.5, 4.6, .15), (5.4, 4.2, .15)], .1, cord, steps=3, sides=8)
tube('plug', [(5.3, 4.22, .15), (6.4, 4.0, .15)], .2, brushed('plug'))
shoot(turn=-33, tilt=44, fill=.92, ground=GREY)
