"""Snowed-in shop with two floors above it, 9 m tall, its awning towards -z; paint is its walls."""
from kit import *

colours(paint="#3D7BFF")
walls = solid("paint", front=[(-2.1, 0), (2.1, 0), (2.1, 7), (0, 8.6), (-2.1, 7)], depth=4.6, r=.06)
roof = solid("snow", front=[(-2.65, 6.4, .2), (-2.7, 6.9, .25), (0, 9.2, .7), (2.7, 6.9, .25), (2.65, 6.4, .2), (0, 8.4)],
             depth=5.4, r=.2)
ledges = [box("white", (4.4, .16, 4.8), (0, y, 0), r=.03) for y in (2.95, 5.0)]
drift = box("snow", (4.7, .5, 5.1), (0, .1, 0), r=.2)

# The shop: a wide window, a door and a striped awning with snow on it.
shop = [box("white", (2.3, 1.6, .14), (.75, 1.45, -2.3), r=0), box("lit", (2.1, 1.4, .18), (.75, 1.45, -2.3), r=0),
        box("white", (1.0, 2.2, .14), (-1.25, 1.3, -2.3), r=0), box("lit", (.7, 1.2, .18), (-1.25, 1.65, -2.3), r=0),
        ball("yellow", .14, (-.92, 1.0, -2.4), sides=6)]
goods = [box("red", (.5, .5, .1), (.2, 1.0, -2.38), r=.02), ball("teal", (.5, .5, .1), (.85, 1.0, -2.38), sides=10),
         box("pink", (.4, .7, .1), (1.45, 1.1, -2.38), r=.02)]
canopy = bend(solid("white", side=[(-2.2, 2.95), (-3.2, 2.45), (-3.2, 2.25), (-2.2, 2.7)], depth=4.2, r=0), lambda *p: p, x=.6)
awning = [tint(canopy, lambda x, y, z: ("white", "red")[round(x / .6 + .5) % 2]),
          solid("snow", side=[(-2.2, 3.2, .1), (-2.9, 2.85, .12), (-2.9, 2.6), (-2.2, 2.95)], depth=4.3, r=.1)]
upper = [window((x, y, -2.3)) for x in (-.95, .95) for y in (4.05, 6.0)]
part("Townhouse", walls, roof, *ledges, drift, *shop, *goods, *awning, *upper, window((0, 7.5, -2.3), wide=.5, high=.5),
     mirror(*(window((2.1, y, z), -90) for y in (4.05, 6.0) for z in (-1.1, 1.1))))
