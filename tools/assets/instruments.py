"""The instruments that play the game's music. Each function returns a note with this frequency in Hertz, length in
seconds, and force from 0 to 1."""

from functools import cache

import numpy as np

from synthesis import RATE, band, fade, harmonics, noise, shape, times

random = np.random.default_rng(11)


def envelope(t, length, attack, release, fall=0.0, rest=1.0):
    """Returns a note's volume over time: it rises, falls to the level rest, and fades out after the end of the note."""
    held = np.minimum(t / attack, 1) * (rest + (1 - rest) * np.exp(-np.maximum(t - attack, 0) * fall))
    return held * np.exp(-np.maximum(t - length, 0) * 5 / release)


def piano(frequency, length, force):
    """An electric piano: soft and round, with a bell in its attack."""
    t = times(length + 0.35)
    ring = np.exp(-t * (1.1 + frequency / 900))
    body = np.sin(2 * np.pi * frequency * t + (0.35 + 1.5 * force) * np.exp(-t * 4) * np.sin(2 * np.pi * frequency * t))
    bell = np.sin(2 * np.pi * frequency * 1.002 * t + 0.8 * np.exp(-t * 14) * np.sin(2 * np.pi * frequency * 14 * t))
    return (0.75 * body + 0.25 * bell) * ring * envelope(t, length, 0.003, 0.18) * force


def strings(frequency, length, force):
    """A string section. Each player is slightly out of tune and has their own vibrato."""
    t = times(length + 0.7)
    sound = np.zeros(len(t))
    partials = [1 / n ** (1.75 - 0.45 * force) for n in range(1, 15) if n * frequency < 7000]
    for detune, speed, start in ((-0.0032, 4.7, 0.1), (-0.001, 5.3, 0.5), (0.0013, 5.0, 0.8), (0.0035, 5.6, 0.3)):
        bend = 1 + detune + 0.0022 * np.sin(2 * np.pi * (speed * t + start)) * np.minimum(t / 0.5, 1)
        sound += harmonics(2 * np.pi * (frequency * np.cumsum(bend) / RATE + start), partials)
    return sound * envelope(t, length, 0.16, 0.5) * force * 0.2


def brass(frequency, length, force):
    """A brass section. It sounds brighter if it's blown harder, and the brightness comes shortly after the tone."""
    t = times(length + 0.25)
    sound = np.zeros(len(t))
    swell = np.minimum(t / 0.055, 1) * (0.72 + 0.28 * np.exp(-t * 5))
    start, more = swell ** 0.5, swell ** (0.42 * (1.45 - force))
    strengths = [start * more ** n / n ** 0.75 for n in range(1, min(18, int(9000 / frequency) + 1))]
    for detune in (-0.0018, 0.0016):
        bend = 1 + detune - 0.02 * np.exp(-t * 40) + 0.003 * np.sin(2 * np.pi * 5.2 * t) * np.clip((t - 0.3) / 0.4, 0, 1)
        sound += harmonics(2 * np.pi * frequency * np.cumsum(bend) / RATE, strengths)
    return sound * envelope(t, length, 0.03, 0.14) * force * 0.17


def flute(frequency, length, force):
    t = times(length + 0.16)
    vibrato = 1 + 0.0045 * np.sin(2 * np.pi * 5.1 * t) * np.clip((t - 0.22) / 0.3, 0, 1) - 0.012 * np.exp(-t * 35)
    phase = 2 * np.pi * frequency * np.cumsum(vibrato) / RATE
    tone = np.sin(phase) + (0.16 + 0.22 * force) * np.sin(2 * phase) + 0.1 * force * np.sin(3 * phase) + 0.03 * np.sin(4 * phase)
    breath = band(random.standard_normal(len(t)), frequency * 0.9, frequency * 2.4) * 0.05
    return (tone + breath) * envelope(t, length, 0.045, 0.1) * force * 0.62


def plucked(t, frequency, place, dark, fall):
    """A string that is plucked at a share of its length. High partials fade first."""
    first, more = np.exp(-t * fall * 0.6), np.exp(-t * fall * 0.28)
    count = min(40, int(9000 / frequency) + 1)
    strengths = (first * more ** n * (np.sin(np.pi * n * place) / n ** dark) for n in range(1, count))
    return harmonics(2 * np.pi * frequency * t, strengths)


def guitar(frequency, length, force):
    t = times(length + 0.12)
    pick = band(random.standard_normal(len(t)), 1500, 5000) * np.exp(-t * 420) * 0.1
    return (plucked(t, frequency, 0.17, 1.25 - 0.35 * force, 2.4) + pick) * envelope(t, length, 0.0015, 0.07) * force * 0.8


def muted(frequency, length, force):
    """The guitar with its strings muted by the hand."""
    t = times(min(length, 0.16) + 0.03)
    return plucked(t, frequency, 0.2, 1.1, 17) * np.minimum(t / 0.0015, 1) * force * 0.9


def bass(frequency, length, force):
    t = times(length + 0.07)
    tone = plucked(t, frequency, 0.28, 1.35, 1.0) + 0.55 * np.sin(2 * np.pi * frequency * t) * np.exp(-t * 1.4)
    return np.tanh(1.5 * tone * (0.55 + 0.45 * force)) * envelope(t, length, 0.004, 0.05) * 0.62


