"""The other colours in which products are sold: for each, the materials that change, by their names.

    python3 colors.py     lists them all, for draw.py
"""
BLACK, SAGE = (.024, .024, .027), (.24, .33, .19)


def both(*names, dark=None):
    """Black and sage. `dark` are materials that are a little darker, such as seams."""
    mix = lambda color: {**{name: color for name in names}, **{name: tuple(part * .6 for part in color) for name in dark or ()}}
    return {'black': mix(BLACK), 'sage': mix(SAGE)}


def pair(light):
    return light, tuple(part * .45 for part in light)


COLORS = {
    'classic-canvas-sneakers': both('canvas', 'stripe'),
    'compact-mechanical-keyboard': both('case', 'stone'),
    'portable-gan-charger': both('white', 'cord'),
    'magnetic-wireless-power-bank': both('shell', dark=['groove', 'mark']),
    'soft-loop-bath-mat': both('cotton', 'hem'),
    'heavyweight-boxy-tee': both('jersey', 'rib', 'thread'),
    'relaxed-tapered-trousers': both('cotton', 'thread'),
    'everyday-overshirt': both('twill', 'inner', 'thread'),
    'packable-rain-shell': both('shell', dark=['tape']),
    'insulated-trail-bottle': both('powder coat'),
    'waterproof-dry-bag': both('tarp', dark=['seam']),
    'smart-desk-light': {'silver': {'black': (.56, .57, .59), 'gunmetal': (.6, .6, .62), 'cord': (.5, .5, .5)}},
    'velmora-pocket-camera': {'graphite': {'signal yellow': (.075, .08, .088)}},
    'ceramic-pour-over-set': {'charcoal': {'chalk glaze': (.045, .045, .05)}},
    'linen-cushion-cover-pair': {'olive': {'oat linen': (.17, .18, .075)}},
    'stackable-storage-crates': {'black': {'butter': (.03, .03, .033)}},
    'utility-crossbody-bag': {'khaki': {'nylon': (.33, .26, .15), 'webbing': (.2, .155, .085), 'zip': (.12, .09, .05), 'thread': (.45, .37, .23)}},
    'velmora-wireless-headphones': {'sand': {'midnight': (.6, .5, .37), 'pad': (.36, .28, .19), 'mesh': (.25, .2, .14)}},
    'recycled-knit-cap': {'navy': {'wool': (.018, .035, .1)}},
    'folding-camp-stool': {'black': {'canvas': BLACK, 'thread': (.2, .2, .2)}},
    'modular-desk-organizer': {'walnut': {'oak': pair((.2, .1, .05)), 'upright oak': pair((.2, .1, .05))}},
    'minimal-wall-clock': {'black': {'ash': pair((.03, .03, .032))}},
    'compact-picnic-blanket': {'solid': {'wool': (.32, .08, .035)}},
}

if __name__ == '__main__':
    print('\n'.join(f'{product}.{color}' for product, colors in COLORS.items() for color in colors))
