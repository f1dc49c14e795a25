#pragma once

#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/assembly/CharacterOutfit.h"
#include "court/presentation/characters/rig/CharacterCustomizationController.h"

namespace Gameplay {

// Builds characters from the models of assets/models/, below an object of theirs.

// The figure with his skeleton, as he is drawn, and the animator of that name.
CharacterCustomizationController& AddRig(Platform::SceneObject& character, const std::string& model,
                                         const std::string& animator, bool leftHanded);
// Racket, shoes and what he wears on his wrist.
void Equip(CharacterCustomizationController& rig, const CharacterOutfit& outfit);
RacketAssembler& CreateRacket(Platform::SceneObject& parent, const std::string& frame, const std::string& grip,
                              const std::string& strings);

// A player for the court, whose hands reach for racket and ball.
CharacterVisual& AddGameplayCharacter(Platform::SceneObject& character, const CharacterOutfit& outfit, bool leftHanded,
                                      const AnimationMetadata& animations);

}  // namespace Gameplay
