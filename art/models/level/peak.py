"""Mountain with snow, 170 m wide and 80 m tall; paint is its rock."""
from kit import *

colours(paint="#B9B2EA")


def ridges(x, y, z):
    """Five ridges run down from the top, and snow lies lower in the gullies between them."""
    turn = math.atan2(x, z)
    out = 1 + (.16 * math.sin(5 * turn + 1) + .07 * math.sin(9 * turn)) * (1 - y / 80)
    return x * out, y, z * out


def slope(y):
    """The mountain's radius at a height."""
    return curve([(-2, 82), (14, 58), (34, 38), (56, 20), (75, 7), (80, 0)], y)


def hang(x, y, z):
    """The snow's lower edge is a wave."""
    down = 7 * math.sin(5 * math.atan2(x, z) + 1) if y < 45 else 0
    wide = (slope(y - down) + 1.2) / math.hypot(x, z) if down else 1
    return x * wide, y - down, z * wide


rock = lathe("paint", [(slope(y), y) for y in (-2, 8, 18, 28, 38, 48, 60)], sides=30, open=True)
snow = lathe("snow", [(slope(y) + 1.2, y) for y in (40, 50, 60, 70, 77)] + [(0, 81)], sides=30, open=True)
part("Peak", bend(rock, ridges), bend(bend(snow, hang), ridges))
