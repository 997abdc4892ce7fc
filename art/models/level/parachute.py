"""Parachute, 5 m wide; what hangs on it is at y = 0."""
from kit import *

dome = [(2.5 * math.cos(a * math.pi / 8), 3.6 + 1.7 * math.sin(a * math.pi / 8)) for a in range(5)]
canopy = lathe("trim", dome[:4] + [(.05, dome[4][1])] + [(r * .96, y - .06) for r, y in reversed(dome[:4])], sides=16, ring=True)
canopy = tint(canopy, lambda x, y, z: "red" if int((math.atan2(z, x) + math.pi) / (math.pi / 4) + .01) % 2 else "trim")
lines = around(tube("ink", [(0, 0, 0), (2.4, 3.66, 0)], .035, sides=3, soft=None), 8)
part("Parachute", canopy, lines)
