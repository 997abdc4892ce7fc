"""Wooden sledge, 2 m long, its bent runners towards +z."""
from kit import *

runners = mirror(tube("red", [(.36, .05, -.95), (.36, .05, .6, .2), (.36, .32, .98, .14), (.36, .5, .84, .08)], .05, sides=6),
                 *(tube("red", [(.36, .05, z), (.3, .34, z)], .04, sides=5, soft=None) for z in (-.6, .3)))
slats = array(box("wood", (.17, .05, 1.7), (-.3, .37, -.05), r=.02), 4, (.2, 0, 0))
bars = [box("bark", (.8, .05, .12), (0, .33, z), r=0) for z in (-.6, .3)]
rope = tube("trim", [(-.36, .48, .84), (-.2, .3, 1.25, .15), (.2, .3, 1.25, .15), (.36, .48, .84)], .025, sides=5)
part("Sledge", runners, slats, *bars, rope)
