#pragma once

#include <cstdint>

#include "model/cards/attributes/GameplayAttributes.h"

class GameEntity;

namespace Gameplay {

// Gives a player entity what follows from its attributes, which must outlive it.
void ApplyAttributes(GameEntity& player, Metagame::GameplayAttributes& attributes);
// Gives it its stamina and the effects of its string. The player must have its id.
void ApplyStringSkillsAttributes(GameEntity& player, const Metagame::GameplayAttributes& attributes, int32_t matchSeed);

}  // namespace Gameplay
