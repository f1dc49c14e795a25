#!/usr/bin/python3
"""Animates the players: key poses, drawn into smooth clips. Writes assets/animations/Player.clips.

How long strokes last and when they meet the ball stands in assets/gameplay/AnimationMetadata.json, by which matches are
computed; the clips of those names follow it.
"""

import json
import re

import numpy as np

from model_file import ASSETS, Blob, write_file
from posing import mirrored, pose, solve
from skeleton import NAMES

RATE = 30


class Clip:
    """Poses at moments, in seconds, with a smooth way through all of them."""

    def __init__(self, name, keys, loop=False, events=(), curves=None):
        self.name, self.loop, self.events, self.curves = name, loop, events, curves or {}
        self.times = np.array([time for time, _ in keys], float)
        self.poses = [told for _, told in keys]
        self.length = self.times[-1]

    def at(self, time):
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
            return (self.poses[1][key] - self.poses[-2][key]) / (self.times[1] + self.times[-1] - self.times[-2])
        if i in (0, last):
            return np.zeros_like(self.poses[i][key])
        return (self.poses[i + 1][key] - self.poses[i - 1][key]) / (self.times[i + 1] - self.times[i - 1])


def lerp(a, b, share):
    return {key: a[key] + (b[key] - a[key]) * share for key in a}


def plus(told, **changes):
    """The pose with some of it moved."""
    return {key: value + np.array(changes.get(key, 0.0), float) for key, value in told.items()}


def cycle(length, half, count=4, events=()):
    """A gait from one step, told for its moments from 0 to 1: the other step is its mirror image."""
    keys = [(length * i / (2 * count), half(i / count)) for i in range(count)]
    keys += [(length * (0.5 + i / (2 * count)), mirrored(half(i / count))) for i in range(count)]
    return keys + [(length, keys[0][1])]


READY = pose()


def idles():
    def sway(side, height, **more):
        return pose(hips=(0.035 * side, -0.13 + height, 0), hips_turn=(12, 2 * side, -2 * side),
                    r_hand=(0.16 + 0.02 * side, 1.0 + height, 0.34), l_hand=(-0.10 + 0.02 * side, 1.06 + height, 0.40), **more)
    yield Clip("Idle", [(0, sway(1, 0)), (0.45, sway(0, 0.028)), (0.9, sway(-1, 0)), (1.35, sway(0, 0.028)), (1.8, sway(1, 0))],
               loop=True)

    def wait(side, height):
        return pose(hips=(0.05 * side, -0.21 + height, 0), hips_turn=(20, 3 * side, -3 * side), chest=(22, 0, 0),
                    r_hand=(0.15, 0.86 + height, 0.42), l_hand=(-0.12, 0.92 + height, 0.48),
                    r_foot=(0.34, 0.08, -0.02), l_foot=(-0.34, 0.08, 0.02))
    yield Clip("IdleReceiver", [(0, wait(1, 0)), (0.35, wait(0, 0.03)), (0.7, wait(-1, 0)), (1.05, wait(0, 0.03)), (1.4, wait(1, 0))],
               loop=True)

    def near(side, height):
        return pose(hips=(0.03 * side, -0.17 + height, 0.02), hips_turn=(14, 0, -2 * side),
                    r_hand=(0.12, 1.16 + height, 0.42), l_hand=(-0.12, 1.18 + height, 0.44), racket=(-0.25, 0.85, 0.45))
    yield Clip("IdleCloseToNet", [(0, near(1, 0)), (0.3, near(0, 0.03)), (0.6, near(-1, 0)), (0.9, near(0, 0.03)), (1.2, near(1, 0))],
               loop=True)

    def calm(breath, **more):
        return pose(hips=(0.02, -0.02, 0), hips_turn=(0, 0, 2), chest=(2 - 2 * breath, 0, -1), gaze=(2, 0, 0),
                    r_hand=(0.34, 0.86 + 0.01 * breath, 0.12), l_hand=(-0.30, 0.84 + 0.01 * breath, 0.10),
                    racket=(0.1, -0.75, 0.65), face=(1, 0.1, 0), r_foot=(0.15, 0.08, 0), l_foot=(-0.15, 0.08, 0.04), **more)
    yield Clip("Relax", [(0, calm(0)), (1.2, calm(1)), (2.4, calm(0))], loop=True)


