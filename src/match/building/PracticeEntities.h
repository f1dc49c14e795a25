#pragma once

#include "match/building/MatchPresentation.h"

// Functions that build what practice and the Bullseye event have in common: one player on the near half of the court,
// and a ball machine behind the far baseline. There is no opponent, no serve and no score.

namespace Gameplay {

// The tour whose court is used for practice.
inline constexpr const char* PracticeTour = "Tour1";
// The player's starting position, behind the baseline.
inline constexpr Platform::Vector3 PracticeStart{0.0f, 0.0f, -12.0f};

std::unique_ptr<ECSRules> CreatePracticeRules(const TennisCourtPropertiesAsset& court);
// Creates the ball machine and the area in which its random shots land.
GameEntity* CreateBallMachineEntity(MatchBelongings& belongings, Contexts& contexts);
// Adds the player's controls, and runs `parts` to add the graphics and sounds.
void PresentPractice(MatchBelongings& belongings, Contexts& contexts, RowSystems& rows,
                     const Metagame::MatchData& match, GameEntity& player, GameEntity& ball,
                     const PresentationParts& parts);

}  // namespace Gameplay
