"""Who and what comes to somebody who has lost, each a part that stands on its place and looks towards -z: show one by its name, "visitors:Duck"."""
from kit import *

is_a_set = has_no_twin = True
colours(glass="#FFD000", paint="#FFFFFF")   # of the beam, and of rings on the water


def eyes(wide, at, turn=(0, 0, 0)):
    """Two bulging eyes that look ahead; `at` is the right one's middle."""
    x, y, z = at
    return mirror(ball("white", wide, at, turn, sides=10), ball("ink", wide * .58, (x * .94, y, z - wide * .3), sides=8))


part("Duck", bend(ball("yellow", (.52, .42, .72), (0, .17, 0), sides=14), lambda x, y, z: (x, y + .9 * max(0, z - .08) ** 1.5, z)),
     ball("yellow", (.4, .38, .38), (0, .5, -.2), sides=14), ball("orange", (.24, .08, .26), (0, .45, -.4), sides=10), eyes(.1, (.1, .56, -.34)),
     mirror(ball("amber", (.1, .22, .4), (.25, .2, .04), (-12, 0, 0), sides=8)))

part("Lifebuoy", *(lathe(mat, [(.52 + .15 * math.cos(a), .15 * math.sin(a)) for a in (math.tau * k / 8 for k in range(8))], sides=24, ring=True) for mat in ("red",)),
     *(around(bend(box("white", (.33, .32, .24), (.52, 0, 0), r=.12), lambda x, y, z: (x, y, z)), 4),))

part("Fin", solid("steel", side=[(.42, -.2), (-.34, -.2), (-.1, .3, .3), (.34, .66, .08), (.2, .2, .3)], depth=.12, r=.05))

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

part("Seal", tube("stone", [(0, .9, -.24), (0, .3, -.04, .4), (0, .16, .6, .3), (0, .12, 1.2)], (.25, .07), sides=14), ball("stone", (.56, .5, 1), (0, .27, .16), sides=14),
     ball("stone", (.5, .46, .5), (0, .9, -.26), sides=14), mirror(ball("white", (.18, .15, .16), (.075, .83, -.48), sides=10)), ball("ink", (.11, .08, .08), (0, .91, -.55), sides=8),
     eyes(.15, (.12, 1.0, -.46)), mirror(*(tube("white", [(.12, .84 - .03 * k, -.52), (.32, .86 - .07 * k, -.5)], .009, sides=3) for k in range(2))),
     mirror(ball("stone", (.36, .07, .24), (.16, .12, 1.2), (0, 30, 0), sides=8)))
part("Flipper", ball("stone", (.13, .46, .2), (0, -.2, 0), sides=10), pivot=(0, 0, 0))

part("Reindeer", ball("wood", (.46, .48, .86), (0, .74, .12), sides=14), mirror(*(tube("wood", [(.13, .62, z), (.14, .08, z)], (.075, .05), sides=7) for z in (-.16, .4)), *(ball("ink", (.13, .13, .14), (.14, .055, z), sides=7) for z in (-.16, .4))),
     ball("white", .16, (0, .92, .54), sides=8))
part("ReindeerNeck", tube("wood", [(0, -.06, .02), (0, .36, 0)], (.16, .12), sides=10), lathe("red", [(.14, .1), (.2, .15), (.14, .22)], sides=12, ring=True), pivot=(0, 0, 0))
part("ReindeerHead", ball("wood", (.34, .34, .4), (0, .06, -.04), sides=14), ball("white", (.27, .24, .3), (0, -.02, -.22), sides=12), ball("red", .15, (0, .04, -.36), sides=10), eyes(.12, (.1, .13, -.18)),
     mirror(ball("wood", (.2, .09, .06), (.24, .12, .05), (0, 0, 20), sides=8), tube("bark", [(.08, .2, .04), (.16, .4, .08, .08), (.34, .52, .06)], (.032, .02), sides=6), tube("bark", [(.16, .38, .07), (.1, .56, .04)], (.026, .016), sides=5),
            tube("bark", [(.25, .46, .07), (.24, .62, .05)], (.024, .014), sides=5)), pivot=(0, 0, 0))
part("Tongue", bend(ball("pink", (.14, .05, .42), (0, 0, -.19), sides=10), lambda x, y, z: (x, y - .6 * z * z, z)), pivot=(0, 0, 0))

part("Nest", lathe("bark", [(0, 0), (.15, 0), (.24, .1, .03), (.22, .16), (.15, .09), (0, .07)], sides=13), *(tube("wood", [(.2 * math.sin(a), .06, .2 * math.cos(a)), (.29 * math.sin(a + .9), .16, .29 * math.cos(a + .9))], .013, sides=4) for a in (math.tau * k / 9 for k in range(9))),
     ball("white", (.09, .12, .09), (.1, .14, -.05), sides=8), ball("white", (.09, .12, .09), (-.1, .14, -.03), sides=8))
part("Robin", ball("bark", (.26, .26, .3), (0, .14, .02), sides=12), ball("red", (.22, .22, .17), (0, .15, -.08), sides=12), ball("bark", (.2, .19, .2), (0, .31, -.03), sides=12), ball("red", (.15, .12, .1), (0, .27, -.09), sides=8), eyes(.065, (.055, .34, -.1)),
     lathe("amber", [(.03, 0), (0, .1)], (0, .3, -.12), (-90, 0, 0), sides=6), tube("bark", [(0, .15, .12), (0, .27, .3)], (.05, .03), sides=5), mirror(ball("bark", (.06, .15, .2), (.13, .16, .04), (20, 0, 0), sides=8)))

