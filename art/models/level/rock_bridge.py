"""Slim natural bridge, 30 m wide; the way through runs along z, 20 m wide and 13 m high."""
from kit import *

share_afar = .12

outline = [(-15.4, -1, 1), (-14.4, 7, 4), (-9.6, 14.2, 4), (-1, 16.4, 6), (8.6, 15.2, 4), (14, 8, 4), (15.6, -1, 1),
           (10.8, -1, .5), (10.2, 6, 4), (6.6, 11.2, 4), (0, 13.2, 6), (-6.8, 11, 4), (-10, 5.6, 4), (-10.6, -1, .5)]
bridge = solid("clay", front=outline, depth=5, r=.8)
for mat, above in (("clay", 14.6), ("rock", 11.6), ("sand", 7.6), ("rock", 3.4)):
    dye(bridge, mat, above)


def worn(x, y, z):
    """Soft layers are blown out more than hard ones."""
    ledge = curve([(-1, 1.2), (3, 1.06), (3.8, .9), (7.2, .84), (8, 1.02), (11.2, .98), (12, .86), (14, .84), (15, .98), (17, .8)], y)
    return x, y, z * ledge * (1 + .14 * math.sin(x * .5 + 1))


part("RockBridge", bend(bridge, worn, y=1.2))
