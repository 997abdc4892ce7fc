"""Festive tree, 9 m tall: a string of lights winds round it, and a star shines on its top."""
from kit import *

colours(paint="#159C82")
tiers = [lathe("paint", [(.5, y + .35), (r, y, .16), (r * .3, y + high * .75), (0, y + high)], sides=14)
         for y, r, high in ((1.1, 2.5, 3.1), (2.9, 2.05, 2.7), (4.5, 1.6, 2.4), (5.9, 1.1, 2.4))]
star = [(math.sin(math.radians(36 * k)) * r, math.cos(math.radians(36 * k)) * r) for k, r in enumerate((.75, .34) * 5)]
baubles = [ball(("gold", "red", "pink", "blue")[k % 4], .34, (r * math.sin(a), y, r * math.cos(a)), sides=8)
           for y, r, count in ((1.4, 2.35, 9), (3.15, 1.95, 8), (4.75, 1.5, 6), (6.1, 1.02, 5))
           for k in range(count) for a in [2 * math.pi * (k + y) / count]]
part("Tree", tube("bark", [(0, -.1, 0), (0, 2, 0)], (.45, .36), soft=None), *tiers, *baubles,
     lathe("snow", [(1.6, 0, .1), (1.3, .2, .1), (0, .35)]), solid("gold", front=star, depth=.3, r=.06, at=(0, 8.7, 0)))
