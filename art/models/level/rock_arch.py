"""Natural arch, 26 m wide; the way through runs along z, 12 m wide and 10 m high."""
from kit import *

outline = [(-13, -1, 1), (-12, 8, 3), (-7, 15.4, 4), (4, 16.2, 4), (11.6, 10, 4), (13.2, -1, 1),
           (7, -1, .5), (6.4, 6, 3), (0, 11, 6), (-6.2, 6.5, 3), (-7, -1, .5)]
arch = solid("clay", front=outline, depth=7, r=.9)
for mat, above in (("clay", 13.4), ("rock", 10.6), ("sand", 6.8), ("rock", 3)):
    dye(arch, mat, above)


def worn(x, y, z):
    """Soft layers are blown out more than hard ones."""
    ledge = curve([(-1, 1.15), (2.6, 1.04), (3.4, .9), (6.4, .86), (7.2, 1.02), (10.2, .96), (11, .84), (13, .82), (14, .98),
                   (17, .8)], y)
    return x, y, z * ledge * (1 + .12 * math.sin(x * .5))


part("RockArch", bend(arch, worn, y=1.2))
