#pragma once

#include <string>

#include "platform/data/Fields.h"

namespace Gameplay {

// What is special about a character or an outfit. It stands in assets/metagame/art/characters/, in a file that is named
// after his model; who has none is like this.
struct CharacterTraits {
    bool LockCustomizations = false;  // he keeps the shoes and the wrists that he has
    std::string specialRacketFrame;   // which an outfit brings with it: the name of its model
    // How screens frame him.
    float UIHeightAdjust = 0.0f, CameraHeightWhenLookAtCharacter = 0.0f;
    float CameraDistanceWhenLookAtCharacter = 0.0f, CameraPivotWhenLookAtCharacter = 0.0f;
    // What he holds in menus: names of models.
    bool useProp = false, instantiateOnHipsBallJoint = false;
    std::string rightHandProp, leftHandProp;

    FIELDS(LockCustomizations, specialRacketFrame, UIHeightAdjust, CameraHeightWhenLookAtCharacter,
           CameraDistanceWhenLookAtCharacter, CameraPivotWhenLookAtCharacter, useProp, instantiateOnHipsBallJoint,
           rightHandProp, leftHandProp)

    friend bool operator==(const CharacterTraits&, const CharacterTraits&) = default;
};

}  // namespace Gameplay
