"""Who and what comes to somebody who has lost, each a part that stands on its place and looks towards -z: show one by its name, "visitors:Duck"."""
from kit import *

is_a_set = has_no_twin = True


def eyes(wide, at, turn=(0, 0, 0)):
    """Two bulging eyes that look ahead; `at` is the right one's middle."""
    x, y, z = at
    return mirror(ball("white", wide, at, turn, sides=10), ball("ink", wide * .58, (x * .94, y, z - wide * .3), sides=8))


part("Duck", bend(ball("yellow", (.52, .42, .72), (0, .17, 0), sides=14), lambda x, y, z: (x, y + .9 * max(0, z - .08) ** 1.5, z)),
     ball("yellow", (.4, .38, .38), (0, .5, -.2), sides=14), ball("orange", (.24, .08, .26), (0, .45, -.4), sides=10), eyes(.1, (.1, .56, -.34)),
     mirror(ball("amber", (.1, .22, .4), (.25, .2, .04), (-12, 0, 0), sides=8)))

part("Lifebuoy", *(lathe(mat, [(.52 + .15 * math.cos(a), .15 * math.sin(a)) for a in (math.tau * k / 8 for k in range(8))], sides=24, ring=True) for mat in ("red",)),
     *(around(bend(box("white", (.33, .32, .24), (.52, 0, 0), r=.12), lambda x, y, z: (x, y, z)), 4),))

part("Fin", solid("indigo", side=[(.42, -.2), (-.34, -.2), (-.1, .3, .3), (.34, .66, .08), (.2, .2, .3)], depth=.12, r=.05))

part("Fish", ball("teal", (.2, .3, .56), sides=12), solid("teal", side=[(.2, 0), (.46, .2), (.4, 0), (.46, -.2)], depth=.05, r=0),
     solid("orange", side=[(-.08, .12), (.14, .12), (.12, .22), (.02, .24)], depth=.04, r=0), eyes(.1, (.075, .05, -.18)), ball("pink", (.1, .07, .06), (0, -.05, -.27), sides=8))

part("Crab", ball("red", (.52, .26, .36), (0, .2, 0), sides=14), mirror(tube("red", [(.09, .28, -.1), (.1, .42, -.13)], .022, sides=6)), eyes(.11, (.1, .45, -.14)),
     *(mirror(tube("red", [(.2, .18, z), (.36, .22, z * 1.5, .05), (.42, 0, z * 2)], (.03, .015), sides=5)) for z in (-.03, .07, .14)))
for side, name in ((1, "ClawR"), (-1, "ClawL")):
    part(name, tube("red", [(0, 0, 0), (side * .16, .06, -.1, .05), (side * .17, .2, -.14)], .034, sides=6),
         solid("red", front=[(-.07, .16), (.07, .16), (.14, .32, .05), (.04, .44), (.03, .3), (-.04, .42), (-.12, .3, .05)], depth=.1, r=.03, at=(side * .17, 0, -.14)),
         pivot=(0, 0, 0), )

part("Penguin", ball("ink", (.56, .82, .5), (0, .43, 0), sides=16), ball("white", (.44, .62, .3), (0, .36, -.12), sides=14), ball("ink", (.44, .4, .42), (0, .86, 0), sides=14),
     mirror(ball("white", (.2, .24, .1), (.09, .86, -.16), sides=10)), mirror(ball("ink", (.07, .09, .05), (.08, .87, -.215), sides=8)),
     lathe("orange", [(.07, 0), (0, .17)], (0, .8, -.19), (-96, 0, 0), sides=8), mirror(ball("orange", (.2, .08, .28), (.13, .03, -.1), sides=8)),
     mirror(ball("ink", (.09, .46, .22), (.3, .46, 0), (0, 0, 24), sides=8)))

