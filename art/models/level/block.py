"""Toy block, 1 m, to build walls that a car bursts."""
from kit import *

colours(paint="#3D7BFF")
badges = [mark(.3, (0, .5, side * .5), (90 * side, 0, 0), depth=.02, sides=12) for side in (-1, 1)]
part("Block", box("paint", (1, 1, 1), (0, .5, 0), r=.05), *badges)
