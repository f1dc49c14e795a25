#include "court/hud/hints/ECSGameplayShortLivedMessageRequestSystem.h"

#include "court/hud/IUIGameplayViewController.h"
#include "court/hud/messages/ShortLivedMessageSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/strokes/StrokeHintUtil.h"
#include "metagame/caches/account/PlayerTutorialCache.h"

namespace Gameplay {

using Platform::Mathf::RoundToInt;

ECSGameplayShortLivedMessageRequestSystem::ECSGameplayShortLivedMessageRequestSystem(
    GameContext& game, GameStateContext& gameState, const Marrowvale::Localization& texts)
    : texts(texts),
      game(game),
      gameState(gameState),
      firstMatches(Needs(gameState.GetGroup(GameStateMatcher::ECSOnboardShortMatch))),
      balls(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSOwner, GameMatcher::ECSFlightState)
                            .NoneOf(GameMatcher::ECSLandInbounds)))),
      coaches(game.GetGroup(GameMatcher::ECSGameplayBasicViewController)) {}

void ECSGameplayShortLivedMessageRequestSystem::Execute() {
    for (const GameEntity* ball : balls) {
        const int32_t striker = ball->eCSOwner().Id;
        if (!game.GetEntitiesWithECSPlayer(striker).SingleEntity()->isECSLocalPlayer() || !IsHintDue(*ball)) continue;
        for (const GameStateEntity* area : gameState.GetEntitiesWithECSInboundsArea(striker)) {
            const StrokeHint hint = StrokeHintUtil::GetHint(ball->eCSFlightState().Trajectory(), area->eCSRect().Value);
            Give(texts.GetLocalizedString(StrokeHintUtil::GetHintMessageKey(hint)));
        }
    }
}

bool ECSGameplayShortLivedMessageRequestSystem::IsHintDue(const GameEntity& ball) const {
    const float step = game.eCSTimeScale().unscaledFixedDeltaTime();
    const float moment = 0.8f * ball.eCSFlightState().Trajectory().TimeTillNthBounce(1);
    return RoundToInt(ball.eCSBall().ParametricTime / step) == RoundToInt(moment / step);
}

void ECSGameplayShortLivedMessageRequestSystem::Give(const std::string& hint) {
    if (Metagame::TutorialUtils::IsDynamicTutorial) {
        for (const GameEntity* coach : coaches) coach->eCSGameplayBasicViewController().View->ShowSpeech(hint);
    } else if (Metagame::TutorialUtils::IsWin6PointsStep) {
        RequestShortLivedMessage(game, hint, 1);
    }
}

}  // namespace Gameplay
