"""Cabin of a cable car, 4.4 m high; it hangs from the rope at y = 0 and goes along z."""
from kit import *

colours(paint="#FF5A4E")
cabin = [box("paint", (2.3, 1.1, 3.4), (0, -3.7, 0), r=.3), box("ink", (2.1, 1, 3.1), (0, -2.7, 0), r=.2), box("paint", (2.4, .35, 3.5), (0, -2.15, 0), r=.16),
         mirror(*(box("trim", (.1, 1.1, .16), (1.06, -2.7, z), r=.03) for z in (-1.35, -.45, .45, 1.35))),
         mirror(mark(.42, (1.17, -3.7, 0), (0, 0, -90), depth=.06)), mirror(box("trim", (.16, .1, 3.2), (1.16, -3.25, 0), r=.04))]
arm = [tube("trim", [(0, -2.1, 0), (.55, -1.2, 0, .3), (.1, -.1, 0)], .1, sides=8), box("yellow", (.4, .34, 1.1), (.06, .02, 0), r=.1),
       *(lathe("ink", [(.17, -.08), (.17, .08)], (.06, .22, z), (0, 0, 90), sides=10) for z in (-.35, .35))]
part("CableCar", *cabin, *arm)
