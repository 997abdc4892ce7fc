"""Three mattresses to land on, 2.2 m wide; each is a part of its own."""
from kit import *

for name, mat, at, turn in (("Low", "blue", (0, 0, 0), 0), ("Middle", "pink", (.06, .34, -.04), 5),
                            ("Top", "teal", (-.04, .68, .05), -7)):
    sliced = bend(box(mat, (2.2, .34, 1.4), (0, .17, 0), r=.12), lambda *p: p, x=.2)
    part(name, move(tint(sliced, lambda x, y, z: "trim" if .2 < abs(x) % .4 and abs(x) < .8 else mat), at, (0, turn, 0)),
         pivot=at)
