/*
 * Reports the start and the end of a match to IMatchServer. A start is announced once, because
 * ECSStartGame is cleared right after the call. An ended game takes one of two ways: without
 * ECSReplay, ECSMatchEndServerSystem collects statistics, items, packs and the simulated inputs;
 * with it, ECSReplayMatchEndServerSystem sends just the score and which teams forfeited. Both then
 * set ECSMatchEndPacketSent, which takes the game state out of their groups, so that the same end
 * isn't sent again in the next step.
 */
#include "gameplay/rules/matchend/MatchReportSystems.h"

#include <algorithm>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/matchend/CreateReplay.h"

namespace Gameplay {

namespace {

// ECSScore and ECSEndGame are required because the report reads both of them without checking that
// they exist.
constexpr auto EndedGame =
    GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSEndGame, GameStateMatcher::ECSScore);

// The binding goes by position, so the component must declare the score of team A first. A score
// of 3:1 becomes {A: 3, B: 1}.
std::map<Team, int32_t> Scores(const GameStateEntity& ended) {
    const auto [scoreA, scoreB] = ended.eCSScore();
    return {{Team::A, scoreA}, {Team::B, scoreB}};
}

}  // namespace

ECSStartGameSerializerSystem::ECSStartGameSerializerSystem(Server::IMatchServer& server, GameStateContext& gameState)
    : server(server), startedGames(Needs(gameState.GetGroup(GameStateMatcher::ECSStartGame))) {}

void ECSStartGameSerializerSystem::Execute() {
    for (GameStateEntity* game : startedGames) {
        server.SendStartGame();
        // ECSStartRallyWhenGameStartsSystem waits for the same component, so it has to run before
        // this system; otherwise, no first rally would start.
        game->setECSStartGame(false);
    }
}

// A player without ECSConsumable isn't in the `players` group and is therefore missing from the
// statistics as well, not just from the items and packs.
ECSMatchEndServerSystem::ECSMatchEndServerSystem(Server::IMatchServer& server, GameContext& game,
                                                 GameStateContext& gameState, HistoryContext& history,
                                                 TimeoutContext& timeout)
    : server(server),
      gameState(gameState),
      history(history),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSConsumable))),
      endedGames(Needs(
          gameState.GetGroup(EndedGame.NoneOf(GameStateMatcher::ECSMatchEndPacketSent, GameStateMatcher::ECSReplay)))),
      health(timeout.GetGroup(TimeoutMatcher::ECSTimeoutsHealth)) {}

void ECSMatchEndServerSystem::Execute() {
    for (GameStateEntity* ended : endedGames) {
        Report(*ended);
        ended->setECSMatchEndPacketSent(true);
    }
}

// Gathers everything by player ID, so that the three maps have the same keys. The report contains
// the inputs up to the current step, since CreateReplay reads the history at the time of the call.
void ECSMatchEndServerSystem::Report(const GameStateEntity& ended) const {
    std::map<int32_t, Server::IndividualMatchStats> stats;
    std::map<int32_t, std::string> items, packs;
    for (const GameEntity* player : players) {
        const int32_t id = player->eCSPlayer().Id;
        stats[id] = GetMatchStats(id, gameState);
        items[id] = player->eCSConsumable().ItemId;
        packs[id] = player->eCSConsumable().PackId;
    }
    // Keeps its default value if no entity has health measurements.
    ECSTimeoutsHealth longestHalt;
    for (const TimeoutEntity* entity : health) {
        const ECSTimeoutsHealthComponent& measured = entity->eCSTimeoutsHealth();
        longestHalt = {measured.MaxTicksUnhealthy, measured.MaxUnhealthyGlobalTickBegin};
    }
    server.SendMatchEnd(Scores(ended), stats, ended.eCSEndGame().Forfeiters, CreateReplay(history), longestHalt, items,
                        packs);
}

// Merges two kinds of components, each looked up by player ID, into one record. If a player has no
// component of one kind, those fields keep the values that a new record starts with.
Server::IndividualMatchStats ECSMatchEndServerSystem::GetMatchStats(int32_t playerId, GameStateContext& gameState) {
    Server::IndividualMatchStats stats;
    for (const GameStateEntity* entity : gameState.GetEntitiesWithECSMatchStatsStringSkillsPoints(playerId)) {
        const ECSMatchStatsStringSkillsPointsComponent& skills = entity->eCSMatchStatsStringSkillsPoints();
        stats.longcatchWonRally = skills.LongCatch;
        stats.quickCatchWonRally = skills.QuickCatch;
        stats.powerBuffWonRally = skills.PowerBuff;
    }
    for (const GameStateEntity* entity : gameState.GetEntitiesWithECSMatchStatsWinner(playerId)) {
        const ECSMatchStatsWinnerComponent& winners = entity->eCSMatchStatsWinner();
        stats.serverWinner = winners.Serve;
        stats.volleyWinner = winners.Volley;
        stats.forehandWinner = winners.Forehand;
        stats.backhandWinner = winners.Backhand;
    }
    return stats;
}

ECSReplayMatchEndServerSystem::ECSReplayMatchEndServerSystem(Server::IMatchServer& server, GameStateContext& gameState)
    : server(server),
      endedGames(
          Needs(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSEndGame,
                                                           GameStateMatcher::ECSScore, GameStateMatcher::ECSReplay)
                                       .NoneOf(GameStateMatcher::ECSMatchEndPacketSent)))) {}

void ECSReplayMatchEndServerSystem::Execute() {
    for (GameStateEntity* ended : endedGames) {
        const std::vector<int32_t>& forfeiters = ended->eCSEndGame().Forfeiters;
        // With forfeiters {2}, team A gets false and team B gets true. With an empty list, both
        // get false, which means that the game was played to its end.
        const auto forfeited = [&](Team team) {
            // Player 1 is in team A and player 2 in team B, so the enum value of a team equals the ID of its player.
            return std::ranges::find(forfeiters, static_cast<int32_t>(team)) != forfeiters.end();
        };
        server.SendReplayMatchEnd(Scores(*ended), {{Team::A, forfeited(Team::A)}, {Team::B, forfeited(Team::B)}});
        ended->setECSMatchEndPacketSent(true);
    }
}

}  // namespace Gameplay
