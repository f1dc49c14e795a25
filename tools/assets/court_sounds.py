"""Sounds of balls, rackets, steps and the net."""

import numpy as np

from synthesis import fade, noise, times, together, tone

random = np.random.default_rng(3)
# The overtones of a racket's strings when they hit a ball: each is a multiple of the lowest frequency, with its
# strength.
STRINGS = ((1, 1.0), (1.58, 0.55), (2.13, 0.4), (2.92, 0.3), (4.1, 0.16))


def snapping(body, snap, share=0.2):
    """Mixes a sound with a snap, which gets this share of the energy. Small speakers play hardly anything but the
    snap."""
    strength = np.sqrt(share / (1 - share) * (body ** 2).sum() / (snap ** 2).sum())
    return fade(together((0, snap * strength), (0, body)), 0.02)


def hit(power, variation):
    """The sound of a stroke: a snap, the strings, the hollow ball, and the frame in the player's hand."""
    drift = 1 + 0.035 * (variation - 1)
    snap = noise(random, 0.05, 2500, 5400 + 1600 * power, 90)
    strings = tone(0.16, (560 - 90 * power) * drift, 38, STRINGS, 0.1)
    hollow = tone(0.12, 980 * drift, 75, ((1, 1.0), (1.9, 0.4))) * 0.45
    frame = tone(0.2, 148 * drift, 26, bend=0.9) * (0.35 + 0.75 * power)
    return snapping(together((0, strings * 0.75), (0, hollow), (0.001, frame)), snap, 0.22)


def bounce(variation, hollow, thud, grit):
    """The sound of a ball that bounces on the ground. hollow is how much the ball rings, thud how much the ground gives
    way, and grit how many grains are scattered."""
    drift = 1 + 0.05 * (variation - 1)
    ball = tone(0.09, 620 * drift, 62, ((1, 1.0), (1.7, 0.35))) * hollow
    ground = tone(0.15, 132 * drift, 40, bend=0.8) * thud
    touch = noise(random, 0.04, 2500, 5000, 110)
    grains = noise(random, 0.13, 1100, 5200, 42, 0.004) * grit
    return snapping(together((0, ball), (0, ground), (0.002, grains)), touch, 0.18)


def swing(length, high):
    t = times(length)
    low, bright = noise(random, length, 300, 900), noise(random, length, 900, high)
    rush = np.sin(np.pi * (t / length) ** 1.5)
    return (low * rush ** 2 + bright * rush ** 5) * 0.7


def step(variation, grit):
    heel = noise(random, 0.05, 120, 900, 85)
    sole = noise(random, 0.09, 1500 + 250 * variation, 4200, 48, 0.012) * grit
    return fade(together((0, heel), (0.02, sole)), 0.01)


def sounds():
    """Yields each sound with its name and its perceived loudness in decibels."""
    for i in range(3):
        yield f"HitWeak{i + 1}", hit(0.2, i), -25
        yield f"HitMedium{i + 1}", hit(0.55, i), -21
        yield f"HitStrong{i + 1}", hit(1.0, i), -17.5
        yield f"BallHard{i + 1}", bounce(i, 1.0, 0.7, 0.05), -27
        yield f"BallClay{i + 1}", bounce(i, 0.55, 0.9, 0.42), -28
        yield f"BallGrass{i + 1}", bounce(i, 0.35, 1.1, 0.16), -29
        yield f"Step{i + 1}", step(i, 0.3), -36
        yield f"StepClay{i + 1}", step(i, 0.7), -35
    yield "Swing1", swing(0.28, 2600), -31
    yield "Swing2", swing(0.24, 3200), -31
    cloth = noise(random, 0.3, 160, 1100, 17, 0.006)
    cord = noise(random, 0.22, 1400, 3800, 22, 0.02) * 0.3
    yield "Net", together((0, cloth), (0.03, cord)), -26
    steel = tone(0.4, 236, 13, ((1, 1), (2.76, 0.5), (5.4, 0.25), (8.9, 0.1)))
    yield "NetCord", together((0, steel), (0, noise(random, 0.05, 500, 3500, 90)), (0.04, cloth * 0.3)), -25
    air = noise(random, 0.35, 120, 1400, 15, 0.004)
    yield "BallMachine", together((0, air), (0, tone(0.22, 82, 17, bend=1.5)), (0.11, noise(random, 0.04, 700, 2500, 90) * 0.3)), -22
