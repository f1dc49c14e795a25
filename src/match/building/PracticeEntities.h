#pragma once

#include "match/building/MatchPresentation.h"

// What the worlds of practice and of the Bullseye event share. There are one player, on the near half, and a ball
// machine behind the far baseline; no opponent, no serve and no points.

namespace Gameplay {

// The tour on whose court people practise.
inline constexpr const char* PracticeTour = "Tour1";
// Where whoever practises stands at first, behind the baseline.
inline constexpr Platform::Vector3 PracticeStart{0.0f, 0.0f, -12.0f};

std::unique_ptr<ECSRules> CreatePracticeRules(const TennisCourtPropertiesAsset& court);
// With the area that it shoots at, if it aims at random.
GameEntity* CreateBallMachineEntity(MatchBelongings& belongings, Contexts& contexts);
// Gives the first player of the match his controls, and lets the parts show all of it.
void PresentPractice(MatchBelongings& belongings, Contexts& contexts, RowSystems& rows,
                     const Metagame::MatchData& match, GameEntity& player, GameEntity& ball,
                     const PresentationParts& parts);

}  // namespace Gameplay
