"""Sounds of the screens: wood for buttons, bells for rewards."""

import numpy as np

from synthesis import fade, noise, pitch, times, together, tone

random = np.random.default_rng(7)
BELL = ((1, 1.0), (2, 0.35), (3, 0.18), (4.2, 0.08))
WOOD = ((1, 1.0), (3.9, 0.25), (9.2, 0.05))
BUTTONS = {"Default": "E5", "Back": "E5 B4", "Cancel": "D5 A4", "Confirm": "E5 A5", "Play": "A4 E5", "Select": "G5", "Equip": "C5 G5"}


def melody(notes, pace, length=0.5, fall=7, kind=BELL):
    return fade(together(*[(i * pace, tone(length, pitch(n), fall, kind)) for i, n in enumerate(notes.split())]), 0.05)


def click(notes):
    tap = noise(random, 0.012, 1500, 6000, 400) * 0.25
    return together((0, tap), (0, melody(notes, 0.055, 0.16, 30, WOOD)))


def rush(seconds):
    t = times(seconds)
    return noise(random, seconds, 250, 2200) * np.sin(np.pi * t / seconds) ** 2.5


def sounds():
    for name, notes in BUTTONS.items():
        yield "Button" + name, click(notes), -27
    yield "ButtonBlocked", melody("E3 D3", 0.09, 0.14, 23, WOOD), -26
    yield "Error", melody("A4 F4", 0.13, 0.3, 12, WOOD), -24
    yield "Popup", melody("G5 D6", 0.06, 0.35, 12), -27
    yield "Coin", melody("C6 G6", 0.07, 0.4, 11), -27
    yield "Gem", melody("D6 G6 C7", 0.055, 0.5, 9), -27
    yield "Tick", tone(0.06, pitch("A5"), 60, WOOD), -33
    yield "Card", together((0, noise(random, 0.12, 900, 5000, 40, 0.03) * 0.5), (0.05, melody("C5 G5", 0.06, 0.4, 10))), -25
    yield "Reveal", melody("C5 E5 G5 C6 E6", 0.07, 0.9, 5), -22
    yield "Upgrade", melody("G4 C5 E5 G5", 0.08, 0.6, 7), -22
    yield "Whoosh", rush(0.55), -28
