"""Sounds of the spectators: murmur, applause and voices."""

import numpy as np

from synthesis import RATE, band, echo, fade, harmonics, loop, noise, room, shape, times

random = np.random.default_rng(4)
STANDS = echo(random, 1.1, 3800, 0.03)
# The formants of each vowel, which are the frequency ranges that make it recognisable: their centres and widths in
# Hertz.
VOWELS = {"ah": ((760, 110), (1250, 130), (2600, 200)), "oh": ((480, 90), (880, 110), (2500, 200)),
          "oo": ((340, 80), (760, 100), (2300, 200)), "eh": ((560, 90), (1750, 140), (2550, 200))}


def voice(seconds, pitches, vowel, breath=0.12):
    """The sound of one voice. pitches contains a frequency for each sample. The vowel may change into another one, as
    in "oh-ah"."""
    t = times(seconds)
    shake = 1 + 0.008 * np.cumsum(random.standard_normal(len(t))) / np.sqrt(np.arange(1, len(t) + 1))
    phase = 2 * np.pi * np.cumsum(pitches * shake) / RATE
    source = harmonics(phase, [1 / n ** 1.1 for n in range(1, int(5000 / pitches.max()) + 1)])
    source += breath * random.standard_normal(len(t))
    names = vowel.split("-")
    result = np.zeros(len(t))
    for i, name in enumerate(names):
        throat = VOWELS[name]
        said = shape(source, lambda f: sum(0.55 ** k / np.sqrt(1 + ((f - middle) / width) ** 2) for k, (middle, width) in enumerate(throat)))
        result += said if len(names) == 1 else said * np.clip(1 - np.abs(t / seconds * (len(names) - 1) - i), 0, 1)
    return result / np.abs(result).max()


def shouting(seconds, people, vowel, low, high, rise, fall, sway):
    """The sound of many voices that start at different times. sway is how much their pitches rise and fall, as a
    share."""
    sound = np.zeros((int((seconds + 0.3) * RATE), 2))
    for _ in range(people):
        length = seconds * random.uniform(0.55, 0.95)
        t = times(length)
        start, pitch = random.uniform(0, seconds * 0.15), random.uniform(low, high) * random.choice([1, 1, 1.7])
        said = voice(length, pitch * (1 + sway * np.sin(np.pi * np.minimum(t / length * 1.3, 1))), vowel, 0.3)
        said *= np.minimum(t / rise, 1) * np.exp(-np.maximum(t - rise, 0) * fall) * random.uniform(0.4, 1)
        place, first = random.uniform(0.15, 0.85), int(start * RATE)
        sound[first:first + len(said)] += np.stack([said * (1 - place), said * place], -1)
    return fade(sound, 0.4)


def clapping(seconds, people, rise=0.35):
    """The sound of applause. Everyone claps at their own pace and pitch, and stops at a different time."""
    sound = np.zeros((int((seconds + 0.3) * RATE), 2))
    for _ in range(people):
        pace, pitch, place = random.uniform(0.19, 0.31), random.uniform(800, 2300), random.uniform(0.1, 0.9)
        clap = noise(random, 0.035, pitch * 0.55, pitch * 1.6, 120) * random.uniform(0.3, 1)
        stereo = np.stack([clap * (1 - place), clap * place], -1)
        for moment in np.arange(random.uniform(0, 0.7), seconds * random.uniform(0.45, 1), pace):
            first = int((moment + random.uniform(0, 0.025)) * RATE)
            sound[first:first + len(clap)] += stereo
    t = np.arange(len(sound)) / RATE
    return sound * (np.minimum((t + 0.05) / rise, 1) * np.clip((seconds - t) / (seconds * 0.5), 0, 1))[:, None]


def murmur(seconds):
    """The sound of many people talking, without any recognisable words."""
    t = times(seconds)
    sound = np.stack([noise(random, seconds, 160, 520), noise(random, seconds, 160, 520)], -1) * 0.5
    for _ in range(26):
        low, pace, start = random.uniform(210, 900), random.uniform(1.6, 4.4), random.uniform(0, 7)
        talk = band(random.standard_normal(len(t)), low, low * 1.35) * np.clip(np.sin(t * pace + start) * np.sin(t * pace * 3.1 + start), 0, 1)
        place = random.uniform(0.1, 0.9)
        sound += np.stack([talk * (1 - place), talk * place], -1) * 1.6
    return sound


def sounds():
    yield "CrowdIdle", loop(room(murmur(13), STANDS, 0.5)[:13 * RATE], 2.0), -26
    for i in range(2):
        yield f"Applause{i + 1}", fade(room(clapping(4.2 + i * 0.6, 110), STANDS, 0.5), 0.6), -26
    cheer = shouting(2.6, 24, "ah-eh", 170, 290, 0.18, 1.1, 0.22)
    clap = clapping(4.6, 130, 0.25)
    clap[:len(cheer)] += cheer * 0.32
    yield "Cheer", fade(room(clap, STANDS, 0.55), 0.8), -23
    for i in range(3):
        yield f"Gasp{i + 1}", fade(room(shouting(1.1, 22, "oh", 170, 260, 0.09, 2.6, 0.16), STANDS, 0.5), 0.5), -29
