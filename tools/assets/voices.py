"""The umpire's announcements over the arena's loudspeakers, the players' grunts, and a heartbeat."""

import subprocess

import numpy as np

from crowd_sounds import voice
from synthesis import RATE, band, echo, fade, noise, room, times, together, tone

random = np.random.default_rng(6)
NUMBERS = ("Love", "One", "Two", "Three", "Four", "Five", "Six", "Seven", "Eight")
CALLS = {"CallFault": "Fault!", "CallDoubleFault": "Double fault!", "CallOut": "Out!", "CallDeuce": "Deuce.",
         "CallMatchPoint": "Match point.", "CallAdvantage": "Advantage."}
LOUDSPEAKERS = echo(random, 0.9, 3200, 0.07)


def speak(text):
    """Returns the text as the umpire says it into the microphone."""
    spoken = subprocess.run(["flite", "-voice", "rms", "--setf", "duration_stretch=1.06", "-t", text, "-o", "/dev/stdout"],
                            check=True, capture_output=True).stdout
    samples = np.frombuffer(spoken[44:len(spoken) - len(spoken) % 2], "<i2") / 32768
    rate = int.from_bytes(spoken[24:28], "little")
    loud = np.flatnonzero(np.abs(samples) > 0.02)
    samples = samples[max(loud[0] - rate // 100, 0):loud[-1] + rate // 12]
    at = np.arange(int(len(samples) * RATE / rate)) * rate / RATE
    return band(np.interp(at, np.arange(len(samples)), samples), 190, 6500)


def announce(text):
    said = speak(text)
    said = np.tanh(2.2 * said / np.abs(said).max())  # loudspeakers distort loud sounds
    return fade(room(fade(band(said, 280, 4600), 0.02), LOUDSPEAKERS, 0.28), 0.25)


def grunt(seconds, pitch, vowel):
    """The sound of a player who breathes out hard during a stroke."""
    t = times(seconds)
    bend = pitch * (1 + 0.32 * np.sin(np.pi * np.minimum(t / seconds * 1.6, 1)) - 0.25 * t / seconds)
    tone = voice(seconds, bend, vowel, 0.5) * np.minimum(t / 0.02, 1) * np.exp(-np.maximum(t - seconds * 0.3, 0) * 11)
    return fade(together((0, tone), (0, noise(random, seconds, 900, 4000, 13, 0.02) * 0.3)), 0.05)


def heartbeat(count):
    """A heartbeat, high enough for a phone's loudspeaker."""
    thump = tone(0.16, 128, 24, ((1, 1.0), (2.1, 0.5), (3.3, 0.2)), bend=0.8)
    beats = together(*((0.55 * i + late, thump * loud) for i in range(count) for late, loud in ((0, 1.0), (0.17, 0.7))))
    return beats[:, None]  # the same on both channels


def sounds():
    for i, (pitch, vowel) in enumerate(((205, "ah"), (222, "eh-ah"), (190, "oh-ah"))):
        yield f"Effort{i + 1}", grunt(0.3, pitch, vowel), -30
    for i, (pitch, vowel) in enumerate(((214, "ah-eh"), (198, "ah"))):
        yield f"Serve{i + 1}", grunt(0.42, pitch, vowel), -28
    for name, text in CALLS.items():
        said = announce(text)
        yield name, together((0, said), (1.2, heartbeat(3) * 0.6)) if name == "CallMatchPoint" else said, -21
    for number, text in enumerate(NUMBERS):
        yield f"Score{number}", announce(text + "."), -22
    yield "ScoreAll", announce("All."), -22
