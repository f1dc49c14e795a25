"""Poses for the players' skeleton: told by where hands, feet and gaze are, solved into turns of its joints."""

import numpy as np

from skeleton import NAMES, OFFSETS, PARENTS, REST

X, Y, Z = np.eye(3)


def unit(v):
    v = np.asarray(v, float)
    return v / max(np.linalg.norm(v), 1e-9)


def turn(axis, degrees):
    x, y, z = unit(axis)
    c, s = np.cos(np.radians(degrees)), np.sin(np.radians(degrees))
    k = np.array([[0, -z, y], [z, 0, -x], [-y, x, 0]])
    return np.eye(3) + s * k + (1 - c) * k @ k


def euler(pitch=0.0, yaw=0.0, lean=0.0):
    """Degrees: pitch bends forward, yaw turns to the right, lean tips to the right."""
    return turn(Y, yaw) @ turn(X, pitch) @ turn(Z, -lean)


def frame(along, hinge):
    """The axes of something that lies along one direction and bends about another."""
    along = unit(along)
    hinge = unit(hinge - np.dot(hinge, along) * along)
    return np.stack([along, hinge, np.cross(along, hinge)], -1)


def part_way(rotation, share):
    """A share of a rotation, along its shortest way."""
    angle = np.degrees(np.arccos(np.clip((np.trace(rotation) - 1) / 2, -1, 1)))
    axis = np.array([rotation[2, 1] - rotation[1, 2], rotation[0, 2] - rotation[2, 0], rotation[1, 0] - rotation[0, 1]])
    return np.eye(3) if np.linalg.norm(axis) < 1e-6 else turn(axis, angle * share)


def quaternion(m):
    w = np.sqrt(max(0, 1 + m[0, 0] + m[1, 1] + m[2, 2])) / 2
    x = np.sqrt(max(0, 1 + m[0, 0] - m[1, 1] - m[2, 2])) / 2
    y = np.sqrt(max(0, 1 - m[0, 0] + m[1, 1] - m[2, 2])) / 2
    z = np.sqrt(max(0, 1 - m[0, 0] - m[1, 1] + m[2, 2])) / 2
    return np.array([np.copysign(x, m[2, 1] - m[1, 2]), np.copysign(y, m[0, 2] - m[2, 0]),
                     np.copysign(z, m[1, 0] - m[0, 1]), w])


# What a pose tells, in the figure's own space: metres, degrees and directions.
READY = {
    "hips": (0, -0.13, 0), "hips_turn": (12, 0, 0),        # from the rest place; pitch, yaw, lean
    "chest": (18, 0, 0),                                   # beyond the hips
    "gaze": (6, 0, 0),                                     # of the head, in the figure's space
    "r_hand": (0.16, 1.00, 0.34), "l_hand": (-0.10, 1.06, 0.40),
    "racket": (-0.45, 0.55, 0.7), "face": (0.85, 0.2, 0.5),  # its shaft, and a side of its strings
    "r_elbow": (0.7, -0.7, -0.45), "l_elbow": (-0.7, -0.7, -0.45),
    "r_foot": (0.26, 0.08, -0.04), "l_foot": (-0.26, 0.08, 0.03),
    "r_foot_turn": (0, 12), "l_foot_turn": (0, -12),       # pitch (heel up), yaw
    "r_knee": (0.25, 0, 1), "l_knee": (-0.25, 0, 1),
}


def pose(**changes):
    unknown = changes.keys() - READY.keys()
    assert not unknown, unknown
    return {key: np.array(changes.get(key, value), float) for key, value in READY.items()}


def mirrored(told):
    """The same pose with left and right exchanged, but for the racket, which stays in the right hand."""
    flip = np.array([-1, 1, 1])
    other = {}
    for key, value in told.items():
        partner = {"r_": "l_", "l_": "r_"}.get(key[:2], key[:2]) + key[2:]
        if key in ("hips", "racket", "face") or key[2:] in ("hand", "elbow", "foot", "knee"):
            other[partner] = value * flip
        elif key[2:] == "foot_turn":
            other[partner] = value * [1, -1]
        else:
            other[partner] = value * [1, -1, -1]
    return other


