"""Prairie wind pump, 11 m tall; the wheel turns about its own z axis and faces -z."""
from kit import *

HUB = (0, 9.4, -.75)
legs = around(tube("trim", [(1.5, -.2, 1.5), (.3, 9.2, .3)], .11, sides=6, soft=None), 4)
rings = [around(tube("trim", [(r, y, r), (-r, y, r)], .06, sides=4, soft=None), 4)
         for r, y in ((1.22, 2.1), (.93, 4.4), (.64, 6.7))]
braces = [around(tube("trim", [(a, low, a), (-b, high, b)], .04, sides=4, soft=None), 4)
          for a, low, b, high in ((1.5, -.1, 1.22, 2.1), (1.22, 2.1, .93, 4.4), (.93, 4.4, .64, 6.7))]
head = [box("red", (.5, .5, 1.3), (0, 9.4, .1), r=.1), box("wood", (1.2, .12, 1.2), (0, 8.7, 0), r=.03),
        tube("trim", [(0, 9.4, .6), (0, 9.4, 2.2)], .06, sides=6, soft=None),
        solid("red", side=[(1.9, 8.9, .1), (3.4, 8.5, .15), (3.4, 10.3, .15), (1.9, 9.9, .1)], depth=.1, r=.03),
        mirror(mark(.4, (.05, 9.4, 2.75), (0, 0, -90), depth=.03))]
part("Tower", legs, *rings, *braces, *head)

blade = solid("yellow", front=[(-.16, .6), (.16, .6), (.4, 2.1, .08), (-.4, 2.1, .08)], depth=.05, r=0, turn=(0, 24, 0))
rim = lathe("trim", [(1.5, -.04), (1.58, 0), (1.5, .04)], turn=(90, 0, 0), sides=24, ring=True)
hub = lathe("ink", [(.3, 0), (.3, .14, .05), (0, .2)], turn=(-90, 0, 0), sides=12)
part("Wheel", *(move(piece, HUB) for piece in (around(blade, 12, "Z"), rim, hub)), pivot=HUB)
