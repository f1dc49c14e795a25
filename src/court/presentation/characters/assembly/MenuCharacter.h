#pragma once

#include <functional>

#include "model/cards/Deck.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Creates a player's character for a screen, with everything that the player wears and holds. It is moved by the
// animator "PlayerMenu".
//
// Calls onCreated once the character's model has loaded. If the player's outfit must be downloaded first, the character
// appears without it, and waitsForOutfit is true; onCreated is then called again with a second character that wears the
// outfit. Calls nothing if the parent has been destroyed.
void CreateMenuCharacter(Platform::SceneObject& parent, const Metagame::Deck& deck,
                         std::function<void(Platform::SceneObject&, bool waitsForOutfit)> onCreated);

}  // namespace Gameplay
