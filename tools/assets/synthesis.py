"""Synthesises sounds from waves and noise. Sounds are arrays of samples: mono, or with a row for the left and right
channel of each sample."""

import numpy as np

RATE = 44100
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def pitch(name):
    """Returns the frequency of a note such as "C5", "F#4" or "Bb3", in Hertz."""
    step = STEPS[name[0]] + name.count("#") - name.count("b", 1)
    return 440 * 2 ** ((step + 12 * (int(name[-1]) - 4) - 9) / 12)


def tone(seconds, frequency, fall=8.0, overtones=((1, 1.0),), bend=0.0, bend_fall=30):
    """Returns a struck tone that rings out. Each overtone is a multiple of the frequency and its strength. With bend,
    the tone starts higher than it ends."""
    t = times(seconds)
    phase = 2 * np.pi * np.cumsum(frequency * (1 + bend * np.exp(-t * bend_fall))) / RATE
    return sum(strength * np.sin(phase * multiple) * np.exp(-t * fall * multiple ** 0.5) for multiple, strength in overtones)


def harmonics(phase, strengths):
    """Returns the sum of the sines of a phase and its multiples. Each strength is a number, or an array with a number
    for each sample."""
    double, before, now = 2 * np.cos(phase), 0.0, np.sin(phase)
    total = np.zeros(len(phase))
    for strength in strengths:
        total += now * strength
        before, now = now, double * now - before
    return total


def noise(random, seconds, low, high, fall=None, rise=0.0):
    """Returns noise between two frequencies."""
    count = int(seconds * RATE)
    sound = band(random.standard_normal(count), low, high)
    sound /= np.abs(sound).max()
    t = times(seconds)
    if rise:
        sound = sound * np.minimum(t / rise, 1)
    return sound if fall is None else sound * np.exp(-np.maximum(t - rise, 0) * fall)


def shape(sound, strength):
    """Filters a sound. strength returns the gain at each frequency in Hertz."""
    padded = 1 << (len(sound) + RATE // 10 - 1).bit_length()
    pitches = np.fft.rfftfreq(padded, 1 / RATE)
    curve = strength(np.maximum(pitches, 1.0))
    if sound.ndim == 2:
        curve = curve[:, None]
    return np.fft.irfft(np.fft.rfft(sound, padded, axis=0) * curve, padded, axis=0)[:len(sound)]


def band(sound, low, high, steep=4):
    return shape(sound, lambda f: 1 / (1 + (low / f) ** steep) / (1 + (f / high) ** steep))


def response(strength, length=1 << 14):
    """Returns an impulse response that has the same effect as shape, for long sounds. It delays the sound by half its
    length."""
    curve = strength(np.maximum(np.fft.rfftfreq(length, 1 / RATE), 1.0))
    return np.roll(np.fft.irfft(curve, length), length // 2) * np.hanning(length)


def bump(pitches, frequency, gain, width=1.0):
    """Returns the gains of an equaliser band, which changes the volume around one frequency by gain decibels. The width
    is in octaves."""
    return 10 ** (gain / 20 * np.exp(-(np.log2(pitches / frequency) / width) ** 2))


def together(*parts):
    """Mixes sounds that start at different times. Each part is a start time in seconds and a sound."""
    length = max(int(start * RATE) + len(sound) for start, sound in parts)
    result = np.zeros((length, *parts[0][1].shape[1:]))
    for start, sound in parts:
        first = int(start * RATE)
        result[first:first + len(sound)] += sound
    return result


def pan(sound, side):
    """Places a mono sound between left (-1) and right (1), with the same volume everywhere. Returns it in stereo."""
    angle = (side + 1) * np.pi / 4
    return np.stack([sound * np.cos(angle), sound * np.sin(angle)], -1) * 2 ** 0.5


def echo(random, seconds, bright=5000, delay=0.012):
    """Returns a room's impulse response in stereo. It takes this many seconds to fade to a thousandth of its strength.
    High frequencies fade first."""
    t = times(seconds)
    sound = np.zeros((len(t), 2))
    for cut, faster in ((bright, 2.2), (bright / 4, 1.3), (bright / 14, 1.0)):
        sound += band(random.standard_normal((len(t), 2)) * np.exp(-t * 6.9 * faster / seconds)[:, None], cut / 4, cut, 2)
    return np.concatenate([np.zeros((int(delay * RATE), 2)), sound / np.sqrt((sound ** 2).sum(0))])


def convolve(sound, answer):
    """Convolves a sound with an impulse response, block by block. Returns it in stereo."""
    answer = answer if answer.ndim == 2 else np.stack([answer, answer], -1)
    size = 1 << max(2 * len(answer) - 1, 1 << 15).bit_length()
    step = size - len(answer)
    curve = np.fft.rfft(answer.T, size)
    result = np.zeros((2, len(sound) + size))
    for first in range(0, len(sound), step):
        result[:, first:first + size] += np.fft.irfft(np.fft.rfft(sound[first:first + step].T, size) * curve, size)
    return result[:, :len(sound) + len(answer)].T


def room(sound, answer, share):
    """Adds a share of a room's echo to a sound. Returns it in stereo."""
    if sound.ndim == 1:
        sound = np.stack([sound, sound], -1)
    wet = convolve(sound, answer) * share
    wet[:len(sound)] += sound
    return wet


def wrap(sound, seconds):
    """Moves everything that rings on after the end to the beginning, so that the sound can be looped."""
    length = int(seconds * RATE)
    body, rest = sound[:length].copy(), sound[length:]
    while len(rest):
        part = rest[:length]
        body[:len(part)] += part
        rest = rest[length:]
    return body


def loop(sound, seconds):
    """Crossfades the end of a sound into its beginning for this many seconds, so that it can be looped."""
    overlap = int(seconds * RATE)
    ramp = np.linspace(0, 1, overlap)
    if sound.ndim == 2:
        ramp = ramp[:, None]
    body = sound[:-overlap].copy()
    body[:overlap] = body[:overlap] * np.sqrt(ramp) + sound[-overlap:] * np.sqrt(1 - ramp)
    return body


def fade(sound, seconds):
    """Fades out the end of a sound."""
    count = min(int(seconds * RATE), len(sound))
    ramp = np.cos(np.linspace(0, np.pi / 2, count)) ** 2
    sound = sound.copy()
    sound[-count:] *= ramp if sound.ndim == 1 else ramp[:, None]
    return sound


def loudness(sound):
    """Returns the perceived loudness in decibels below full scale. Measures the loudest 0.4 seconds, weighted by how
    well people hear each frequency."""
    heard = shape(sound, lambda f: np.sqrt(1 / (1 + (70 / f) ** 4)) * np.where(f > 1500, 1.5, 1.0) / (1 + (f / 14000) ** 4))
    power = (heard ** 2).reshape(len(heard), -1).mean(1)
    window = int(0.4 * RATE)
    total = np.cumsum(np.concatenate([np.zeros(window), power, np.zeros(window)]))
    return 10 * np.log10(max((total[window:] - total[:-window]).max() / window, 1e-12))


def level(sound, decibels, highest=0.9):
    """Changes a sound to this perceived loudness. Peaks that would be too high are compressed smoothly instead of
    clipped."""
    sound = sound * 10 ** ((decibels - loudness(sound)) / 20)
    knee = highest * 0.7
    size = np.abs(sound)
    bent = knee + (highest - knee) * np.tanh((size - knee) / (highest - knee))
    return np.where(size > knee, np.sign(sound) * bent, sound)
