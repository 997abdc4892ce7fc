"""Places: what is heard before a run and below it. Quiet, and without a moment that one would know again."""

from synth import *
from . import loop


def slow(seconds):
    """Comes and goes every few seconds; its end leads to its start."""
    turn = np.linspace(0, 2 * np.pi, round(seconds * RATE))
    return (1 + .6 * sum(np.sin(times * turn + vary(0, 6)) for times in (1, 2, 3))).clip(0)


@loop(8)
def harbourLoop(seconds):
    """Waves wash round the piles; the larger ones foam."""
    wave = slow(seconds)
    return mix(noise(seconds, 250, 2500, -5) * (2.4 + wave), noise(seconds, 1200, 7000, -4) * wave ** 2 * .25)


@loop(8)
def canyonLoop(seconds):
    """A warm wind that hums in the rocks."""
    wind = 1.6 + slow(seconds)
    return mix(noise(seconds, 200, 1500, -5) * wind, noise(seconds, 400, 440, 0) * wind ** 2 * .12)


@loop(8)
def snowLoop(seconds):
    """A thin wind round the corners of houses."""
    wind = 1.6 + slow(seconds)
    return mix(noise(seconds, 500, 4000, -5) * wind, noise(seconds, 850, 920, 0) * wind ** 2 * .12)


@loop(3)
def rain(seconds):
    """Far drops are a hiss, near ones a patter."""
    patter = through(crackle(300, seconds), fall(tone(glide(.02, 900, 1900)))) * 2
    return mix(noise(seconds, 500, 9000, -2), patter[:round(seconds * RATE)])
