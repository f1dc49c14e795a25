#pragma once

#include <functional>

#include "model/cards/Deck.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Creates a player's character for a menu screen, with everything that the player wears and holds. The animator
// "PlayerMenu" moves the character.
//
// Calls onCreated once the character's model has loaded. If the player's outfit must be downloaded first, this
// character doesn't wear it yet, and waitsForOutfit is true. After the download, onCreated is called again, with a
// second character that wears the outfit. If `parent` has been destroyed, onCreated isn't called.
void CreateMenuCharacter(Platform::SceneObject& parent, const Metagame::Deck& deck,
                         std::function<void(Platform::SceneObject&, bool waitsForOutfit)> onCreated);

}  // namespace Gameplay
