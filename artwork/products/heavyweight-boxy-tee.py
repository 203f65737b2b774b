from cloth import Sewn, mirror
from looks import fabric, material
from shapes import pill
from studio import SAND, shoot

jersey = fabric('jersey', (.78, .75, .68), 'knit', .022, .3, slub=.05, gap=.8)
half = [(0, 2.72), (.35, 2.78), (.62, 2.95), (.72, 3.08), (2.3, 2.72), (3.62, 1.35), (2.78, .62), (2.2, 1.12), (2.2, -3.0), (0, -3.05)]
neck = lambda x, y: y > 2.7 and abs(x) < .74
tee = Sewn('tee', mirror(half), jersey, .1, open_at=lambda x, y: neck(x, y) or y < -2.9, air=.6, grow=.03, weight=1, floor=-.12, puff=.1, frames=45)
shoot(turn=0, tilt=88, fill=.84, ground=SAND)
