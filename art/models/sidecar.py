"""The sidecar and the handlebars of the motorcycle, each round its own middle: on the bike, and alone in what is left of it."""
from people import *   # with all of the kit

AXLE, SIDE, ASIDE = .43, -.62, .58   # height of its hub; how far behind and beside the sidecar's middle its wheel is


def wheel(x, z):
    """Seen from both sides."""
    tyre = lathe("ink", [(0, -.08), (.27, -.08), (.39, -.12), (AXLE, -.06), (AXLE, .06), (.39, .12), (.27, .08), (0, .08)], (x, AXLE, z), (0, 0, 90), sides=20)
    sides = [piece for side in (-1, 1) for piece in (mark(.2, (x + .08 * side, AXLE, z), (0, 0, -90 * side), light="yellow", depth=.02),
                                                     lathe("trim", [(.28, 0), (.25, .03), (.2, .01)], (x + .08 * side, AXLE, z), (0, 0, -90 * side), sides=16, open=True))]
    return [tyre, *sides]


def boat():
    """A blunt torpedo with an opening, a stripe and a spare wheel."""
    shell = bend(solid("paint", side=[(-.98, .5, .2), (-.5, .26, .2), (.7, .26, .3), (1.28, .56, .22), (.9, .84, .3), (.3, .92, .1), (-.85, .94, .2)], depth=.92, r=.2),
                 lambda x, y, z: (x * (1 - .34 * max(0, z - .25) ** 1.5 - .16 * max(0, -z - .5)), y, z), x=.3, z=.2)
    cut(shell, solid("ink", top=[(-.34, -.6, .18), (.34, -.6, .18), (.34, .3, .16), (-.34, .3, .16)], depth=.7, r=0, at=(0, .95, 0)))
    rim = tube("trim", [(-.37, .95, -.62, .2), (.37, .95, -.62, .2), (.37, .93, .32, .16), (-.37, .93, .32, .16), (-.37, .95, -.62)], .04, sides=6, soft=False)
    stripe = mirror(box("trim", (.03, .12, 1.3), (.462, .62, -.22), r=0))
    spare = [lathe("ink", [(.16, -.09), (.3, -.09), (.33, 0), (.3, .09), (.16, .09)], (0, .68, -1.02), (-80, 0, 0), sides=16), mark(.17, (0, .69, -1.1), (-80, 0, 0), sides=14)]
    return [shell, rim, stripe, *spare, solid("paint", side=arc((SIDE, AXLE), .5, 10, 170, 9) + arc((SIDE, AXLE), .44, 170, 10, 9), depth=.26, r=0, at=(ASIDE, 0, 0))]


def handlebars():
    """With its grips."""
    return [tube("trim", [(-.52, 1.2, .26), (-.3, 1.3, .5, .1), (.3, 1.3, .5, .1), (.52, 1.2, .26)], .035, sides=6), mirror(tube("ink", [(.4, 1.245, .36), (.56, 1.185, .23)], .05, sides=6))]
