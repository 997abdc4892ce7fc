"""Snowed-up street, 28 m long and 30 m wide, laid end to end along z; its top is y = 0."""
from kit import *

colours(stone="#B9B4E6", steel="#A9A3DC")


def patch(x, z, wide, long, seed):
    """Snow that the ploughs have left: a blot."""
    line = [(1 + .16 * math.sin(3 * a + seed) + .1 * math.sin(5 * a + 2 * seed), a) for a in (math.tau * k / 16 for k in range(16))]
    return paint("snow", [(r * wide * math.cos(a), r * long * math.sin(a)) for r, a in line], (x, .04, z))


def bank(x, wide, wave):
    """Snow along the houses; its edge repeats with each piece."""
    line = [(x + wide + wave * math.sin(math.tau * z / 14), z) for z in range(0, 29, 2)]
    return solid("snow", top=[(x, 0), *line, (x, 28)], depth=.5, r=0)


street = box("stone", (30, .4, 28), (0, -.2, 14), r=0)
ruts = [paint("steel", [(x + side * .28 + .5 * math.sin(math.tau * z / 28 + lane), z) for side, way in ((-1, 1), (1, -1))
                       for z in range(0, 29, 2)[::way]], (0, .02, 0))
        for lane, middle in enumerate((-5.2, 5.2)) for x in (middle - 1.1, middle + 1.1)]
dashes = array(stripe("snow", .4, 3.4, (0, .03, 3.5)), 4, (0, 0, 7))
part("Street", street, *ruts, dashes, bank(-15, 1.6, .5), move(bank(-15, 1.3, .6), (0, 0, 28), (0, 180, 0)),
     patch(-9, 6, 1.5, 2.4, 0), patch(8.6, 12, 1.1, 1.8, 2), patch(-1.9, 20, .9, 1.5, 4), patch(10, 23, 1.6, 1.2, 5))
