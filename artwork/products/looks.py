"""What products are made of: cloth, wood, metal, glaze, plastic, leather, and printed pictures."""
import bpy
import numpy as np
from PIL import Image

# Other colours for materials, by their names. draw.py fills this to show a product in another colour.
DYES = {}


def material(name, color, rough=.5, metal=0.0, coat=0.0, glass=0.0, sheen=0.0, glow=0.0, deep=0.0, shine=.5):
    """glow lets it give light of its own colour, deep lets light into it (wax, milk glass, skin of a fruit)."""
    color = DYES.get(name, color)
    look = bpy.data.materials.new(name)
    look.use_nodes = True
    values = {'Base Color': (*color, 1), 'Roughness': rough, 'Metallic': metal, 'Clearcoat': coat, 'Transmission': glass, 'Sheen': sheen,
              'Emission': (*color, 1), 'Emission Strength': glow, 'Subsurface': deep, 'Subsurface Color': (*color, 1), 'Specular': shine,
              'Clearcoat Roughness': .06}
    for key, value in values.items():
        _skin(look).inputs[key].default_value = value
    return look


def _skin(look):
    return look.node_tree.nodes['Principled BSDF']


def _node(look, kind, inputs=(), **settings):
    node = look.node_tree.nodes.new('ShaderNode' + kind)
    for key, value in settings.items():
        setattr(node, key, value)
    for key, value in dict(inputs).items():
        if isinstance(value, bpy.types.NodeSocket):
            look.node_tree.links.new(value, node.inputs[key])
        else:
            node.inputs[key].default_value = value
    return node


def _set(look, key, socket):
    look.node_tree.links.new(socket, _skin(look).inputs[key])


def _place(look, scale=(1, 1, 1), where='Object'):
    return _node(look, 'Mapping', {'Vector': _node(look, 'TexCoord').outputs[where], 'Scale': scale}).outputs['Vector']


def _press(look, height, strength, distance):
    """Adds a relief, on top of one that is there."""
    before = _skin(look).inputs['Normal'].links
    inputs = {'Height': height, 'Strength': strength, 'Distance': distance}
    if before:
        inputs['Normal'] = before[0].from_socket
    _set(look, 'Normal', _node(look, 'Bump', inputs).outputs['Normal'])


def grain(look, size=.02, depth=.3, kind='noise', where='Object', stretch=(1, 1, 1)):
    """A fine relief: noise for moulded plastic and powder coat, cells for leather."""
    at = _place(look, [1 / size * part for part in stretch], where)
    if kind == 'cells':
        height = _node(look, 'TexVoronoi', {'Vector': at, 'Scale': 1}, feature='SMOOTH_F1').outputs['Distance']
    else:
        height = _node(look, 'TexNoise', {'Vector': at, 'Scale': 1, 'Detail': 3}).outputs['Fac']
    _press(look, height, depth, size)
    return look


def tint(look, other, size=1, amount=.5, detail=3, stretch=(1, 1, 1), where='Object', edge=(.35, .65)):
    """Lets a second colour cloud through the first."""
    noise = _node(look, 'TexNoise', {'Vector': _place(look, [part / size for part in stretch], where), 'Scale': 1, 'Detail': detail})
    share = _node(look, 'MapRange', {'Value': noise.outputs['Fac'], 'From Min': edge[0], 'From Max': edge[1], 'To Max': amount})
    base = _skin(look).inputs['Base Color']
    first = base.links[0].from_socket if base.links else tuple(base.default_value)
    mix = _node(look, 'MixRGB', {'Fac': share.outputs['Result'], 'Color1': first, 'Color2': (*other, 1)})
    _set(look, 'Base Color', mix.outputs['Color'])
    return look


# One repeat of each weave as a picture of heights, 0 to 1.
def _plain(u, v):
    over = (np.floor(u * 2) + np.floor(v * 2)) % 2
    warp, weft = np.sin(np.pi * (u * 2 % 1)), np.sin(np.pi * (v * 2 % 1))
    return np.where(over, warp * (.6 + .4 * weft), weft * (.6 + .4 * warp))


