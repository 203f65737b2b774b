"""The shapes that products are made of. Lengths are whatever the script chooses; texture coordinates follow them."""
import math

import bmesh
import bpy
import numpy as np
from mathutils import Matrix, Vector

from looks import grain, material
from studio import scene


def place(name, mesh, look, smooth=True):
    thing = bpy.data.objects.new(name, mesh)
    scene.collection.objects.link(thing)
    if look:
        mesh.materials.append(look)
    mesh.polygons.foreach_set('use_smooth', [smooth] * len(mesh.polygons))
    return thing


def surface(name, shape, across, along, look, around=False, scale=(1, 1), thick=0):
    """A sheet with across × along fields: shape takes arrays u and v from 0 to 1 and returns x, y, z.

    around joins its first and last column; scale is the sheet's size in texture coordinates.
    """
    columns = across if around else across + 1
    u, v = np.meshgrid(np.arange(columns) / across, np.linspace(0, 1, along + 1), indexing='ij')
    points = np.stack([np.broadcast_to(axis, u.shape) for axis in shape(u, v)], -1).reshape(-1, 3)
    i, j = (axis.ravel() for axis in np.meshgrid(np.arange(across), np.arange(along), indexing='ij'))
    corner = lambda di, dj: (i + di) % columns * (along + 1) + j + dj
    faces = np.stack([corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)], -1)
    marks = np.stack([np.stack([(i + di) / across * scale[0], (j + dj) / along * scale[1]], -1) for di, dj in ((0, 0), (1, 0), (1, 1), (0, 1))], 1)
    thing = place(name, make_mesh(name, points, faces, marks), look)
    if thick:
        thicken(thing, thick)
    return thing


def make_mesh(name, points, faces, marks):
    """From arrays: marks holds the texture coordinates of every corner of every face."""
    mesh = bpy.data.meshes.new(name)
    mesh.vertices.add(len(points))
    mesh.vertices.foreach_set('co', points.ravel())
    mesh.loops.add(faces.size)
    mesh.loops.foreach_set('vertex_index', faces.ravel())
    mesh.polygons.add(len(faces))
    mesh.polygons.foreach_set('loop_start', np.arange(len(faces)) * faces.shape[1])
    mesh.polygons.foreach_set('loop_total', np.full(len(faces), faces.shape[1]))
    mesh.uv_layers.new(name='uv').data.foreach_set('uv', marks.ravel())
    mesh.update(calc_edges=True)
    mesh.validate()
    return mesh


def lathe(name, outline, look, steps=96, at=(0, 0, 0), round=0):
    """A turned shape: outline is [(radius, height), ...] from the bottom up; round softens its corners."""
    if round:
        outline = rounded_line(outline, round)
    radius, height = (np.array(axis, float) for axis in zip(*outline))
    length = np.concatenate([[0], np.cumsum(np.hypot(np.diff(radius), np.diff(height)))])
    spread = lambda v: (v * (len(outline) - 1)).round().astype(int)
    thing = surface(name, lambda u, v: (radius[spread(v)] * np.cos(u * 2 * np.pi), radius[spread(v)] * np.sin(u * 2 * np.pi), height[spread(v)]),
                    steps, len(outline) - 1, look, around=True, scale=(2 * np.pi * radius.max(), length[-1]))
    thing.location = at
    return thing


def rounded_line(points, radius, steps=5):
    """Replaces every inner corner of an open line by a small curve."""
    points = [Vector(point) for point in points]
    out = [points[0]]
    for before, corner, after in zip(points, points[1:], points[2:]):
        a, b = before - corner, after - corner
        cut = min(radius, a.length * .45, b.length * .45)
        start, end = corner + a.normalized() * cut, corner + b.normalized() * cut
        out += [start.lerp(corner, t).lerp(corner.lerp(end, t), t) for t in (i / steps for i in range(steps + 1))]
    return [tuple(point) for point in out + [points[-1]]]


def box(name, size, at, look, round=.06, turn=(0, 0, 0), segments=5):
    """A box with soft edges; size and at are (x, y, z), turn in degrees."""
    bpy.ops.mesh.primitive_cube_add(size=1, location=at, rotation=[math.radians(angle) for angle in turn])
    thing = bpy.context.object
    thing.name, thing.scale = name, size
    bpy.ops.object.transform_apply(location=False, rotation=False, scale=True)
    soften(thing, round, segments)
    thing.data.materials.append(look)
    return thing


def soften(thing, width, segments=4):
    bevel = thing.modifiers.new('edges', 'BEVEL')
    bevel.width, bevel.segments, bevel.limit_method, bevel.angle_limit = width, segments, 'ANGLE', math.radians(40)
    bevel.harden_normals = True
    for face in thing.data.polygons:
        face.use_smooth = True
    thing.data.use_auto_smooth, thing.data.auto_smooth_angle = True, math.radians(40)
    return thing


def thicken(thing, width, offset=-1):
    solid = thing.modifiers.new('thickness', 'SOLIDIFY')
    solid.thickness, solid.offset = width, offset
    return thing


