"""Billboard, 9 m wide and 8 m tall: what becomes of the driver. Its face looks towards -z."""
from kit import *

board = [box("trim", (9, 5.2, .4), (0, 5.2, 0), r=.15), box("blue", (8.4, 4.6, .5), (0, 5.2, 0), r=0)]
legs = mirror(tube("steel", [(2.8, -.3, .45), (2.8, 7, .45)], .2, sides=8, soft=None),
              tube("steel", [(2.8, 0, 2.2), (2.8, 4.6, .5)], .13, sides=6, soft=None))


def flat(mat, front, layer):
    """A cut-out on the board; higher layers lie on lower ones."""
    return solid(mat, front=front, depth=.06, r=0, at=(0, 5.2, -.25 - .05 * layer))


def burst(count, r, inner):
    """The outline of a star."""
    return [(math.sin(math.pi * k / count) * (r, inner)[k % 2], math.cos(math.pi * k / count) * (r, inner)[k % 2])
            for k in range(2 * count)]


face = [flat("red", burst(12, 2.25, 1.65), 1), flat("yellow", arc((0, 0), 1.4, 0, 345, 24), 2),
        flat("ink", arc((0, -.62), .34, 0, 330, 12), 3)]
eyes = [flat("ink", [(side * x, y) for x, y in ((.25, .3), (.85, .72), (.95, .55), (.6, .3), (.95, .05), (.85, -.12))], 3)
        for side in (-1, 1)]
arrow = (2.6, .7), (3.0, .7), (2.6, 0), (3.0, -.7), (2.6, -.7), (2.2, 0)
arrows = [flat("yellow", [(side * (x + further), y) for x, y in arrow], 1) for side in (-1, 1) for further in (0, .75)]
lights = array(join(tube("ink", [(-3, 7.6, 0), (-3, 8.3, -.3, .2), (-3, 8.2, -1.1)], .06, sides=5, soft=None),
                    lathe("ink", [(.12, 0), (.34, -.3)], (-3, 8.3, -1.1), (-20, 0, 0), sides=10),
                    ball("lit", .4, (-3, 8.05, -1.0), sides=8)), 3, (3, 0, 0))
part("Billboard", *board, legs, *face, *eyes, *arrows, lights)
