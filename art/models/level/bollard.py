"""Bollard with a rope round its neck, 0.9 m tall."""
from kit import *

iron = lathe("ink", [(.42, 0, .03), (.42, .1, .03), (.24, .2, .06), (.2, .6), (.36, .68, .06), (.34, .86, .08), (0, .9)],
             sides=16)
rope = [lathe("wood", [(.2, y - .06), (.3, y - .03), (.3, y + .03), (.2, y + .06)], (0, 0, 0), (tilt, 0, 0), sides=16, ring=True)
        for y, tilt in ((.32, 3), (.43, -4), (.53, 2))]
end = tube("wood", [(.24, .34, 0), (.42, .3, .08, .1), (.52, .05, .2, .1), (.8, .05, .3, .2), (.9, .05, -.1)], .05, sides=6)
part("Bollard", iron, *rope, end, lathe("yellow", [(.37, .72), (.37, .8)], sides=16, open=True))
