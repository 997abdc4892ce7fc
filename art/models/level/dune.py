"""Drifted sand, 64 m wide and 84 m long, with ripples across; its top is .2 m high."""
from kit import *

colours(sand="#FFB56B", clay="#F79C58")


def shore(angle):
    """Metres from the middle to the edge, round a box whose sides wander."""
    x, z = math.sin(angle), math.cos(angle)
    box_like = 1 / ((abs(x) / 31) ** 5 + (abs(z) / 40) ** 5) ** .2
    return box_like * (1 + .045 * math.sin(5 * angle + 1) + .03 * math.sin(11 * angle))


def ripple(row):
    """A crest that thins out at both ends: points (x, z) there and back."""
    middle, half = 7 * math.sin(row * 2.3), 13 + 7 * math.sin(row * 1.7)
    across = [k / 9 for k in range(-9, 10)]
    crest = [(middle + k * half, row * 4.6 + 1.5 * math.sin(k * 4 + row), .55 * (1 - k * k)) for k in across]
    return [(x, z + wide) for x, z, wide in crest] + [(x, z - wide) for x, z, wide in crest[-2:0:-1]]


edge = [(shore(a) * math.sin(a), shore(a) * math.cos(a)) for a in (math.tau * k / 56 for k in range(56))]
body = solid("sand", top=edge, depth=.6, r=.25, at=(0, -.1, 0))
ripples = [paint("clay", ripple(row), (0, .23, 0)) for row in range(-7, 8)]
part("Dune", body, *ripples)
