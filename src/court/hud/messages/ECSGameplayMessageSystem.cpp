#include "court/hud/messages/ECSGameplayMessageSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

ECSGameplayMessageSystem::ECSGameplayMessageSystem(GameContext& game, GameStateContext& gameState)
    : screens(game.GetGroup(GameMatcher::ECSGameplayMessageVisual)),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSName, GameMatcher::ECSTeam))),
      serving(game.GetGroup(GameMatcher::ECSServing)),
      matches(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSScore, GameStateMatcher::ECSRules))),
      rallyStarts(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSStartRally))),
      retries(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSRetryServe))) {}

void ECSGameplayMessageSystem::Execute() {
    const bool isStarting = !rallyStarts.Empty();
    const bool hasStarted = !std::exchange(wasStarting, isStarting) && isStarting;
    for (const GameEntity* screen : screens) {
        for ([[maybe_unused]] const GameEntity* player : serving) screen->eCSGameplayMessageVisual().ServingMessage();
        const Viewer viewer = FindViewer();
        if (hasStarted) AnnounceScore(*screen, viewer.team);
        if (!retries.Empty()) AnnounceSecondServe(*screen, viewer.localTeam);
    }
}

ECSGameplayMessageSystem::Viewer ECSGameplayMessageSystem::FindViewer() const {
    Viewer viewer;
    for (const GameEntity* player : players) {
        if (player->isECSCameraAnchor()) viewer.team = player->eCSTeam().Team;
        if (player->isECSLocalPlayer()) viewer.localTeam = player->eCSTeam().Team;
    }
    return viewer;
}

void ECSGameplayMessageSystem::AnnounceScore(const GameEntity& screen, Team viewer) const {
    const ECSGameplayMessageVisualComponent& messages = screen.eCSGameplayMessageVisual();
    for (const GameStateEntity* match : matches) {
        const int32_t matchPoint = match->eCSRules().Rules->PointsToWinGame() - 1;
        const int32_t home = match->eCSScore().GetTeamScore(viewer);
        const int32_t opponent = match->eCSScore().GetOpponentTeamScore(viewer);
        if (std::max(home, opponent) < matchPoint) continue;
        if (home == opponent) {
            messages.ShowDeuceMessage();
        } else {
            messages.ShowMatchPointMessage(home > opponent);
        }
    }
}

void ECSGameplayMessageSystem::AnnounceSecondServe(const GameEntity& screen, Team localTeam) const {
    for (const GameEntity* player : players) {
        if (!player->hasECSServer() || player->eCSServer().TimesTried < 1) continue;
        screen.eCSGameplayMessageVisual().Show2ndServeMessage(player->eCSTeam().Team == localTeam);
    }
}

}  // namespace Gameplay
