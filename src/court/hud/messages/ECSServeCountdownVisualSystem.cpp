#include "court/hud/messages/ECSServeCountdownVisualSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

ECSServeCountdownVisualSystem::ECSServeCountdownVisualSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      // Use the match server's game state, because the local game state has no timer for the serve.
      serves(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSServe,
                                                        GameStateMatcher::ECSFixedTimer)
                                    .NoneOf(GameStateMatcher::ECSPaused, GameStateMatcher::ECSEndGame))),
      timers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCountdownTimer, GameMatcher::ECSOwner))) {}

void ECSServeCountdownVisualSystem::Execute() {
    for (GameEntity* timer : timers) {
        ECSCountdownTimerComponent& countdown = timer->eCSCountdownTimer();
        bool isVisible = false;
        for (const GameStateEntity* serve : serves) {
            if (serve->eCSServe().ServerId != timer->eCSOwner().Id) continue;
            // Leave out the last two seconds, which are a grace period that players don't see.
            const float left = game.eCSTimeScale().unscaledFixedDeltaTime() * serve->eCSFixedTimer().Ticks - 2.0f;
            countdown.SetCountdown(Platform::Mathf::CeilToInt(left));
            isVisible = left > -1.0f && left <= 3.0f;
        }
        countdown.SetVisible(isVisible);
    }
}

}  // namespace Gameplay
