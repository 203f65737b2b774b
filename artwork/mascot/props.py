"""The things that the mascot handles: parcels, a cart, a magnifier, an open box, an aeroplane and clouds."""
import math

from toolkit import ball, bolt, empty, pillow, rounded, slab, toy, tube

KRAFT, WHITE = '#D8A468', 'white'


def frame(half_x, half_y, radius):
    return rounded([(-half_x, -half_y), (half_x, -half_y), (half_x, half_y), (-half_x, half_y)], radius)


def parcel(half, look, tape, parent=None, at=(0, 0, 0), mark=None):
    """A closed parcel that stands on its place."""
    whole = empty('parcel', parent, at)
    pillow('card', half, look, (0, 0, half[2]), whole, power=9, cuts=20)
    pillow('strip', (half[0] * .22, half[1] * 1.012, half[2] * 1.012), tape, (0, 0, half[2]), whole, power=9, cuts=20)
    if mark:
        slab('mark', bolt(half[2] * .34, .12), .02, mark, (half[0] * .58, -half[1] * 1.01, half[2]), whole, edge=.005)
    return whole


def crate(half, high, wall, look, parent=None, at=(0, 0, 0), radius=.12):
    """An open box with thick soft walls."""
    whole = empty('crate', parent, at)
    inner = frame(half[0] - wall, half[1] - wall, max(radius - wall, .02))
    slab('walls', frame(*half, radius), high, look, (0, 0, high / 2), whole, edge=min(wall * .45, .03), standing=False, holes=(inner,))
    slab('floor', frame(half[0] - wall / 2, half[1] - wall / 2, radius), .05, look, (0, 0, .04), whole, edge=.01, standing=False)
    return whole


def cart(parent=None, at=(0, 0, 0)):
    """A toy shopping cart, pushed towards -y; returns it with its wheels and its goods."""
    red, cream, dark = toy('cart', 'orange', .4, .3), toy('rail', 'white', .4, .2), toy('wheel', '#3B2E2A', .5, .1)
    whole = empty('cart', parent, at)
    crate((.46, .60), .46, .06, red, whole, (0, 0, .34), .16)
    slab('rim', frame(.50, .64, .19), .07, cream, (0, 0, .82), whole, edge=.03, standing=False, holes=(frame(.41, .55, .1),))
    slab('mark', bolt(.13, .12), .03, cream, (0, -.61, .58), whole, edge=.008)
    side = slab('mark', bolt(.13, .12), .03, cream, (-.47, 0, .58), whole, edge=.008)
    side.rotation_euler = (math.pi / 2, 0, -math.pi / 2)
    for x in (-.38, .38):
        tube('post', [(x, .58, .82), (x, .74, .86), (x, .92, .87)], .035, cream, whole)
    tube('handle', [(-.44, .92, .87), (.44, .92, .87)], .05, red, whole)
    wheels = []
    for x in (-.36, .36):
        for y in (-.44, .44):
            tube('fork', [(x, y, .36), (x, y, .15)], .035, cream, whole)
            wheel = empty('wheel', whole, (x, y, .13))
            pillow('tyre', (.05, .13, .13), dark, parent=wheel, power=2.6, cuts=14)
            pillow('hub', (.056, .06, .06), cream, parent=wheel, power=3, cuts=8)
            wheels.append(wheel)
    goods = [
        parcel((.20, .19, .24), toy('gift', 'mint', .5, .1), cream, whole, (-.17, -.26, .62)),
        bottle(toy('bottle', '#6FA8F0', .35, .4), cream, whole, (.20, -.30, .60)),
        shoe(toy('sneaker', '#FF8FA3', .45, .2), cream, whole, (.16, .16, .84)),
        ball('ball', (.2, .2, .2), toy('ball', 'lilac', .4, .3), (-.18, .24, .88), whole),
    ]
    return whole, wheels, goods


def bottle(look, top, parent=None, at=(0, 0, 0)):
    whole = empty('bottle', parent, at)
    pillow('flask', (.12, .12, .27), look, (0, 0, .27), whole, power=3.4, cuts=14)
    pillow('cap', (.07, .07, .07), top, (0, 0, .56), whole, power=3.4, cuts=10)
    return whole


def shoe(look, sole, parent=None, at=(0, 0, 0)):
    whole = empty('shoe', parent, at)
    pillow('upper', (.13, .22, .12), look, (0, 0, .10), whole, power=2.6, taper=.15, cuts=14)
    pillow('sole', (.14, .235, .04), sole, (0, 0, .03), whole, power=3.4, cuts=14)
    whole.rotation_euler = (-.5, .2, .5)
    return whole


def magnifier(parent=None):
    """Held at its origin by the handle; the lens is above and looks along y."""
    whole = empty('magnifier', parent)
    ring, grip = toy('ring', 'orange', .3, .6), toy('grip', 'white', .4, .3)
    circle = [(math.cos(a) * .31, 0, .62 + math.sin(a) * .31) for a in (i * math.pi / 32 for i in range(64))]
    tube('ring', circle, .05, ring, whole, closed=True)
    tube('grip', [(0, 0, -.14), (0, 0, .16)], .062, grip, whole)
    tube('neck', [(0, 0, .14), (0, 0, .30)], .04, ring, whole)
    ball('lens', (.29, .03, .29), toy('lens', '#DFF3FF', .05, 1, alpha=.30), (0, 0, .62), whole)
    gleam = [(math.cos(a) * .205, -.045, .62 + math.sin(a) * .205) for a in (1.9 + i * .08 for i in range(12))]
    tube('gleam', gleam, .018, toy('gleam', 'white', .3, 0, glow=1), whole)
    return whole


