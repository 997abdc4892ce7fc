"""Pier, 25 m long and 36 m wide, laid end to end along z; its top is y = 0, the water 2 m below."""
from kit import *

has_middle = True   # levels are full of it

deck = box("quay", (35.6, 6, 25), (0, -3, 12.5), r=0)
joints = box("stone", (34, .03, .14), (0, 0, 12.5), r=0), *(box("stone", (.14, .05, 25), (x, 0, 12.5), r=0) for x in (-6, 6))
kerb = tint(bend(box("trim", (1, .34, 25), (17.5, .14, 12.5), r=0), lambda *p: p, z=2.5),
            lambda x, y, z: ("trim", "yellow")[int(z // 2.5) % 2])
tyres = array(lathe("ink", [(.6, -.24), (1.05, -.3, .12), (1.05, .3, .12), (.6, .24)], (18.1, -1.1, 3.1), (0, 0, -90), ring=True, sides=10),
              4, (0, 0, 6.25))
part("Pier", deck, *joints, mirror(kerb, tyres))
