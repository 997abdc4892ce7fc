"""Flag that marks where a run ended, 3.2 m tall; the cloth is a part of its own and can wave about the pole."""
from kit import *

HIGH, LONG = 1.2, 1.9


def wave(x, y, z):
    return x, y + .1 * math.sin(x * 2.2), z + .13 * math.sin(x * 3.6) * min(1, x * 1.4)


cloth = bend(box("trim", (LONG, HIGH, .07), (LONG / 2 + .05, 2.45, 0), r=0), lambda *p: p, x=.24, y=.3)
tint(cloth, lambda x, y, z: ("ink", "yellow")[(int((x - .05) / LONG * 4) + int((y - 2.45 + HIGH / 2) / HIGH * 3)) % 2])
part("Pole", tube("trim", [(0, 0, 0), (0, 3.1, 0)], .06), ball("yellow", .26, (0, 3.16, 0)), lathe("red", [(.34, 0), (.26, .16), (0, .2)]))
part("Cloth", bend(cloth, wave), pivot=(0, 2.45, 0))
