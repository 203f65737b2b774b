"""The box in which sellers send things to the warehouse, with a dent in one corner if it must be."""
import bmesh
import bpy
from mathutils import Vector, noise

from looks import grain, material
from shapes import box, place

WIDE, DEEP, TALL = 3.6, 2.6, 2.2

board = grain(material('board', (.50, .32, .17), .85), .05, .12)
tape = material('tape', (.74, .60, .38), .3, coat=.4)
paper = material('paper', (.86, .86, .84), .7)
ink = material('ink', (.04, .04, .05), .6)


def carton(dent=0.0):
    """dent is how far the corner that faces the camera was pushed in."""
    body = bmesh.new()
    bmesh.ops.create_cube(body, size=1)
    bmesh.ops.scale(body, vec=(WIDE, DEEP, TALL), verts=body.verts)
    bmesh.ops.subdivide_edges(body, edges=body.edges, cuts=40, use_grid_fill=True)
    corner = Vector((WIDE / 2, -DEEP / 2, TALL / 2))
    for point in body.verts:
        near = max(0, 1.1 - (point.co - corner).length)
        crease = 1 + .5 * noise.noise(point.co * 5)
        point.co -= Vector((.7, -.55, .8)) * near * near * dent * crease
    mesh = bpy.data.meshes.new('carton')
    body.to_mesh(mesh)
    place('carton', mesh, board, smooth=False).location = (0, 0, TALL / 2)

    box('seam', (WIDE * .985, .02, .012), (0, 0, TALL), ink, .004)
    box('tape', (WIDE * .82, .42, .014), (-WIDE * .09, 0, TALL + .008), tape, .005)
    box('tape', (.014, .42, .6), (-WIDE / 2 - .006, 0, TALL - .3), tape, .005)
    box('label', (1.25, .012, .85), (-.75, -DEEP / 2 - .006, TALL * .55), paper, .004)
    for line, length in enumerate((.95, .7, .82, .5)):
        box('line', (length, .01, .045), (-.75 - (.95 - length) / 2, -DEEP / 2 - .014, TALL * .55 + .08 - line * .12), ink, .002)
    for bar in range(16):
        box('bar', (.012 + .016 * (bar * 7 % 3), .01, .16), (-1.2 + bar * .058, -DEEP / 2 - .014, TALL * .55 + .28), ink, .002)
