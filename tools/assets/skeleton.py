"""The skeleton of every player: names, order and rest pose, standing with the arms to the sides and facing +z."""

import numpy as np

# name: (parent, offset from it). The suffix _JNT marks joints, _U marks places that only the game needs.
BONES = {
    "Hips_JNT": (None, (0, 0.98, 0)),
    "Spine0_JNT": ("Hips_JNT", (0, 0.10, -0.005)),
    "Spine1_JNT": ("Spine0_JNT", (0, 0.13, -0.005)),
    "Spine2_JNT": ("Spine1_JNT", (0, 0.14, 0)),
    "Neck0_JNT": ("Spine2_JNT", (0, 0.17, 0)),
    "Head_JNT": ("Neck0_JNT", (0, 0.08, 0.01)),
}
for side, sign in (("R_", 1), ("L_", -1)):
    BONES |= {
        side + "Shoulder_JNT": ("Spine2_JNT", (0.05 * sign, 0.10, 0)),
        side + "Upper_Arm_JNT": (side + "Shoulder_JNT", (0.125 * sign, 0, 0)),
        side + "Lower_Arm_JNT": (side + "Upper_Arm_JNT", (0.28 * sign, 0, 0)),
        side + "Hand_JNT": (side + "Lower_Arm_JNT", (0.26 * sign, 0, 0)),
        side + "Prop_JNT": (side + "Hand_JNT", (0.075 * sign, -0.02, 0)),
        side + "Upper_Leg_JNT": ("Hips_JNT", (0.095 * sign, -0.05, 0)),
        side + "Lower_Leg_JNT": (side + "Upper_Leg_JNT", (0, -0.44, 0)),
        side + "Foot_JNT": (side + "Lower_Leg_JNT", (0, -0.41, 0)),
        side + "Toe_JNT": (side + "Foot_JNT", (0, -0.05, 0.13)),
    }
JOINTS = list(BONES)
for side, sign in (("R_", 1), ("L_", -1)):
    BONES |= {
        side + "ArmBendGoal_U": ("Spine2_JNT", (0.45 * sign, -0.45, -0.35)),
        side + "WristBand_U": (side + "Lower_Arm_JNT", (0.22 * sign, 0, 0)),
    }
BONES |= {
    "StrokeIKTarget_U": ("Hips_JNT", (0.5, 0.1, 0.6)),
    "RacketEngineOffset_U": ("R_Prop_JNT", (0, 0, 0)),
    "RacketStrokeIK_U": ("RacketEngineOffset_U", (0, 0, 0.5)),
    "NonDominantHandIKTarget_U": ("RacketEngineOffset_U", (0, 0, 0.1)),
}

NAMES = list(BONES)
PARENTS = [-1 if parent is None else NAMES.index(parent) for parent, _ in BONES.values()]
OFFSETS = np.array([offset for _, offset in BONES.values()], float)


def rest_positions():
    places = np.zeros_like(OFFSETS)
    for i, parent in enumerate(PARENTS):
        places[i] = OFFSETS[i] + (places[parent] if parent >= 0 else 0)
    return places


REST = dict(zip(NAMES, rest_positions()))
