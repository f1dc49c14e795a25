"""The players' skeleton: the names, the order and the rest pose of its bones. At rest, the figure faces +z with its
arms half lowered.

The game looks bones up by these names. The suffix _JNT marks joints; _U marks places that only the game needs."""

import numpy as np

ARM_FALL = np.radians(50)  # how far the arms hang down in the rest pose, measured from the horizontal
UPPER_ARM, FOREARM, THIGH, SHIN = 0.28, 0.26, 0.44, 0.41


def arm_axes(sign):
    """Returns the axes of a resting arm as columns: along the arm, across it upwards, and forwards."""
    cos, sin = np.cos(ARM_FALL), np.sin(ARM_FALL)
    return np.array([[cos * sign, sin * sign, 0], [-sin, cos, 0], [0, 0, 1]], float)


BONES = {
    "Hips_JNT": (None, (0, 0.98, 0)),
    "Spine0_JNT": ("Hips_JNT", (0, 0.10, -0.005)),
    "Spine1_JNT": ("Spine0_JNT", (0, 0.13, -0.005)),
    "Spine2_JNT": ("Spine1_JNT", (0, 0.14, 0)),
    "Neck0_JNT": ("Spine2_JNT", (0, 0.17, 0)),
    "Head_JNT": ("Neck0_JNT", (0, 0.08, 0.01)),
    "Jaw_JNT": ("Head_JNT", (0, 0.104, 0.175)),
    # The mouths for other facial expressions. Animation clips show one of them instead of the mouth at the jaw.
    "MouthSad_U": ("Head_JNT", (0, 0.100, 0.175)),
    "MouthShout_U": ("Head_JNT", (0, 0.100, 0.175)),
}
for side, sign in (("R_", 1), ("L_", -1)):
    BONES |= {
        side + "Eye_JNT": ("Head_JNT", (0.060 * sign, 0.183, 0.156)),
        side + "Eyebrow_JNT": ("Head_JNT", (0.060 * sign, 0.229, 0.14)),
        side + "EyelidUpper_JNT": ("Head_JNT", (0.060 * sign, 0.213, 0.15)),
        side + "EyelidLower_JNT": ("Head_JNT", (0.060 * sign, 0.183, 0.156)),  # the eye of a laughing face
    }
FINGERS = {"Index": 0.034, "Middle": 0.0115, "Ring": -0.0115, "Pinky": -0.033}  # metres in front of the hand's middle
for side, sign in (("R_", 1), ("L_", -1)):
    axes = arm_axes(sign)
    BONES |= {
        side + "Shoulder_JNT": ("Spine2_JNT", (0.05 * sign, 0.10, 0)),
        side + "Upper_Arm_JNT": (side + "Shoulder_JNT", (0.125 * sign, 0, 0)),
        side + "Lower_Arm_JNT": (side + "Upper_Arm_JNT", axes @ (UPPER_ARM, 0, 0)),
        side + "Hand_JNT": (side + "Lower_Arm_JNT", axes @ (FOREARM, 0, 0)),
        side + "Prop_JNT": (side + "Hand_JNT", axes @ (0.074, -0.018, 0)),
    }
    # In the rest pose, the hand is a fist around a grip.
    for finger, forward in FINGERS.items():
        BONES |= {
            side + finger + "0_JNT": (side + "Hand_JNT", axes @ (0.078, 0.014, forward)),
            side + finger + "1_JNT": (side + finger + "0_JNT", axes @ (0.028, -0.014, 0)),
            side + finger + "2_JNT": (side + finger + "1_JNT", axes @ (-0.008, -0.032, 0)),
        }
    BONES |= {
        side + "Thumb0_JNT": (side + "Hand_JNT", axes @ (0.028, -0.012, 0.034)),
        side + "Thumb1_JNT": (side + "Thumb0_JNT", axes @ (0.030, -0.014, 0.018)),
        side + "Thumb2_JNT": (side + "Thumb1_JNT", axes @ (0.026, -0.004, -0.002)),
    }
for side, sign in (("R_", 1), ("L_", -1)):
    BONES |= {
        side + "Upper_Leg_JNT": ("Hips_JNT", (0.095 * sign, -0.05, 0)),
        side + "Lower_Leg_JNT": (side + "Upper_Leg_JNT", (0, -THIGH, 0)),
        side + "Foot_JNT": (side + "Lower_Leg_JNT", (0, -SHIN, 0)),
        side + "Toe_JNT": (side + "Foot_JNT", (0, -0.05, 0.13)),
        side + "ArmBendGoal_U": ("Spine2_JNT", (0.45 * sign, -0.45, -0.35)),
        side + "WristBand_U": (side + "Lower_Arm_JNT", arm_axes(sign) @ (0.215, 0, 0)),
    }
BONES |= {
    "StrokeIKTarget_U": ("Hips_JNT", (0.5, 0.1, 0.6)),
    "RacketEngineOffset_U": ("R_Prop_JNT", (0, 0, 0)),
    "RacketStrokeIK_U": ("RacketEngineOffset_U", (0, 0, 0.5)),
}

# The position and rotation of the free hand when it holds the racket, too. It is above the other hand and grips from
# the opposite side.
out = np.array([0.75, 0.66, 0]) / np.hypot(0.75, 0.66)
SECOND_GRIP = np.stack([out, np.cross(out, [0, 0, 1]), [0, 0, 1]], -1)
BONES["NonDominantHandIKTarget_U"] = ("RacketEngineOffset_U",
                                      np.array([0, 0, 0.105]) - SECOND_GRIP @ (0.074, -0.018, 0))

# These places are rotated in the rest pose, because the racket's handle points along the z axis and a wristband
# surrounds the x axis.
TURNS = {"R_Prop_JNT": arm_axes(1), "R_WristBand_U": arm_axes(1)}
TURNS |= {"L" + name[1:]: np.diag([-1, 1, 1]) @ turn @ np.diag([-1, 1, 1]) for name, turn in TURNS.items()}
TURNS["NonDominantHandIKTarget_U"] = SECOND_GRIP @ arm_axes(-1).T

NAMES = list(BONES)
PARENTS = [-1 if parent is None else NAMES.index(parent) for parent, _ in BONES.values()]
OFFSETS = np.array([offset for _, offset in BONES.values()], float)


def rest_positions():
    places = np.zeros_like(OFFSETS)
    for i, parent in enumerate(PARENTS):
        places[i] = OFFSETS[i] + (places[parent] if parent >= 0 else 0)
    return places


REST = dict(zip(NAMES, rest_positions()))


def on_arm(side, along, across=0.0, forward=0.0):
    """Returns a position relative to the shoulder joint of a resting arm."""
    return REST[side + "Upper_Arm_JNT"] + arm_axes(1 if side == "R_" else -1) @ (along, across, forward)