def synth_bass(frequency, length, force):
    """A synthesiser bass whose filter closes during each note."""
    t = times(length + 0.06)
    first, more = np.exp(-t * 2.5) * force, np.exp(-t * 1.1)
    strengths = ((first * more ** n + 0.16 / (1 + (n / 4) ** 4)) / n for n in range(1, min(22, int(3500 / frequency) + 1)))
    sound = harmonics(2 * np.pi * frequency * t, strengths)
    return np.tanh(sound * 1.7) * envelope(t, length, 0.003, 0.04) * 0.5


def marimba(frequency, length, force):
    t = times(max(0.5, 900 / (frequency + 500)))
    partials = ((1, 1.0, 5.5), (3.93, 0.3 * force, 15), (9.24, 0.09 * force, 32))
    tone = sum(s * np.sin(2 * np.pi * frequency * m * t) * np.exp(-t * fall) for m, s, fall in partials if frequency * m < 15000)
    return fade(tone * np.minimum(t / 0.0015, 1), 0.05) * force * 0.85


def vibraphone(frequency, length, force):
    t = times(length + 0.8)
    tremolo = 1 - 0.22 * (1 + np.sin(2 * np.pi * 5.4 * t))
    partials = ((1, 1.0, 1.5), (3.98, 0.22 * force, 5), (9.9, 0.05 * force, 16))
    tone = sum(s * np.sin(2 * np.pi * frequency * m * t) * np.exp(-t * fall) for m, s, fall in partials if frequency * m < 15000)
    return tone * tremolo * envelope(t, length + 0.15, 0.002, 0.6) * force


def bell(frequency, length, force):
    t = times(length + 1.2)
    partials = ((1, 0.8, 2.2), (2.0, 0.55, 2.8), (3.0, 0.25, 4), (4.2, 0.2, 6), (5.4, 0.12, 8))
    tone = sum(s * np.sin(2 * np.pi * frequency * m * t) * np.exp(-t * fall) for m, s, fall in partials if frequency * m < 16000)
    return fade(tone * np.minimum(t / 0.001, 1), 0.3) * force * 0.5


# The functions of the drums have no parameters, because drums have no pitch.


@cache
def kick():
    t = times(0.34)
    sweep = 2 * np.pi * np.cumsum(47 + 95 * np.exp(-t * 38)) / RATE
    click = band(random.standard_normal(len(t)), 1200, 5000) * np.exp(-t * 380) * 0.16
    return np.tanh(1.6 * np.sin(sweep) * np.exp(-t * 10)) + click


@cache
def snare():
    t = times(0.3)
    skin = np.sin(2 * np.pi * 190 * t) * np.exp(-t * 26) + 0.6 * np.sin(2 * np.pi * 286 * t) * np.exp(-t * 32)
    wires = band(random.standard_normal(len(t)), 1300, 8500) * np.exp(-t * 19)
    return 0.5 * skin + 0.62 * wires


@cache
def rim():
    t = times(0.09)
    return (np.sin(2 * np.pi * 820 * t) + 0.7 * np.sin(2 * np.pi * 1730 * t)) * np.exp(-t * 75) * 0.6


@cache
def clap():
    hands = noise(random, 0.24, 900, 5200)
    t = times(0.24)
    bursts = sum(np.where(t >= start, np.exp(-(t - start) * fall), 0) for start, fall in ((0, 190), (0.011, 190), (0.023, 26)))
    return hands * np.minimum(bursts, 1.2) * 0.9


def cymbal(seconds, fall, low):
    """A cymbal: many unrelated frequencies, which sound like metal."""
    t = times(seconds)
    metal = sum(np.sign(np.sin(2 * np.pi * f * t + f)) for f in (317, 465, 541, 812, 1129, 1693))
    sound = shape(metal + 2.2 * random.standard_normal(len(t)), lambda f: 1 / (1 + (low / f) ** 6) / (1 + (f / 13500) ** 6))
    return sound / np.abs(sound).max() * np.exp(-t * fall)


@cache
def hat():
    return cymbal(0.07, 75, 7000)


@cache
def open_hat():
    return fade(cymbal(0.3, 13, 6500), 0.05)


@cache
def crash():
    return fade(cymbal(2.4, 2.1, 3500), 0.6)


@cache
def shaker():
    t = times(0.09)
    return band(random.standard_normal(len(t)), 5000, 11000) * np.sin(np.pi * np.minimum(t / 0.085, 1)) ** 1.6 * 0.55


@cache
def conga():
    t = times(0.24)
    return np.sin(2 * np.pi * np.cumsum(208 + 42 * np.exp(-t * 60)) / RATE) * np.exp(-t * 17) * 0.9


@cache
def low_conga():
    t = times(0.3)
    return np.sin(2 * np.pi * np.cumsum(146 + 34 * np.exp(-t * 50)) / RATE) * np.exp(-t * 13) * 0.9


@cache
def tom():
    t = times(0.5)
    return np.sin(2 * np.pi * np.cumsum(86 + 60 * np.exp(-t * 26)) / RATE) * np.exp(-t * 8)


@cache
def timpani():
    t = times(1.5)
    skins = ((1, 1.0, 2.6), (1.5, 0.55, 3.6), (1.99, 0.35, 5), (2.44, 0.2, 7))
    return fade(sum(s * np.sin(2 * np.pi * 87.3 * m * t) * np.exp(-t * fall) for m, s, fall in skins) * 0.6, 0.3)