def gaits():
    def run(t):
        """The left foot is on the ground and passes below the body while the right one swings through."""
        lift = [(0.30, 0.30, -0.42), (0.12, 0.46, -0.28), (0.10, 0.44, 0.10), (0.10, 0.26, 0.40)]
        stand = [(-0.10, 0.10, 0.32), (-0.10, 0.08, 0.06), (-0.10, 0.08, -0.22), (-0.10, 0.17, -0.46)]
        height = [-0.09, -0.12, -0.07, -0.03]
        i = int(round(t * 4))
        swing = -np.cos(np.pi * t)  # from -1 to 1: the right leg comes forward
        return pose(hips=(0, height[i], 0), hips_turn=(10, -9 * swing, 3), chest=(9, 24 * swing, 0), gaze=(2, 0, 0),
                    r_foot=lift[i] if i else (0.10, 0.30, -0.46), l_foot=stand[i],
                    r_foot_turn=([62, 68, 30, -12][i], 0), l_foot_turn=([-14, 0, 14, 48][i], 0),
                    r_hand=(0.27, 1.10 - 0.06 * swing, 0.12 - 0.25 * swing), l_hand=(-0.25, 1.10 + 0.08 * swing, 0.14 + 0.27 * swing),
                    racket=(0.05, 0.62, 0.8), face=(1, 0, 0), r_elbow=(0.6, -0.4, -1), l_elbow=(-0.6, -0.4, -1))
    yield Clip("Run", gait_with_racket(cycle(0.62, run)), loop=True, events=[(0.02, "Footstep"), (0.33, "Footstep")])

    def jog(t):
        i = int(round(t * 4))
        swing = -np.cos(np.pi * t)
        lift = [(0.12, 0.22, -0.26), (0.12, 0.26, -0.14), (0.12, 0.22, 0.06), (0.12, 0.13, 0.22)]
        stand = [(-0.12, 0.09, 0.20), (-0.12, 0.08, 0.04), (-0.12, 0.08, -0.12), (-0.12, 0.13, -0.28)]
        return pose(hips=(0, [-0.07, -0.09, -0.06, -0.04][i], 0), hips_turn=(4, -6 * swing, 2), chest=(5, 14 * swing, 0), gaze=(2, 0, 0),
                    r_foot=lift[i], l_foot=stand[i], r_foot_turn=([40, 40, 14, -10][i], 0), l_foot_turn=([-10, 0, 8, 34][i], 0),
                    r_hand=(0.26, 1.06, 0.16 - 0.14 * swing), l_hand=(-0.25, 1.06, 0.16 + 0.16 * swing),
                    racket=(0.05, 0.5, 0.85), face=(1, 0, 0))
    yield Clip("Jog", gait_with_racket(cycle(0.78, jog)), loop=True, events=[(0.02, "Footstep"), (0.41, "Footstep")])

    def backwards(t):
        told = jog(t)
        return plus(told, hips_turn=(2, 0, 0), chest=(8, 0, 0), hips=(0, -0.06, 0))
    keys = cycle(0.66, backwards)
    yield Clip("RunBack", gait_with_racket([(0.66 - time, told) for time, told in keys][::-1]), loop=True,
               events=[(0.3, "Footstep"), (0.62, "Footstep")])

    def side(name, way):
        """A shuffle: the leading foot reaches out, the other one closes up."""
        def step(hips, height, lead, lead_up, follow, follow_up):
            right, left = ((lead, lead_up), (follow, follow_up)) if way > 0 else ((-follow, follow_up), (-lead, lead_up))
            return pose(hips=(hips * way, -0.17 + height, 0), hips_turn=(14, 0, 3 * way), chest=(16, 0, -2 * way),
                        r_foot=(right[0], 0.08 + right[1], 0), l_foot=(left[0], 0.08 + left[1], 0),
                        r_hand=(0.2, 1.0 + height, 0.34), l_hand=(-0.16, 1.05 + height, 0.38))
        keys = [(0, step(0, 0, 0.24, 0, -0.24, 0)), (0.12, step(0.02, 0.03, 0.36, 0.07, -0.32, 0.0)),
                (0.25, step(0, -0.02, 0.40, 0, -0.36, 0.01)), (0.38, step(-0.02, 0.05, 0.26, 0, -0.16, 0.07)),
                (0.5, step(0, 0, 0.24, 0, -0.24, 0))]
        return Clip(name, keys, loop=True, events=[(0.24, "Footstep"), (0.48, "Footstep")])
    yield side("SideRight", 1)
    yield side("SideLeft", -1)


