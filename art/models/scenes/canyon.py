"""The canyon at sunset: over the spikes, through the gate."""
from preview import *
from kit import part

lights(sun=(-.8, .5, -.35), power=2.7, ambient=.7, soft=5, sky=("#FFD08A", "#FF6F8F", "#6B3BD1"))
kit.colours(clay="#D95A4A")
ground = part("Ground", kit.lathe("clay", [(3000, 0), (0, 0)], open=True, sides=64))
ground.visible_diffuse = False

place("canyon_gate", (0, 0, 50))
for name, x, z, size in (("rock_tower", -13, 62, 1.1), ("rock_tower", 17, 84, 1.5), ("mesa", -34, 100, 1.2),
                         ("mesa", 46, 130, 1.5),
                         ("rock_arch", 4, 170, 2.2), ("mesa", -70, 210, 2.2), ("rock_tower", -24, 190, 2), ("mesa", 90, 260, 2.6),
                         ("mesa", -20, 330, 2.4), ("rock_tower", 56, 240, 2.6)):
    place(name, (x, 0, z), (0, x * 1.7, 0), size=size)
for name, x, z, turn, size in (("wind_pump", 11.5, 56, -15, 1), ("mine_cart", -7.6, 33, 40, 1.3), ("trampoline", 0, 64, 0, 1.6),
                               ("boulders", 8.6, 38, 0, 1.2), ("boulders", -9, 46, 160, 1.3), ("cactus", -8.6, 38, 0, 1),
                               ("cactus", 8.2, 33, 160, 1.1),
                               ("cactus", 10.6, 44, 70, 1.3), ("tumbleweed", 5.8, 24, 0, 1), ("tumbleweed", -3, 43, 90, 1),
                               ("cactus", -14, 52, 90, 1.4)):
    place(name, (x, .6 if name == "tumbleweed" else 0, z), (0, turn, 0), size=size)
for column in range(4):
    for row in range(3):
        place("spikes", (-3.75 + column * 2.5, 0, 28 + row * 2.5), size=1.2)

seat_driver(place("sports_car", (1.6, 9.6, 21), (-16, -24, -20)))
camera((-.6, 12.4, 3), (0, 8.6, 24), 52)
shoot(PICTURE, 540, 960, haze="#FF9E86", far=700)
