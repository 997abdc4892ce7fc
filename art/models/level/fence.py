"""Picket fence, 3 m wide, laid end to end along x; trim is the caps, or the snow on them."""
from kit import *

colours(paint="#18B7A6")
picket = solid("paint", front=[(-.1, 0), (.1, 0), (.1, .86), (0, .98), (-.1, .86)], depth=.07, r=.02, at=(-1.25, 0, 0))
cap = ball("trim", (.34, .2, .22), (-1.25, .95, 0), sides=8)
part("Fence", array(join(picket, cap), 6, (.5, 0, 0)), *(box("paint", (3, .11, .06), (0, y, .06), r=0) for y in (.3, .66)))
