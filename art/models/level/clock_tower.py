"""Clock tower of the snowy town, 15 m tall, with a clock on each side; paint is its walls."""
from kit import *

colours(paint="#FF8ABF")
walls = [box("paint", (4, 10.4, 4), (0, 5.2, 0), r=.1), around(box("white", (.5, 10, .5), (1.9, 5, 1.9), r=.06), 4),
         box("snow", (4.9, .6, 4.9), (0, .15, 0), r=.2), box("white", (4.6, .4, 4.6), (0, 10.2, 0), r=.1),
         box("snow", (4.8, .25, 4.8), (0, 10.45, 0), r=.1)]
belfry = [around(box("white", (.45, 2.0, .45), (1.3, 11.4, 1.3), r=0), 4),
          lathe("gold", [(.75, 10.75, .05), (.5, 11.2), (.42, 11.7, .1), (0, 11.85)], sides=12),
          ball("ink", .3, (0, 10.75, 0), sides=8)]
spire = lathe("snow", [(2.3, 12.3, .2), (2.35, 12.6, .2), (.35, 15.4), (0, 15.5)], turn=(0, 45, 0), sides=4)
clock = join(lathe("ink", [(1.3, 0), (1.25, .16), (1.1, .16)], sides=24, open=True),
             lathe("white", [(1.12, .1), (0, .1)], sides=24, open=True),
             around(box("ink", (.14, .1, .3), (0, .08, .9), r=0), 4),
             move(box("ink", (.14, .1, .8), (0, .13, .32), r=0), turn=(0, 60, 0)),
             move(box("red", (.12, .1, 1.0), (0, .16, .4), r=0), turn=(0, -40, 0)),
             ball("yellow", .26, (0, .16, 0), sides=6))
door = [solid("white", front=[(-.85, 0), (.85, 0), (.85, 2.3, .8), (-.85, 2.3, .8)], depth=.2, r=0, at=(0, .3, -2)),
        solid("ink", front=[(-.62, 0), (.62, 0), (.62, 2.05, .6), (-.62, 2.05, .6)], depth=.26, r=0, at=(0, .3, -2))]
part("ClockTower", *walls, *belfry, spire, around(move(clock, (0, 8.2, -2), (-90, 0, 0)), 4), *door,
     around(window((0, 4.8, -2), wide=.9, high=1.5), 4), ball("yellow", .5, (0, 15.5, 0), sides=10))
