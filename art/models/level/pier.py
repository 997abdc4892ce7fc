"""Pier, 25 m long and 36 m wide, laid end to end along z; its top is y = 0, the water 2 m below."""
from kit import *

colours(sand="#F8E4C3")

deck = box("quay", (35.6, 6, 25), (0, -3, 12.5), r=0)
slabs = [stripe("sand", 3, 3.125, (x * 3 - 10.5, .015, z * 3.125 + 1.5625)) for x in range(8) for z in range(8) if (x + z) % 2]
rails = [stripe("stone", .22, 25, (x, .03, 12.5)) for x in (12.6, 13.8)]
# where nothing may stand: stripes between two lines
lines = [stripe("yellow", .22, 25, (x, .025, 12.5)) for x in (15.1, 16.7)]
hatch = array(stripe("yellow", .4, 2.1, (15.9, .02, 1.25), (0, 48, 0)), 10, (0, 0, 2.5))
kerb = tint(bend(box("trim", (1, .34, 25), (17.5, .14, 12.5), r=0), lambda *p: p, z=2.5),
            lambda x, y, z: ("trim", "yellow")[int(z // 2.5) % 2])
tyres = array(lathe("ink", [(.6, -.24), (1.05, -.3, .12), (1.05, .3, .12), (.6, .24)], (18.1, -1.1, 3.1), (0, 0, -90), ring=True, sides=10),
              4, (0, 0, 6.25))
part("Pier", deck, *slabs, mirror(kerb, tyres, hatch, *rails, *lines))
