#pragma once

#include <cstdint>

#include "model/cards/attributes/GameplayAttributes.h"

class GameEntity;

namespace Gameplay {

// Sets the player's components that depend on the attributes. The player keeps a pointer to the attributes, so they
// must outlive the player.
void ApplyAttributes(GameEntity& player, Metagame::GameplayAttributes& attributes);
// Sets the player's stamina and the effects of their racket string. The player must already have an ID, because the
// random seed for critical strokes depends on it.
void ApplyStringSkillsAttributes(GameEntity& player, const Metagame::GameplayAttributes& attributes, int32_t matchSeed);

}  // namespace Gameplay
