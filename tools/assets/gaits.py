"""Clips of players who wait and run."""

import numpy as np

from movement import Clip, STAND, but, cycle, plus
from posing import Y, pose, turn


def waiting():
    def sway(side, height):
        return pose(hips=(0.035 * side, -0.13 + height, 0), hips_turn=(12, 2 * side, -2 * side),
                    r_hand=(0.17 + 0.02 * side, 1.0 + height, 0.34), l_hand=(-0.10 + 0.02 * side,
                                                                             1.06 + height, 0.40))
    beat = [(0, 1, 0), (0.45, 0, 0.028), (0.9, -1, 0), (1.35, 0, 0.028), (1.8, 1, 0), (2.25, 0, 0.028),
            (2.7, -1, 0), (3.15, 0, 0.028), (3.6, 1, 0)]
    yield Clip("Idle", [(time, sway(side, height)) for time, side, height in beat], loop=True,
               blinks=(0.7, 2.9))

    def crouched(side, height):
        return pose(hips=(0.05 * side, -0.21 + height, 0), hips_turn=(20, 3 * side, -3 * side),
                    chest=(20, 0, 0), gaze=(4, 0, 0),
                    r_hand=(0.16, 0.88 + height, 0.44), l_hand=(-0.12, 0.94 + height, 0.50),
                    r_foot=(0.34, 0.08, -0.02), l_foot=(-0.34, 0.08, 0.02))
    yield Clip("IdleReceiver", [(time * 0.78, crouched(side, height)) for time, side, height in beat],
               loop=True, face="calm", blinks=(1.2,))

    def near(side, height):
        return pose(hips=(0.03 * side, -0.17 + height, 0.02), hips_turn=(14, 0, -2 * side),
                    r_hand=(0.14, 1.14 + height, 0.44), l_hand=(-0.12, 1.16 + height, 0.46),
                    racket=(-0.25, 0.85, 0.45))
    yield Clip("IdleCloseToNet", [(time * 0.66, near(side, height)) for time, side, height in beat],
               loop=True, face="calm", blinks=(0.9,))

    def serving(breath):
        return pose(l_roll=115, hips=(0.02, -0.04 - 0.01 * breath, 0), hips_turn=(4, 48, 0),
                    chest=(8 - 2 * breath, 6, 0),
                    gaze=(4, 8, 0),
                    r_hand=(0.22, 1.02 + 0.01 * breath, 0.42), l_hand=(0.06, 1.04 + 0.01 * breath, 0.46),
                    racket=(-0.25, 0.40, 0.85), face=(0.9, 0.2, 0.3),
                    r_foot=(0.14, 0.08, -0.18), l_foot=(-0.14, 0.08, 0.16), r_foot_turn=(0, 75),
                    l_foot_turn=(0, 45))
    yield Clip("IdleService", [(0, serving(0)), (1.5, serving(1)), (3.0, serving(0))], loop=True, face="calm",
               blinks=(1.0, 2.6))

    def calm(breath, **more):
        told = dict(hips=(0.03, -0.02, 0), hips_turn=(0, 0, 3), chest=(2 - 2 * breath, 0, -2), gaze=(2, 0, 0),
                    r_hand=(0.36, 0.88 + 0.01 * breath, 0.10), l_hand=(-0.32, 0.90 + 0.01 * breath, 0.06),
                    racket=(0.15, -0.75, 0.60), face=(1, 0.1, 0), r_foot=(0.15, 0.08, 0),
                    l_foot=(-0.17, 0.08, 0.04))
        return pose(**(told | more))
    yield Clip("Relax", [(0, calm(0)), (1.2, calm(1)), (2.4, calm(0, gaze=(4, 14, 0))),
                         (3.6, calm(1, gaze=(0, -8, 0))), (4.8, calm(0))], loop=True,
               blinks=(0.8, 2.5, 4.2))


