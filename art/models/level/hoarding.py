"""Boards that close a tunnel, 11 m wide and 7.6 m high, with a striped beam across them."""
from kit import *

colours(paint="#F0A45C")

boards = []
for i in range(11):
    x = i - 5
    high = 7.5 - .06 * x * x + (.35, -.2, .1, -.35)[i % 4]
    boards.append(box(("paint", "wood", "paint")[i % 3], (.94, high, .2), (x, high / 2, (0, .05)[i % 2]), r=.05, turn=(0, 0, (1.5, -1, .5, -1.8, 1)[i % 5])))
beams = [piece for y in (2.2, 5.2) for piece in (box("trim", (10.8, 1, .2), (0, y, -.2), r=.05),
         array(solid("red", front=[(-5.3, y - .47), (-4.4, y - .47), (-3.8, y + .47), (-4.7, y + .47)], depth=.24, r=0, at=(0, 0, -.2)), 6, (1.8, 0, 0)))]
part("Hoarding", *boards, *beams)
