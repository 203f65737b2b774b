"""The few tools that the mascot and the illustrations share: colours, toy materials, soft shapes, light and camera.

Debian's Blender has no denoiser, so noise goes by samples and by large soft lights.
"""
import math

import bpy
from mathutils import Vector

PALETTE = {
    'yellow': '#FFC414', 'accent': '#FFCC00', 'amber': '#FFA40F', 'cream': '#FFF3D2', 'white': '#FFFDF8',
    'orange': '#FF6A1F', 'coral': '#FF8B6E', 'ink': '#1A1A1A', 'night': '#2B2346', 'kraft': '#D9A566',
    'mint': '#7FD6B4', 'sky': '#9CCBF2', 'lilac': '#B9A4F0', 'mouth': '#7A1F22',
}


def rgb(color):
    """Hexadecimal to the linear values that Blender calculates with."""
    text = PALETTE.get(color, color).lstrip('#')
    parts = [int(text[i:i + 2], 16) / 255 for i in (0, 2, 4)]
    return tuple(p / 12.92 if p <= .04045 else ((p + .055) / 1.055) ** 2.4 for p in parts)


def clean():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    return bpy.context.scene


def toy(name, color, rough=.42, coat=.25, metal=0.0, glass=0.0, glow=0.0, alpha=1.0):
    made = bpy.data.materials.new(name)
    made.use_nodes = True
    inputs = made.node_tree.nodes['Principled BSDF'].inputs
    inputs['Base Color'].default_value = (*rgb(color), 1)
    inputs['Roughness'].default_value = rough
    inputs['Metallic'].default_value = metal
    inputs['Clearcoat'].default_value = coat
    inputs['Clearcoat Roughness'].default_value = .25
    inputs['Transmission'].default_value = glass
    inputs['Alpha'].default_value = alpha
    if glow:
        inputs['Emission'].default_value = (*rgb(color), 1)
        inputs['Emission Strength'].default_value = glow
    return made


def flat(name, color, strength=1.0):
    """A colour that no light touches."""
    made = bpy.data.materials.new(name)
    made.use_nodes = True
    nodes = made.node_tree.nodes
    nodes.remove(nodes['Principled BSDF'])
    glow = nodes.new('ShaderNodeEmission')
    glow.inputs[0].default_value, glow.inputs[1].default_value = (*rgb(color), 1), strength
    made.node_tree.links.new(glow.outputs[0], nodes['Material Output'].inputs[0])
    return made


def keep(thing, look=None, parent=None):
    if thing.name not in bpy.context.scene.collection.objects:
        bpy.context.scene.collection.objects.link(thing)
    if look:
        thing.data.materials.append(look)
    if parent:
        thing.parent = parent
    return thing


def empty(name, parent=None, at=(0, 0, 0)):
    thing = bpy.data.objects.new(name, None)
    thing.location = at
    return keep(thing, parent=parent)


def pillow(name, half, look, at=(0, 0, 0), parent=None, power=4.0, taper=0.0, cuts=24):
    """A box as soft as a marshmallow: half sizes, and how boxy it is (2 is a ball, 10 almost a cube)."""
    steps = [i / cuts * 2 - 1 for i in range(cuts + 1)]
    points, faces, seen = [], [], {}

    def corner(x, y, z):
        key = (round(x, 5), round(y, 5), round(z, 5))
        if key not in seen:
            norm = (abs(x) ** power + abs(y) ** power + abs(z) ** power) ** (1 / power)
            x, y, z = x / norm, y / norm, z / norm
            wide = 1 - taper * z
            seen[key] = len(points)
            points.append((x * half[0] * wide, y * half[1] * wide, z * half[2]))
        return seen[key]

    for axis in range(3):
        for side in (-1, 1):
            for a, b in ((a, b) for a in range(cuts) for b in range(cuts)):
                ring = [(steps[a], steps[b]), (steps[a + 1], steps[b]), (steps[a + 1], steps[b + 1]), (steps[a], steps[b + 1])]
                spots = [[u, v] for u, v in (ring if side > 0 else ring[::-1])]
                for spot in spots:
                    spot.insert(axis, side)
                face = [corner(*spot) for spot in spots]
                faces.append(face if axis != 1 else face[::-1])
    mesh = bpy.data.meshes.new(name)
    mesh.from_pydata(points, [], faces)
    for face in mesh.polygons:
        face.use_smooth = True
    thing = bpy.data.objects.new(name, mesh)
    thing.location = at
    return keep(thing, look, parent)


def ball(name, half, look, at=(0, 0, 0), parent=None):
    return pillow(name, half, look, at, parent, power=2.0, cuts=16)


def tube(name, points, radius, look, parent=None, closed=False, taper=None):
    """A soft noodle through the points; move() gives it new ones."""
    curve = bpy.data.curves.new(name, 'CURVE')
    curve.dimensions, curve.bevel_depth, curve.bevel_resolution, curve.use_fill_caps = '3D', radius, 8, True
    line = curve.splines.new('POLY')
    line.points.add(len(points) - 1)
    line.use_cyclic_u = closed
    for i, (spot, to) in enumerate(zip(line.points, points)):
        spot.co = (*to, 1)
        spot.radius = taper(i / (len(points) - 1)) if taper else 1
    return keep(bpy.data.objects.new(name, curve), look, parent)


