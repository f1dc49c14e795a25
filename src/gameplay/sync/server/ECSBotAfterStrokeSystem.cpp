#include "gameplay/sync/server/ECSBotAfterStrokeSystem.h"

#include "ecs/generated/components/bot.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/sync/server/ECSServerReplayInputSystem.h"

namespace Gameplay {

ECSBotAfterStrokeSystem::ECSBotAfterStrokeSystem(GameContext& game, InputContext& input, GameStateContext& gameState)
    : game(game),
      input(input),
      bots(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBot, GameMatcher::ECSPlayer, GameMatcher::ECSStroking,
                                                  GameMatcher::ECSStroked, GameMatcher::ECSClock)))),
      replays(gameState.GetGroup(GameStateMatcher::ECSReplay)) {}

void ECSBotAfterStrokeSystem::Execute() {
    const int32_t delay = replays.Empty() ? 0 : ECSServerReplayInputSystem::Delay;
    const int32_t now = game.eCSGlobalClockEntity()->eCSClock().Tick - delay;
    for (GameEntity* bot : bots) {
        const ECSStrokingComponent& stroke = bot->eCSStroking();
        if (stroke.StartTick + stroke.TicksDuration >= now) continue;
        InputEntity* identity = input.CreateEntity();
        identity->AddECSPreIdentityInput(now, bot->eCSPlayer().Id);
        identity->setECSApproved(true);
    }
}

}  // namespace Gameplay
