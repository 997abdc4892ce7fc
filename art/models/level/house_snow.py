"""Snowed-in town house, 5 m wide, its door towards -z; paint is its walls."""
from kit import *

colours(paint="#FF5A4E")
walls = solid("paint", front=[(-2.4, 0), (2.4, 0), (2.4, 3.4), (0, 5.3), (-2.4, 3.4)], depth=4.4, r=.06)
roof = solid("snow", front=[(-3, 2.8, .2), (-3.05, 3.3, .25), (0, 5.95, .7), (3.05, 3.3, .25), (3, 2.8, .2), (0, 5.1)],
             depth=5.2, r=.2)
drift = box("snow", (5.3, .5, 4.9), (0, .1, 0), r=.2)
chimney = [box("white", (.6, 1.4, .6), (1.3, 5.2, .9)), box("snow", (.84, .3, .84), (1.3, 5.95, .9), r=.13)]
door = [box("white", (1.3, 2.3, .16), (-1.1, 1.4, -2.2)), box("ink", (1.0, 2.1, .2), (-1.1, 1.3, -2.22), r=.04),
        box("snow", (1.7, .3, .9), (-1.1, .28, -2.6), r=.12), box("snow", (1.7, .22, .6), (-1.1, 2.65, -2.4), r=.1)]
wreath = [lathe("green", [(.2, -.06), (.34, 0), (.2, .06)], (-1.1, 1.7, -2.36), (90, 0, 0), sides=12, ring=True),
          ball("red", .16, (-1.1, 1.44, -2.42), sides=6)]
part("House", walls, roof, drift, *chimney, *door, *wreath, window((1.1, 1.9, -2.2)), window((0, 3.9, -2.2), wide=.8, high=.9),
     mirror(window((2.4, 1.9, 0), -90, 1.5)), window((0, 2.2, 2.2), 180, 1.5))
