"""Table mountain, 24 m wide and 20 m tall, in bands of rock."""
from kit import *

share_afar = .12


def worn(x, y, z):
    """Wind makes round rock uneven, the same way in all bands."""
    turn = math.atan2(x, z)
    out = 1 + .09 * math.sin(3 * turn + 1) + .06 * math.sin(5 * turn + y * .05)
    return x * out, y, z * out * .8


bands = [lathe(mat, [(r * .8, low), (r * 1.03, low), (r, low + .4, .3), (r * .97, high, .5), (0, high)], sides=22, open=True)
         for mat, r, low, high in (("clay", 12, -1, 4.5), ("rock", 11, 4.5, 8), ("sand", 10.3, 8, 12.5), ("rock", 9.3, 12.5, 15),
                                   ("clay", 9.6, 15, 20))]
part("Mesa", *(bend(band, worn) for band in bands))