def pill(width, height, radius, steps=8):
    """The outline of a rectangle with round corners, around the origin."""
    radius = min(radius, width / 2, height / 2)
    corners = ((1, 1, 0), (-1, 1, 90), (-1, -1, 180), (1, -1, 270))
    return [(sx * (width / 2 - radius) + radius * math.cos(math.radians(start + 90 * i / steps)),
             sy * (height / 2 - radius) + radius * math.sin(math.radians(start + 90 * i / steps)))
            for sx, sy, start in corners for i in range(steps + 1)]


def ring(radius, steps=48):
    return [(radius * math.cos(2 * math.pi * i / steps), radius * math.sin(2 * math.pi * i / steps)) for i in range(steps)]


def slab(name, outline, thick, look, at=(0, 0, 0), turn=(0, 0, 0), round=.02, holes=(), segments=4):
    """A plate cut out of a flat outline that lies in x and y, thick upwards, with soft edges and optional holes."""
    curve = bpy.data.curves.new(name, 'CURVE')
    curve.dimensions, curve.fill_mode = '2D', 'BOTH'
    for line in (outline, *holes):
        spline = curve.splines.new('POLY')
        spline.points.add(len(line) - 1)
        for point, (x, y) in zip(spline.points, line):
            point.co = (x, y, 0, 1)
        spline.use_cyclic_u = True
    curve.extrude, curve.bevel_depth, curve.bevel_resolution, curve.offset = max(thick / 2 - round, 0), round, segments, -round
    rough = bpy.data.objects.new(name, curve)
    scene.collection.objects.link(rough)
    mesh = bpy.data.meshes.new_from_object(rough.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    bpy.data.objects.remove(rough)
    mesh.materials.clear()
    mesh.transform(Matrix.Translation((0, 0, thick / 2)))
    work = bmesh.new()
    work.from_mesh(mesh)
    bmesh.ops.remove_doubles(work, verts=work.verts, dist=1e-5)
    marks = work.loops.layers.uv.verify()
    for face in work.faces:
        for loop in face.loops:
            loop[marks].uv = loop.vert.co.xy
    work.to_mesh(mesh)
    work.free()
    thing = place(name, mesh, look)
    mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.radians(35)
    return pose(thing, at, turn)


def pose(thing, at=(0, 0, 0), turn=(0, 0, 0), scale=1):
    thing.location, thing.rotation_euler = at, [math.radians(angle) for angle in turn]
    thing.scale = (scale,) * 3 if isinstance(scale, (int, float)) else scale
    return thing


def copy(thing, at=None, turn=None, look=None):
    twin = thing.copy()
    if look:
        twin.data = thing.data.copy()
        twin.data.materials[0] = look
    if at is not None:
        twin.location = at
    if turn is not None:
        twin.rotation_euler = [math.radians(angle) for angle in turn]
    scene.collection.objects.link(twin)
    return twin


def group(*things, at=(0, 0, 0), turn=(0, 0, 0), scale=1):
    """Moves things together, as one."""
    holder = bpy.data.objects.new('group', None)
    scene.collection.objects.link(holder)
    for thing in things:
        if thing.parent is None:
            thing.parent = holder
    pose(holder, at, turn, scale)
    bpy.context.view_layer.update()
    return holder


def curve(points, steps=10, closed=False):
    """A smooth line through the points."""
    points = [np.array(point, float) for point in points]
    if closed:
        points = [points[-1], *points, points[0], points[1]]
    else:
        points = [2 * points[0] - points[1], *points, 2 * points[-1] - points[-2]]
    out = []
    for a, b, c, d in zip(points, points[1:], points[2:], points[3:]):
        for t in np.arange(steps) / steps:
            out.append(.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3))
    return out if closed else [*out, points[-2]]