def move(thing, points):
    for spot, to in zip(thing.data.splines[0].points, points):
        spot.co = (*to, 1)
    thing.data.update_tag()


def bow(start, bend, end, steps=18):
    """Points of a quadratic curve."""
    start, bend, end = Vector(start), Vector(bend), Vector(end)
    return [start * (1 - t) ** 2 + bend * 2 * t * (1 - t) + end * t * t for t in (i / (steps - 1) for i in range(steps))]


def rounded(corners, radius, steps=6):
    """The same polygon with its corners rounded off."""
    outline, count = [], len(corners)
    for i, corner in enumerate(corners):
        here = Vector(corner)
        before, after = Vector(corners[i - 1]) - here, Vector(corners[(i + 1) % count]) - here
        cut = min(radius, before.length * .45, after.length * .45)
        outline += [p.to_tuple() for p in bow_2d(here + before.normalized() * cut, here, here + after.normalized() * cut, steps)]
    return outline


def bow_2d(start, bend, end, steps):
    return [start * (1 - t) ** 2 + bend * 2 * t * (1 - t) + end * t * t for t in (i / (steps - 1) for i in range(steps))]


def blunt(outline, rounds=3):
    """The same closed outline with every corner cut off again and again."""
    for _ in range(rounds):
        outline = [spot for (a, b), (c, d) in zip(outline, outline[1:] + outline[:1])
                   for spot in ((a * .75 + c * .25, b * .75 + d * .25), (a * .25 + c * .75, b * .25 + d * .75))]
    return outline


def slab(name, outline, thick, look, at=(0, 0, 0), parent=None, edge=.015, standing=True, holes=()):
    """A flat shape cut from the outline [(x, y), ...] with thickness and a soft edge, facing the camera."""
    curve = bpy.data.curves.new(name, 'CURVE')
    curve.dimensions, curve.fill_mode = '2D', 'BOTH'
    curve.extrude, curve.bevel_depth, curve.bevel_resolution = max(thick / 2 - edge, 0), edge, 4
    for ring in (outline, *holes):
        line = curve.splines.new('POLY')
        line.points.add(len(ring) - 1)
        line.use_cyclic_u = True
        for spot, (x, y) in zip(line.points, ring):
            spot.co = (x, y, 0, 1)
    thing = bpy.data.objects.new(name, curve)
    thing.location = at
    if standing:
        thing.rotation_euler = (math.pi / 2, 0, 0)
    return keep(thing, look, parent)


def letters(name, text, size, thick, look, font, at=(0, 0, 0), parent=None, edge=.01, align='CENTER', shear=0.0):
    curve = bpy.data.curves.new(name, 'FONT')
    curve.body, curve.size, curve.align_x, curve.shear = text, size, align, shear
    curve.font = bpy.data.fonts.load(font, check_existing=True)
    curve.extrude, curve.bevel_depth, curve.bevel_resolution = max(thick / 2 - edge, 0), edge, 4
    thing = bpy.data.objects.new(name, curve)
    thing.location, thing.rotation_euler = at, (math.pi / 2, 0, 0)
    return keep(thing, look, parent)


BOLT = [(.10, 1), (-.46, -.12), (-.06, -.12), (-.20, -1), (.46, .22), (.06, .22), (.42, 1)]


def bolt(size, radius=.09):
    """The brand's lightning, two high and about one wide before it is scaled."""
    return [(x * size, y * size) for x, y in rounded(BOLT, radius)]


def lamp(at, aim, size, power, color='white'):
    light = bpy.data.lights.new('lamp', 'AREA')
    light.size, light.energy, light.color = size, power, rgb(color)
    thing = bpy.data.objects.new('lamp', light)
    thing.location = at
    thing.rotation_euler = (Vector(aim) - Vector(at)).to_track_quat('-Z', 'Y').to_euler()
    return keep(thing)


def daylight(strength=1.0, ambient=.68, tint='#FFF6E6', rim=1.0):
    """A large window at the upper left, a reflector at the right and a light from behind that frees the outline."""
    lamp((-3.4, -4.2, 5.2), (0, 0, .8), 4.5, 350 * strength, '#FFF8EC')
    lamp((4.6, -3.4, 2.4), (0, 0, .8), 4, 85 * strength, '#FFF1DC')
    lamp((1.8, 4.2, 4.2), (0, 0, 1), 3, 190 * strength * rim, '#FFFFFF')
    world = bpy.data.worlds.new('world')
    bpy.context.scene.world, world.use_nodes = world, True
    world.node_tree.nodes['Background'].inputs[0].default_value = (*rgb(tint), 1)
    world.node_tree.nodes['Background'].inputs[1].default_value = ambient


