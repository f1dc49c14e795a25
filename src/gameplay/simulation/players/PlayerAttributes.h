#pragma once

#include <cstdint>

#include "model/cards/attributes/GameplayAttributes.h"

class GameEntity;

namespace Gameplay {

// Sets the components that depend on the player's attributes. The attributes must outlive the entity.
void ApplyAttributes(GameEntity& player, Metagame::GameplayAttributes& attributes);
// Sets the player's stamina and the effects of their string. The entity must already have its player ID.
void ApplyStringSkillsAttributes(GameEntity& player, const Metagame::GameplayAttributes& attributes, int32_t matchSeed);

}  // namespace Gameplay
