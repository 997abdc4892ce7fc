"""Tumbleweed, 1.4 m wide; its middle is the origin, for it rolls."""
from kit import *


def twig(k):
    """A bent hoop somewhere in the ball, no two alike."""
    r = .36 + .29 * (k * .618 % 1)
    hoop = [(a, .1 * math.sin(k + 3 * i), b) for i, (a, b) in enumerate(arc((0, 0), r, 0, 330, 11))]
    return move(tube(("wood", "bark", "sand")[k % 3], hoop + hoop[:1], .028, sides=3, soft=None),
                Vector((math.sin(k * 2.1), math.sin(k * 1.3), math.cos(k * 1.7))) * (.66 - r) * .7, (k * 67, k * 137, 0))


part("Tumbleweed", *(twig(k) for k in range(15)))