def shade(at, wide, deep, dark=.5, parent=None, color='#5A3306'):
    """A contact shadow without noise: a soft spot on the floor that fades to nothing."""
    mesh = bpy.data.meshes.new('shade')
    mesh.from_pydata([(-1, -1, 0), (1, -1, 0), (1, 1, 0), (-1, 1, 0)], [], [(0, 1, 2, 3)])
    look = flat('shade', color)
    nodes, links = look.node_tree.nodes, look.node_tree.links
    where, fade, curve = nodes.new('ShaderNodeTexCoord'), nodes.new('ShaderNodeTexGradient'), nodes.new('ShaderNodeMath')
    strength, clear, mix = nodes.new('ShaderNodeMath'), nodes.new('ShaderNodeBsdfTransparent'), nodes.new('ShaderNodeMixShader')
    fade.gradient_type, curve.operation, strength.operation = 'SPHERICAL', 'POWER', 'MULTIPLY'
    curve.inputs[1].default_value, strength.inputs[1].default_value = 1.7, dark
    links.new(where.outputs['Object'], fade.inputs[0])
    links.new(fade.outputs['Fac'], curve.inputs[0])
    links.new(curve.outputs[0], strength.inputs[0])
    links.new(strength.outputs[0], mix.inputs[0])
    links.new(clear.outputs[0], mix.inputs[1])
    links.new(nodes['Emission'].outputs[0], mix.inputs[2])
    links.new(mix.outputs[0], nodes['Material Output'].inputs[0])
    thing = keep(bpy.data.objects.new('shade', mesh), look, parent)
    thing.location, thing.scale = at, (wide, deep, 1)
    for ray in ('diffuse', 'glossy', 'transmission', 'shadow'):
        setattr(thing, 'visible_' + ray, False)
    return thing


def ground(size=12, catcher=True, look=None):
    mesh = bpy.data.meshes.new('ground')
    mesh.from_pydata([(-size, -size, 0), (size, -size, 0), (size, size, 0), (-size, size, 0)], [], [(0, 1, 2, 3)])
    thing = keep(bpy.data.objects.new('ground', mesh), look)
    thing.is_shadow_catcher = catcher
    return thing


def camera(aim, height, far=11.0, pitch=7.0, turn=0.0, lens=85.0):
    """Looks at the point so that `height` just fills the picture from top to bottom."""
    view = bpy.data.cameras.new('camera')
    view.sensor_fit, view.sensor_height = 'VERTICAL', 24
    view.lens = 24 * far / height
    thing = bpy.data.objects.new('camera', view)
    up, side = math.radians(pitch), math.radians(turn)
    thing.location = Vector(aim) + far * Vector((math.sin(side) * math.cos(up), -math.cos(side) * math.cos(up), math.sin(up)))
    thing.rotation_euler = (Vector(aim) - thing.location).to_track_quat('-Z', 'Y').to_euler()
    bpy.context.scene.camera = keep(thing)
    return thing


def smooth(radius=2, alike=.09):
    """Evens out the noise among neighbours that share their direction and colour, so that edges stay sharp."""
    scene = bpy.context.scene
    layer = scene.view_layers[0]
    layer.use_pass_normal = layer.use_pass_diffuse_color = scene.use_nodes = True
    nodes, links = scene.node_tree.nodes, scene.node_tree.links
    nodes.clear()
    seen, guide, blur, out = (nodes.new('CompositorNode' + kind) for kind in ('RLayers', 'MixRGB', 'Bilateralblur', 'Composite'))
    guide.blend_type = 'ADD'
    blur.iterations, blur.sigma_color, blur.sigma_space = 1, alike, radius
    links.new(seen.outputs['Normal'], guide.inputs[1])
    links.new(seen.outputs['DiffCol'], guide.inputs[2])
    links.new(seen.outputs['Image'], blur.inputs['Image'])
    links.new(guide.outputs[0], blur.inputs['Determinator'])
    links.new(blur.outputs[0], out.inputs[0])


def film(width, height, samples=96, clear=True, look='Standard'):
    scene = bpy.context.scene
    scene.render.engine, scene.cycles.device = 'CYCLES', 'CPU'
    scene.cycles.samples, scene.cycles.use_denoising, scene.cycles.use_adaptive_sampling = samples, False, True
    scene.cycles.adaptive_threshold = .02
    scene.cycles.max_bounces, scene.cycles.diffuse_bounces, scene.cycles.glossy_bounces = 6, 2, 2
    scene.cycles.caustics_reflective = scene.cycles.caustics_refractive = False
    scene.cycles.sample_clamp_indirect = 2
    scene.cycles.filter_width = 1.3
    scene.render.film_transparent = clear
    scene.view_settings.view_transform = look
    scene.render.resolution_x, scene.render.resolution_y = width, height
    scene.render.use_persistent_data = True
    scene.render.image_settings.file_format = 'PNG'
    scene.render.image_settings.color_mode = 'RGBA' if clear else 'RGB'


def shoot(path):
    bpy.context.scene.render.filepath = path
    bpy.ops.render.render(write_still=True)
