#include "gameplay/sync/server/ECSServerCheatsHandlerSystem.h"

#include <cmath>

#include "ecs/generated/components/core.h"

namespace Gameplay {

ECSServerCheatsHandlerSystem::ECSServerCheatsHandlerSystem(GameContext& game, GameStateContext& gameState,
                                                           Server::IMatchServer& session, OverrideStats overrideStats)
    : game(game),
      session(session),
      overrideStats(std::move(overrideStats)),
      startingGame(Needs(gameState.GetGroup(GameStateMatcher::ECSStartGame))),
      handicaps(session.OnCheatHandicapReachHandler.Add([this](int32_t playerId) { OnHandicapReach(playerId); })),
      slowdowns(session.OnCustomSlowdownFactor.Add([this](float factor) { OnCustomSlowdownFactor(factor); })) {}

void ECSServerCheatsHandlerSystem::Execute() {
    if (startingGame.Empty() || !session.HasStatsOverride()) return;
    for (const auto& [playerId, stats] : session.GetStatsOverride()) {
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(playerId)) overrideStats(*player, stats);
    }
}

void ECSServerCheatsHandlerSystem::OnHandicapReach(int32_t playerId) {
    for (GameEntity* player : game.GetEntitiesWithECSPlayer(playerId)) player->setECSHandicappedReach(true);
}

void ECSServerCheatsHandlerSystem::OnCustomSlowdownFactor(float factor) {
    // Ignore invalid factors. With 0, time would pass infinitely fast, and with a negative factor, it would run
    // backwards.
    if (!(factor > 0.0f) || !std::isfinite(1.0f / factor)) return;
    game.eCSTimeScale().Factor = 1.0f / factor;
}

}  // namespace Gameplay
