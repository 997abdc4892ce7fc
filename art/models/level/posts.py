"""Pair of posts under a road, whose surface is y = 0; they reach 80 m down, into ground or water."""
from kit import *

part("Posts", mirror(tube("trim", [(3.6, -80, 0), (3.6, -.5, 0)], .5, sides=12, soft=None),
                     lathe("trim", [(.5, -2.2), (.78, -1.9, .1), (.78, -1.2, .1), (.5, -.9)], (3.6, 0, 0), sides=12, open=True)),
     box("trim", (7.6, .7, .7), (0, -1.55, 0), r=.12))
