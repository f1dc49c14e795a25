#pragma once

#include <optional>

#include "match/building/MatchBelongings.h"

// What the worlds of a Bullseye match share. There are one player, on the near half, and a ball machine behind the far
// baseline; no opponent, no serve and no points.

namespace Gameplay {

// The tour on whose court it is played.
inline constexpr const char* BullseyeTour = "Tour1";

std::unique_ptr<ECSRules> CreateBullseyeRules(const TennisCourtPropertiesAsset& court);

// Everybody plays with the items of the set-up; of a player's own character only the hand counts.
Metagame::AttributesUtil BullseyeAttributes(const MatchBelongings& belongings, std::optional<bool> leftHanded);
inline constexpr Platform::Vector3 BullseyeStart{-1.07f, 0.0f, -14.19917f};
// On top of what every player has.
void SetUpBullseyePlayer(GameEntity& player);

// The targets of all turns, still without a place.
std::vector<GameEntity*> CreateBullseyeTargets(int32_t count, GameContext& game);
GameEntity* CreateBullseyeMachine(MatchBelongings& belongings, Contexts& contexts);
// In none of the states yet. The rules must be there.
GameStateEntity* CreateBullseyeGameState(MatchBelongings& belongings, GameStateContext& context);

}  // namespace Gameplay
