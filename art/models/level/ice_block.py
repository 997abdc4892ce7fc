"""Block of ice, 1 m, as harbours sell it for fish."""
from kit import *

colours(trim="#BFE6FB")
inside = [box("white", (.66, .66, .03), (0, .5, side * .49), r=.02) for side in (-1, 1)]
part("IceBlock", box("trim", (1, 1, 1), (0, .5, 0), r=.07), *inside)