def gait_with_racket(keys):
    """The racket stays in the right hand in both halves of a gait."""
    first = keys[0][1]
    return [(time, told | {"racket": first["racket"], "face": first["face"]}) for time, told in keys]


# The moments of the strokes: how far back the racket goes, where it meets the ball, where it ends.
FOREHAND_BACK = pose(hips=(0.06, -0.17, -0.04), hips_turn=(8, 48, 3), chest=(10, 42, 0), gaze=(4, 4, 0),
                     r_hand=(0.56, 1.20, -0.34), l_hand=(0.16, 1.22, 0.44), racket=(0.42, 0.55, -0.72), face=(0.5, -0.7, 0),
                     r_elbow=(0.6, 0.0, -1), l_elbow=(-0.4, -0.8, 0.2), r_foot=(0.30, 0.08, -0.16), l_foot=(-0.26, 0.08, 0.22),
                     r_foot_turn=(0, 55), l_foot_turn=(0, 25))
FOREHAND_HIT = pose(hips=(-0.03, -0.14, 0.06), hips_turn=(6, 6, 0), chest=(8, 8, 3), gaze=(8, 18, 0),
                    r_hand=(0.54, 1.00, 0.40), l_hand=(-0.22, 1.20, 0.22), racket=(0.94, -0.05, 0.30), face=(-0.3, 0.05, 1),
                    r_elbow=(0.5, -0.9, -0.3), l_elbow=(-0.9, -0.5, -0.2), r_foot=(0.28, 0.14, -0.16), l_foot=(-0.24, 0.08, 0.24),
                    r_foot_turn=(32, 30), l_foot_turn=(0, 5))
FOREHAND_END = pose(hips=(-0.06, -0.10, 0.10), hips_turn=(5, -34, -2), chest=(6, -38, -4), gaze=(4, -4, 0),
                    r_hand=(-0.20, 1.52, 0.30), l_hand=(-0.34, 1.26, 0.14), racket=(-0.62, 0.28, -0.70), face=(0.4, 0.8, -0.2),
                    r_elbow=(0.8, 0.2, 0.7), l_elbow=(-1, -0.3, -0.2), r_foot=(0.20, 0.16, -0.12), l_foot=(-0.22, 0.08, 0.24),
                    r_foot_turn=(45, -5), l_foot_turn=(0, -18))

BACKHAND_BACK = pose(hips=(-0.06, -0.17, -0.04), hips_turn=(8, -52, -3), chest=(10, -46, 0), gaze=(4, -4, 0),
                     r_hand=(-0.42, 1.10, -0.16), l_hand=(-0.50, 1.14, -0.22), racket=(-0.45, 0.52, -0.72), face=(0.6, 0.7, 0),
                     r_elbow=(0.3, -1, 0.5), l_elbow=(-0.6, -0.4, -0.8), r_foot=(0.24, 0.08, 0.22), l_foot=(-0.30, 0.08, -0.16),
                     r_foot_turn=(0, -30), l_foot_turn=(0, -58))
BACKHAND_HIT = pose(hips=(0.02, -0.14, 0.06), hips_turn=(6, -16, 0), chest=(8, -18, -3), gaze=(8, -18, 0),
                    r_hand=(-0.30, 1.00, 0.42), l_hand=(-0.38, 1.01, 0.41), racket=(-0.94, 0.0, 0.30), face=(0.3, 0.05, 1),
                    r_elbow=(0.6, -0.9, 0.1), l_elbow=(-0.6, -0.9, -0.2), r_foot=(0.22, 0.08, 0.24), l_foot=(-0.28, 0.13, -0.16),
                    r_foot_turn=(0, -8), l_foot_turn=(30, -32))