part("Bow", mirror(bend(ball("red", (.4, .3, .24), (.22, .2, 0), sides=12), lambda x, y, z: (x, .05 + (y - .05) * (.45 + x * 1.5) if x < .3 else y, z * (.5 + x))), solid("red", front=[(0, .04), (.34, -.02), (.38, .07), (.32, .08), (0, .12)], depth=.16, r=.02, turn=(0, 28, 0))),
     ball("yellow", (.16, .17, .2), (0, .15, 0), sides=10))

part("Star", solid("gold", front=[((.34, .15)[k % 2] * math.sin(math.pi * k / 5), .4 + (.34, .15)[k % 2] * math.cos(math.pi * k / 5)) for k in range(10)], depth=.12, r=.03), lathe("gold", [(.13, -.08), (.05, .16)], sides=10), mirror(ball("ink", (.05, .09, .03), (.065, .43, -.07), sides=6)),
     tube("ink", [(-.06, .34, -.07), (0, .31, -.075, .04), (.06, .34, -.07)], .012, sides=4))

part("Skate", solid("steel", side=[(-.13, .01), (.22, .01), (.25, .07), (-.13, .07)], depth=.03, r=0), mirror(box("steel", (.02, .06, .3), (.03, .07, .04), r=0)))

part("Octopus", bend(ball("pink", (.56, .5, .54), (0, .3, 0), sides=16), lambda x, y, z: (x, y + .12 * max(0, y - .3), z + .25 * max(0, y - .3))), mirror(ball("white", .15, (.11, .3, -.22), sides=10), ball("ink", .08, (.105, .3, -.285), sides=8)),
     ball("ink", (.07, .08, .04), (0, .18, -.245), sides=8), *(tube("pink", [(.16 * math.sin(a), .12, .16 * math.cos(a)), (.3 * math.sin(a), .04, .3 * math.cos(a), .08), (.33 * math.sin(a), -.16, .33 * math.cos(a), .06), (.41 * math.sin(a + .12), -.2, .41 * math.cos(a + .12))], (.06, .025), sides=6)
     for a in (math.tau * (k + .5) / 8 for k in range(8)) if math.cos(a) > -.6))

part("Anchor", tube("ink", [(0, .1, 0), (0, .92, 0)], .06, sides=8), tube("ink", [(-.42, .42, 0), (-.3, .14, 0, .1), (0, .05, 0, .1), (.3, .14, 0, .1), (.42, .42, 0)], .065, sides=8), mirror(lathe("ink", [(.12, 0), (0, .2)], (.42, .38, 0), (0, 0, -12), sides=7)),
     tube("ink", [(-.24, .78, 0), (.24, .78, 0)], .045, sides=7), mirror(ball("red", .12, (.24, .78, 0), sides=8)), lathe("steel", [(.09, -.025), (.14, -.025), (.14, .025), (.09, .025)], (0, 1.03, 0), (90, 0, 0), sides=12, ring=True),
     *(lathe("steel", [(.06, -.02), (.1, -.02), (.1, .02), (.06, .02)], (0, 1.19 + .15 * k, 0), (90, 90 * (k % 2 == 0), 0), sides=8, ring=True) for k in range(3)))

part("Snake", *(lathe("green" if k % 2 else "yellow", [(r - .075, h), (r, h + .075), (r + .075, h), (r, h - .075)], sides=16, ring=True) for k, (r, h) in enumerate(((.26, .075), (.2, .19), (.13, .29)))), tube("amber", [(.26, .1, -.06), (.42, .2, -.12)], (.05, .02), sides=6))
part("SnakeHead", tube("green", [(0, -.06, .06), (0, .2, .12, .1), (0, .42, 0)], (.08, .07), sides=9), ball("green", (.26, .18, .32), (0, .46, -.08), sides=12), eyes(.1, (.085, .54, -.1)), tube("red", [(0, .43, -.22), (0, .42, -.36)], .014, sides=4),
     *(tube("red", [(0, .42, -.35), (x, .43, -.42)], .012, sides=4) for x in (-.04, .04)), pivot=(0, 0, 0))

part("Saucer", lathe("steel", [(0, -.1), (.2, -.1), (.58, .03, .03), (.3, .15), (0, .15)], sides=20), lathe("violet", [(.24, .14), (.27, .17), (.24, .21)], sides=16, ring=True), around(ball("yellow", .09, (0, .05, .49), sides=7), 8),
     ball("green", (.28, .32, .27), (0, .33, 0), sides=12), mirror(ball("ink", (.09, .13, .05), (.07, .36, -.12), (0, 0, 18), sides=8), tube("green", [(.06, .46, 0), (.11, .58, 0)], .014, sides=4), ball("yellow", .06, (.11, .59, 0), sides=6)),
     mirror(tube("green", [(.12, .2, -.05), (.26, .24, -.1), (.3, .36, -.1)], .03, sides=5)))

part("Ripple", lathe("paint", [(.94, 0), (.97, .02), (1, 0)], sides=28, ring=True))

part("Beam", lathe("glass", [(.68, 0), (.24, 1.1)], sides=20, open=True))

for name, *line in (("Three", (-.1, .7), (.08, .7), (-.01, .59), (.08, .53), (.06, .42), (-.1, .42)), ("Four", (.05, .41), (.05, .72), (-.11, .51), (.12, .51))):
    plate(name, tube("red", [(x, y, -.06) for x, y in line], .034, sides=6))
