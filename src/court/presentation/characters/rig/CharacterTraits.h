#pragma once

#include <string>

#include "platform/data/Fields.h"

namespace Gameplay {

// The special settings of a character or outfit. They are stored in assets/metagame/art/characters/, in a file with the
// name of the model. Models without such a file use the defaults below.
struct CharacterTraits {
    bool LockCustomizations = false;  // keeps the model's own shoes and hides wristbands
    std::string specialRacketFrame;   // the model of the racket that comes with an outfit
    // The position of the character and the camera on screens.
    float UIHeightAdjust = 0.0f, CameraHeightWhenLookAtCharacter = 0.0f;
    float CameraDistanceWhenLookAtCharacter = 0.0f, CameraPivotWhenLookAtCharacter = 0.0f;
    // The models that the character holds in menus.
    bool useProp = false, instantiateOnHipsBallJoint = false;
    std::string rightHandProp, leftHandProp;

    FIELDS(LockCustomizations, specialRacketFrame, UIHeightAdjust, CameraHeightWhenLookAtCharacter,
           CameraDistanceWhenLookAtCharacter, CameraPivotWhenLookAtCharacter, useProp, instantiateOnHipsBallJoint,
           rightHandProp, leftHandProp)

    friend bool operator==(const CharacterTraits&, const CharacterTraits&) = default;
};

}  // namespace Gameplay
