#include "match/building/GameStateEntities.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

namespace {

template <class Profile>
TeamMember MemberOf(const Profile& player) {
    return {player.Id, player->Team};
}

// Returns both players in the order that FixedAlternatedServer expects: the player who serves first comes last.
template <class MatchData>
std::vector<TeamMember> OrderWithFirstServer(const MatchData& match, const std::string& serverId) {
    if (match.P1->PlayerId == serverId) return {MemberOf(match.P2), MemberOf(match.P1)};
    return {MemberOf(match.P1), MemberOf(match.P2)};
}

std::unique_ptr<ECSRules> RulesWith(int32_t points, std::unique_ptr<IServeRule> serveRule,
                                    const TennisCourtPropertiesAsset& court, bool forfeitAllowed) {
    return std::make_unique<ECSRules>(points, std::move(serveRule), std::make_shared<AdDeuceServeSideRule>(),
                                      std::make_shared<FixedCourtSideRule>(), court, forfeitAllowed);
}

}  // namespace

template <class MatchData>
std::unique_ptr<ECSRules> CreateOnlineRules(const MatchData& match, const TennisCourtPropertiesAsset& court) {
    std::unique_ptr<IServeRule> serveRule;
    if (match.ServeType.IsRandom()) {
        const std::vector<TeamMember> members{MemberOf(match.P1), MemberOf(match.P2)};
        serveRule = std::make_unique<RandomAlternatedServer>(match.Seed, 0, 0, 0, members);
    } else {
        serveRule =
            std::make_unique<FixedAlternatedServer>(0, 0, 0, OrderWithFirstServer(match, match.ServeType.Server));
    }
    return RulesWith(match.PointsToWinGame, std::move(serveRule), court, match.ForfeitAllowed);
}

template <class MatchData>
std::unique_ptr<ECSRules> CreateOnboardMatchRulesAlternateServe(const MatchData& match, int32_t pointsToWinGame,
                                                                const TennisCourtPropertiesAsset& court,
                                                                const std::string& firstServerId) {
    auto serveRule = std::make_unique<FixedAlternatedServer>(0, 0, 0, OrderWithFirstServer(match, firstServerId));
    return RulesWith(pointsToWinGame, std::move(serveRule), court, false);
}

template <class MatchData>
std::unique_ptr<ECSRules> CreateOnboardMatchRules(const MatchData& match, int32_t pointsToWinGame,
                                                  const TennisCourtPropertiesAsset& court,
                                                  const std::string& fixedServerId) {
    const auto& server = match.P1->PlayerId == fixedServerId ? match.P1 : match.P2;
    return RulesWith(pointsToWinGame, std::make_unique<FixedServer>(server.Id, server->Team), court, false);
}

std::unique_ptr<ECSBotRules> CreateBotRules(const TennisCourtPropertiesAsset& court,
                                            const BotCourtCoveragePropertiesAsset& botCourt) {
    return std::make_unique<ECSBotRules>(court, botCourt, std::make_shared<AdDeuceServeSideRule>(),
                                         std::make_shared<FixedCourtSideRule>());
}

GameStateEntity* CreateGameStateEntity(const std::string& tourId, MatchBelongings& belongings, Contexts& contexts) {
    CourtTerrainPropertiesAsset& terrain = belongings.assets->TourCourtProperties.GetCourtTerrainProperties(tourId);
    GameStateEntity* state = contexts.gameState().CreateEntity();
    state->setECSGameState(true);
    state->AddECSClock(0);
    state->AddECSRules(belongings.rules.get());
    state->AddECSCourtProperties(belongings.assets->SinglesCourtProperties.CourtLimitsRect());
    state->AddECSCourtTerrain(&terrain, terrain.TerminalVelocity(), terrain.RecoverTimeMultiplier());
    state->AddECSRallyCounter(0);
    state->AddECSScore({});
    return state;
}

void CreateMatchStatsEntity(int16_t playerId, GameStateContext& context) {
    GameStateEntity* stats = context.CreateEntity();
    stats->AddECSMatchStatsStringSkillsPoints({.OwnerId = playerId});
    stats->AddECSMatchStatsWinner({.OwnerId = playerId});
}

template <class MatchData>
void SetGameplayProfileInitialPositions(MatchData& match, ECSRules& rules) {
    const Team serving = rules.GetServerTeam(0, 0);
    for (auto* player : {&match.P1, &match.P2}) {
        const Team team = (*player)->Team;
        player->P0_w =
            team == serving ? rules.GetServerPosition(0, 0, team) : rules.GetServeReceiverPosition(0, 0, team);
    }
}

// Instantiate the templates for both kinds of match data: clients use MatchData, and match servers use ServerMatchData.
template std::unique_ptr<ECSRules> CreateOnlineRules(const Metagame::MatchData&, const TennisCourtPropertiesAsset&);
template std::unique_ptr<ECSRules> CreateOnlineRules(const Metagame::ServerMatchData&,
                                                     const TennisCourtPropertiesAsset&);
template std::unique_ptr<ECSRules> CreateOnboardMatchRulesAlternateServe(const Metagame::MatchData&, int32_t,
                                                                         const TennisCourtPropertiesAsset&,
                                                                         const std::string&);
template std::unique_ptr<ECSRules> CreateOnboardMatchRulesAlternateServe(const Metagame::ServerMatchData&, int32_t,
                                                                         const TennisCourtPropertiesAsset&,
                                                                         const std::string&);
template std::unique_ptr<ECSRules> CreateOnboardMatchRules(const Metagame::MatchData&, int32_t,
                                                           const TennisCourtPropertiesAsset&, const std::string&);
template std::unique_ptr<ECSRules> CreateOnboardMatchRules(const Metagame::ServerMatchData&, int32_t,
                                                           const TennisCourtPropertiesAsset&, const std::string&);
template void SetGameplayProfileInitialPositions(Metagame::MatchData&, ECSRules&);
template void SetGameplayProfileInitialPositions(Metagame::ServerMatchData&, ECSRules&);

}  // namespace Gameplay
