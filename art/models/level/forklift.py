"""Forklift, 3 m long, its fork towards +z; the fork is a part of its own and can rise."""
from kit import *

colours(paint="#FFC61A")
body = [solid("paint", side=[(-1.3, .35, .15), (-1.25, 1.25, .2), (-.2, 1.1, .08), (.05, .75, .1), (.75, .75, .1), (.8, .35)],
              depth=1.2, r=.08),
        box("ink", (1.24, .3, .9), (0, .9, -.95), r=.05), box("ink", (.6, .14, .55), (0, 1.15, -.35), r=.05),
        box("ink", (.6, .65, .14), (0, 1.5, -.62), r=.05, turn=(-10, 0, 0))]
cage = [mirror(tube("ink", [(.55, 1.1, -1.1), (.52, 2.35, -.85, .15), (.52, 2.35, .35, .15), (.55, .75, .7)], .05, sides=6)),
        array(box("ink", (1.04, .06, .08), (0, 2.36, -.7), r=0), 4, (0, 0, .33)),
        ball("orange", (.2, .24, .2), (0, 2.46, -.7), sides=8),
        lathe("ink", [(.17, 0), (.2, .02), (.17, .04)], (0, 1.35, .2), (-50, 0, 0), sides=10, ring=True),
        tube("ink", [(0, 1.35, .2), (0, .75, .5)], .03, sides=5, soft=None)]
mast = [mirror(box("steel", (.12, 2.5, .16), (.38, 1.45, .95), r=0)), box("steel", (.9, .14, .18), (0, 2.66, .95), r=0)]
badge = mirror(mark(.24, (.6, .68, -.17), (0, 0, -90), depth=.03))
part("Forklift", *body, *cage, *mast, badge)
wheels(.56, .34, (.5, -.85), .34, .24)
part("Fork", box("ink", (1.0, .5, .08), (0, .4, 1.08), r=.02),
     mirror(solid("ink", side=[(1.05, .6), (1.14, .6), (1.14, .17), (2.2, .13), (2.2, .1), (1.05, .08)], depth=.14, r=0,
                  at=(.3, 0, 0))),
     pivot=(0, .1, 1.05))
