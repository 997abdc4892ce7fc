"""Present, 1 m; paint is its paper, trim its ribbon."""
from kit import *

colours(paint="#FF5A4E", trim="#FFC61A")
lid = box("paint", (1.04, .24, 1.04), (0, .8, 0), r=.04)
ribbon = [box("trim", (.2, .94, 1.07), (0, .47, 0), r=0), box("trim", (1.07, .93, .2), (0, .465, 0), r=0)]
loops = mirror(tube("trim", [(.02, .92, 0), (.34, 1.22, .05, .12), (.48, 1.0, -.02, .1), (.02, .92, 0)], .05, sides=6))
part("Gift", box("paint", (.92, .72, .92), (0, .36, 0)), lid, *ribbon, loops, ball("trim", .18, (0, .96, 0), sides=8))
