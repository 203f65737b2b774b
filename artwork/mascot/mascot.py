"""The mascot: a soft parcel with a face, a tape over its head and the brand's lightning as its tuft.

One rig gives every picture of it. Mascot() builds it, pose() sets it; scenes.py plays the scenes.
Lengths: the body is about 1.5 wide and stands on legs of .3; it looks towards -y.
"""
import math

import bpy
from mathutils import Euler, Matrix, Vector

from toolkit import ball, blunt, bolt, bow, empty, keep, move, pillow, slab, toy, tube

HALF, POWER, TAPER, MIDDLE = (.80, .62, .70), 4.4, .045, 1.0


def skin(x, z, lift=0.0):
    """The point of the body's front at x and z (from its middle), moved out by `lift`."""
    wide = 1 - TAPER * z / HALF[2]
    rest = 1 - (abs(x) / (HALF[0] * wide)) ** POWER - (abs(z) / HALF[2]) ** POWER
    return x, -HALF[1] * wide * max(rest, 0) ** (1 / POWER) - lift, z


class Mascot:
    def __init__(self, at=(0, 0, 0), body='#FFC90A', limb='#FFBE08', shoe='orange'):
        self.root = empty('mascot', at=at)
        self.torso = empty('torso', self.root, (0, 0, MIDDLE))
        self.looks = {
            'body': toy('body', body, .46, .2), 'limb': toy('limb', limb, .46, .2), 'tape': toy('tape', 'cream', .5, .1),
            'ink': toy('eye', '#0A0706', .16, .35), 'shine': toy('shine', 'white', .3, 0, glow=.9), 'cheek': toy('cheek', '#FF8A5C', .7, 0),
            'mouth': toy('mouth', 'mouth', .5, .2), 'tongue': toy('tongue', '#FF6F6A', .5, .2), 'shoe': toy('shoe', shoe, .4, .3),
            'sole': toy('sole', 'white', .5, .1),
        }
        self.body()
        self.face()
        self.limbs()
        self.pose()

    def body(self):
        look = self.looks
        pillow('body', HALF, look['body'], parent=self.torso, power=POWER, taper=TAPER, cuts=40)
        self.band('tape', .15, look['tape'])
        self.tuft = empty('tuft', self.torso, (0, -.02, HALF[2]))
        slab('bolt', bolt(.235, .12), .15, look['shoe'], (0, 0, .19), self.tuft, edge=.045)

    def band(self, name, half, look, lift=.012, steps=56):
        """A strip of tape from the forehead over the head to the back, laid on the body."""
        points, faces, across = [], [], 8
        for i in range(steps + 1):
            # The angle runs in the plane of y and z, from the forehead over the top to the back.
            turn = math.radians(22 + (180 - 44) * i / steps)
            y, z = -math.cos(turn), math.sin(turn)
            for j in range(across + 1):
                x = (j / across * 2 - 1) * half
                low, high = 0.0, 2.0
                for _ in range(40):
                    mid = (low + high) / 2
                    wide = 1 - TAPER * mid * z / HALF[2]
                    size = (abs(x) / (HALF[0] * wide)) ** POWER + (abs(mid * y) / (HALF[1] * wide)) ** POWER + (abs(mid * z) / HALF[2]) ** POWER
                    low, high = (mid, high) if size < 1 else (low, mid)
                points.append((x, (low + lift) * y, (low + lift) * z))
        for i in range(steps):
            for j in range(across):
                a = i * (across + 1) + j
                faces.append((a, a + across + 1, a + across + 2, a + 1))
        mesh = bpy.data.meshes.new(name)
        mesh.from_pydata(points, [], faces)
        for face in mesh.polygons:
            face.use_smooth = True
        strip = keep(bpy.data.objects.new(name, mesh), look, self.torso)
        thick = strip.modifiers.new('thick', 'SOLIDIFY')
        thick.thickness, thick.offset = .02, 0
        return strip

    def face(self):
        look, self.eyes, self.shines = self.looks, [], []
        for side in (-1, 1):
            x, z = side * .285, -.02
            eye = empty('eye', self.torso, skin(x, z, -.012))
            eye.rotation_euler = (0, 0, side * .10)
            ball('pupil', (.105, .06, .148), look['ink'], parent=eye)
            glance = empty('glance', eye)
            ball('shine', (.036, .016, .042), look['shine'], (-.034, -.052, .055), glance)
            ball('glint', (.017, .01, .019), look['shine'], (.042, -.050, -.052), glance)
            self.eyes.append(eye)
            self.shines.append(glance)
            cheek = ball('cheek', (.105, .02, .068), look['cheek'], skin(side * .515, -.205, -.008), self.torso)
            cheek.rotation_euler = (0, 0, side * .30)
        self.mouth = empty('mouth', self.torso, skin(0, -.125, 0))
        # An open smile: a half moon with soft corners and a tongue at its lower edge.
        moon = [(math.cos(a) * .142, math.sin(a) * .155) for a in (math.pi + i * math.pi / 8 for i in range(9))]
        slab('smile', blunt(moon + [(.07, .004), (-.07, .004)]), .03, look['mouth'], (0, -.004, 0), self.mouth, edge=.012)
        tongue = [(math.cos(a) * .080, -.100 + math.sin(a) * .042) for a in (i * math.pi / 16 for i in range(32))]
        slab('tongue', tongue, .012, look['tongue'], (0, -.021, 0), self.mouth, edge=.004)

    def limbs(self):
        look = self.looks
        self.arms, self.hands, self.legs, self.feet = [], [], [], []
        for side in (-1, 1):
            self.arms.append(tube('arm', bow((0, 0, 0), (0, 0, .1), (0, 0, .2)), .082, look['limb'], self.root))
            hand = empty('hand', self.root)
            ball('palm', (.125, .112, .135), look['limb'], parent=hand)
            thumb = ball('thumb', (.05, .05, .078), look['limb'], (-side * .105, -.02, .055), hand)
            thumb.rotation_euler = (0, -side * .6, 0)
            self.hands.append(hand)
            self.legs.append(tube('leg', bow((0, 0, 0), (0, 0, .1), (0, 0, .2)), .098, look['limb'], self.root))
            foot = empty('foot', self.root)
            pillow('upper', (.165, .225, .115), look['shoe'], (0, -.045, .125), foot, power=2.6, taper=.12, cuts=16)
            pillow('sole', (.18, .245, .042), look['sole'], (0, -.045, .045), foot, power=3.4, cuts=16)
            self.feet.append(foot)

    def pose(self, lift=0.0, lean=(0, 0, 0), squash=1.0, slide=(0, 0), left=(-1.08, -.16, .72), right=(1.08, -.16, .72),
             bends=(None, None), feet=((-.33, 0, 0), (.33, 0, 0)), tips=(0, 0), look=(0, 0), blink=1.0, grin=1.0, tuft=0.0, turn=0.0):
        """Everything is given for the front view; left and right are those of the picture. lean is (nod, roll, turn)."""
        self.root.rotation_euler = (0, 0, turn)
        self.torso.location = (slide[0], slide[1], MIDDLE * (1 - (1 - squash) * .75) + lift)
        self.torso.rotation_euler = lean
        self.torso.scale = (1 / math.sqrt(squash), 1 / math.sqrt(squash), squash)
        frame = Matrix.LocRotScale(self.torso.location, Euler(lean), self.torso.scale)
        for i, side in enumerate((-1, 1)):
            shoulder = frame @ Vector((side * .70, -.10, -.16))
            hand = Vector((left, right)[i])
            middle = Vector(bends[i]) if bends[i] else (shoulder + hand) / 2 + Vector((side * .12, 0, -.14))
            move(self.arms[i], bow(shoulder, middle, hand))
            self.hands[i].location = hand
            along = hand - middle
            self.hands[i].rotation_euler = (0, math.atan2(along.x, along.z), 0)
            hip, foot = frame @ Vector((side * .31, 0, -.56)), Vector(feet[i])
            self.feet[i].location = foot
            self.feet[i].rotation_euler = (tips[i], 0, side * .16)
            ankle = foot + Vector((0, 0, .14))
            move(self.legs[i], bow(hip, (hip + ankle) / 2 + Vector((0, -.04, 0)), ankle))
            self.eyes[i].scale = (1 + (1 - blink) * .12, 1, max(blink, .08))
            self.shines[i].location = (look[0] * .03, 0, look[1] * .03)
            self.shines[i].scale = (1, 1, 1) if blink > .4 else (0, 0, 0)
        self.mouth.scale = (1, 1, grin)
        self.tuft.rotation_euler = (0, tuft, 0)
