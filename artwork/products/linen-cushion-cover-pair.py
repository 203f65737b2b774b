from cloth import Sewn, bowed
from looks import fabric
from shapes import pill, pose
from studio import WARM, shoot

oat = fabric('oat linen', (.62, .5, .36), 'plain', .05, .7, slub=.3)


def cushion(seed, at, turn):
    cover = Sewn('cover', bowed(pill(4.4, 4.4, .12, 3), .16), oat, .13, air=6, grow=.02, puff=.25, seed=seed, frames=50)
    pose(cover.thing, at, turn)
    return cover


cushion(1, (-.7, .6, 2.1), (76, 0, 12))
cushion(4, (1.2, -.5, 1.85), (62, 0, -14))
shoot(turn=0, tilt=12, fill=.88, ground=WARM)