part("Vulture", bend(ball("indigo", (.56, .78, .5), (0, .46, .08), sides=14), lambda x, y, z: (x, y, z + .2 * max(0, .4 - y))), mirror(ball("ink", (.2, .74, .42), (.27, .48, .1), (8, 0, -8), sides=10)),
     *(ball("white", .16, (.17 * math.sin(a), .78, -.06 + .13 * math.cos(a)), sides=8) for a in (math.tau * k / 9 for k in range(9))),
     tube("pink", [(0, .72, 0), (0, .98, -.06, .1), (0, 1.04, -.26)], .065, sides=8), ball("pink", (.26, .25, .3), (0, 1.05, -.26), sides=12), eyes(.1, (.075, 1.1, -.36)),
     tube("amber", [(0, 1.02, -.38), (0, 1.02, -.52, .06), (0, .9, -.55)], (.06, .015), sides=8), mirror(ball("amber", (.14, .06, .24), (.12, .03, -.06), sides=8)))

part("Drift", bend(ball("snow", (1.3, .9, 1), sides=16, half=True), lambda x, y, z: (x * (1 + .07 * math.sin(9 * z)), y * (1 + .1 * math.sin(7 * x + 3 * z)), z)), ball("snow", .26, (.5, .1, -.42), sides=8),
     ball("snow", .18, (-.5, .06, -.46), sides=8))

part("Carrot", lathe("orange", [(0, 0), (.06, .01), (.05, .16), (0, .4)], turn=(90, 0, 0), sides=9))

part("Skewer", tube("bark", [(-.26, 0, 0), (2.2, .3, 0)], .018, sides=5), *(ball(mat, (.2, .24, .24), (x, x * .12 + .03, 0), (0, 0, 7), sides=10) for mat, x in (("white", -.12), ("wood", .1), ("white", .32))))

part("Plunger", lathe("red", [(.2, 0), (.19, .12, .05), (.05, .2), (0, .2)], sides=14), tube("wood", [(0, .18, 0), (0, .8, 0)], .033, sides=7), ball("wood", .09, (0, .8, 0), sides=7))

part("Shoe", bend(solid("red", side=[(-.34, 0, .05), (.16, 0, .05), (.16, .26, .06), (-.02, .26, .05), (-.1, .16, .08), (-.34, .13, .08)], depth=.24, r=.06), lambda x, y, z: (x, y, z)),
     solid("white", side=[(-.35, -.01), (.17, -.01), (.17, .05), (-.35, .05)], depth=.26, r=.02), *(box("white", (.16, .025, .03), (0, .19 + .03 * k, -.1 + .05 * k), r=0) for k in range(2)))


def plate(name, *digit):
    """A round plate on a stick, held at its grip."""
    part(name, tube("wood", [(0, -.14, 0), (0, .3, 0)], .028, sides=6), lathe("ink", [(0, -.03), (.34, -.03), (.34, .03), (0, .03)], (0, .56, 0), (90, 0, 0), sides=20),
         lathe("white", [(0, 0), (.3, 0), (.3, .02), (0, .02)], (0, .56, -.03), (-90, 0, 0), sides=20), *digit)


def oval(x, y, wide, high):
    return tube("red", [(x + wide * math.sin(a), y + high * math.cos(a), -.06) for a in (math.tau * k / 14 for k in range(15))], .034, sides=6)


plate("Nought", oval(0, .56, .1, .15))
plate("One", tube("red", [(-.08, .63, -.06), (.02, .72, -.06), (.02, .41, -.06)], .036, sides=6))
plate("Two", tube("red", [(-.1, .64, -.06), (-.05, .71, -.06), (.05, .71, -.06), (.1, .63, -.06), (-.1, .42, -.06), (.11, .42, -.06)], .034, sides=6))

part("Brick", box("red", (.5, .24, .28), (0, .12, 0), r=.03), box("white", (.5, .05, .26), (0, .255, 0), r=0))

part("Finger", tube("white", [(0, .14, 0), (0, .95, 0)], .14, sides=12), *(tube("white", [(x, .98, z), (x, 1.25, z)], .15, sides=10) for x, z in ((.28, -.06), (.54, -.04), (.78, 0))),
     ball("white", (1.15, .72, .5), (.36, 1.22, .08), sides=14), tube("white", [(.0, 1.15, -.2), (.4, 1.0, -.26)], .12, sides=10),
     lathe("teal", [(.36, 1.45), (.42, 1.45), (.46, 1.7), (.5, 3.4), (0, 3.4)], (.36, 0, .06), sides=18), ball("yellow", .14, (.36, 1.62, -.4), sides=8))