BACKHAND_END = pose(hips=(0.05, -0.10, 0.10), hips_turn=(5, 24, 2), chest=(6, 30, 4), gaze=(4, 4, 0),
                    r_hand=(0.34, 1.50, 0.18), l_hand=(0.26, 1.47, 0.24), racket=(0.60, 0.30, -0.72), face=(-0.4, 0.8, 0),
                    r_elbow=(1, -0.2, 0.3), l_elbow=(-0.4, -0.2, 1), r_foot=(0.22, 0.08, 0.24), l_foot=(-0.20, 0.15, -0.12),
                    r_foot_turn=(0, 15), l_foot_turn=(42, 4))

SERVE_BACK = pose(hips=(0.03, -0.16, 0.06), hips_turn=(-6, 58, -6), chest=(-14, 26, -12), gaze=(-38, 10, 0),
                  r_hand=(0.40, 1.62, -0.26), l_hand=(-0.06, 2.08, 0.24), racket=(0.05, 0.86, -0.30), face=(1, 0, 0.2),
                  r_elbow=(0.9, -0.2, -0.8), l_elbow=(-0.6, 0, 0.6), r_foot=(0.14, 0.08, -0.18), l_foot=(-0.14, 0.08, 0.16),
                  r_foot_turn=(10, 75), l_foot_turn=(0, 45))
SERVE_HIT = pose(hips=(-0.06, 0.12, 0.22), hips_turn=(10, 8, -8), chest=(6, 4, -12), gaze=(-30, 4, 0),
                 r_hand=(0.20, 2.13, 0.34), l_hand=(-0.20, 1.22, 0.26), racket=(0.08, 0.98, 0.22), face=(0, -0.2, 1),
                 r_elbow=(1, 0, 0.1), l_elbow=(-0.8, -0.6, -0.2), r_foot=(0.12, 0.26, -0.10), l_foot=(-0.12, 0.20, 0.18),
                 r_foot_turn=(55, 20), l_foot_turn=(45, 10))
SERVE_END = pose(hips=(-0.06, -0.16, 0.34), hips_turn=(26, -30, 0), chest=(26, -30, 0), gaze=(4, 0, 0),
                 r_hand=(-0.30, 0.86, 0.62), l_hand=(-0.24, 1.06, 0.28), racket=(-0.55, -0.55, -0.35), face=(0.8, -0.4, -0.2),
                 r_elbow=(0.7, 0, 0.8), l_elbow=(-1, -0.2, -0.4), r_foot=(0.16, 0.34, -0.20), l_foot=(-0.14, 0.08, 0.40),
                 r_foot_turn=(70, 0), l_foot_turn=(0, 4))


