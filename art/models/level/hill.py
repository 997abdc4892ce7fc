"""Range of hills for the horizon, 240 m wide and 60 m tall; paint is its colour."""
from kit import *

colours(paint="#7FDD84")
TOPS = (-35, 4, 62, 42), (38, -8, 44, 34), (-88, -6, 26, 26), (86, 4, 24, 24), (4, 34, 26, 26)   # x, z, height, width


def rise(x, y, z):
    """The tops flow into each other, and furrows run down from them."""
    edge = 1 - (math.hypot(x, z / .6) / 120) ** 4
    high = edge * sum(top * math.exp(-((x - a) ** 2 + (z - b) ** 2 * 1.6) / wide ** 2 / 1.4) for a, b, top, wide in TOPS)
    return x, high * (1 + .3 * noise.noise(Vector((x, 0, z)) * .04)) - 2, z


disc = lathe("paint", [(r, 0) for r in range(120, -1, -10)], sides=40, open=True)
disc.data.transform(Matrix.Diagonal((1, 1, .6, 1)))
part("Hill", bend(disc, rise))
