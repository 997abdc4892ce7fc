"""Mine cart full of gold, 2 m long."""
from kit import *

tub = bend(box("indigo", (1.3, .9, 1.8), (0, .95, 0), r=.06), lambda x, y, z: (x * (.62 + .4 * y), y, z * (.74 + .27 * y)), y=.5)
rim = [mirror(box("steel", (.12, .14, 2.06), (.68, 1.4, 0), r=.03)),
       *(box("steel", (1.46, .14, .12), (0, 1.4, z), r=.03) for z in (-.98, .98))]
bands = [box("steel", (1.26, .1, 1.74), (0, .72, 0), r=0),
         mirror(mark(.3, (.66, 1.0, 0), (0, 0, -101), depth=.04))]
lumps = ((.62, (-.2, 1.42, -.5)), (.7, (.2, 1.45, -.05)), (.6, (-.25, 1.4, .45)), (.5, (.3, 1.4, .55)), (.46, (.3, 1.38, -.62)),
         (.5, (-.1, 1.68, .1)), (.4, (-.42, 1.4, 0)))
gold = [ball("gold" if k % 3 else "amber", size, at, (k * 40, k * 25, 0), sides=6) for k, (size, at) in enumerate(lumps)]
wheels = mirror(*(lathe(mat, [(r, 0), (r, .1, .03), (0, .12)], (.42 + r * .2, .28, z), (0, 0, -90), sides=12)
                  for z in (-.52, .52) for mat, r in (("steel", .28), ("ink", .15))))
part("MineCart", tub, *rim, *bands, *gold, wheels, box("ink", (.9, .14, 1.5), (0, .42, 0), r=0))