def _twill(u, v):
    return (np.abs(np.sin(np.pi * (u + v) * 2)) * (.75 + .25 * np.abs(np.sin(np.pi * v * 8)))) ** .7


def _knit(u, v):
    slope = v + np.abs(u - .5) * .9
    return np.clip(np.sin(np.pi * (slope % 1)), 0, 1) ** .6 * np.clip(np.sin(np.pi * (u * 2 % 1)), 0, 1) ** .5


def _ripstop(u, v):
    line = (np.minimum(u, 1 - u) < .05) | (np.minimum(v, 1 - v) < .05)
    return .25 + .12 * np.sin(u * 40 * np.pi) * np.sin(v * 40 * np.pi) + .6 * line


def _webbing(u, v):
    return np.abs(np.sin(np.pi * (v * 2 + np.abs(u - .5) * 2))) * .8


WEAVES = {'plain': _plain, 'twill': _twill, 'knit': _knit, 'ripstop': _ripstop, 'webbing': _webbing}


def fabric(name, color, weave='plain', size=.03, depth=.5, rough=.85, sheen=.25, gap=.55, slub=.15, pattern=None, repeat=1):
    """Woven or knitted cloth: size is one repeat in texture coordinates, gap how dark it is between the threads.

    pattern is a PIL image that is woven in, repeat the size of one repeat of it.
    """
    color = DYES.get(name, color)
    look = material(name, color, rough, sheen=sheen, shine=.25)
    v, u = np.mgrid[0:64, 0:64] / 64
    height = _node(look, 'TexImage', {'Vector': _place(look, (1 / size, 1 / size, 1), 'UV')}, image=_store(name, WEAVES[weave](u, v)))
    shade = _node(look, 'MapRange', {'Value': height.outputs['Color'], 'To Min': gap, 'To Max': 1.06})
    uneven = _node(look, 'TexNoise', {'Vector': _place(look, (3 / size, .25 / size, 1), 'UV'), 'Scale': 1, 'Detail': 2})
    thread = _node(look, 'MapRange', {'Value': uneven.outputs['Fac'], 'From Min': .3, 'From Max': .7, 'To Min': 1 - slub, 'To Max': 1 + slub})
    both = _node(look, 'Math', {0: shade.outputs['Result'], 1: thread.outputs['Result']}, operation='MULTIPLY')
    dye = (*color, 1)
    if pattern and name not in DYES:
        dye = _node(look, 'TexImage', {'Vector': _place(look, (1 / repeat, 1 / repeat, 1), 'UV')}, image=_load(name + ' pattern', pattern)).outputs['Color']
    mix = _node(look, 'MixRGB', {'Fac': 1, 'Color1': dye, 'Color2': both.outputs['Value']}, blend_type='MULTIPLY')
    _set(look, 'Base Color', mix.outputs['Color'])
    _press(look, height.outputs['Color'], depth, size * .4)
    return look


def wood(name, light, dark, size=1, rough=.5, along='x', coat=0.0):
    """Grain runs along one axis of the thing; size is the width of its widest bands."""
    light, dark = DYES.get(name, (light, dark))
    look = material(name + ' wood', light, rough, coat=coat, shine=.35)
    long = {'x': (.09, 1, 1), 'y': (1, .09, 1), 'z': (1, 1, .09)}[along]
    at = _place(look, [part / size for part in long])
    bands = _node(look, 'TexNoise', {'Vector': at, 'Scale': 1.6, 'Detail': 5, 'Distortion': .6}).outputs['Fac']
    rings = _node(look, 'Math', {0: _node(look, 'Math', {0: bands, 1: 9.0}, operation='MULTIPLY').outputs['Value']}, operation='FRACT').outputs['Value']
    pores = _node(look, 'TexNoise', {'Vector': at, 'Scale': 28, 'Detail': 4}).outputs['Fac']
    share = _node(look, 'Math', {0: rings, 1: pores}, operation='MULTIPLY').outputs['Value']
    mix = _node(look, 'MixRGB', {'Fac': share, 'Color1': (*light, 1), 'Color2': (*dark, 1)})
    _set(look, 'Base Color', mix.outputs['Color'])
    _press(look, pores, .12, size * .02)
    return look


