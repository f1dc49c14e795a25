"""Poses of the players' skeleton. A pose says where the hands, the feet and the gaze are, and the solver finds the
rotations of the joints."""

import numpy as np

from skeleton import (BONES, FINGERS, FOREARM, NAMES, OFFSETS, PARENTS, REST, SHIN, THIGH, TURNS, UPPER_ARM,
                      arm_axes)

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
    """Returns a rotation from degrees: pitch bends forward, yaw turns to the right, and lean tips to the right."""
    return turn(Y, yaw) @ turn(X, pitch) @ turn(Z, -lean)


def frame(along, hinge):
    """Returns the axes of a limb that points along one direction and bends around another."""
    along = unit(along)
    hinge = unit(hinge - np.dot(hinge, along) * along)
    return np.stack([along, hinge, np.cross(along, hinge)], -1)


def part_way(rotation, share):
    """Returns a share of a rotation, along the shortest way."""
    angle = np.degrees(np.arccos(np.clip((np.trace(rotation) - 1) / 2, -1, 1)))
    axis = np.array([rotation[2, 1] - rotation[1, 2], rotation[0, 2] - rotation[2, 0],
                     rotation[1, 0] - rotation[0, 1]])
    return np.eye(3) if np.linalg.norm(axis) < 1e-6 else turn(axis, angle * share)


def quaternion(m):
    """Converts a rotation matrix to a quaternion (x, y, z, w). Starts from the largest component, which is the most
    accurate."""
    squares = np.array([1 + m[0, 0] - m[1, 1] - m[2, 2], 1 - m[0, 0] + m[1, 1] - m[2, 2],
                        1 - m[0, 0] - m[1, 1] + m[2, 2], 1 + np.trace(m)])
    largest = int(np.argmax(squares))
    a, b, c = m[2, 1] - m[1, 2], m[0, 2] - m[2, 0], m[1, 0] - m[0, 1]
    d, e, f = m[0, 1] + m[1, 0], m[0, 2] + m[2, 0], m[1, 2] + m[2, 1]
    q = np.array([(squares[0], d, e, a), (d, squares[1], f, b), (e, f, squares[2], c),
                  (a, b, c, squares[3])][largest])
    return q / np.linalg.norm(q)


def rotation(q):
    """Converts a quaternion of any length to a rotation matrix."""
    x, y, z, w = q / np.linalg.norm(q)
    return np.array([[1 - 2 * (y * y + z * z), 2 * (x * y - z * w), 2 * (x * z + y * w)],
                     [2 * (x * y + z * w), 1 - 2 * (x * x + z * z), 2 * (y * z - x * w)],
                     [2 * (x * z - y * w), 2 * (y * z + x * w), 1 - 2 * (x * x + y * y)]])


# The default pose. Positions are relative to the player, in metres. Angles are in degrees.
READY = {
    "hips": (0, -0.13, 0), "hips_turn": (12, 0, 0),        # offset from the rest position; pitch, yaw and lean
    "chest": (18, 0, 0),                                   # rotation relative to the hips
    "gaze": (6, 0, 0),                                     # rotation of the head, not relative to the chest
    "r_hand": (0.16, 1.00, 0.34), "l_hand": (-0.10, 1.06, 0.40),
    "racket": (-0.45, 0.55, 0.7), "face": (0.85, 0.2, 0.5),  # direction of the shaft; direction that the strings face
    "r_elbow": (0.7, -0.7, -0.45), "l_elbow": (-0.7, -0.7, -0.45),
    "r_foot": (0.26, 0.08, -0.04), "l_foot": (-0.26, 0.08, 0.03),
    "r_foot_turn": (0, 12), "l_foot_turn": (0, -12),       # pitch (heel up), yaw
    "r_knee": (0.25, 0, 1), "l_knee": (-0.25, 0, 1),
    "both": 0,                                             # 1 if the left hand holds the racket, too
    "l_roll": -25,                                         # how far the left hand is rolled while it's free
    "r_open": 0, "l_open": 0,                              # 0 for a fist, 1 for a flat hand
    "brows": 0,                                            # how far the inner ends of the eyebrows are raised
}


def pose(**changes):
    unknown = changes.keys() - READY.keys()
    assert not unknown, f"unknown values in a pose: {unknown}"
    return {key: np.array(changes.get(key, value), float) for key, value in READY.items()}


def mirrored(told):
    """Returns the pose with left and right exchanged, except that the racket stays in the right hand."""
    flip = np.array([-1, 1, 1])
    other = {}
    for key, value in told.items():
        partner = {"r_": "l_", "l_": "r_"}.get(key[:2], key[:2]) + key[2:]
        if np.ndim(value) == 0:
            other[partner if key[2:] == "open" else key] = value
        elif key in ("hips", "racket", "face") or key[2:] in ("hand", "elbow", "foot", "knee"):
            other[partner] = value * flip
        elif key[2:] == "foot_turn":
            other[partner] = value * [1, -1]
        else:
            other[partner] = value * [1, -1, -1]
    return other


