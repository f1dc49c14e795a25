#pragma once

#include <string>

#include "platform/data/Fields.h"

namespace Gameplay {

// Special settings of a character or outfit. They are stored in assets/metagame/art/characters/, in a file that is
// named after the model. Models without such a file use the defaults below.
struct CharacterTraits {
    bool LockCustomizations = false;  // keeps the model's own shoes and hides wristbands
    std::string specialRacketFrame;   // the model of the racket that comes with an outfit
    // Where the character and the camera are placed on menu screens.
    float UIHeightAdjust = 0.0f, CameraHeightWhenLookAtCharacter = 0.0f;
    float CameraDistanceWhenLookAtCharacter = 0.0f, CameraPivotWhenLookAtCharacter = 0.0f;
    // If useProp is true, the character holds the models rightHandProp and leftHandProp in menus. If
    // instantiateOnHipsBallJoint is true, the model for the right hand is attached to the hips instead.
    bool useProp = false, instantiateOnHipsBallJoint = false;
    std::string rightHandProp, leftHandProp;

    FIELDS(LockCustomizations, specialRacketFrame, UIHeightAdjust, CameraHeightWhenLookAtCharacter,
           CameraDistanceWhenLookAtCharacter, CameraPivotWhenLookAtCharacter, useProp, instantiateOnHipsBallJoint,
           rightHandProp, leftHandProp)

    friend bool operator==(const CharacterTraits&, const CharacterTraits&) = default;
};

}  // namespace Gameplay
