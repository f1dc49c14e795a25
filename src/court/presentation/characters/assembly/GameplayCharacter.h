#pragma once

#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/assembly/CharacterOutfit.h"
#include "court/presentation/characters/rig/CharacterCustomizationController.h"

namespace Gameplay {

// The functions in this file build characters from the models in assets/models/, as children of the given object.

// Adds the character model with its skeleton, and the animator with the given name.
CharacterCustomizationController& AddRig(Platform::SceneObject& character, const std::string& model,
                                         const std::string& animator, bool leftHanded);
// Adds the racket, shoes, wristband and armband.
void Equip(CharacterCustomizationController& rig, const CharacterOutfit& outfit);
RacketAssembler& CreateRacket(Platform::SceneObject& parent, const std::string& frame, const std::string& grip,
                              const std::string& strings);

// Adds a player's character for a match. Its hands reach for the racket and the ball.
CharacterVisual& AddGameplayCharacter(Platform::SceneObject& character, const CharacterOutfit& outfit, bool leftHanded,
                                      const AnimationMetadata& animations);

}  // namespace Gameplay
