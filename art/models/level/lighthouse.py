"""Lighthouse on its rock, 18 m tall; the lamp turns about its own y axis."""
from kit import *

colours(paint="#FF5A4E")


def wide(y):
    """The tower's radius at a height."""
    return 2.5 - .09 * y


stripes = [lathe(("trim", "paint")[k % 2], [(wide(y), y), (wide(y + 2.5), y + 2.5)], sides=20, open=True)
           for k, y in enumerate((1, 3.5, 6, 8.5, 11))]
rock = dye(bend(lathe("stone", [(4.6, -1.5), (4.4, .3, .5), (3.2, 1.2, .4), (0, 1.3)], sides=14),
                lambda x, y, z: (x * (1 + .12 * math.sin(3 * math.atan2(x, z))), y, z)), "grass", above=.75)
gallery = [lathe("ink", [(1.3, 13.3), (2.1, 13.6, .05), (2.1, 13.85, .05), (0, 13.85)], sides=20),
           lathe("ink", [(1.97, 14.6), (2.03, 14.65), (1.97, 14.7)], sides=20, ring=True),
           around(tube("ink", [(2, 13.8, 0), (2, 14.66, 0)], .045, sides=4, soft=None), 10)]
room = [around(tube("trim", [(1.12, 13.8, 0), (1.12, 15.7, 0)], .08, sides=4, soft=None), 8),
        lathe("paint", [(1.45, 15.6, .08), (1.4, 15.85), (.9, 16.7), (.2, 17.2), (0, 17.25)], sides=16),
        ball("yellow", .5, (0, 17.4, 0), sides=8)]
door = [solid("trim", front=[(-.75, 0), (.75, 0), (.75, 2, .7), (-.75, 2, .7)], depth=.5, r=0, at=(0, 1.2, -2.35)),
        solid("teal", front=[(-.55, 0), (.55, 0), (.55, 1.8, .5), (-.55, 1.8, .5)], depth=.6, r=0, at=(0, 1.2, -2.35)),
        ball("yellow", .16, (.3, 2.0, -2.66), sides=6)]
panes = [box("ink", (.6, .9, .4), (0, y, -wide(y) + .08), r=.08) for y in (6.4, 9.8)]
part("Lighthouse", rock, *stripes, *gallery, *room, *door, *panes)
part("Lamp", box("ink", (.3, 1.2, 1.1), (0, 14.6, 0), r=.05),
     mirror(lathe("lamp", [(.62, 0), (.5, .2), (0, .3)], (.15, 14.8, 0), (0, 0, -90), sides=12)), pivot=(0, 14.6, 0))
