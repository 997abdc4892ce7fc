"""Gate of the canyon, 12 m between its posts; it looks the same from behind."""
from kit import *

posts = mirror(box("trim", (1, 9, 1), (6.5, 4.3, 0), r=.14), box("clay", (1.9, .9, 1.9), (6.5, .2, 0), r=.15),
               box("yellow", (1.16, .3, 1.16), (6.5, 7.6, 0), r=.06))
beam = [box("red", (16, 1.5, 1.3), (0, 9.2, 0), r=.2), array(box("yellow", (.75, .75, 1.4), (-6, 9.2, 0), r=0), 3, (1.9, 0, 0)),
        array(box("yellow", (.75, .75, 1.4), (2.2, 9.2, 0), r=0), 3, (1.9, 0, 0))]
badge = [lathe("trim", [(1.9, -.8), (1.9, .8, .12), (1.55, .9)], (0, 10, 0), (90, 0, 0), sides=28, open=True),
         lathe("trim", [(1.9, -.01), (1.55, .1)], (0, 10, -.8), (-90, 0, 0), sides=28, open=True),
         *(mark(1.58, (0, 10, .8 * side), (90 * side, 0, 0), light="yellow", depth=.08, sides=28) for side in (-1, 1))]
horns = mirror(tube("trim", [(7.4, 9.9, 0), (8.6, 10.1, 0, .6), (8.9, 11.3, 0)], (.3, .06), sides=8))
part("CanyonGate", posts, *beam, *badge, horns)
