#pragma once

#include <functional>

#include "model/cards/Deck.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Shows a player from near, as screens do: with all that he wears and holds, moved by the animator "PlayerMenu". An
// outfit that is not there yet is downloaded; until then he is seen without it.
//
// He is fetched and then handed over, with the news whether his outfit is still on its way; another one in his place
// once it has come. Nobody is called once the parent has gone.
void CreateMenuCharacter(Platform::SceneObject& parent, const Metagame::Deck& deck,
                         std::function<void(Platform::SceneObject&, bool waitsForOutfit)> onCreated);

}  // namespace Gameplay
