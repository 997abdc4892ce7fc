"""Snowman, 2.4 m tall; his head is a part of its own and comes off."""
from kit import *

body = [bend(ball("snow", (1.5, 1.35, 1.5), (0, .55, 0)), lambda x, y, z: (x, max(y, 0), z)),
        ball("snow", (1.1, 1.0, 1.1), (0, 1.35, 0))]
arms = [tube("bark", [(side * .45, 1.45, 0), (side * .9, up, -.1)], (.045, .03), sides=5, soft=False)
        for side, up in ((-1, 1.95), (1, 1.3))]
hands = [tube("bark", [(.78, 1.36, -.07), (1.0, 1.5, -.1)], .022, sides=4, soft=False),
        tube("bark", [(-.78, 1.82, -.07), (-.78, 2.05, -.1)], .022, sides=4, soft=False)]
part("Snowman", *body, *arms, *hands, mark(.2, (0, .78, -.68), (-72, 0, 0), light="white", depth=.06, sides=12),
     lathe("red", [(.3, 1.72), (.46, 1.8), (.3, 1.9)], sides=14, ring=True),
     solid("red", front=[(-.1, 0), (.1, 0), (.12, .55), (-.12, .55)], depth=.09, r=.02, at=(.2, 1.3, -.5), turn=(16, 0, 10)))

face = [mirror(ball("ink", .1, (.14, 2.2, -.35), sides=6)),
        lathe("orange", [(.07, 0), (0, .4)], (0, 2.08, -.36), (-84, 0, 0), sides=8),
        *(ball("ink", .055, (x, 1.96 + abs(x) * .35, -.36 + abs(x) * .3), sides=6) for x in (-.16, -.06, .06, .16))]
hat = [lathe("ink", [(.44, 0), (.44, .06), (.26, .07), (.25, .42, .04), (0, .42)], (.03, 2.36, 0), (0, 0, -9), sides=14),
       lathe("yellow", [(.28, .08), (.275, .17)], (.03, 2.36, 0), (0, 0, -9), sides=14, open=True)]
part("Head", ball("snow", (.82, .76, .8), (0, 2.08, 0)), *face, *hat, pivot=(0, 1.8, 0))
