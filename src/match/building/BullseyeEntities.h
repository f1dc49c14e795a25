#pragma once

#include <optional>

#include "match/building/MatchBelongings.h"

// What the worlds of a Bullseye match share, besides a court and a machine as people practise with.

namespace Gameplay {

// Everybody plays with the items of the set-up; of a player's own character only the hand counts.
Metagame::AttributesUtil BullseyeAttributes(const MatchBelongings& belongings, std::optional<bool> leftHanded);
inline constexpr Platform::Vector3 BullseyeStart{-1.07f, 0.0f, -14.19917f};
// On top of what every player has.
void SetUpBullseyePlayer(GameEntity& player);

// The targets of all turns, still without a place.
std::vector<GameEntity*> CreateBullseyeTargets(int32_t count, GameContext& game);
// In none of the states yet. The rules must be there.
GameStateEntity* CreateBullseyeGameState(MatchBelongings& belongings, GameStateContext& context);

}  // namespace Gameplay