def bend(start, target, first, second, towards):
    """Where the middle joint of a limb goes, the end that it reaches, and the hinge that it bends about."""
    reach = target - start
    distance = np.clip(np.linalg.norm(reach), abs(first - second) + 0.01, (first + second) * 0.995)
    along = unit(reach)
    side = unit(towards - np.dot(towards, along) * along)
    cos = (first ** 2 + distance ** 2 - second ** 2) / (2 * first * distance)
    middle = start + first * (along * cos + side * np.sqrt(max(0, 1 - cos * cos)))
    return middle, start + along * distance, -np.cross(along, side)


def solve(told):
    """The joints' turns relative to their parents, as quaternions, and the place of the hips."""
    world = {name: np.eye(3) for name in NAMES}
    place = {}

    def put(name):
        parent = PARENTS[NAMES.index(name)]
        above = NAMES[parent]
        place[name] = place[above] + world[above] @ OFFSETS[NAMES.index(name)]
        return place[name]

    hips = euler(*told["hips_turn"])
    place["Hips_JNT"] = REST["Hips_JNT"] + told["hips"]
    world["Hips_JNT"] = hips
    chest = euler(*told["chest"])
    for share, name in ((0.3, "Spine0_JNT"), (0.65, "Spine1_JNT"), (1.0, "Spine2_JNT")):
        put(name)
        world[name] = hips @ part_way(chest, share)
    head = euler(*told["gaze"])
    put("Neck0_JNT")
    world["Neck0_JNT"] = world["Spine2_JNT"] @ part_way(world["Spine2_JNT"].T @ head, 0.45)
    put("Head_JNT")
    world["Head_JNT"] = head

    for side, sign in (("R_", 1), ("L_", -1)):
        key = side.lower()
        shoulder = put(side + "Shoulder_JNT")
        hand = told[key + "hand"]
        # The shoulder helps a little where the arm reaches.
        rest = world["Spine2_JNT"] @ (X * sign)
        to_hand = unit(hand - shoulder)
        axis = np.cross(rest, to_hand)
        angle = np.degrees(np.arccos(np.clip(np.dot(rest, to_hand), -1, 1)))
        lift = 0.22 if to_hand[1] > 0 else 0.12
        world[side + "Shoulder_JNT"] = (turn(axis, angle * lift) if np.linalg.norm(axis) > 1e-4 else np.eye(3)) @ world["Spine2_JNT"]
        start = put(side + "Upper_Arm_JNT")
        elbow, end, hinge = bend(start, hand, 0.28, 0.26, told[key + "elbow"])
        reference = frame(X * sign, -Y * sign)
        world[side + "Upper_Arm_JNT"] = frame(elbow - start, hinge) @ reference.T
        put(side + "Lower_Arm_JNT")
        lower = frame(end - elbow, hinge) @ reference.T
        if side == "R_":
            shaft, face = unit(told["racket"]), told["face"]
            face = unit(face - np.dot(face, shaft) * shaft)
            out = np.cross(face, shaft)  # the axes of the hand: x outwards, y as the strings face, z along the shaft
            if np.dot(out, lower @ X) < 0:
                face, out = -face, -out
            grip = np.stack([out, face, shaft], -1)
        else:
            grip = lower @ turn(X, -25)
        # The forearm rolls half as far as the hand does.
        twist = lower.T @ grip
        roll = np.degrees(np.arctan2(twist[2, 1] - twist[1, 2], twist[1, 1] + twist[2, 2]))
        world[side + "Lower_Arm_JNT"] = lower @ turn(X, roll * 0.5)
        put(side + "Hand_JNT")
        world[side + "Hand_JNT"] = grip
        world[side + "Prop_JNT"] = grip

        hip = put(side + "Upper_Leg_JNT")
        knee, ankle, hinge = bend(hip, told[key + "foot"], 0.44, 0.41, told[key + "knee"])
        reference = frame(-Y, X)
        world[side + "Upper_Leg_JNT"] = frame(knee - hip, hinge) @ reference.T
        world[side + "Lower_Leg_JNT"] = frame(ankle - knee, hinge) @ reference.T
        pitch, yaw = told[key + "foot_turn"]
        world[side + "Foot_JNT"] = euler(pitch, yaw)
        world[side + "Toe_JNT"] = euler(max(0, pitch) * 0.35 + min(0, pitch), yaw)

    turns = []
    for i, name in enumerate(NAMES):
        parent = world[NAMES[PARENTS[i]]] if PARENTS[i] >= 0 else np.eye(3)
        turns.append(quaternion(parent.T @ world[name]) if name.endswith("_JNT") else np.array([0, 0, 0, 1.0]))
    return np.array(turns), place["Hips_JNT"]
