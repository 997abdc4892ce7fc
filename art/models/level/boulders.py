"""Three canyon boulders, 3 m wide, in bands of rock."""
from kit import *


def boulder(size, at, seed):
    """An uneven ball with worn edges that stands on flat ground."""
    def uneven(x, y, z):
        x, y, z = Vector((x, y, z)) * (1 + .5 * noise.noise(Vector((x, y + seed, z)) * .8))
        return x, max(y, -.3 * size[1]), z
    stone = soften(bend(ball("clay", size, sides=8 if size[0] > 2 else 6), uneven), .035 * size[0], angle=16)
    return move(dye(dye(stone, "rock", size[1] * .22), "sand", -size[1] * .04), (at[0], size[1] * .29, at[1]), (0, seed * 50, 0))


part("Boulders", boulder((2.1, 2.0, 1.9), (-.3, .2), 2), boulder((1.3, 1.1, 1.2), (1.1, -.3), 5),
     boulder((.7, .6, .7), (.5, -1.05), 9))
