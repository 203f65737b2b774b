"""The photo studio of the catalogue: backdrop, light and camera for products that exist only as code.

A product script builds its object out of shapes.py, looks.py and cloth.py and calls shoot(). The camera finds its
own distance: whatever size a thing is modelled in, it fills the same part of the picture. draw.py runs the scripts.
"""
import math
import os
import tempfile
from types import SimpleNamespace

import bpy
import numpy as np
from mathutils import Matrix, Vector

from darkroom import clean

bpy.ops.wm.read_factory_settings(use_empty=True)
scene = bpy.context.scene

# Set by draw.py: where the picture goes and how carefully it is taken.
job = SimpleNamespace(path='/tmp/product.png', size=300, samples=32, cutout=False)

# One family of backdrops, so that a page of products looks like one shop.
WARM, SAND, GREY, BUTTER, SAGE, CLAY = (
    (.62, .56, .47), (.56, .44, .31), (.46, .46, .45), (.72, .56, .28), (.37, .42, .33), (.54, .36, .26))


def shoot(turn=0, tilt=14, fill=.8, ground=WARM, wall=False, lens=80, blur=1.0, power=1.0, key=(-72, 42), shift=(0, 0)):
    """Photographs all that stands in the scene, from turn degrees to the side and tilt degrees above.

    fill is the part of the picture that the subject takes, blur the openness of the lens, key the direction and the
    height of the main light, shift moves the subject in the picture. A thing made with prop() may run out of the frame.
    """
    points = [point for thing in scene.objects if thing.type in ('MESH', 'CURVE', 'FONT') and not thing.get('prop') for point in _corners(thing)]
    middle = sum(points, Vector()) / len(points)
    size = max((point - middle).length for point in points)
    camera, far = _frame(points, middle, size, turn, tilt, fill, lens, shift)
    _backdrop(points, size, ground, wall, turn)
    _lights(middle, size, turn, power, key)
    camera.data.dof.use_dof = blur > 0 and not job.cutout
    camera.data.dof.focus_distance = far - size * .35
    camera.data.dof.aperture_fstop = .9 / max(blur, .01) / size * (far / 6) ** 2
    _render()


def shoot_alone(path, size=200, samples=6):
    """Photographs the same scene once more, without its backdrop."""
    job.cutout, job.size, job.samples, job.path = True, size, samples, path
    scene.objects['backdrop'].is_shadow_catcher = True
    scene.camera.data.dof.use_dof = False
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
    sheet.is_shadow_catcher = job.cutout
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
    scene.view_settings.view_transform, scene.view_settings.look = 'Filmic', 'Very High Contrast'
    scene.view_settings.exposure = -.35
    render.film_transparent = job.cutout
    render.resolution_x = render.resolution_y = job.size
    render.image_settings.file_format, render.image_settings.color_mode = 'PNG', 'RGBA' if job.cutout else 'RGB'
    folder = _keep_parts()
    bpy.ops.render.render()
    photo, colors, slopes = (_read(folder, part) for part in ('photo', 'colors', 'slopes'))
    photo[..., :3] = clean(photo[..., :3], colors[..., :3], slopes[..., :3])
    if job.cutout:
        cover = clean(photo[..., 3:].repeat(3, -1), np.ones_like(slopes[..., :3]), slopes[..., :3])
        photo[..., 3] = np.clip(cover[..., 0] * 1.08 - .08, 0, 1)
    done = bpy.data.images.new('done', job.size, job.size, alpha=True, float_buffer=True)
    done.pixels.foreach_set(photo.ravel())
    done.save_render(job.path, scene=scene)


def _keep_parts():
    """Has the renderer write, beside the photograph, what colour and slope each point has."""
    folder = tempfile.mkdtemp()
    scene.view_layers[0].cycles.denoising_store_passes = True
    scene.use_nodes = True
    tree = scene.node_tree
    tree.nodes.clear()
    source, files = tree.nodes.new('CompositorNodeRLayers'), tree.nodes.new('CompositorNodeOutputFile')
    files.base_path, files.format.file_format, files.format.color_depth, files.format.color_mode = folder, 'OPEN_EXR', '32', 'RGBA'
    files.file_slots.clear()
    for part, name in (('photo', 'Image'), ('colors', 'Denoising Albedo'), ('slopes', 'Denoising Normal')):
        files.file_slots.new(part)
        tree.links.new(source.outputs[name], files.inputs[part])
    return folder


def _read(folder, part):
    image = bpy.data.images.load(os.path.join(folder, next(name for name in os.listdir(folder) if name.startswith(part))))
    image.colorspace_settings.name = 'Linear'
    pixels = np.empty(job.size * job.size * 4, np.float32)
    image.pixels.foreach_get(pixels)
    return pixels.reshape(job.size, job.size, 4)