def strokes(metadata):
    def volley(side):
        back, hit, end = (FOREHAND_BACK, FOREHAND_HIT, FOREHAND_END) if side > 0 else (BACKHAND_BACK, BACKHAND_HIT, BACKHAND_END)
        ready = pose(hips=(0, -0.16, 0.02), r_hand=(0.16, 1.18, 0.4), l_hand=(-0.10, 1.2, 0.42), racket=(-0.2, 0.9, 0.3))
        told = lerp(ready, back, 0.5) | {"racket": np.array([0.5 * side, 0.85, -0.05])}
        met = lerp(ready, hit, 0.85) | {"racket": np.array([0.7 * side, 0.68, 0.2])}
        return told, plus(met, r_hand=(0, 0.2, 0.06)), plus(lerp(met, end, 0.12), r_hand=(0, 0.06, 0.1))

    low = {"hips": (0, -0.20, 0), "r_hand": (0, -0.26, 0.02), "l_hand": (0, -0.18, 0), "chest": (14, 0, 0)}
    def reach(side):
        return {"hips": (0.22 * side, -0.12, 0.06), "r_hand": (0.3 * side, -0.08, 0.06), "l_hand": (0.12 * side, 0, 0),
                "r_foot": ((0.42, 0, 0.16) if side > 0 else (0, 0, 0)), "l_foot": ((0, 0, 0) if side > 0 else (-0.42, 0, 0.16)),
                "hips_turn": (6, 0, 8 * side)}

    moments = {
        "Forehand": (FOREHAND_BACK, FOREHAND_HIT, FOREHAND_END), "Backhand": (BACKHAND_BACK, BACKHAND_HIT, BACKHAND_END),
        "ForehandVolley": volley(1), "BackhandVolley": volley(-1), "Service": (SERVE_BACK, SERVE_HIT, SERVE_END),
    }
    smash_hit = plus(SERVE_HIT, hips=(0, -0.05, -0.08))
    moments["Smash"] = (plus(SERVE_BACK, l_hand=(0, -0.2, 0)), smash_hit, lerp(SERVE_END, READY, 0.25))

    def family(name):
        if "Smash" in name:
            return "Smash"
        return next(known for known in ("Service", "ForehandVolley", "BackhandVolley", "Forehand", "Backhand") if known in name)

    def held(told, name):
        """The free hand holds the racket in a backhand, but not when the ball is far away."""
        return {"NonDominantHandIK": 1.0 if family(name) == "Backhand" and "Far" not in name else 0.0}

    for prepare in metadata["prepares"]:
        name, length = prepare["name"], prepare["prepareDuration"]
        back = moments[family(name)][0]
        middle = lerp(READY, back, 0.62)
        if "Service" in name:
            start = pose(hips=(0.02, -0.05, 0), hips_turn=(4, 50, 0), chest=(6, 10, 0), gaze=(14, 0, 0), r_hand=(0.20, 1.04, 0.42),
                         l_hand=(0.10, 1.04, 0.46), racket=(-0.3, 0.35, 0.85), r_foot=back["r_foot"], l_foot=back["l_foot"],
                         r_foot_turn=(0, 75), l_foot_turn=(0, 45))
            toss = pose(**{**{k: v for k, v in lerp(start, back, 0.5).items()}, "r_hand": (0.46, 0.92, -0.10), "l_hand": (-0.04, 1.55, 0.50),
                           "racket": (0.5, -0.3, -0.6), "gaze": (-20, 4, 0)})
            keys = [(0, start), (length * 0.5, toss), (length, back)]
        else:
            keys = [(0, READY), (length * 0.45, middle), (length, back)]
        yield Clip(name, keys, curves=held(back, name))

    for swing in metadata["swings"]:
        name, length, contact = swing["name"], swing["strokeAnimationDuration"], swing["strokeContactTime"]
        back, hit, end = moments[family(name)]
        side = -1 if "Backhand" in name else 1
        power = {"Weak": 0.55, "Medium": 0.8, "Strong": 1.0}.get(re.sub("^(Fore|Back)hand(Super)?", "", name), 0.9)
        change = low if "Low" in name else reach(side) if re.search("Far|Reach", name) else {}
        hit, end = plus(hit, **change), lerp(hit, end, power)
        if change:
            end = plus(end, **{key: np.array(value) * 0.6 for key, value in change.items()})
        if "SuperStrong" in name:
            hit, end = plus(hit, hips=(0, 0.14, 0), r_foot=(0, 0.16, 0), l_foot=(0, 0.16, 0), r_hand=(0, 0.12, 0)), plus(end, hips=(0, 0.05, 0))
        if "Body" in name:
            hit = plus(hit, r_hand=(0.14, 0.05, -0.1), l_hand=(0.14, 0.05, -0.1))
        start = lerp(back, hit, 0.12)
        left = length - contact
        keys = [(0, start), (contact, hit), (contact + left * 0.38, end), (contact + left * 0.55, lerp(end, READY, 0.08)), (length, READY)]
        yield Clip(name, keys, events=[(contact, "StrokeContactPoint")], curves=held(hit, name))


