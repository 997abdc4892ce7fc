"""Pennant on a pole, 2.4 m tall, to stand on a track's rails; paint is its cloth, which flies towards +x."""
from kit import *

pole = tube("trim", [(0, -.1, 0), (0, 2.3, 0)], .06, sides=6, soft=None)
cloth = bend(solid("paint", front=[(0, 1.35), (0, 2.2), (1.5, 1.8)], depth=.05, r=0), lambda x, y, z: (x, y, z + .12 * math.sin(x * 4)), x=.5)
part("Pennant", pole, cloth, ball("yellow", .24, (0, 2.4, 0), sides=8))
