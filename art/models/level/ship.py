"""Container ship, 46 m long, its bow towards +z; y = 0 is the water line."""
from kit import *

colours(paint="#3D7BFF")


def hull(mat, wide, low, high, r):
    """A slice of the hull, pointed ahead and wider above."""
    deck = [(-wide, -22, 1.5), (wide, -22, 1.5), (wide, 11, 6), (0, 23, 1), (-wide, 11, 6)]
    return bend(solid(mat, top=deck, depth=high - low, r=r, at=(0, (low + high) / 2, 0)),
                lambda x, y, z: (x * (.9 + .03 * y), y + max(0, z - 8) ** 2 * .011 * (y > 2.6), z * (.97 + .012 * y)), z=4)


tower = [box("trim", (7.4, 6.4, 4.4), (0, 6.6, -18), r=.4), box("trim", (8.8, 2.2, 3.4), (0, 10.6, -17.6), r=.3),
         box("ink", (8.2, .9, 3.6), (0, 10.9, -17.6), r=0), box("paint", (9.2, .4, 4), (0, 11.9, -17.6), r=.12),
         *(box("ink", (5.6, .7, 4.5), (0, y, -18), r=0) for y in (5.6, 7.6))]
funnel = [lathe("yellow", [(1.1, 9), (1, 14)], (0, 0, -20.4), sides=14), lathe("ink", [(1.1, 13.2), (1.08, 14.2), (.7, 14.2)], (0, 0, -20.4), sides=14),
          mirror(mark(.7, (1.02, 11.7, -20.4), (0, 0, -90), depth=.08))]
mast = tube("trim", [(0, 4, 17), (0, 9.6, 17)], .16, sides=6, soft=None)

# Boxes in four bays, each a little lower than the one behind it.
boxes = []
kinds = ("red", "yellow", "teal", "trim", "pink")
for bay in range(4):
    for row in range(3):
        for high in range(3 - (bay == 3) - (row == bay)):
            boxes.append(box(kinds[(bay * 2 + row * 3 + high) % 5], (2.5, 2.5, 6), ((row - 1) * 2.6, 4.7 + high * 2.56, -11.6 + bay * 6.5), r=0))
part("Ship", hull("ink", 4.4, -1.2, .7, .3), hull("paint", 4.5, .6, 3.2, .25), hull("trim", 4.6, 3, 3.7, .15), *tower, *funnel, mast, *boxes)
