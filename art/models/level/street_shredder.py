"""Shredder that closes a street, 14 m wide: a toothed roller between two towers, which turns about its own x axis."""
from kit import *

HIGH, R = 2.5, 1.5

tower = [solid("indigo", side=[(-1.7, 0, .1), (1.7, 0, .1), (1.3, 5.6, .3), (-1.3, 5.6, .3)], depth=1.5, r=.12, at=(6.2, 0, 0)),
         box("snow", (1.8, .3, 2.9), (6.2, 5.6, 0), r=.13), ball("orange", (.7, .9, .7), (6.2, 5.9, 0), sides=10),
         lathe("yellow", [(.9, 0), (.9, .14, .05), (0, .16)], (6.92, HIGH, 0), (0, 0, -90)),
         mark(.6, (7.06, HIGH, 0), (0, 0, -90), depth=.05)]
stripes = array(solid("yellow", front=[(5.5, .5), (5.5, .95), (6.9, 1.75), (6.9, 1.3)], depth=.08, r=0, at=(0, 0, -1.7),
                      turn=(4.1, 0, 0)),
                2, (0, .95, 0))
part("Towers", mirror(*tower, stripes), box("ink", (11.2, .5, 3), (0, .15, 0), r=.1))


def saw(k):
    """One of the toothed discs that sit on the roller side by side, each turned a little further."""
    tooth = (R - .1, 0), (R + .65, .42), (R + .6, .58), (R - .1, .8)   # radius, and share of the way to the next tooth
    spots = [(r, 2 * math.pi * (n + share + k * .37) / 7) for n in range(7) for r, share in tooth]
    return solid(("trim", "red")[k % 2], side=[(r * math.cos(a), r * math.sin(a)) for r, a in spots], depth=.34, r=0,
                 at=(-4.9 + .7 * k, HIGH, 0))



part("Roller", lathe("yellow", [(R, -5.45, .1), (R, 5.45, .1)], (0, HIGH, 0), (0, 0, 90), sides=20), *(saw(k) for k in range(15)),
     pivot=(0, HIGH, 0))
