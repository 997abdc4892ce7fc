"""Quay, 20 m long and 12 m wide, laid end to end along z; its top is 2 m above the water, which is y = 0."""
from kit import *

wall = box("quay", (11.9, 6, 20), (0, -1, 10), r=0)
kerb = tint(bend(box("trim", (.7, .2, 20), (5.7, 2.1, 10), r=0), lambda *p: p, z=1.25),
            lambda x, y, z: ("trim", "yellow")[int(z // 1.25) % 2])
tyre = join(lathe("ink", [(.42, -.16), (.72, -.2, .08), (.72, .2, .08), (.42, .16)], ring=True, sides=14),
            tube("ink", [(0, 0, -.6), (0, 0, -1.5)], .05, sides=4, soft=None))
fenders = array(move(tyre, (6.15, .6, 2.5), (90, 0, -90)), 4, (0, 0, 5))
ladder = [tube("red", [(6.2, -1, z), (6.2, 2.5, z, .2), (5.6, 2.5, z, .2), (5.6, 2, z)], .05, sides=5, soft=None)
          for z in (9.7, 10.3)]
rungs = array(tube("red", [(6.2, -.6, 9.7), (6.2, -.6, 10.3)], .04, sides=4, soft=None), 6, (0, .5, 0))
part("Quay", wall, mirror(kerb, fenders, *ladder, rungs))