def tick(size, parent=None, at=(0, 0, 0)):
    """A round green seal with a tick."""
    whole = empty('tick', parent, at)
    disc = [(math.cos(a), math.sin(a)) for a in (i * math.pi / 32 for i in range(64))]
    slab('seal', [(x * size, y * size) for x, y in disc], .07, toy('seal', '#22B573', .4, .3), parent=whole, edge=.025)
    path = [(-.42, 0, .02), (-.12, 0, -.30), (.45, 0, .34)]
    tube('stroke', [(x * size, -.045, z * size) for x, _, z in path], size * .11, toy('stroke', 'white', .4, 0, glow=.5), whole)
    return whole


def carton(parent=None, at=(0, 0, 0)):
    """An open carton of card; returns it with its four flaps, which turn about their fold."""
    card, inside = toy('card', KRAFT, .75, 0), toy('flap', '#E6B77C', .75, 0)
    whole = empty('carton', parent, at)
    crate((.62, .46), .66, .035, card, whole, radius=.05)
    slab('mark', bolt(.17, .12), .012, toy('print', 'orange', .6, 0), (0, -.466, .33), whole, edge=.003)
    flaps = []
    for x, y, turn, wide in ((0, -.45, 0, .60), (0, .45, math.pi, .60), (-.61, 0, -math.pi / 2, .44), (.61, 0, math.pi / 2, .44)):
        fold = empty('fold', whole, (x, y, .655))
        fold.rotation_euler = (0, 0, turn)
        hinge = empty('hinge', fold)
        slab('flap', [(px, py - .15) for px, py in frame(wide, .15, .04)], .03, inside, parent=hinge, edge=.01, standing=False)
        flaps.append(hinge)
    return whole, flaps


def plane(parent=None, at=(0, 0, 0)):
    """A toy aeroplane that flies towards -y, with an open seat at its origin; returns it with its propeller."""
    skin, red = toy('hull', 'white', .35, .5), toy('wing', 'orange', .35, .5)
    whole = empty('plane', parent, at)
    pillow('hull', (1.02, 1.66, .58), skin, (0, .10, -.16), whole, power=2.5, taper=-.06, cuts=32)
    pillow('stripe', (1.034, 1.62, .07), red, (0, .10, -.20), whole, power=2.5, cuts=32)
    pillow('collar', (.93, .77, .11), red, (0, .02, .33), whole, power=4.2, cuts=28)
    pillow('wing', (1.75, .42, .085), red, (0, -.25, -.22), whole, power=3.2, cuts=24)
    for side in (-1, 1):
        pillow('tip', (.22, .425, .095), skin, (side * 1.45, -.25, -.22), whole, power=3.2, cuts=12)
    pillow('tail', (.85, .24, .06), red, (0, 1.42, .08), whole, power=3, cuts=16)
    fin = pillow('fin', (.06, .30, .42), red, (0, 1.45, .40), whole, power=2.8, taper=.2, cuts=16)
    fin.rotation_euler = (-.25, 0, 0)
    ball('nose', (.36, .22, .36), red, (0, -1.50, -.12), whole)
    blades = empty('propeller', whole, (0, -1.66, -.12))
    ball('spinner', (.10, .16, .10), toy('spinner', 'accent', .3, .5), parent=blades)
    for turn in (0, math.pi):
        arm = empty('arm_', blades)
        arm.rotation_euler = (0, turn, 0)
        ball('blade', (.09, .025, .34), toy('blade', '#3B2E2A', .4, .3), (0, 0, .38), arm)
    disc = ball('blur', (.72, .004, .72), toy('blur', '#FFF3D2', .5, 0, alpha=.22), parent=blades)
    return whole, blades


def cloud(parent=None, at=(0, 0, 0), size=1.0, look=None):
    whole = empty('cloud', parent, at)
    whole.scale = (size,) * 3
    look = look or toy('cloud', '#FFFFFF', .9, 0)
    for x, z, r in ((-.42, 0, .24), (-.12, .12, .34), (.24, .06, .29), (.50, -.02, .19)):
        ball('puff', (r, r * .8, r), look, (x, 0, z), whole)
    pillow('base', (.62, .2, .15), look, (.02, 0, -.10), whole, power=3, cuts=12)
    return whole


def disc(radius, thick, look, at=(0, 0, 0), parent=None, edge=.03, standing=True):
    """A round plate about its middle; standing it looks at the camera."""
    ring = [(radius * math.cos(a), radius * math.sin(a)) for a in (i * math.pi / 90 for i in range(180))]
    return slab('disc', ring, thick, look, at, parent, edge=edge, standing=standing)


def coin(size=1.0, at=(0, 0, 0), turn=0.0):
    gold, deep, shine = toy('gold', '#FFC21A', .24, .6, metal=.35), toy('deep', '#F59A00', .35, .4, metal=.3), toy('bolt', '#FFF0B0', .25, .6)
    whole = empty('coin', at=at)
    whole.scale, whole.rotation_euler = (size,) * 3, (0, .12, turn)
    disc(1, .24, gold, parent=whole, edge=.07)
    for side in (-1, 1):
        disc(.78, .06, deep, (0, side * .11, 0), whole, edge=.02)
    slab('bolt', [(x * 1.12, y) for x, y in bolt(.55, .14)], .10, shine, (0, -.15, 0), whole, edge=.035)
    return whole
