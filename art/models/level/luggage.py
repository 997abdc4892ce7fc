"""What flies off a roof rack: a suitcase, a cool box, a rolled tent and a beach ball, each a part of its own."""
from kit import *

part("Suitcase", box("red", (.8, .56, .26), (0, .3, 0), r=.06), mirror(box("trim", (.08, .58, .28), (.24, .3, 0), r=.02)),
     tube("ink", [(-.12, .56, 0), (-.12, .68, 0, .05), (.12, .68, 0, .05), (.12, .56, 0)], .025, sides=5), pivot=(0, .3, 0))
part("CoolBox", box("blue", (.6, .4, .42), (.95, .2, .05), r=.05), box("trim", (.64, .14, .46), (.95, .44, .05), r=.05),
     mark(.13, (.95, .22, -.16), (-90, 0, 0), depth=.02, sides=12), pivot=(.95, .25, .05))
part("Tent", lathe("teal", [(.19, -.45, .06), (.19, .45, .06)], (-.95, .19, 0), (0, 0, 90), sides=12),
     *(lathe("yellow", [(.2, -.04), (.2, .04)], (x, .19, 0), (0, 0, 90), sides=12, open=True) for x in (-1.2, -.7)),
     pivot=(-.95, .19, 0))
wedges = "trim", "red", "trim", "yellow", "trim", "blue"
beach = tint(ball("trim", .5, sides=12), lambda x, y, z: wedges[int(math.atan2(x, z) // (math.pi / 3))])
part("Ball", move(beach, (.1, .25, -.6), (20, 0, 30)), pivot=(.1, .25, -.6))
