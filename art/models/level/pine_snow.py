"""Snowy pine, 6 m tall; paint is its needles."""
from kit import *

colours(paint="#159C82")


def tier(y, r, high):
    """A skirt of needles, and the snow on its upper half, which hangs down in four lobes."""
    slope = r * .7 / (high * .75)

    def hang(x, up, z):
        far = max(math.hypot(x, z), .01)
        down = .17 * high * math.cos(4 * math.atan2(x, z)) * (up < y + high * .5)
        return x * (1 + down * slope / far), up - down, z * (1 + down * slope / far)
    edge = r - high * .34 * slope
    snow = lathe("snow", [(edge - .1, y + high * .3), (edge + .1, y + high * .34), (r * .3 + .08, y + high * .76, .1),
                          (0, y + high + .08)], sides=16, open=True)
    return join(lathe("paint", [(.3, y + .25), (r, y, .12), (r * .3, y + high * .75), (0, y + high)], sides=12), bend(snow, hang))


part("Pine", tube("bark", [(0, -.1, 0), (0, 1.6, 0)], (.32, .24), soft=None),
     tier(1.0, 1.7, 2.3), tier(2.4, 1.35, 2.0), tier(3.7, 1.0, 2.1))
