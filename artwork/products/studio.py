"""The photo studio of the catalogue: backdrop, light and camera for products that exist only as code.

A product script builds its object out of shapes.py, looks.py and cloth.py and calls shoot(). The camera finds its
own distance: whatever size a thing is modelled in, it fills the same part of the picture. draw.py runs the scripts.
"""
import math
from types import SimpleNamespace

import bpy
from mathutils import Matrix, Vector

bpy.ops.wm.read_factory_settings(use_empty=True)
scene = bpy.context.scene

# Set by draw.py: where the picture goes and how carefully it is taken.
job = SimpleNamespace(path='/tmp/product.png', size=300, samples=32, cutout=False)

# One family of backdrops, so that a page of products looks like one shop.
WARM, SAND, GREY, BUTTER, SAGE, CLAY = (
    (.83, .80, .75), (.74, .65, .54), (.66, .66, .65), (.86, .76, .52), (.56, .61, .51), (.72, .55, .45))


def shoot(turn=0, tilt=14, fill=.8, ground=WARM, wall=False, lens=80, blur=1.0, power=1.0, key=(-72, 42), shift=(0, 0)):
    """Photographs all that stands in the scene, from turn degrees to the side and tilt degrees above.

    fill is the part of the picture that the subject takes, blur the openness of the lens, key the direction and the
    height of the main light, shift moves the subject in the picture. A thing made with prop() may run out of the frame.
    """
    points = [point for thing in scene.objects if thing.type in ('MESH', 'CURVE', 'FONT') and not thing.get('prop') for point in _corners(thing)]
    middle = sum(points, Vector()) / len(points)
    size = max((point - middle).length for point in points)
    camera, far = _frame(points, middle, size, turn, tilt, fill, lens, shift)
    if not job.cutout:
        _backdrop(points, size, ground, wall, turn)
    _lights(middle, size, turn, power, key)
    camera.data.dof.use_dof = blur > 0 and not job.cutout
    camera.data.dof.focus_distance = far - size * .35
    camera.data.dof.aperture_fstop = .9 / max(blur, .01) / size * (far / 6) ** 2
    _render()


def prop(thing):
    thing['prop'] = True
    return thing


def _corners(thing):
    shape = thing.evaluated_get(bpy.context.evaluated_depsgraph_get())
    mesh = shape.to_mesh()
    step = max(1, len(mesh.vertices) // 400)
    found = [thing.matrix_world @ vertex.co for vertex in list(mesh.vertices)[::step]]
    found += [thing.matrix_world @ Vector(corner) for corner in shape.bound_box] if len(mesh.vertices) < 60 else []
    shape.to_mesh_clear()
    return found


def _frame(points, middle, size, turn, tilt, fill, lens, shift):
    camera = bpy.data.objects.new('camera', bpy.data.cameras.new('camera'))
    camera.data.lens, camera.data.clip_end = lens, 1000
    scene.collection.objects.link(camera)
    scene.camera = camera
    facing = Matrix.Rotation(math.radians(turn), 3, 'Z') @ Matrix.Rotation(math.radians(90 - tilt), 3, 'X')
    right, up, back = facing.col
    wide = 36 / lens / 2
    aim, far = middle.copy(), size * 5
    for _ in range(12):
        seen = [((p - aim).dot(right) / (far - (p - aim).dot(back)), (p - aim).dot(up) / (far - (p - aim).dot(back))) for p in points]
        left, top = min(x for x, _ in seen), max(y for _, y in seen)
        rest, low = max(x for x, _ in seen), min(y for _, y in seen)
        aim += right * far * (left + rest) / 2 + up * far * (top + low) / 2
        far *= max(rest - left, top - low) / (2 * wide * fill)
    aim -= (right * shift[0] + up * shift[1]) * far * wide
    camera.matrix_world = Matrix.Translation(aim + back * far) @ facing.to_4x4()
    return camera, far


def _backdrop(points, size, color, wall, turn):
    floor = min(point.z for point in points)
    behind = max(point.y for point in points)
    if wall:
        outline = [(behind, floor - size * 20), (behind, floor + size * 20)]
    else:
        start, bend = behind + size * 1.2, size * 1.6
        outline = [(-size * 12, floor), (start, floor)]
        outline += [(start + bend * math.sin(math.radians(a)), floor + bend - bend * math.cos(math.radians(a))) for a in range(6, 91, 6)]
        outline += [(start + bend, floor + size * 20)]
    corners = [(side * size * 20, depth, up) for side in (-1, 1) for depth, up in outline]
    count, mesh = len(outline), bpy.data.meshes.new('backdrop')
    mesh.from_pydata(corners, [], [(i, i + 1, count + i + 1, count + i) for i in range(count - 1)])
    for face in mesh.polygons:
        face.use_smooth = True
    sheet = bpy.data.objects.new('backdrop', mesh)
    if not wall:
        sheet.rotation_euler.z = math.radians(turn)
    paper = bpy.data.materials.new('paper')
    paper.use_nodes = True
    paper.node_tree.nodes['Principled BSDF'].inputs['Base Color'].default_value = (*color, 1)
    paper.node_tree.nodes['Principled BSDF'].inputs['Roughness'].default_value = .85
    paper.node_tree.nodes['Principled BSDF'].inputs['Specular'].default_value = .2
    mesh.materials.append(paper)
    scene.collection.objects.link(sheet)


def _lights(middle, size, turn, power, key):
    """A large soft window to one side, a weak one opposite, one from behind for the edges, and a bright room."""
    side, height = key
    for at, up, wide, watts in ((side, height, 1.9, 105), (side + 125, 20, 2.4, 9), (side - 130, 35, 1.4, 40)):
        across, above = math.radians(turn + at), math.radians(up)
        way = Vector((math.sin(across) * math.cos(above), -math.cos(across) * math.cos(above), math.sin(above)))
        lamp = bpy.data.lights.new('light', 'AREA')
        lamp.size, lamp.energy = size * wide, watts * power * size * size * 4
        thing = bpy.data.objects.new('light', lamp)
        thing.location = middle + way * size * 4.2
        thing.rotation_euler = way.to_track_quat('Z', 'Y').to_euler()
        scene.collection.objects.link(thing)
    world = bpy.data.worlds.new('room')
    scene.world, world.use_nodes = world, True
    world.node_tree.nodes['Background'].inputs[0].default_value = (1, .985, .96, 1)
    world.node_tree.nodes['Background'].inputs[1].default_value = .17 * power


def _render():
    render, cycles = scene.render, scene.cycles
    render.engine, cycles.device = 'CYCLES', 'CPU'
    cycles.samples, cycles.use_denoising = job.samples, False
    cycles.use_adaptive_sampling, cycles.adaptive_threshold = True, .012
    cycles.max_bounces, cycles.diffuse_bounces, cycles.transparent_max_bounces = 10, 3, 12
    cycles.sample_clamp_indirect, cycles.blur_glossy = 2.5, 1
    cycles.caustics_reflective = cycles.caustics_refractive = False
    scene.view_settings.view_transform, scene.view_settings.look = 'Filmic', 'High Contrast'
    scene.view_settings.exposure = -.5
    render.film_transparent = job.cutout
    render.resolution_x = render.resolution_y = job.size
    render.image_settings.file_format, render.image_settings.color_mode = 'PNG', 'RGBA' if job.cutout else 'RGB'
    render.filepath = job.path
    bpy.ops.render.render(write_still=True)
