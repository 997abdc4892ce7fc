"""Pebbles and dry grass, strewn over 9 m; nobody bumps into them."""
from kit import *

pebbles = [move(ball(("clay", "rock", "sand")[k % 3], (size, size * .7, size * .8), sides=6, half=True), (x, -.02, z), (0, k * 40, 0))
           for k, (x, z, size) in enumerate([(-3.8, 1.2, .8), (-.6, -2.9, .5), (.2, -2.5, .9), (3.6, .4, .6), (1.2, 3.6, .75),
                                             (-2.2, -3.9, .3)])]


def tuft(x, z, size):
    """Blades that lean outwards."""
    return [move(move(lathe("yellow", [(.07 * size, 0), (0, .85 * size)], sides=3, open=True), turn=(0, 0, 22 + k % 2 * 12)), (x, 0, z), (0, k * 72, 0))
            for k in range(5)]


part("Scree", *pebbles, *tuft(-.9, .6, 1), *tuft(2.6, -1.3, .8), *tuft(-3.4, -1.8, .7))