def sweep(name, path, profile, look, up=None, closed=False, taper=None):
    """Draws a profile [(side, up), ...] along a path. up keeps a strap upright; without it the profile rolls along."""
    path = np.array([tuple(point) for point in path], float)
    ahead = np.roll(path, -1, 0) - np.roll(path, 1, 0) if closed else np.gradient(path, axis=0)
    ahead /= np.maximum(np.linalg.norm(ahead, axis=1, keepdims=True), 1e-9)
    if up is None:
        start = np.eye(3)[np.argmin(np.abs(ahead[0]))]
        tops = []
        for way in ahead:
            start = start - way * start.dot(way)
            start = start / np.linalg.norm(start)
            tops.append(start)
        tops = np.array(tops)
    else:
        tops = np.array([up(i / (len(path) - 1)) for i in range(len(path))] if callable(up) else [up] * len(path), float)
    sides = np.cross(ahead, tops)
    sides /= np.maximum(np.linalg.norm(sides, axis=1, keepdims=True), 1e-9)
    tops = np.cross(sides, ahead)
    scale = np.ones(len(path)) if taper is None else np.array([taper(i / (len(path) - 1)) for i in range(len(path))])
    outline = np.array(profile, float)
    grid = path[:, None] + scale[:, None, None] * (sides[:, None] * outline[None, :, :1] + tops[:, None] * outline[None, :, 1:])
    count, turns = len(path), len(outline)
    length = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(path, axis=0), axis=1))])
    length = np.append(length, length[-1] + np.linalg.norm(path[0] - path[-1]))
    girth = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(np.vstack([outline, outline[:1]]), axis=0), axis=1))])
    i, j = (axis.ravel() for axis in np.meshgrid(np.arange(count if closed else count - 1), np.arange(turns), indexing='ij'))
    corner = lambda di, dj: (i + di) % count * turns + (j + dj) % turns
    faces = np.stack([corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)], -1)
    marks = np.stack([np.stack([girth[j + dj], length[i + di]], -1) for di, dj in ((0, 0), (0, 1), (1, 1), (1, 0))], 1)
    mesh = make_mesh(name, grid.reshape(-1, 3), faces, marks)
    if not closed:
        work = bmesh.new()
        work.from_mesh(mesh)
        work.verts.ensure_lookup_table()
        work.faces.new([work.verts[n] for n in range(turns)][::-1])
        work.faces.new([work.verts[(count - 1) * turns + n] for n in range(turns)])
        work.to_mesh(mesh)
        work.free()
    thing = place(name, mesh, look)
    mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.radians(50)
    return thing


def tube(name, points, radius, look, closed=False, steps=10, sides=16, smooth=True, taper=None):
    path = curve(points, steps, closed) if smooth else points
    return sweep(name, path, ring(radius, sides), look, closed=closed, taper=taper)


def strap(name, points, width, thick, look, up=(0, 0, 1), closed=False, steps=10):
    return sweep(name, curve(points, steps, closed), pill(width, thick, thick * .45, 3), look, up=up, closed=closed)


def text(name, words, size, at, look, turn=(0, 0, 0), thick=0):
    letters = bpy.data.curves.new(name, 'FONT')
    letters.body, letters.size, letters.align_x, letters.align_y, letters.extrude = words, size, 'CENTER', 'CENTER', thick
    letters.resolution_u = 4
    thing = bpy.data.objects.new(name, letters)
    letters.materials.append(look)
    scene.collection.objects.link(thing)
    return pose(thing, at, turn)


def cut(thing, hole):
    """Takes the shape of hole out of thing."""
    knife = thing.modifiers.new('cut', 'BOOLEAN')
    knife.object, knife.operation, knife.solver = hole, 'DIFFERENCE', 'EXACT'
    hole.hide_render = True
    hole['prop'] = True
    return thing


def stitches(points, look, length=.05, gap=.03, width=.012, lift=0):
    """A row of single stitches along a line."""
    path = np.array([tuple(point) for point in points], float)
    steps = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(path, axis=0), axis=1))])
    at = lambda s: np.array([np.interp(s, steps, path[:, axis]) for axis in range(3)]) + (0, 0, lift)
    curve_data = bpy.data.curves.new('thread', 'CURVE')
    curve_data.dimensions, curve_data.bevel_depth, curve_data.bevel_resolution = '3D', width, 2
    for start in np.arange(0, steps[-1] - length, length + gap):
        spline = curve_data.splines.new('POLY')
        spline.points.add(2)
        for point, where in zip(spline.points, (start, start + length / 2, start + length)):
            point.co = (*at(where), 1)
    thing = bpy.data.objects.new('thread', curve_data)
    curve_data.materials.append(look)
    scene.collection.objects.link(thing)
    return thing


def book(at, size, turn, color):
    """A closed book: a cover around a block of pages, its spine to the left."""
    cover, pages = grain(material('cover', color, .6), .02, .2), grain(material('pages', (.82, .78, .7), .8), .02, .8, stretch=(.02, .02, 1))
    x, y, z = size
    return group(box('front', (x, y, z * .1), (0, 0, z * .95), cover, z * .04), box('back', (x, y, z * .1), (0, 0, z * .05), cover, z * .04),
                 box('spine', (z * .12, y, z), (-x / 2, 0, z / 2), cover, z * .05), box('pages', (x * .95, y * .95, z * .84), (-x * .02, 0, z / 2), pages, .005),
                 at=at, turn=(0, 0, turn))


def stone(at, size, seed, look):
    """A pebble: a ball that water has worn unevenly."""
    bpy.ops.mesh.primitive_ico_sphere_add(subdivisions=5, radius=1, location=at)
    thing = bpy.context.object
    thing.scale = size
    random = np.random.default_rng(seed)
    waves = [(random.normal(0, 1.3, 3), random.uniform(0, 6)) for _ in range(7)]
    for vertex in thing.data.vertices:
        vertex.co *= 1 + .045 * sum(math.sin(Vector(way).dot(vertex.co) * 1.6 + start) for way, start in waves)
    thing.data.polygons.foreach_set('use_smooth', [True] * len(thing.data.polygons))
    thing.data.materials.append(look)
    return thing
