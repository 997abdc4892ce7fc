"""The snowy town in the evening: a bus falls towards the shredder at the end of the street."""
from preview import *
from kit import part

lights(sun=(-.7, .75, -.5), power=2.0, ambient=.75, soft=6, sky=("#FFE3EC", "#D8B8FF", "#8F8BFF"))
kit.colours(snow="#E6E8FF")
ground = part("Ground", kit.lathe("snow", [(3000, 0), (0, 0)], open=True, sides=64))
ground.visible_diffuse = False

luck = random.Random(5)
paints = ("#FF5A4E", "#FFC61A", "#18B7A6", "#FF8ABF", "#3D7BFF", "#6A4DF5")
for row in range(7):
    for side in (-1, 1):
        name = ("house_snow", "townhouse")[(row + (side > 0)) % 2]
        place(name, (side * 11.5, 0, 12 + row * 7.4), (0, -90 * side, 0), paint=paints[(row * 2 + side) % 6], size=1.25)
        place("street_lamp", (side * 6.6, 0, 9 + row * 7.4))
        if row % 2:
            place("fence", (side * 17.5, 0, 9 + row * 7.4), (0, 90, 0))
place("street_shredder", (0, 0, 66))
place("clock_tower", (19, 0, 74), size=1.4)
place("festive_tree", (-15, 0, 72), size=1.3)
for name, x, z, turn, size in (("snowman", -5.0, 24, 20, 1), ("gift", 4.9, 22, 20, 1), ("gift", 5.6, 23.4, 50, .7),
                               ("sledge", 4.2, 34, 130, 1),
                               ("snowman", 5.2, 46, -30, 1), ("gift", -5.2, 38, 10, 1)):
    place(name, (x, 0, z), (0, turn, 0), size=size)
for k in range(60):
    x, z = luck.uniform(-150, 150), luck.uniform(10, 260)
    if abs(x) > 30 or z > 95:
        place("pine_snow", (x, 0, z), (0, luck.uniform(0, 360), 0), size=luck.uniform(1, 1.9))
for x, z, size in ((-170, 420, 1.5), (60, 480, 2.0), (260, 440, 1.5)):
    place("peak", (x, 0, z), (0, x, 0), size=size)

seat_driver(place("city_bus", (-1.4, 12.5, 26), (-16, 24, 18)))
camera((.6, 19, -6), (0, 8.6, 28), 52)
shoot(PICTURE, 540, 960, haze="#E6E4FF", far=700)
