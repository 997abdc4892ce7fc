"""Arrow that hangs over a goal, 2 m tall, its tip at y = 0."""
from kit import *

colours(paint="#FFC61A")
shape = [(0, 0, .12), (.85, .95, .14), (.36, .95, .08), (.36, 2, .12), (-.36, 2, .12), (-.36, .95, .08), (-.85, .95, .14)]
part("Arrow", solid("ink", front=shape, depth=.34, r=.04, grow=.1), solid("paint", front=shape, depth=.46, r=.07))
