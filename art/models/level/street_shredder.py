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


def teeth(count, first, turn):
    """Five rows of teeth around the roller."""
    tooth = [lathe("trim", [(.3, R - .1), (.16, R + .4)], sides=6, open=True),
             lathe("red", [(.17, R + .38), (0, R + .62)], sides=6, open=True)]
    return move(around(array(move(join(*tooth), (first, 0, 0)), count, (1.2, 0, 0)), 5, "X"), (0, HIGH, 0), (turn, 0, 0))


part("Roller", lathe("yellow", [(R, -5.45, .1), (R, 5.45, .1)], (0, HIGH, 0), (0, 0, 90), sides=20), teeth(9, -4.8, 0),
     teeth(8, -4.2, 36),
     pivot=(0, HIGH, 0))
