#pragma once

#include <string_view>

// The names of the nodes in the characters' models. Names that end in _JNT are joints of the skeleton. Names that end
// in _U are helper nodes that only the engine uses. Body parts that exist twice have a struct for each side, so that
// code can choose the side of the racket hand.
namespace Gameplay::Skeleton::CharacterDefinition {

using Name = std::string_view;

inline constexpr Name RightPrefix = "R_", LeftPrefix = "L_", JointSuffix = "_JNT", EngineOnlySuffix = "_U";

namespace Setup {
inline constexpr Name StrokeIKTarget = "StrokeIKTarget_U";
inline constexpr Name NonDominantHandIKTarget = "NonDominantHandIKTarget_U";
inline constexpr Name RacketEngineOffset = "RacketEngineOffset_U";
inline constexpr Name RacketStrokeIK = "RacketStrokeIK_U";
struct Side {
    Name ArmBendGoal, WristBand;
};
inline constexpr Side Right{"R_ArmBendGoal_U", "R_WristBand_U"};
inline constexpr Side Left{"L_ArmBendGoal_U", "L_WristBand_U"};
}  // namespace Setup

namespace Face {
inline constexpr Name Neck0 = "Neck0_JNT";
inline constexpr Name Head = "Head_JNT";
inline constexpr Name Jaw = "Jaw_JNT";
struct Side {
    Name Eye, Eyebrow, EyelidUpper, EyelidLower;
};
inline constexpr Side Right{"R_Eye_JNT", "R_Eyebrow_JNT", "R_EyelidUpper_JNT", "R_EyelidLower_JNT"};
inline constexpr Side Left{"L_Eye_JNT", "L_Eyebrow_JNT", "L_EyelidUpper_JNT", "L_EyelidLower_JNT"};
}  // namespace Face

namespace Torso {
inline constexpr Name Hips = "Hips_JNT";
inline constexpr Name Spine0 = "Spine0_JNT";
inline constexpr Name Spine1 = "Spine1_JNT";
inline constexpr Name Spine2 = "Spine2_JNT";
}  // namespace Torso

namespace Arm {
struct FingerNames {
    Name Thumb0, Thumb1, Thumb2, Index0, Index1, Index2, Middle0, Middle1, Middle2, Ring0, Ring1, Ring2, Pinky0, Pinky1,
        Pinky2;
};
struct Side {
    Name Shoulder, Upper_Arm, Lower_Arm, Hand, Prop;
    FingerNames Fingers;
};
inline constexpr Side Right{"R_Shoulder_JNT",
                            "R_Upper_Arm_JNT",
                            "R_Lower_Arm_JNT",
                            "R_Hand_JNT",
                            "R_Prop_JNT",
                            {"R_Thumb0_JNT", "R_Thumb1_JNT", "R_Thumb2_JNT", "R_Index0_JNT", "R_Index1_JNT",
                             "R_Index2_JNT", "R_Middle0_JNT", "R_Middle1_JNT", "R_Middle2_JNT", "R_Ring0_JNT",
                             "R_Ring1_JNT", "R_Ring2_JNT", "R_Pinky0_JNT", "R_Pinky1_JNT", "R_Pinky2_JNT"}};
inline constexpr Side Left{"L_Shoulder_JNT",
                           "L_Upper_Arm_JNT",
                           "L_Lower_Arm_JNT",
                           "L_Hand_JNT",
                           "L_Prop_JNT",
                           {"L_Thumb0_JNT", "L_Thumb1_JNT", "L_Thumb2_JNT", "L_Index0_JNT", "L_Index1_JNT",
                            "L_Index2_JNT", "L_Middle0_JNT", "L_Middle1_JNT", "L_Middle2_JNT", "L_Ring0_JNT",
                            "L_Ring1_JNT", "L_Ring2_JNT", "L_Pinky0_JNT", "L_Pinky1_JNT", "L_Pinky2_JNT"}};
}  // namespace Arm

namespace Leg {
struct Side {
    Name Upper_Leg, Lower_Leg, Foot, Toe;
};
inline constexpr Side Right{"R_Upper_Leg_JNT", "R_Lower_Leg_JNT", "R_Foot_JNT", "R_Toe_JNT"};
inline constexpr Side Left{"L_Upper_Leg_JNT", "L_Lower_Leg_JNT", "L_Foot_JNT", "L_Toe_JNT"};
}  // namespace Leg

}  // namespace Gameplay::Skeleton::CharacterDefinition
