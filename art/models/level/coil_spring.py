"""Coil spring, 1 m wide and 1 m long towards +z: stretched to ten times its length its wire is round."""
from kit import *

TURNS, LONG = 16, 10
coil = [(.5 * math.cos(k * math.pi / 4), .5 * math.sin(k * math.pi / 4), k * LONG / (8 * TURNS)) for k in range(8 * TURNS + 1)]
part("Spring", bend(tube("steel", coil, .1, sides=6, soft=None), lambda x, y, z: (x, y, z / LONG)))
