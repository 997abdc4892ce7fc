"""What the driver says, in a language of his own: all vowels, sung more than spoken."""

from synth import *
from . import once
from .rider import cry


def say(pitch, *vowels, breath=.12):
    """A voice at ease: a slow tremble, hardly a breath."""
    time = np.arange(len(pitch)) / RATE
    sung = voice(pitch * (1 + .012 * np.sin(2 * np.pi * 5.5 * time)), *vowels)
    return mix(sung, noise(len(pitch) / RATE, 600, 4000) * abs(sung) * breath)


@once
def sayHey():
    """He is ready."""
    return fade(say(glide(.3, 175, 260, 245), "e", "e", "i"), 0, 1, 1, .8, .4, 0)


@once
def sayReady():
    """He hums a little while he waits: "hm-hmm?" """
    first, second = say(glide(.16, 150, 160), "u"), say(glide(.3, 165, 230), "u", "uh")
    return mix(fade(first, 0, 1, .8, 0), after(.2, fade(second, 0, 1, 1, .6, 0)))


@once
def sayWhee():
    """Off the ramp: up and up, then on a wave."""
    return fade(say(glide(1.05, 230, 330, 410, 430, 400, 430, 380), "u", "i", "i", "i", "i", "i", breath=.2), 0, .8, 1, 1, 1, .8, .5, 0)


@once
def sayWhoa():
    """Off the ramp, less sure of himself."""
    return fade(say(glide(.8, 170, 300, 320, 230, 170), "u", "o", "o", "a", "a"), 0, .8, 1, 1, .8, .4, 0)


@once
def sayYahoo():
    """He has won."""
    ya, hoo = say(glide(.3, 260, 330), "i", "a", "a"), say(glide(.62, 300, 470, 450, 330), "u", "u", "u", breath=.25)
    return mix(fade(ya, 0, 1, 1, .7, 0), after(.27, fade(hoo, 0, .9, 1, .9, .6, 0)))


@once
def sayOhNo():
    """He hasn't. Between the words he hums through his nose."""
    oh, no = say(glide(.34, 230, 210, 190), "o", "o", "u"), say(glide(.62, 205, 185, 150, 115), "o", "o", "u")
    hum = low(say(glide(.24, 190, 200), "u", breath=0), 450)
    return mix(fade(oh, 0, 1, 1, .7, 0), after(.26, fade(hum, 0, .5, .5, 0)), after(.4, fade(no, 0, .7, 1, .8, .5, 0)))


@once
def sayPhew():
    """He is on his feet again: breath first, then relief."""
    air = swell(noise(.3, 900, 5000), .3)
    return mix(air * .25, after(.1, fade(cry(glide(.5, 220, 190, 140, 120), "i", "u", "u"), 0, .8, 1, .6, .3, 0)))


@once
def sayAah():
    """It hurts, and he wants it to be known."""
    return fade(cry(glide(.5, 230, 330, 310, 250, 190), "a", "a", "a", "uh"), 0, 1, 1, .9, .6, .3, 0)
