"""Parcel that floats on three balloons, 3.6 m tall; the parcel's middle is the origin."""
from kit import *

colours(paint="#FFC61A", trim="#FF5A4E")
parcel = [box("paint", (1.3, 1.1, 1.3), r=.06), box("trim", (.26, 1.14, 1.34), r=0), box("trim", (1.34, 1.14, .26), r=0)]


def toy_balloon(mat, x, y, z):
    """One balloon with its knot and string."""
    lean = (z * 9, 0, -x * 9)
    skin = lathe(mat, [(0, -.72), (.1, -.66), (.42, -.28), (.6, .12), (.5, .5), (.26, .68), (0, .74)], (x, y, z), lean, sides=12)
    return join(skin, tube("ink", [(0, .55, 0), (x * .86, y - .7, z * .86)], .02, sides=3, soft=None))


part("AirMail", *parcel, toy_balloon("red", -.62, 2.3, -.2), toy_balloon("teal", .6, 2.2, -.3), toy_balloon("pink", .05, 2.75, .45))