def running():
    def run(t):
        """Returns the poses of one step. The left foot is on the ground and moves back below the body, while the right
        leg swings forward."""
        lift = [(0.10, 0.30, -0.46), (0.12, 0.46, -0.28), (0.10, 0.44, 0.10), (0.10, 0.26, 0.40)]
        stand = [(-0.10, 0.10, 0.32), (-0.10, 0.08, 0.06), (-0.10, 0.08, -0.22), (-0.10, 0.17, -0.46)]
        i = int(round(t * 4))
        swing = -np.cos(np.pi * t)  # goes from -1 to 1 while the right leg swings forward
        return pose(hips=(0, [-0.09, -0.12, -0.07, -0.03][i], 0), hips_turn=(10, -9 * swing, 3),
                    chest=(9, 24 * swing, 0), gaze=(2, 0, 0),
                    r_foot=lift[i], l_foot=stand[i], r_foot_turn=([62, 68, 30, -12][i], 0),
                    l_foot_turn=([-14, 0, 14, 48][i], 0),
                    r_hand=(0.29, 1.12 - 0.06 * swing, 0.12 - 0.25 * swing),
                    l_hand=(-0.27, 1.12 + 0.08 * swing, 0.14 + 0.27 * swing),
                    racket=(0.05, 0.62, 0.8), face=(1, 0, 0), r_elbow=(0.6, -0.4, -1),
                    l_elbow=(-0.6, -0.4, -1))
    yield Clip("Run", cycle(0.52, run), loop=True, events=[(0.02, "Footstep"), (0.28, "Footstep")],
               face="calm")

    def sprint(t):
        swing = -np.cos(np.pi * t)
        return plus(run(t), hips=(0, -0.03, 0), hips_turn=(7, 0, 0), chest=(5, 0, 0),
                    r_hand=(0, 0.04, -0.05 * swing), l_hand=(0, 0.04, 0.05 * swing))
    yield Clip("Sprint", cycle(0.44, sprint), loop=True, events=[(0.02, "Footstep"), (0.24, "Footstep")],
               face="calm")

    def dash(t):
        """Returns the poses of a long stride. Between two strides, neither foot is on the ground."""
        i = int(round(t * 4))
        lift = [(0.10, 0.42, -0.52), (0.12, 0.52, -0.24), (0.10, 0.46, 0.18), (0.10, 0.28, 0.44)]
        stand = [(-0.10, 0.12, 0.36), (-0.10, 0.08, 0.02), (-0.10, 0.10, -0.38), (-0.10, 0.26, -0.56)]
        return but(sprint(t), hips=(0, [-0.11, -0.14, -0.07, -0.03][i], 0), r_foot=lift[i], l_foot=stand[i])
    yield Clip("Dash", cycle(0.48, dash), loop=True, events=[(0.02, "Footstep"), (0.26, "Footstep")],
               face="calm")

    def jog(t):
        i = int(round(t * 4))
        swing = -np.cos(np.pi * t)
        lift = [(0.12, 0.22, -0.26), (0.12, 0.26, -0.14), (0.12, 0.22, 0.06), (0.12, 0.13, 0.22)]
        stand = [(-0.12, 0.09, 0.20), (-0.12, 0.08, 0.04), (-0.12, 0.08, -0.12), (-0.12, 0.13, -0.28)]
        return pose(hips=(0, [-0.07, -0.09, -0.06, -0.04][i], 0), hips_turn=(4, -6 * swing, 2),
                    chest=(5, 14 * swing, 0), gaze=(2, 0, 0),
                    r_foot=lift[i], l_foot=stand[i], r_foot_turn=([40, 40, 14, -10][i], 0),
                    l_foot_turn=([-10, 0, 8, 34][i], 0),
                    r_hand=(0.28, 1.06, 0.16 - 0.14 * swing), l_hand=(-0.27, 1.06, 0.16 + 0.16 * swing),
                    racket=(0.05, 0.5, 0.85), face=(1, 0, 0))
    yield Clip("Jog", cycle(0.66, jog), loop=True, events=[(0.02, "Footstep"), (0.35, "Footstep")],
               face="calm")

    def walk(t):
        i = int(round(t * 4))
        swing = -np.cos(np.pi * t)
        lift = [(0.11, 0.15, -0.22), (0.11, 0.15, -0.12), (0.11, 0.14, 0.05), (0.11, 0.11, 0.19)]
        stand = [(-0.11, 0.09, 0.17), (-0.11, 0.08, 0.05), (-0.11, 0.08, -0.08), (-0.11, 0.11, -0.21)]
        return pose(hips=(0, [-0.04, -0.02, -0.015, -0.03][i], 0), hips_turn=(1, -5 * swing, 2),
                    chest=(2, 10 * swing, 0), gaze=(2, 0, 0),
                    r_foot=lift[i], l_foot=stand[i], r_foot_turn=([30, 24, 6, -14][i], 0),
                    l_foot_turn=([-12, 0, 4, 24][i], 0),
                    r_hand=(0.34, 0.90, 0.08 - 0.10 * swing), l_hand=(-0.33, 0.90, 0.06 + 0.14 * swing),
                    racket=(0.12, -0.55, 0.80), face=(1, 0.1, 0))
    yield Clip("Walk", cycle(1.0, walk), loop=True, events=[(0.03, "Footstep"), (0.53, "Footstep")],
               blinks=(0.4,))

    # Running backwards is a jog that is played in reverse, with the chest bent forward.
    keys = [(time, plus(told, hips_turn=(2, 0, 0), chest=(8, 0, 0), hips=(0, -0.06, 0))) for time,
            told in cycle(0.66, jog)]
    yield Clip("RunBack", [(0.66 - time, told) for time, told in keys][::-1], loop=True,
               events=[(0.3, "Footstep"), (0.62, "Footstep")], face="calm")
    yield shuffle("SideRight", 1)
    yield shuffle("SideLeft", -1)

    # The player stops with a last long step.
    brake = pose(hips=(0, -0.20, -0.10), hips_turn=(-6, 8, 0), chest=(14, -8, 0), gaze=(4, 0, 0),
                 r_foot=(0.16, 0.10, 0.34), l_foot=(-0.16, 0.10, -0.22),
                 r_foot_turn=(-12, 0), l_foot_turn=(26, 0), r_hand=(0.36, 1.08, 0.20),
                 l_hand=(-0.36, 1.10, 0.20), racket=(0.1, 0.6, 0.8))
    yield Clip("Stop", [(0, brake), (0.14, plus(brake, hips=(0, -0.04, 0.05))), (0.45, STAND)],
               events=[(0.02, "Footstep")], face="calm")


