"""Toy block, 1 m, to build walls that a car bursts. Its panels lie deeper than its rim, or from near it would be one plain colour."""
from kit import *

colours(paint="#3D7BFF")
hollows = [box("paint", (.72, .1, .72), at, r=0, turn=turn) for at, turn in (
    ((0, 1, 0), (0, 0, 0)), ((0, 0, 0), (0, 0, 0)), ((.5, .5, 0), (0, 0, 90)), ((-.5, .5, 0), (0, 0, 90)), ((0, .5, .5), (90, 0, 0)), ((0, .5, -.5), (90, 0, 0)))]
badges = [mark(.3, (0, .5, side * .45), (90 * side, 0, 0), depth=.04, sides=12) for side in (-1, 1)]
part("Block", cut(box("paint", (1, 1, 1), (0, .5, 0), r=.05), *hollows), *badges)
