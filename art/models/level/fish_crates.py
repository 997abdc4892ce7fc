"""Two crates of fish on ice, 1.2 m wide; the upper one is a part of its own."""
from kit import *


def fish(mat, at, turn):
    """A fish with large eyes."""
    body = ball(mat, (.17, .25, .5), sides=8)
    tail = solid(mat, side=[(-.2, 0), (-.42, .16), (-.36, 0), (-.42, -.16)], depth=.05, r=0)
    eyes = mirror(ball("white", .07, (.07, .05, .15), sides=6), ball("ink", .04, (.1, .05, .16), sides=6))
    return move(join(body, tail, eyes), at, turn)


def crate(name, paint, at, turn):
    """A crate with handles, full of ice from which fish look out."""
    x, z = .6, .42
    sides = [mirror(box(paint, (.07, .42, .84), (x, .24, 0), r=.02)),
             *(box(paint, (1.2, .42, .07), (0, .24, side * z), r=.02) for side in (-1, 1)),
             *(box("ink", (.34, .1, .09), (0, .32, side * z), r=0) for side in (-1, 1))]
    ice = bend(box("snow", (1.14, .3, .78), (0, .25, 0), r=0),
               lambda x, y, z: (x, y + .07 * math.sin(9 * x + 5 * z) * (y > .3), z), x=.28, z=.26)
    shoal = [fish("teal", (-.36, .47, 0), (0, 20, 0)), fish("orange", (0, .48, .06), (0, 170, 0)),
             fish("pink", (.34, .5, .08), (-30, -12, 0))]
    part(name, *(move(piece, at, (0, turn, 0)) for piece in (box(paint, (1.16, .06, .8), (0, .05, 0), r=0), *sides, ice, *shoal)),
         pivot=at)


crate("Lower", "blue", (0, 0, 0), 0)
crate("Upper", "red", (.05, .5, .02), 14)