def brushed(name, color=(.75, .75, .76), rough=.3, size=.4, along='x'):
    look = material(name, color, rough, metal=1)
    long = {'x': (.02, 1, 1), 'y': (1, .02, 1), 'z': (1, 1, .02)}[along]
    lines = _node(look, 'TexNoise', {'Vector': _place(look, [part * 60 / size for part in long]), 'Scale': 1, 'Detail': 2}).outputs['Fac']
    _set(look, 'Roughness', _node(look, 'MapRange', {'Value': lines, 'To Min': rough * .6, 'To Max': rough * 1.5}).outputs['Result'])
    _press(look, lines, .05, size * .01)
    return look


def leather(name, color, size=.05, rough=.5):
    return grain(grain(material(name, color, rough, shine=.4), size, .35, 'cells'), size * 8, .15)


def glaze(name, color, speck=(.35, .27, .2), size=.02):
    """Stoneware: a glossy coat over fine specks."""
    color = DYES.get(name, color)
    look = material(name, color, .28, coat=.5)
    dots = _node(look, 'TexNoise', {'Vector': _place(look, (1 / size,) * 3), 'Scale': 1, 'Detail': 1}).outputs['Fac']
    share = _node(look, 'MapRange', {'Value': dots, 'From Min': .72, 'From Max': .78, 'To Max': .7}).outputs['Result']
    _set(look, 'Base Color', _node(look, 'MixRGB', {'Fac': share, 'Color1': (*color, 1), 'Color2': (*speck, 1)}).outputs['Color'])
    return grain(look, size * 18, .1)


def clear(name, color=(1, 1, 1), rough=0.0):
    """Glass that lets light through to what stands behind it, without waiting for bent rays."""
    look = material(name, color, rough, glass=1)
    tree = look.node_tree
    see = _node(look, 'BsdfTransparent', {'Color': (*color, 1)})
    ray = _node(look, 'LightPath')
    mix = _node(look, 'MixShader', {0: ray.outputs['Is Shadow Ray'], 1: _skin(look).outputs['BSDF'], 2: see.outputs['BSDF']})
    tree.links.new(mix.outputs['Shader'], tree.nodes['Material Output'].inputs['Surface'])
    return look


def picture(name, image, rough=.4, glow=0.0, coat=0.0, size=(1, 1), at=(0, 0), relief=0.0):
    """Prints a PIL image on a thing; size and at say where it lies in texture coordinates."""
    look = material(name, (1, 1, 1), rough, coat=coat)
    spot = _node(look, 'Mapping', {'Vector': _node(look, 'TexCoord').outputs['UV'], 'Scale': (1 / size[0], 1 / size[1], 1),
                                   'Location': (-at[0] / size[0], -at[1] / size[1], 0)})
    shown = _node(look, 'TexImage', {'Vector': spot.outputs['Vector']}, image=_load(name, image), extension='EXTEND')
    _set(look, 'Base Color', shown.outputs['Color'])
    if glow:
        _set(look, 'Emission', shown.outputs['Color'])
        _skin(look).inputs['Emission Strength'].default_value = glow
    if relief:
        _press(look, shown.outputs['Color'], 1, relief)
    return look


def _load(name, image):
    return _keep(name, np.asarray(image.convert('RGB'), np.float32)[::-1] / 255, 'sRGB')


def _store(name, heights):
    return _keep(name, np.repeat(heights[..., None], 3, -1), 'Non-Color')


def _keep(name, pixels, space):
    kept = bpy.data.images.new(name, pixels.shape[1], pixels.shape[0], float_buffer=space == 'Non-Color')
    kept.colorspace_settings.name = space
    kept.pixels.foreach_set(np.concatenate([pixels, np.ones_like(pixels[..., :1])], -1).astype(np.float32).ravel())
    kept.update()
    kept.pack()
    return kept


def blank(width, height, color=(255, 255, 255)):
    return Image.new('RGB', (width, height), color)
