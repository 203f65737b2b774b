from looks import brushed, grain, material
from shapes import group, lathe, pill, slab, tube
from studio import SAND, prop, shoot

shell = grain(material('shell', (.8, .79, .76), .42), .01, .06)
phone = grain(material('phone back', (.045, .06, .075), .3, coat=.35), .01, .03)
rim, steel = brushed('rim', (.35, .38, .4), .25), brushed('steel', rough=.2)
gloss, lens = material('gloss', (.01, .01, .012), .05, coat=1), material('lens', (.03, .02, .09), .03, coat=1)
ink = material('ink', (.45, .44, .42), .6)

# A phone lies on its face; the power bank holds on to its back.
phone_parts = [
    slab('frame', pill(7.2, 14.8, 1.1), .8, rim, round=.18, segments=8),
    slab('back', pill(7.0, 14.6, 1.0), .1, phone, at=(0, 0, .74), round=.04),
    slab('island', pill(3.1, 3.2, .8), .16, phone, at=(-1.7, 5.4, .82), round=.06),
]
for x, y in ((-2.4, 6.1), (-2.4, 4.7), (-1.0, 5.4)):
    phone_parts.append(lathe('lens ring', [(.56, .9), (.56, 1.12), (.48, 1.14), (.47, 1.05)], steel, at=(x, y, 0), round=.02))
    phone_parts.append(lathe('lens', [(.48, 1.06), (.3, 1.09), (0, 1.1)], gloss, at=(x, y, 0)))
    phone_parts.append(lathe('glass', [(.24, 1.095), (0, 1.115)], lens, at=(x, y, 0)))
phone_parts.append(lathe('torch', [(.2, .97), (.18, 1.0), (0, 1.0)], material('torch', (.9, .85, .7), .3), at=(-1.0, 6.5, 0)))
bank = [
    slab('body', pill(6.4, 9.6, 1.0), 1.1, shell, at=(0, -2.2, .86), round=.3, segments=10),
    lathe('groove', [(2.2, 1.955), (2.24, 1.97), (2.36, 1.97), (2.4, 1.955)], material('groove', (.62, .61, .58), .5), at=(0, -1.4, 0)),
    slab('tail', pill(.16, 1.0, .08), .02, material('mark', (.62, .61, .58), .5), at=(0, -4.9, 1.95), round=.005),
]
for i in range(4):
    bank.append(lathe('led', [(.08, 0), (.07, .02), (0, .02)], material('led', (.75, 1, .85) if i < 3 else (.4, .4, .4), glow=2 if i < 3 else 0), at=(-.6 + i * .4, -6.35, 1.945)))
group(*phone_parts, *bank, turn=(0, 0, 24))
group(prop(tube('cable', [(4.2, -9.5, .3), (6, -8.4, .25), (7.2, -5, .25), (6.6, -1, .25), (8.5, 2.5, .25), (14, 4, .25), (24, 3, .25)], .22, shell)), slab('plug grip', pill(1.1, .6, .2), .5, shell, at=(3.7, -9.8, .05), turn=(0, 0, 32), round=.15))
shoot(turn=0, tilt=48, fill=.86, ground=SAND)
