from shapes import group
from shoe import shoe
from studio import WARM, shoot

group(*shoe(), at=(1.9, 0, 0), turn=(0, 0, 0))
group(*shoe(), at=(-2.6, 1.6, 0), turn=(0, 0, 16), scale=(-1, 1, 1))
shoot(turn=128, tilt=22, fill=.9, ground=WARM)
