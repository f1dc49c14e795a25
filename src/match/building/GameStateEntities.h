#pragma once

#include "match/building/MatchBelongings.h"

namespace Gameplay {

// Creates the rules of a match. The match's serve type says who serves first, or that the match's seed decides this.
// Client and match server pass the same data, so they get the same rules.
template <class MatchData>
std::unique_ptr<ECSRules> CreateOnlineRules(const MatchData& match, const TennisCourtPropertiesAsset& court);

// Creates the rules of a tutorial match against a bot. Nobody can forfeit, and the players take turns to serve.
template <class MatchData>
std::unique_ptr<ECSRules> CreateOnboardMatchRulesAlternateServe(const MatchData& match, int32_t pointsToWinGame,
                                                                const TennisCourtPropertiesAsset& court,
                                                                const std::string& firstServerId);

// Creates the rules of a tutorial match in which the same player serves every point.
template <class MatchData>
std::unique_ptr<ECSRules> CreateOnboardMatchRules(const MatchData& match, int32_t pointsToWinGame,
                                                  const TennisCourtPropertiesAsset& court,
                                                  const std::string& fixedServerId);

std::unique_ptr<ECSBotRules> CreateBotRules(const TennisCourtPropertiesAsset& court,
                                            const BotCourtCoveragePropertiesAsset& botCourt);

// Creates the entity with the rules and the score. `belongings.rules` must already be set.
GameStateEntity* CreateGameStateEntity(const std::string& tourId, MatchBelongings& belongings, Contexts& contexts);

// Creates the entity that counts a player's winning strokes, and the points that the player won with the help of their
// racket string.
void CreateMatchStatsEntity(int16_t playerId, GameStateContext& context);

// Moves both players to their positions for the first serve.
template <class MatchData>
void SetGameplayProfileInitialPositions(MatchData& match, ECSRules& rules);

}  // namespace Gameplay
