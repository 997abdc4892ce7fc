"""What is left of the motorcycle: its sidecar on its wheel, 2.3 m long, the handlebars, and a wheel that stands and looks to the side."""
from sidecar import *   # with all of the kit

is_a_set = True

colours(paint="#18B7A6")
part("Sidecar", *boat())
part("Bars", *(move(piece, (0, -1.25, -.35)) for piece in handlebars()))
part("Wheel", *(move(piece, (0, -AXLE, 0)) for piece in wheel(0, 0)))
