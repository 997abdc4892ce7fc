"""Cactus in flower, 4 m tall."""
from kit import *

trunk = tube("green", [(0, -.2, 0), (0, 3.6, 0)], (.42, .36), sides=10)
arms = [tube("green", [(0, 1.5, 0), (1.0, 1.5, 0, .4), (1.0, 2.9, 0)], .24, sides=8),
        tube("green", [(0, 2.0, 0), (-.95, 2.0, .1, .4), (-.95, 2.75, .1)], .22, sides=8)]


def flower(at, r):
    """Five petals around a yellow heart."""
    petal = ball("pink", (r * .9, r * .45, r * .9), (r * .62, 0, 0), sides=6)
    return move(join(around(petal, 5), ball("yellow", r * .8, (0, r * .12, 0), sides=6)), at)


thorns = [ball("trim", .09, (math.sin(a) * .4, y, math.cos(a) * .4), sides=6) for y, a in
          ((.6, 2.6), (1.0, 3.7), (1.4, 2.9), (2.3, 3.3), (2.8, 2.5), (3.2, 3.8), (.9, .3), (2.0, 1.2), (2.9, .4))]
part("Cactus", trunk, *arms, flower((0, 4.0, 0), .34), flower((1.0, 3.16, 0), .24), *thorns)
