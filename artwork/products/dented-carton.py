from carton import carton
from studio import shoot

carton(dent=.5)
shoot(turn=38, tilt=26, fill=.8)
