"""Street lamp, 4.6 m tall, with snow on its hat and a bow round its post."""
from kit import *

post = [lathe("ink", [(.34, 0, .05), (.3, .35, .05), (.12, .6), (.08, 3.5), (.2, 3.62), (.26, 3.75)], sides=10),
        lathe("ink", [(.13, 1.2), (.13, 1.3)], sides=10)]
light = [lathe("lit", [(.2, 3.74), (.32, 4.2), (0, 4.25)], sides=8, open=True),
         lathe("ink", [(.42, 4.18), (.42, 4.24), (.3, 4.34)], sides=8),
         lathe("snow", [(.3, 4.24), (.46, 4.26, .08), (.36, 4.5, .12), (0, 4.62)], sides=12)]
bow = [mirror(ball("red", (.38, .26, .12), (.2, 2.9, -.12), (0, 0, 24), sides=8)), ball("red", .15, (0, 2.9, -.15), sides=6),
       mirror(box("red", (.11, .42, .04), (.1, 2.62, -.12), r=0, turn=(0, 0, 16)))]
part("StreetLamp", *post, *light, *bow)
