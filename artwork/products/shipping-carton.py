from carton import carton
from studio import shoot

carton()
shoot(turn=24, tilt=26, fill=.74)