def bend(start, target, first, second, towards):
    """Bends a limb of two bones towards a target. Returns the position of the middle joint, the end that the limb
    reaches, and the axis around which it bends."""
    reach = target - start
    distance = np.clip(np.linalg.norm(reach), abs(first - second) + 0.01, (first + second) * 0.995)
    along = unit(reach)
    side = unit(towards - np.dot(towards, along) * along)
    cos = (first ** 2 + distance ** 2 - second ** 2) / (2 * first * distance)
    middle = start + first * (along * cos + side * np.sqrt(max(0, 1 - cos * cos)))
    return middle, start + along * distance, -np.cross(along, side)


# Ellipsoids around the head and the trunk that hands must not enter. They are larger than the body by half a hand. Each
# one has a joint, an offset from it and three radii.
SOLID = [("Head_JNT", np.array([0, 0.19, 0.01]), np.array([0.25, 0.27, 0.26])),
         ("Spine1_JNT", np.array([0, -0.02, 0.005]), np.array([0.195, 0.36, 0.165]))]


class Solver:
    """Finds the rotations of the joints for a pose."""

    def __init__(self, told):
        self.told = told
        self.world = {name: np.eye(3) for name in NAMES}
        self.place = {}
        self.trunk()
        self.arm("R_", 1, told["r_hand"])
        self.arm("L_", -1, self.free_hand())
        for side in ("R_", "L_"):
            self.leg(side)

    def put(self, name):
        above = PARENTS[NAMES.index(name)]
        self.place[name] = self.place[NAMES[above]] + self.world[NAMES[above]] @ OFFSETS[NAMES.index(name)]
        return self.place[name]

    def trunk(self):
        told, world = self.told, self.world
        hips = euler(*told["hips_turn"])
        self.place["Hips_JNT"] = REST["Hips_JNT"] + told["hips"]
        world["Hips_JNT"] = hips
        chest = euler(*told["chest"])
        for share, name in ((0.3, "Spine0_JNT"), (0.65, "Spine1_JNT"), (1.0, "Spine2_JNT")):
            self.put(name)
            world[name] = hips @ part_way(chest, share)
        head = euler(*told["gaze"])
        self.put("Neck0_JNT")
        world["Neck0_JNT"] = world["Spine2_JNT"] @ part_way(world["Spine2_JNT"].T @ head, 0.45)
        self.put("Head_JNT")
        world["Head_JNT"] = head
        for name, (above, _) in BONES.items():
            if above == "Head_JNT":
                world[name] = head
        for side, sign in (("R_", 1), ("L_", -1)):
            world[side + "Eyebrow_JNT"] = head @ turn(Z, -told["brows"] * sign)

    def free_hand(self):
        """Returns the position of the left hand. It may also hold the racket, above the right hand."""
        told = self.told
        share = float(np.clip(told["both"], 0, 1))
        if share == 0:
            return told["l_hand"]
        shaft = self.world["R_Prop_JNT"] @ Z
        grip = self.place["R_Prop_JNT"] + shaft * 0.105
        on_racket = grip - self.left_on_racket() @ arm_axes(-1) @ (0.074, -0.018, 0)
        return told["l_hand"] * (1 - share) + on_racket * share

    def left_on_racket(self):
        """Returns the rotation of the left hand while it holds the racket. Its palm faces that of the right hand."""
        prop = self.world["R_Prop_JNT"]
        shaft = prop @ Z
        across = REST["L_Upper_Arm_JNT"] - REST["Spine2_JNT"]
        shoulder = self.place["Spine2_JNT"] + self.world["Spine2_JNT"] @ across
        out = self.place["R_Prop_JNT"] + shaft * 0.105 - shoulder
        out = unit(out - np.dot(out, shaft) * shaft)
        return np.stack([out, np.cross(out, shaft), shaft], -1) @ arm_axes(-1).T

    def right_on_racket(self):
        """Returns the rotation of the right hand. If the pose doesn't contain one, the hand holds the racket from the
        side of the strings that the forearm points to."""
        told = self.told
        if "grip" in told:
            return rotation(told["grip"])
        shaft, face = unit(told["racket"]), told["face"]
        face = unit(face - np.dot(face, shaft) * shaft)
        # The three axes of the hand: away from the forearm, in the direction that the strings face, and along the
        # shaft.
        out = np.cross(face, shaft)
        if np.dot(out, self.forearm @ arm_axes(1)[:, 0]) < 0:
            face, out = -face, -out
        return np.stack([out, face, shaft], -1) @ arm_axes(1).T

    def arm(self, side, sign, hand):
        told, world, key = self.told, self.world, side.lower()
        axes = arm_axes(sign)
        along = axes[:, 0]
        shoulder = self.put(side + "Shoulder_JNT")
        hand = self.clear_of_body(hand)
        # The shoulder moves a little with the arm when the arm reaches up or forward.
        rest, to_hand = world["Spine2_JNT"] @ along, unit(hand - shoulder)
        axis = np.cross(rest, to_hand)
        angle = np.degrees(np.arccos(np.clip(np.dot(rest, to_hand), -1, 1)))
        lift = 0.30 if np.dot(to_hand, world["Spine2_JNT"] @ Y) > 0 else 0.10
        helping = turn(axis, angle * lift) if np.linalg.norm(axis) > 1e-4 else np.eye(3)
        world[side + "Shoulder_JNT"] = helping @ world["Spine2_JNT"]
        start = self.put(side + "Upper_Arm_JNT")
        elbow, end, hinge = bend(start, hand, UPPER_ARM, FOREARM, told[key + "elbow"])
        reference = frame(along, -sign * axes[:, 1])
        world[side + "Upper_Arm_JNT"] = frame(elbow - start, hinge) @ reference.T
        self.put(side + "Lower_Arm_JNT")
        lower = frame(end - elbow, hinge) @ reference.T
        if side == "R_":
            self.forearm = lower  # the forearm's rotation before it rolls with the hand
            grip = self.right_on_racket()
        else:
            grip = lower @ turn(along, float(told["l_roll"]))
            if told["both"] > 0:
                grip = grip @ part_way(grip.T @ self.left_on_racket(), float(np.clip(told["both"], 0, 1)))
        # The forearm rolls half as far as the hand does.
        twist = axes.T @ lower.T @ grip @ axes
        roll = np.degrees(np.arctan2(twist[2, 1] - twist[1, 2], twist[1, 1] + twist[2, 2])) * sign
        world[side + "Lower_Arm_JNT"] = lower @ turn(along, roll * 0.5)
        self.put(side + "Hand_JNT")
        world[side + "Hand_JNT"] = grip
        self.put(side + "Prop_JNT")
        world[side + "Prop_JNT"] = grip @ TURNS[side + "Prop_JNT"]
        self.fingers(side, sign, float(np.clip(told[key + "open"], 0, 1)))

    def clear_of_body(self, hand):
        """Returns the hand's position, moved out of the head or the trunk if necessary, so that the wrist stays out,
        too."""
        for joint, middle, radii in SOLID:
            turned = self.world[joint]
            inside = turned.T @ (hand - self.place[joint]) - middle
            distance = np.linalg.norm(inside / radii)
            if distance < 1:
                hand = self.place[joint] + turned @ (middle + inside / max(distance, 1e-6))
        return hand

    def fingers(self, side, sign, open_share):
        grip = self.world[side + "Hand_JNT"]
        for name in FINGERS:
            bent = 0.0
            for i, angle in enumerate((20, 72, 62)):
                bent += angle * open_share
                self.put(f"{side}{name}{i}_JNT")
                self.world[f"{side}{name}{i}_JNT"] = grip @ turn(Z, bent * sign)
        for i, angle in enumerate((-18, -30, -38)):
            self.put(f"{side}Thumb{i}_JNT")
            self.world[f"{side}Thumb{i}_JNT"] = grip @ turn(Y, angle * open_share * sign)

    def leg(self, side):
        told, world, key = self.told, self.world, side.lower()
        hip = self.put(side + "Upper_Leg_JNT")
        knee, ankle, hinge = bend(hip, told[key + "foot"], THIGH, SHIN, told[key + "knee"])
        reference = frame(-Y, X)
        world[side + "Upper_Leg_JNT"] = frame(knee - hip, hinge) @ reference.T
        world[side + "Lower_Leg_JNT"] = frame(ankle - knee, hinge) @ reference.T
        self.put(side + "Lower_Leg_JNT")
        self.put(side + "Foot_JNT")
        pitch, yaw = told[key + "foot_turn"]
        world[side + "Foot_JNT"] = euler(pitch, yaw)
        world[side + "Toe_JNT"] = euler(max(0, pitch) * 0.35 + min(0, pitch), yaw)

    def turns(self):
        """Returns the rotations of the joints relative to their parents, as quaternions."""
        turns = []
        for i, name in enumerate(NAMES):
            parent = self.world[NAMES[PARENTS[i]]] if PARENTS[i] >= 0 else np.eye(3)
            local = parent.T @ self.world[name] if name.endswith("_JNT") else TURNS.get(name, np.eye(3))
            turns.append(quaternion(local))
        return np.array(turns)


def with_grips(poses):
    """Adds the right hand's rotation to the poses, as quaternions that turn the shortest way from pose to pose. The
    hand can hold the racket from either side of the strings, and takes the side that twists the forearm less."""
    held = []
    for told in poses:
        solver = Solver(told)
        hand = solver.world["R_Hand_JNT"]
        other = turn(solver.world["R_Prop_JNT"] @ Z, 180) @ hand
        grip = quaternion(max(hand, other, key=lambda turned: np.trace(solver.forearm.T @ turned)))
        if held and np.dot(grip, held[-1]["grip"]) < 0:
            grip = -grip
        held.append(told | {"grip": grip})
    return held


def solve(told):
    """Returns the rotations of the joints relative to their parents, and the position of the hips."""
    solver = Solver(told)
    return solver.turns(), solver.place["Hips_JNT"]