def moods():
    up = dict(hips_turn=(-4, 0, 0), chest=(-6, 0, 0), gaze=(-14, 0, 0), r_foot=(0.2, 0.08, 0), l_foot=(-0.2, 0.08, 0.05))
    raise_both = pose(hips=(0, 0.0, 0), r_hand=(0.42, 2.02, 0.10), l_hand=(-0.42, 2.02, 0.10), racket=(0.2, 0.95, 0.1), **up)
    crouch = pose(hips=(0, -0.24, 0), hips_turn=(14, 0, 0), r_hand=(0.4, 1.0, 0.2), l_hand=(-0.4, 1.0, 0.2), racket=(0.2, 0.7, 0.6))
    jump = plus(raise_both, hips=(0, 0.34, 0), r_foot=(0.06, 0.34, -0.12), l_foot=(-0.06, 0.30, -0.04), r_hand=(0, 0.36, 0), l_hand=(0, 0.36, 0),
                r_foot_turn=(40, 0), l_foot_turn=(40, 0))
    pump = pose(hips=(0, -0.12, 0), hips_turn=(8, -8, 0), chest=(14, -10, 0), gaze=(0, 0, 0), r_hand=(0.36, 1.02, 0.14), l_hand=(-0.22, 1.34, 0.34),
                racket=(0.2, -0.5, 0.8), r_foot=(0.26, 0.08, 0), l_foot=(-0.26, 0.08, 0.06))
    yield Clip("Celebration", [(0, READY), (0.25, crouch), (0.5, jump), (0.78, crouch), (1.05, raise_both), (1.4, plus(raise_both, r_hand=(0.1, -0.08, 0), l_hand=(-0.1, -0.08, 0))),
                               (1.8, pump), (2.1, plus(pump, l_hand=(0, -0.16, 0.04), hips=(0, -0.05, 0))), (2.6, READY)])
    hang = pose(hips=(0, -0.06, 0), hips_turn=(14, 0, 0), chest=(24, 0, 0), gaze=(46, 0, 0), r_hand=(0.30, 0.72, 0.30), l_hand=(-0.28, 0.72, 0.30),
                racket=(0.0, -0.85, 0.5), face=(1, 0, 0), r_foot=(0.18, 0.08, 0), l_foot=(-0.18, 0.08, 0.05))
    yield Clip("Bummer", [(0, READY), (0.4, hang), (0.85, plus(hang, gaze=(-6, 24, 0))), (1.3, plus(hang, gaze=(-6, -24, 0))), (1.8, hang), (2.3, READY)])
    bend = pose(hips=(0.0, -0.10, 0), hips_turn=(20, 42, 0), chest=(18, 6, 0), gaze=(34, 10, 0), r_hand=(0.24, 0.98, 0.36), l_hand=(-0.02, 0.95, 0.46),
                racket=(0.3, 0.3, 0.9), r_foot=(0.14, 0.08, -0.18), l_foot=(-0.14, 0.08, 0.16), r_foot_turn=(0, 75), l_foot_turn=(0, 45))
    press = plus(bend, l_hand=(0, -0.20, 0.02), hips=(0, -0.03, 0))
    yield Clip("ServeBounce", [(0, bend), (0.3, press), (0.65, plus(press, l_hand=(0, 0.04, 0))), (0.85, plus(bend, l_hand=(0, -0.04, 0))), (1.05, bend)],
               events=[(0.3, "LeaveHand"), (0.65, "Bounce"), (0.85, "BackToHand")])


    # Added to other movements: what changes from its first pose.
    yield Clip("Tired", [(0, READY), (1, plus(READY, hips=(0, -0.05, 0), hips_turn=(6, 0, 0), chest=(20, 0, 0), gaze=(10, 0, 0),
                                              r_hand=(0.04, -0.16, 0), l_hand=(-0.04, -0.16, 0)))])


def read_metadata():
    text = (ASSETS / "gameplay" / "AnimationMetadata.json").read_text()
    text = re.sub(r"^\s*//.*$", "", text, flags=re.M)
    return json.loads(re.sub(r",(\s*[\]}])", r"\1", text))


def main():
    blob, clips = Blob(), []
    for clip in [*idles(), *gaits(), *strokes(read_metadata()), *moods()]:
        frames = max(2, int(round(clip.length * RATE)) + 1)
        turns, hips = [], []
        for time in np.linspace(0, clip.length, frames):
            rotations, place = solve(clip.at(time))
            if turns:  # the short way from frame to frame
                rotations = np.where((rotations * turns[-1]).sum(axis=1, keepdims=True) < 0, -rotations, rotations)
            turns.append(rotations)
            hips.append(place)
        clips.append({"name": clip.name, "length": round(float(clip.length), 4), "frames": frames, "loop": clip.loop,
                      "rotations": blob.add(np.array(turns, "<f4").tobytes(), frames * len(NAMES)),
                      "positions": blob.add(np.array(hips, "<f4").tobytes(), frames),
                      "events": [{"time": time, "name": name} for time, name in clip.events],
                      "curves": clip.curves})
    write_file(ASSETS / "animations" / "Player.clips", {"bones": NAMES, "clips": clips}, blob)


if __name__ == "__main__":
    main()
