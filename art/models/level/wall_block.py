"""A block of masonry, 3 m wide, 1.5 m tall and 1.6 m deep: the dam's wall is made of them."""
from kit import *

bricks = []
for row, widths in enumerate(((1.48, 1.48), (.72, 1.48, .72))):
    left = -1.49
    for wide in widths:
        bricks.append(box("paint", (wide, .71, 1.6), (left + wide / 2, .375 + row * .75, 0), r=.07))
        left += wide + .02
part("Block", box("paint", (2.9, 1.42, 1.5), (0, .75, 0), r=0), *bricks)