def shuffle(name, way):
    """Returns a clip of sidesteps: the leading foot reaches out, and the other one follows."""
    def step(hips, height, lead, lead_up, follow, follow_up):
        right, left = ((lead, lead_up), (follow, follow_up)) if way > 0 else ((-follow, follow_up),
                                                                              (-lead, lead_up))
        return pose(hips=(hips * way, -0.17 + height, 0), hips_turn=(14, 0, 3 * way), chest=(16, 0, -2 * way),
                    r_foot=(right[0], 0.08 + right[1], 0), l_foot=(left[0], 0.08 + left[1], 0),
                    r_hand=(0.2, 1.0 + height, 0.36), l_hand=(-0.16, 1.05 + height, 0.40))
    keys = [(0, step(0, 0, 0.12, 0, -0.07, 0)), (0.105, step(0.02, 0.02, 0.30, 0.08, -0.24, 0.01)),
            (0.21, step(0, -0.03, 0.46, 0, -0.41, 0.02)), (0.315, step(-0.02, 0.03, 0.29, 0, -0.22, 0.08)),
            (0.42, step(0, 0, 0.12, 0, -0.07, 0))]
    return Clip(name, keys, loop=True, events=[(0.2, "Footstep"), (0.4, "Footstep")], face="calm")


def looks():
    """Poses that the game adds to other clips. Only the difference from a clip's first pose counts."""
    def turned(name, yaw, chest):
        with_chest = {key: turn(Y, chest) @ STAND[key] for key in
                      ("r_hand", "l_hand", "r_elbow", "l_elbow", "racket", "face")}
        return Clip(name, [(0, STAND), (1, but(plus(STAND, chest=(0, chest, 0), gaze=(0, yaw, 0)), **with_chest))],
                    face=None)
    # These clips turn the head towards the ball while the legs run in another direction.
    yield turned("LookBackLeft", -95, -38)
    yield turned("LookLeft", -62, -22)
    yield turned("LookAhead", 0, 0)
    yield turned("LookRight", 62, 22)
    yield turned("LookBackRight", 95, 38)
    tired = plus(STAND, hips=(0, -0.05, 0), hips_turn=(6, 0, 0), chest=(20, 0, 0), gaze=(10, 0, 0),
                 r_hand=(0.04, -0.16, 0), l_hand=(-0.04, -0.16, 0))
    yield Clip("Tired", [(0, STAND), (1, tired)], face=None)


def all_clips():
    yield from waiting()
    yield from running()
    yield from looks()
