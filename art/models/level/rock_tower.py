"""Tower of balanced rocks, 16 m tall."""
from kit import *

share_afar = .12


def stone(seed, mat, r, low, high, x, z):
    """A flat worn rock between two heights."""
    def worn(x, y, z):
        turn = math.atan2(x, z)
        return x * (1 + .1 * math.sin(2 * turn + seed)), y, z * (1 + .08 * math.sin(3 * turn + seed))
    tall = high - low
    rock = lathe(mat, [(0, low), (r * .82, low), (r, low + tall * .3, tall * .3), (r * .94, high - tall * .2, tall * .3),
                       (r * .7, high), (0, high)], sides=16)
    return move(bend(rock, worn), (x, 0, z))


stones = (("clay", 3.4, -1, 3.2, 0, 0), ("rock", 2.9, 3.1, 5.4, .2, .1), ("sand", 2.3, 5.3, 8.6, 0, -.1),
          ("clay", 1.9, 8.5, 10.6, -.15, .1), ("rock", 2.9, 10.5, 13.4, .2, 0), ("sand", 1.7, 13.3, 15.2, .5, 0),
          ("clay", .9, 15.1, 16.2, .2, .1))
part("RockTower", *(stone(seed, *values) for seed, values in enumerate(stones, 1)))
