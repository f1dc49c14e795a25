"""Decides which bones move each point of a figure. This depends only on the point's position in the rest pose, so that
layers on top of each other, such as clothes and skin, always move together."""

import numpy as np

from skeleton import FINGERS, FOREARM, NAMES, REST, UPPER_ARM, arm_axes
from surface import ellipsoid, join, tube

# The bones that can deform a mesh. Most bones that only serve as positions for the game are excluded, but the mouths
# are needed.
JOINTS = [name for name in NAMES if name.endswith("_JNT") and name[2:] not in ("Prop_JNT", "EyelidUpper_JNT")]
JOINTS += ["MouthSad_U", "MouthShout_U"]
# For each bone of the trunk: the height in metres at which it takes over from the bone below, and how long the
# transition is.
SPINE = [("Spine0_JNT", 1.06, 0.10), ("Spine1_JNT", 1.20, 0.12), ("Spine2_JNT", 1.34, 0.12),
         ("Neck0_JNT", 1.53, 0.06),
         ("Head_JNT", 1.60, 0.05)]


def step(value, middle, width):
    t = np.clip((value - middle) / width + 0.5, 0, 1)
    return t * t * (3 - 2 * t)


class Weights:
    def __init__(self, count):
        self.shares = np.zeros((count, len(JOINTS)))

    def add(self, name, share):
        self.shares[:, JOINTS.index(name)] += share


def to(name):
    """Binds all points to a single bone."""
    def bind(points):
        weights = Weights(len(points))
        weights.add(name, 1.0)
        return weights.shares
    return bind


def trunk(points, weights, share):
    y, left = points[:, 1], share
    taken = [step(y, middle, width) for _, middle, width in SPINE]
    for i, name in enumerate(["Hips_JNT"] + [name for name, _, _ in SPINE]):
        below = taken[i - 1] if i else 1.0
        above = taken[i] if i < len(taken) else 0.0
        weights.add(name, left * below * (1 - above))


def body(points):
    """Binds the points of the trunk and the arms."""
    weights = Weights(len(points))
    core = join(ellipsoid((0, 1.34, -0.005), (0.150, 0.18, 0.115)), ellipsoid((0, 1.08, 0),
                                                                              (0.13, 0.22, 0.10)), soft=0.06)
    left = np.ones(len(points))
    for side, sign in (("R_", 1), ("L_", -1)):
        shoulder = REST[side + "Upper_Arm_JNT"]
        axes = arm_axes(sign)
        along = (points - shoulder) @ axes[:, 0]
        arm = tube(shoulder, shoulder + axes[:, 0] * 0.6, 0.06)
        # Near the armpit, decide by the distance: points closer to the chest follow the chest, and points closer to the
        # sleeve follow the arm.
        share = step(core(points) - arm(points), 0.0,
                     0.13) * step(along, 0.0, 0.14) * (points[:, 0] * sign > 0)
        collar = step(points[:, 0] * sign, 0.085, 0.10) * step(points[:, 1], 1.40, 0.08) * (1 - share)
        left = left - share - collar
        weights.add(side + "Shoulder_JNT", collar)
        lower, hand = step(along, UPPER_ARM, 0.10), step(along, UPPER_ARM + FOREARM + 0.004, 0.035)
        weights.add(side + "Upper_Arm_JNT", share * (1 - lower))
        weights.add(side + "Lower_Arm_JNT", share * lower * (1 - hand))
        weights.add(side + "Hand_JNT", share * hand)
    trunk(points, weights, np.maximum(left, 0))
    return weights.shares


def finger(side, name):
    """Binds the points of a finger, by their distances to its joints. In the fist, the fingertip is next to the
    knuckle."""
    joints = [REST[f"{side}{name}{i}_JNT"] for i in range(3)]

    def bind(points):
        weights = Weights(len(points))
        near = np.stack([np.linalg.norm(points - joint, axis=1) for joint in joints], -1)
        first = step(near[:, 0] - near[:, 1], 0.012, 0.018)
        second = step(near[:, 1] - near[:, 2], 0.008, 0.018)
        weights.add(f"{side}{name}0_JNT", (1 - first) * (1 - second))
        weights.add(f"{side}{name}1_JNT", first * (1 - second))
        weights.add(f"{side}{name}2_JNT", second)
        return weights.shares
    return bind


def legs(points):
    """Binds the points of the hips and the legs. Between the legs, everything above the gap follows the hips."""
    weights = Weights(len(points))
    x, y, z = points.T
    low = 1 - step(y, 0.855, 0.16)
    side = np.where(y > 0.80, step(abs(x), 0.035, 0.07), 1.0)
    leg = low * (side + (1 - side) * (1 - step(y, 0.80, 0.03)))
    shin, foot, toe = 1 - step(y, 0.49, 0.13), 1 - step(y, 0.085, 0.05), step(z, 0.125, 0.06)
    for name, mine in (("R_", x > 0), ("L_", x <= 0)):
        share = leg * mine
        weights.add(name + "Upper_Leg_JNT", share * (1 - shin))
        weights.add(name + "Lower_Leg_JNT", share * shin * (1 - foot))
        weights.add(name + "Foot_JNT", share * shin * foot * (1 - toe))
        weights.add(name + "Toe_JNT", share * shin * foot * toe)
    weights.add("Hips_JNT", 1 - leg)
    return weights.shares


def packed(shares):
    """Returns the four strongest bones of each point, and their weights, which add up to 255."""
    order = np.argsort(-shares, axis=1, kind="stable")[:, :4]
    chosen = np.take_along_axis(shares, order, 1)
    chosen = np.round(chosen / chosen.sum(axis=1, keepdims=True) * 255).astype(int)
    chosen[:, 0] += 255 - chosen.sum(axis=1)
    return order, chosen


assert len(JOINTS) <= 64, "more bones than the game's shaders support"
assert all(name in REST for name in JOINTS) and len(FINGERS) == 4
