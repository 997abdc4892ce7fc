"""Line of flags, 10 m long, from its own post to the next one; laid end to end along x."""
from kit import *


def sag(x):
    """The line's height."""
    return 4 - 1.1 * (1 - (x / 5) ** 2)


line = tube("trim", [(x, sag(x), 0) for x in (-5, -4, -3, -2, -1, 0, 1, 2, 3, 4, 5)], .03, sides=4, soft=None)
flags = [solid(("red", "yellow", "teal", "pink", "blue")[k % 5], front=[(-.36, 0), (.36, 0), (0, -.85)], depth=.03, r=0,
               at=(x, sag(x), 0), turn=(0, 0, x * 4))
         for k, x in enumerate(-4.5 + .9 * k for k in range(11))]
post = [tube("trim", [(-5, -.2, 0), (-5, 4.1, 0)], .07, sides=8, soft=None), ball("yellow", .28, (-5, 4.2, 0), sides=8),
        lathe("ink", [(.3, 0), (.2, .16)], (-5, 0, 0), sides=10)]
part("Bunting", line, *flags, *post)
