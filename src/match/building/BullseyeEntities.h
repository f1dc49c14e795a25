#pragma once

#include <optional>

#include "match/building/MatchBelongings.h"

// Functions that build the parts that the client's and the server's world of a Bullseye match have in common, in
// addition to PracticeEntities.h.

namespace Gameplay {

// Returns the attributes from the items of the match setup, which are the same for all players. Only leftHanded comes
// from the player's own character.
Metagame::AttributesUtil BullseyeAttributes(const MatchBelongings& belongings, std::optional<bool> leftHanded);
inline constexpr Platform::Vector3 BullseyeStart{-1.07f, 0.0f, -14.19917f};
// Adds the components that only a player in a Bullseye match has. The player's other components must already exist.
void SetUpBullseyePlayer(GameEntity& player);

// Creates the targets, which every turn of the match uses again. They have no position yet.
std::vector<GameEntity*> CreateBullseyeTargets(int32_t count, GameContext& game);
// Creates the game state, without any of the Bullseye state components. The belongings must already contain the rules.
GameStateEntity* CreateBullseyeGameState(MatchBelongings& belongings, GameStateContext& context);

}  // namespace Gameplay
