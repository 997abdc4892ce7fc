"""Island, 70 m wide and 7 m high, to stand things on; y = 0 is the water."""
from kit import *


def coast(x, y, z):
    """Bays and capes, the same at every height."""
    turn = math.atan2(x, z)
    out = 1 + .1 * math.sin(2 * turn + .6) + .07 * math.sin(3 * turn) + .03 * math.sin(7 * turn)
    return x * out, y, z * out * .8


layers = [lathe(mat, line, sides=48, open=True) for mat, line in (
    ("trim", [(36.5, -.3), (36.2, .12), (33, .14)]),   # surf
    ("quay", [(34.8, -.5), (33.5, .8, .6), (30, 1.5)]),
    ("wood", [(31.3, .8), (30.6, 2.4), (29, 2.4)]),
    ("sand", [(30.1, 2.3), (29.8, 3.9)]),
    ("wood", [(29, 3.8), (30.3, 3.8), (29.9, 5.6)]),
    ("grass", [(30.2, 5.3), (30.7, 5.5, .2), (30.4, 6.3, .7), (27, 6.8, 4), (0, 7)]))]
part("Island", *(bend(layer, coast) for layer in layers))
