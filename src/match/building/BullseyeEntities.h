#pragma once

#include <optional>

#include "match/building/MatchBelongings.h"

// Functions that create what the client's and the server's world of a Bullseye match have in common. PracticeEntities.h
// contains more such functions.

namespace Gameplay {

// Returns the attributes of a player in a Bullseye match. They come from fixed items, so they are the same for all
// players. Only leftHanded comes from the player's own character.
Metagame::AttributesUtil BullseyeAttributes(const MatchBelongings& belongings, std::optional<bool> leftHanded);
inline constexpr Platform::Vector3 BullseyeStart{-1.07f, 0.0f, -14.19917f};
// Adds the components that only a player in a Bullseye match has. The player's other components must already exist.
void SetUpBullseyePlayer(GameEntity& player);

// Creates the targets, which don't have positions yet. All turns of the match use the same targets.
std::vector<GameEntity*> CreateBullseyeTargets(int32_t count, GameContext& game);
// Creates the entity with the game state, but without any of the Bullseye state components. `belongings.rules` must
// already be set.
GameStateEntity* CreateBullseyeGameState(MatchBelongings& belongings, GameStateContext& context);

}  // namespace Gameplay
