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
HIGHER = 1.12  # Play the voice faster, because it's very deep and flite can't raise its pitch.
# The loudness of the score. Calls such as "out" need less, because the game doesn't soften them by distance.
SCORE = -19


def speak(text, part=None):
    """Returns the text as the umpire says it into the microphone. Part 0 is the text before the comma, part 1 the rest."""
    spoken = subprocess.run(["flite", "-voice", "rms", "--setf", "duration_stretch=1.3", "-t", text, "-o", "/dev/stdout"],
                            check=True, capture_output=True).stdout
    samples = np.frombuffer(spoken[44:len(spoken) - len(spoken) % 2], "<i2") / 32768
    rate = int.from_bytes(spoken[24:28], "little") * HIGHER
    loud = np.flatnonzero(np.abs(samples) > 0.005)
    if part is not None:  # Split the text at the comma, which is the longest pause.
        loud = np.split(loud, [np.diff(loud).argmax() + 1])[part]
    samples = samples[max(loud[0] - 160, 0):loud[-1] + 800]
    at = np.arange(int(len(samples) * RATE / rate)) * rate / RATE
    return np.interp(at, np.arange(len(samples)), samples)


def announce(text, part=None):
    said = band(speak(text, part), 1500, 30000, 1)  # less bass, because phones can't play it
    said = np.tanh(said / np.abs(said).max())  # loudspeakers distort loud sounds
    return fade(room(fade(band(said, 280, 6500), 0.02), LOUDSPEAKERS, 0.1), 0.25)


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
        if name == "CallMatchPoint":
            said = together((0, said), (1.2, heartbeat(3) * 0.22))
        yield name, said, -21 if text.endswith("!") else SCORE
    # Speak each number as part of a score, so that the pitch falls from the first number to the second.
    for number, text in enumerate(NUMBERS):
        yield f"Score{number}", announce(f"{text}, all.", 0), SCORE
        yield f"ScoreSecond{number}", announce(f"Two, {text}.", 1), SCORE
    yield "ScoreAll", announce("Two, all.", 1), SCORE
