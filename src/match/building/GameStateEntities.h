#pragma once

#include "match/building/MatchBelongings.h"

namespace Gameplay {

// The court rules of a match: who serves first comes from its seed or from its serve type. Client and server make them
// from the same data, and so alike.
template <class MatchData>
std::unique_ptr<ECSRules> CreateOnlineRules(const MatchData& match, const TennisCourtPropertiesAsset& court);

// Against the tutorial bot; nobody can forfeit.
template <class MatchData>
std::unique_ptr<ECSRules> CreateOnboardMatchRulesAlternateServe(const MatchData& match, int32_t pointsToWinGame,
                                                                const TennisCourtPropertiesAsset& court,
                                                                const std::string& firstServerId);

// The same, but for one player who serves every point.
template <class MatchData>
std::unique_ptr<ECSRules> CreateOnboardMatchRules(const MatchData& match, int32_t pointsToWinGame,
                                                  const TennisCourtPropertiesAsset& court,
                                                  const std::string& fixedServerId);

std::unique_ptr<ECSBotRules> CreateBotRules(const TennisCourtPropertiesAsset& court,
                                            const BotCourtCoveragePropertiesAsset& botCourt);

// Carries the rules and the score of the match that belongs to the belongings.
GameStateEntity* CreateGameStateEntity(const std::string& tourId, MatchBelongings& belongings, Contexts& contexts);

// Counts a player's winners and the use of his string.
void CreateMatchStatsEntity(int16_t playerId, GameStateContext& context);

// Puts both players where the first point begins.
template <class MatchData>
void SetGameplayProfileInitialPositions(MatchData& match, ECSRules& rules);

}  // namespace Gameplay
