"""Sewn things: two layers are cut from one outline, joined along it, filled with air and left to wrinkle.

What belongs on them (pockets, seams, buttons) is laid out flat on the pattern and carried along by the cloth.
"""
import hashlib
import math
import os
import tempfile

import bmesh
import bpy
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree
from mathutils.geometry import delaunay_2d_cdt

from shapes import curve, lathe, place, stitches, surface, sweep
from studio import scene


class Sewn:
    """thing is the finished object; at() finds a place of the pattern on it."""

    def __init__(self, name, outline, look, spacing=.1, open_at=lambda x, y: False, air=1.0, grow=.04, stiff=1.0, frames=40, weight=0.0, floor=None,
                 puff=.05, seed=1, smooth=1):
        flat, triangles, edge = _pattern(outline, spacing, seed)
        inner = _distance(flat, outline)
        lift = puff * np.minimum(inner / (spacing * 4), 1) ** .5
        loose = np.array([not edge[i] or open_at(*flat[i]) for i in range(len(flat))])
        twin = np.where(loose, len(flat) + np.cumsum(loose) - 1, np.arange(len(flat)))
        front = np.column_stack([flat, lift + np.where(loose & edge, puff * .4, 0)])
        back = np.column_stack([flat, -lift - np.where(loose & edge, puff * .4, 0)])[loose]
        mesh = bpy.data.meshes.new(name)
        mesh.from_pydata(np.vstack([front, back]).tolist(), [], triangles.tolist() + twin[triangles[:, ::-1]].tolist())
        marks = mesh.uv_layers.new(name='uv')
        index = np.zeros(len(mesh.loops), int)
        mesh.loops.foreach_get('vertex_index', index)
        marks.data.foreach_set('uv', np.vstack([flat, flat[loose]])[index].ravel())
        self.thing = place(name, mesh, look)
        recipe = (outline, spacing, air, grow, stiff, frames, weight, floor, puff, seed, len(front) + len(back))
        self._remember(recipe, lambda: self._settle(air, grow, stiff, frames, weight, floor))
        self.flat, self.triangles, self.twin = flat, triangles, twin
        self.points, self.normals = self._read('co'), self._read('normal')
        self.tree = BVHTree.FromPolygons([(x, y, 0) for x, y in flat], triangles.tolist())
        if smooth:
            round_off = self.thing.modifiers.new('smooth', 'SUBSURF')
            round_off.levels, round_off.render_levels = 0, smooth

    def _read(self, what):
        values = np.zeros(len(self.thing.data.vertices) * 3)
        self.thing.data.vertices.foreach_get(what, values)
        return values.reshape(-1, 3)

    def _remember(self, recipe, settle):
        """Settling takes a minute, so what came of the same recipe before is taken from the last time."""
        kept = os.path.join(tempfile.gettempdir(), f'sewn-{hashlib.sha1(repr(recipe).encode()).hexdigest()}.npy')
        if os.path.exists(kept):
            self.thing.data.vertices.foreach_set('co', np.load(kept).ravel())
            self.thing.data.update()
        else:
            settle()
            np.save(kept, self._read('co'))

    def _settle(self, air, grow, stiff, frames, weight, floor):
        cloth = self.thing.modifiers.new('cloth', 'CLOTH')
        how = cloth.settings
        how.quality, how.mass, how.air_damping = 6, .15, 2
        how.tension_stiffness = how.compression_stiffness = 25 * stiff
        how.shear_stiffness, how.bending_stiffness = 10 * stiff, .6 * stiff
        how.tension_damping = how.compression_damping = 10
        how.use_pressure, how.uniform_pressure_force = air != 0, air
        how.shrink_min = how.shrink_max = -grow
        how.effector_weights.gravity = weight
        cloth.collision_settings.use_collision = floor is not None
        cloth.collision_settings.distance_min = .01
        ground = None
        if floor is not None:
            bpy.ops.mesh.primitive_plane_add(size=60, location=(0, 0, floor))
            ground = bpy.context.object
            ground.modifiers.new('touch', 'COLLISION')
            ground.collision.cloth_friction = 15
        cloth.point_cache.frame_end = frames
        for frame in range(1, frames + 1):
            scene.frame_set(frame)
        shaped = bpy.data.meshes.new_from_object(self.thing.evaluated_get(bpy.context.evaluated_depsgraph_get()))
        self.thing.modifiers.remove(cloth)
        self.thing.data = shaped
        if ground:
            bpy.data.objects.remove(ground)
        scene.frame_set(1)

    def at(self, x, y, lift=0.0, side=1):
        """Where a place of the pattern is now, lifted off the cloth."""
        hit, _, face, _ = self.tree.ray_cast(Vector((x, y, 1)), Vector((0, 0, -1)))
        if face is None:
            hit, _, face, _ = self.tree.find_nearest(Vector((x, y, 0)))
        corners = self.triangles[face]
        a, b, c = self.flat[corners]
        area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1])
        v = ((hit.x - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (hit.y - a[1])) / area
        w = ((b[0] - a[0]) * (hit.y - a[1]) - (hit.x - a[0]) * (b[1] - a[1])) / area
        if side < 0:
            corners = self.twin[corners]
        share = np.array([1 - v - w, v, w])
        normal = share @ self.normals[corners]
        return share @ self.points[corners] + lift * normal / (np.linalg.norm(normal) + 1e-9)

    def line(self, points, lift=0.0, steps=8, smooth=False, side=1):
        """A line of the pattern, as it lies on the cloth."""
        points = [(*point, 0) for point in points]
        path = curve(points, steps) if smooth else [np.array(a) + (np.array(b) - a) * t for a, b in zip(points, points[1:]) for t in np.arange(steps) / steps] + [np.array(points[-1])]
        return [self.at(x, y, lift, side) for x, y, _ in path]

    def seam(self, points, thread, smooth=False, steps=16, size=.03, side=1, double=0):
        rows = [stitches(self.line(points, size * .25, steps, smooth, side), thread, size, size * .6, size * .2)]
        if double:
            (x0, y0), (x1, y1) = points[0], points[-1]
            away = np.array([y0 - y1, x1 - x0]) / math.hypot(x1 - x0, y1 - y0) * double
            rows.append(stitches(self.line([(x + away[0], y + away[1]) for x, y in points], size * .25, steps, smooth, side), thread, size, size * .6, size * .2))
        return rows

    def patch(self, name, shape, look, lift=.03, fields=(24, 24), scale=(1, 1), side=1, thick=None):
        """A second layer of cloth: shape takes u and v and returns a place on the pattern."""
        u, v = np.meshgrid(np.linspace(0, 1, fields[0] + 1), np.linspace(0, 1, fields[1] + 1), indexing='ij')
        places = np.array([self.at(*shape(a, b), lift, side) for a, b in zip(u.ravel(), v.ravel())]).reshape(*u.shape, 3)
        thing = surface(name, lambda *_: tuple(places[..., axis] for axis in range(3)), *fields, look, scale=scale, thick=thick or lift * 1.4)
        return thing

    def ribbon(self, name, points, width, look, lift=.03, side=1, smooth=False, steps=12, grain=1):
        """A band of cloth of that width, its middle along a line of the pattern."""
        line = np.array(curve([(*point, 0) for point in points], steps) if smooth else
                        [np.array(a) + (np.array(b) - a) * t for a, b in zip(points, points[1:]) for t in np.arange(steps) / steps] + [np.array(points[-1], float)])[:, :2]
        ahead = np.gradient(line, axis=0)
        across = np.column_stack([-ahead[:, 1], ahead[:, 0]]) / (np.linalg.norm(ahead, axis=1, keepdims=True) + 1e-9)
        length = np.linalg.norm(np.diff(line, axis=0), axis=1).sum()

        def shape(u, v):
            spot = u * (len(line) - 1)
            pick = lambda values: np.array([np.interp(spot, np.arange(len(line)), values[:, axis]) for axis in range(2)])
            return pick(line) + pick(across) * (v - .5) * width

        return self.patch(name, shape, look, lift, (len(line) - 1, 4), (length * grain, width * grain), side)

    def open_front(self, inside):
        """Cuts a window into the front layer, so that the inside of the back shows."""
        work = bmesh.new()
        work.from_mesh(self.thing.data)
        work.faces.ensure_lookup_table()
        middles = self.flat[self.triangles].mean(1)
        bmesh.ops.delete(work, geom=[work.faces[i] for i, (x, y) in enumerate(middles) if inside(x, y)], context='FACES')
        work.to_mesh(self.thing.data)
        work.free()

    def button(self, x, y, size, look, thread):
        """Four holes and their thread, flat on the cloth."""
        normal = Vector(self.at(x, y, .1) - self.at(x, y))
        disc = lathe('button', [(0, 0), (size, 0), (size, size * .3), (size * .8, size * .36), (size * .7, size * .22), (0, size * .22)], look, 32, self.at(x, y, .04), size * .06)
        disc.rotation_euler = normal.to_track_quat('Z', 'Y').to_euler()
        stitches([self.at(x - size * .3, y - size * .3, .05 + size * .26), self.at(x + size * .3, y + size * .3, .05 + size * .26)], thread, size * .7, size, size * .08)
        stitches([self.at(x - size * .3, y + size * .3, .05 + size * .26), self.at(x + size * .3, y - size * .3, .05 + size * .26)], thread, size * .7, size, size * .08)

    def cord(self, name, points, profile, look, lift=0.0, smooth=True, steps=10, side=1):
        return sweep(name, self.line(points, lift, steps, smooth, side), profile, look)


def _pattern(outline, spacing, seed):
    """Fills the outline with evenly spread points and joins them to triangles."""
    corners = np.array(outline, float)
    ring = []
    for a, b in zip(corners, np.roll(corners, -1, 0)):
        count = max(1, round(np.linalg.norm(b - a) / spacing))
        ring += [a + (b - a) * i / count for i in range(count)]
    ring = np.array(ring)
    low, high = ring.min(0), ring.max(0)
    rows = np.arange(low[1], high[1], spacing * .866)
    inside = np.array([(x + (i % 2) * spacing / 2, y) for i, y in enumerate(rows) for x in np.arange(low[0], high[0], spacing)])
    inside += np.random.default_rng(seed).normal(0, spacing * .08, inside.shape)
    inside = inside[_within(inside, ring)]
    inside = inside[_distance(inside, ring) > spacing * .55]
    points = [Vector(point) for point in np.vstack([ring, inside])]
    count = len(ring)
    flat, _, faces, sources, _, _ = delaunay_2d_cdt(points, [(i, (i + 1) % count) for i in range(count)], [], 1, 1e-6)
    edge = np.array([any(i < count for i in source) for source in sources])
    flat, faces = np.array([tuple(point) for point in flat]), np.array([tuple(face) for face in faces])
    a, b, c = (flat[faces[:, i]] for i in range(3))
    flip = (b[:, 0] - a[:, 0]) * (c[:, 1] - a[:, 1]) - (c[:, 0] - a[:, 0]) * (b[:, 1] - a[:, 1]) < 0
    faces[flip] = faces[flip][:, ::-1]
    return flat, faces, edge


def _within(points, ring):
    inside = np.zeros(len(points), bool)
    for (x0, y0), (x1, y1) in zip(ring, np.roll(ring, -1, 0)):
        if y0 != y1:
            crossed = (y0 > points[:, 1]) != (y1 > points[:, 1])
            inside ^= crossed & (points[:, 0] < (x1 - x0) * (points[:, 1] - y0) / (y1 - y0) + x0)
    return inside


def _distance(points, outline):
    corners = np.array(outline, float)
    best = np.full(len(points), np.inf)
    for a, b in zip(corners, np.roll(corners, -1, 0)):
        way = b - a
        t = np.clip(((points - a) @ way) / max(way @ way, 1e-12), 0, 1)
        best = np.minimum(best, np.linalg.norm(points - a - t[:, None] * way, axis=1))
    return best


def bowed(outline, amount):
    """Curves the sides outwards, as a pattern does for a thing that is straight once it is full."""
    corners = np.array(outline, float)
    dense = np.vstack([a + (b - a) * np.linspace(0, 1, max(2, int(np.linalg.norm(b - a) / .2)), endpoint=False)[:, None] for a, b in zip(corners, np.roll(corners, -1, 0))])
    wide, tall = np.abs(dense).max(0)
    x, y = dense.T
    return np.column_stack([x + amount * (1 - (y / tall) ** 2) * np.sign(x) * np.abs(x / wide) ** 4, y + amount * (1 - (x / wide) ** 2) * np.sign(y) * np.abs(y / tall) ** 4]).tolist()


def mirror(half):
    """Completes an outline that runs from the middle line around the right side back to the middle line."""
    return list(half) + [(-x, y) for x, y in reversed(half) if x > 1e-6]
