"""Flags across the track, between two masts 8.5 m apart; the lowest hangs 8.8 m high, over every camera."""
from kit import *

HIGH, LOW, X = 10.4, 9.6, 4.25


def sag(x):
    """The line's height."""
    return LOW + (HIGH - LOW) * (x / X) ** 2


line = tube("trim", [(x * X / 5, sag(x * X / 5), 0) for x in range(-5, 6)], .03, sides=4, soft=None)
flags = [solid(("red", "yellow", "teal", "pink", "blue")[k % 5], front=[(-.36, 0), (.36, 0), (0, -.8)], depth=.03, r=0,
               at=(x, sag(x), 0), turn=(0, 0, x * 3))
         for k, x in enumerate(-3.6 + .9 * k for k in range(9))]
mast = [tube("trim", [(X, -.4, 0), (X, HIGH + .1, 0)], .07, sides=8, soft=None), ball("yellow", .3, (X, HIGH + .2, 0), sides=8)]
part("Garland", line, *flags, mirror(*mast))
