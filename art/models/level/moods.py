"""The driver's moods: eyes and a mouth that cover his own. They sit on his neck, where his head turns."""
from kit import *

is_a_set = has_no_twin = True
NECK, FACE = 1.00, 1.24
HEAD = (.54, .49, .52)   # the driver's
LEFT, RIGHT = (-21, 17, .21), (24, 11, .16)   # his eyes: yaw, pitch, width


def lay(piece, yaw, pitch, out=.97):
    """Puts a piece that looks up on the skin of the head, so many degrees to the right of his nose and above it."""
    a, b = math.radians(yaw), math.radians(pitch)
    way = (math.sin(a) * math.cos(b), math.sin(b), math.cos(a) * math.cos(b))
    return move(piece, [w * size / 2 * out + y for w, size, y in zip(way, HEAD, (0, FACE, 0))], (90 - pitch, yaw, 0))


def eye(place, *lines, pupil=0, look=(0, 0), grow=1.06, thick=.1):
    """A white that bulges over his own eye, with lines drawn on it, each through (right, up) from -1 to 1, or a small pupil."""
    yaw, pitch, wide = place
    wide *= grow
    high = wide * .37

    def on(u, v, out=1.0):
        return u * wide / 2, high * math.sqrt(max(1 - u * u - v * v, 0)) * out, -v * wide * .56
    pieces = [ball("trim", (wide, 2 * high, wide * 1.12), sides=14, half=True)]
    pieces += [tube("ink", [on(*p) for p in line], wide * thick, sides=6) for line in lines]
    if pupil:
        pieces.append(ball("ink", (wide * pupil, wide * .16, wide * pupil * 1.08), on(*look, .97), (-look[1] * 50, 0, -look[0] * 50), sides=10))
    return lay(join(*pieces), yaw, pitch)


def lips(wide, high, *inside, top=1.0, end=1.0):
    """An open mouth; its upper and lower half may be flatter, and what is inside lies on it."""
    hole = bend(ball("ink", (wide, .09, high), sides=20, half=True), lambda x, y, z: (x, y, z * (end if z > 0 else top)))
    return lay(join(hole, *inside), 3, -29)


def teeth(wide, z, count=4, high=.034):
    """A row of teeth, bent as the mouth is."""
    return [box("trim", (wide / count * .9, .03, high), ((k - (count - 1) / 2) * wide / count, .03, z), r=0) for k in range(count)]


def tongue(wide, z, long=.06):
    return ball("red", (wide, .05, long), (.005, .03, z), sides=12, half=True)


def mood(name, *pieces):
    part(name, *pieces, pivot=(0, NECK, 0))


def circle(turns, first, last, count=22):
    return [(math.cos(k / count * turns * math.tau) * (r := first + (last - first) * k / count), math.sin(k / count * turns * math.tau) * r) for k in range(count + 1)]


shut = [(-.5, .52), (.5, 0), (-.5, -.52)]
arch = [(-.6, -.22), (-.36, .2), (0, .38), (.36, .2), (.6, -.22)]

# It hurts: eyes pressed shut over clenched teeth, or one that pops over a howl.
mood("Ouch", eye(LEFT, shut), eye(RIGHT, [(-u, v) for u, v in shut], grow=1.16),
     lips(.27, .15, *teeth(.21, -.026), *teeth(.21, .024)))
mood("Howl", eye(LEFT, pupil=.24, look=(.12, .05), grow=1.3), eye(RIGHT, [(-u, v) for u, v in shut], grow=1.16),
     lips(.21, .2, tongue(.12, .045, .08), *teeth(.1, -.062, 2)))
# On he tumbles.
mood("Scared", eye(LEFT, pupil=.26, look=(.05, 0), grow=1.28), eye(RIGHT, pupil=.3, look=(-.05, .05), grow=1.35), lips(.2, .15, tongue(.11, .03), end=1.35))
mood("Shaken", eye(LEFT, pupil=.3, look=(.42, -.2), grow=1.25), eye(RIGHT, pupil=.34, look=(-.45, .3), grow=1.3), lips(.26, .11, *teeth(.21, -.018, 5, .03), *teeth(.21, .018, 5, .03)))
# Afterwards.
mood("Dazed", eye(LEFT, circle(2.2, .08, .72), thick=.06, grow=1.12), eye(RIGHT, circle(2.1, .08, .72), thick=.065, grow=1.2),
     lips(.22, .12, ball("red", (.075, .05, .13), (.03, .042, .06), sides=10)))
mood("Sad", eye(LEFT, [(-.95, -.05), (-.45, .5), (.4, .85)], pupil=.44, look=(.1, -.05)), eye(RIGHT, [(.95, -.05), (.45, .5), (-.4, .85)], pupil=.44, look=(-.1, -.05), grow=1.16),
     lips(.23, .19, tongue(.13, .012, .03), end=.3), lay(ball("sea", (.05, .05, .085), sides=10), -24, -12, 1.02))
# He has won.
mood("Joy", eye(LEFT, arch, thick=.12), eye(RIGHT, arch, thick=.12, grow=1.16), lips(.3, .23, tongue(.17, .06, .09), *teeth(.2, -.018, 4, .036), top=.4))
mood("Pride", eye(LEFT, pupil=.5, look=(.08, .05), grow=1.1), eye(RIGHT, arch, thick=.12, grow=1.16), lips(.3, .17, *teeth(.24, .012, 5, .05), top=.4))
