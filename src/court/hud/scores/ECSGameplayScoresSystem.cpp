#include "court/hud/scores/ECSGameplayScoresSystem.h"

#include "court/hud/IUIGameplayViewController.h"
#include "court/presentation/arena/ScoreVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

namespace {

void ShowOn(const GameEntity& board, int32_t home, int32_t opponent) {
    const auto& visual = board.eCSScoreVisual().Visual;
    if (!visual) return;
    visual->SetHomeScore(home);
    visual->SetOpponentScore(opponent);
}

}  // namespace

ECSGameplayScoresSystem::ECSGameplayScoresSystem(GameContext& game, GameStateContext& gameState)
    : screens(game.GetGroup(GameMatcher::ECSGameplayScoresVisual)),
      boards(game.GetGroup(GameMatcher::ECSScoreVisual)),
      viewers(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCameraAnchor, GameMatcher::ECSName, GameMatcher::ECSTeam))),
      matches(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSScore, GameStateMatcher::ECSRules))),
      rallyStarts(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSStartRally))),
      points(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSPoint,
                                                        GameStateMatcher::ECSIntermission))),
      gameEnds(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSEndGame))),
      // Use the match server's game state, because ECSUpdateScore is never set on the local game state.
      updates(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSScore,
                                                         GameStateMatcher::ECSUpdateScore))) {}

void ECSGameplayScoresSystem::Execute() {
    ShowUpdate();
    ShowRallyStart();
    ShowPoint();
    ShowGameEnd();
}

template <class Callback>
void ECSGameplayScoresSystem::ForScores(Callback callback) const {
    for (const GameStateEntity* match : matches) {
        for (const GameEntity* viewer : viewers) {
            const Team team = viewer->eCSTeam().Team;
            const ECSScoreComponent& score = match->eCSScore();
            callback(Scores{score.GetTeamScore(team), score.GetOpponentTeamScore(team)}, *viewer, *match);
        }
    }
}

void ECSGameplayScoresSystem::ShowUpdate() {
    for (GameStateEntity* update : updates.GetEntities()) {
        ForScores([&](const Scores& scores, const GameEntity&, const GameStateEntity&) {
            for (const GameEntity* board : boards) {
                for (const GameEntity* screen : screens)
                    screen->eCSGameplayScoresVisual().SetupScore(scores.Home(), scores.Opponent());
                ShowOn(*board, scores.home, scores.opponent);
            }
        });
        update->setECSUpdateScore(false);
    }
}

void ECSGameplayScoresSystem::ShowRallyStart() {
    for (const GameStateEntity* start : rallyStarts) {
        ForScores([&](const Scores& scores, const GameEntity& viewer, const GameStateEntity&) {
            for (const GameEntity* screen : screens) {
                const ECSGameplayScoresVisualComponent& visual = screen->eCSGameplayScoresVisual();
                visual.SetService(start->eCSStartRally().ServerId == viewer.eCSPlayer().Id);
                visual.SetupScore(scores.Home(), scores.Opponent());
            }
        });
        RefreshArena();
    }
}

void ECSGameplayScoresSystem::ShowPoint() {
    if (!gameEnds.Empty()) return;  // the match is over, but the state of its last point still exists
    for (const GameStateEntity* point : points) {
        ForScores([&](const Scores& scores, const GameEntity& viewer, const GameStateEntity& match) {
            // Don't announce the last point of a match, because the end screen does this.
            if (match.eCSScore().IsGame(match.eCSRules().Rules->PointsToWinGame())) return;
            const bool isHome = point->eCSPoint().ScoringTeam == viewer.eCSTeam().Team;
            for (const GameEntity* board : boards) {
                for (const GameEntity* screen : screens) {
                    const ECSGameplayScoresVisualComponent& visual = screen->eCSGameplayScoresVisual();
                    if (isHome) {
                        visual.SetupHomeScore(scores.Home(), scores.Opponent());
                    } else {
                        visual.SetupOpponentScore(scores.Home(), scores.Opponent());
                    }
                }
                if (const auto& visual = board->eCSScoreVisual().Visual) visual->ResetBallSpeed();
            }
        });
    }
}

void ECSGameplayScoresSystem::ShowGameEnd() {
    for ([[maybe_unused]] const GameStateEntity* end : gameEnds) {
        for (const GameEntity* screen : screens) {
            RefreshArena();
            screen->eCSGameplayScoresVisual().HideScoreChangeView();
        }
    }
}

void ECSGameplayScoresSystem::RefreshArena() {
    ForScores([&](const Scores& scores, const GameEntity&, const GameStateEntity&) {
        for (const GameEntity* board : boards) ShowOn(*board, scores.home, scores.opponent);
    });
}

}  // namespace Gameplay
