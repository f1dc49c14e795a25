"""Turns key poses of a skeleton into smooth clips."""

import numpy as np

from posing import mirrored, pose, solve, with_grips

RATE = 30
SHUT = 0.001  # the scale at which a part of the face is hidden

# For each facial expression: the scales of the smiling, the sad and the shouting mouth, then those of the open and the
# laughing eyes.
FACES = {
    "smile": (1, SHUT, SHUT, 1, SHUT), "calm": (0.68, SHUT, SHUT, 1, SHUT), "sad": (SHUT, 1, SHUT, 1, SHUT),
         "shout": (SHUT, SHUT, 1, 1, SHUT),
    "laugh": (1.12, SHUT, SHUT, SHUT, 1),
}
FEET = ("r_foot", "l_foot")
FEATURES = [("Jaw_JNT",), ("MouthSad_U",), ("MouthShout_U",), ("R_Eye_JNT", "L_Eye_JNT"),
            ("R_EyelidLower_JNT", "L_EyelidLower_JNT")]


class Clip:
    """A smooth movement through poses at given times, in seconds. Facial expressions have times of their own. The right
    hand turns with the racket."""

    def __init__(self, name, keys, loop=False, events=(), curves=None, face="smile", blinks=()):
        self.name, self.loop, self.events, self.curves = name, loop, events, curves or {}
        self.times = np.array([time for time, _ in keys], float)
        self.poses = with_grips([told for _, told in keys])
        self.length = self.times[-1]
        self.faces = [(0, face)] if isinstance(face, str) else face or []  # if empty, the last expression stays
        self.blinks = blinks

    def at(self, time):
        told = self.between(time)
        if not self.loop:  # lift each foot that moves to another place
            for foot in FEET:
                told[foot] = told[foot] + [0, 0.06 * min(1.0, self.speed(foot, time) / 0.8), 0]
        return told

    def between(self, time):
        i = int(np.clip(np.searchsorted(self.times, time, "right") - 1, 0, len(self.times) - 2))
        t0, t1 = self.times[i], self.times[i + 1]
        s = (time - t0) / (t1 - t0)
        told = {}
        for key in self.poses[0]:
            p0, p1 = self.poses[i][key], self.poses[i + 1][key]
            m0, m1 = self.slope(i, key) * (t1 - t0), self.slope(i + 1, key) * (t1 - t0)
            told[key] = ((2 * s ** 3 - 3 * s ** 2 + 1) * p0 + (s ** 3 - 2 * s ** 2 + s) * m0 +
                         (3 * s ** 2 - 2 * s ** 3) * p1 + (s ** 3 - s ** 2) * m1)
        return told

    def slope(self, i, key):
        last = len(self.poses) - 1
        if self.loop and i in (0, last):
            span = self.times[1] + self.times[-1] - self.times[-2]
            return (self.poses[1][key] - self.poses[-2][key]) / span
        if i in (0, last):
            return np.zeros_like(self.poses[i][key])
        return (self.poses[i + 1][key] - self.poses[i - 1][key]) / (self.times[i + 1] - self.times[i - 1])

    def frames(self):
        """Returns the rotations of the joints and the position of the hips at regular intervals."""
        count = max(2, int(round(self.length * RATE)) + 1)
        turns, hips = [], []
        for time in np.linspace(0, self.length, count):
            rotations, place = solve(self.at(time))
            if turns:  # rotate from the last frame to this one by the shortest way
                rotations = np.where((rotations * turns[-1]).sum(axis=1, keepdims=True) < 0, -rotations,
                                     rotations)
            turns.append(rotations)
            hips.append(place)
        return np.array(turns), np.array(hips)

    def travel(self):
        """Returns how fast a gait carries the player, in metres per second. A foot on the ground stays in place, so the
        body moves as fast as this foot moves back below it."""
        if not self.is_gait():
            return 0.0
        moments = [self.at(time) for time in np.linspace(0, self.length, 200, endpoint=False)]
        ground = min(told[foot][1] for told in moments for foot in FEET) + 0.02
        speeds = [self.speed(foot, self.length * i / 200) for i, told in enumerate(moments) for foot in FEET
                  if told[foot][1] < ground]
        return np.median(speeds)

    def is_gait(self):
        return self.loop and any(name == "Footstep" for _, name in self.events)

    def speed(self, foot, time):
        """Returns the foot's horizontal speed relative to the body."""
        after, before = (self.between(min(max(time + apart, 0), self.length))[foot] for apart in (0.01, -0.01))
        return np.hypot(*(after - before)[[0, 2]]) / 0.02

    def tracks(self):
        """Returns the tracks that show the facial expressions by scaling parts of the face."""
        tracks = []
        for i, names in enumerate(FEATURES):
            keys = []
            for (time, face), before in zip(self.faces, [None] + self.faces[:-1]):
                if before and FACES[before[1]][i] != FACES[face][i]:
                    keys.append([time, FACES[before[1]][i]])
                    time += 0.09
                if not keys or keys[-1][1] != FACES[face][i]:
                    keys.append([round(time, 3), FACES[face][i]])
            tracks += [{"path": name, "property": "scale", "curve": keys} for name in names if keys]
        if self.blinks:
            wink = sorted([round(at + after, 3), size] for at in self.blinks for after,
                          size in ((-0.06, 1), (0, 0.08), (0.04, 0.08), (0.11, 1)))
            tracks += [{"path": name, "property": "scale.y", "curve": wink} for name in FEATURES[3]]
        return tracks


def lerp(a, b, share):
    return {key: a[key] + (b[key] - a[key]) * share for key in a}


def plus(told, **changes):
    """Returns the pose with these values added."""
    return {key: value + np.array(changes.get(key, 0.0), float) for key, value in told.items()}


def but(told, **changes):
    """Returns the pose with these values replaced."""
    return told | {key: np.array(value, float) for key, value in changes.items()}


def cycle(length, half, count=4):
    """Builds a gait from one step, which is a function of time from 0 to 1. The other step is its mirror image, except
    that the racket stays in the right hand."""
    keys = [(length * i / (2 * count), half(i / count)) for i in range(count)]
    keys += [(length * (0.5 + i / (2 * count)), mirrored(half(i / count))) for i in range(count)]
    held = {"racket": keys[0][1]["racket"], "face": keys[0][1]["face"]}
    return [(time, told | held) for time, told in keys + [(length, keys[0][1])]]


STAND = pose()
