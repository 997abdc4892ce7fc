"""Seagull in flight, 1.8 m from tip to tip; its wings turn about their own z axes. The origin is its middle."""
from kit import *

body = bend(ball("trim", (.34, .32, .85), sides=10), lambda x, y, z: (x * min(1, 1.09 + z * .9), y + .25 * max(0, -z) ** 2, z))
head = [ball("trim", (.27, .27, .3), (0, .13, .42), sides=10), mirror(ball("ink", .06, (.1, .17, .5), sides=6)),
        lathe("orange", [(.06, 0), (.04, .12), (0, .2)], (0, .1, .55), (98, 0, 0), sides=6)]
feet = mirror(ball("orange", (.07, .05, .2), (.07, -.13, -.22), sides=6))
tail = solid("ink", top=[(-.05, -.3), (-.17, -.58), (.17, -.58), (.05, -.3)], depth=.05, r=0, at=(0, .08, 0))
part("Seagull", body, *head, feet, tail)

feathers = [solid("steel", top=[(.08, .2), (.5, .26, .1), (.72, .16), (.72, -.08), (.45, -.12, .1), (.08, -.2)], depth=.06, r=.02),
            solid("ink", top=[(.71, .16), (.95, -.02, .03), (.71, -.08)], depth=.05, r=0)]
lift = lambda x, y, z: (x, y + .28 * x - .22 * x * x, z)
twin(part("WingR", *(bend(piece, lift, x=.22) for piece in feathers), pivot=(.1, .03, 0)))
