#include "server/bots/BotTimedInputSystems.h"

#include "gameplay/simulation/geometry/MathUtil.h"

namespace Gameplay {

namespace {

constexpr float TossDelay = 1.17f;  // in seconds

}  // namespace

ECSBotPreThrowInputSystem::ECSBotPreThrowInputSystem(const BotWorld& world)
    : world(world),
      servers(Needs(world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBot, GameMatcher::ECSServer)
                                                       .NoneOf(GameMatcher::ECSServing, GameMatcher::ECSStroker)))),
      serves(world.contexts.gameState().GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSServe, GameStateMatcher::ECSFixedTimer)
              .NoneOf(GameStateMatcher::ECSPaused))) {}

void ECSBotPreThrowInputSystem::Execute() {
    if (servers.Empty()) return;
    const float step = world.contexts.game().eCSTimeScale().unscaledFixedDeltaTime();
    const int32_t delay = Platform::Mathf::RoundToInt(TossDelay / step);
    const int32_t total = world.Ticks(world.config.Parameters.BotMatchServeTimeout());
    for (GameEntity* bot : servers) {
        for (GameStateEntity* serve : serves) {
            if (total - serve->eCSFixedTimer().Ticks != delay) continue;
            world.contexts.input().CreateEntity()->AddECSPreThrowInput(world.GlobalTick(), bot->eCSPlayer().Id);
        }
    }
}

ECSBotPreReceiveBallInputSystem::ECSBotPreReceiveBallInputSystem(const BotWorld& world)
    : world(world),
      bots(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBot).NoneOf(GameMatcher::ECSLockedMovement))),
      balls(world.contexts.game().GetGroup(GameMatcher::ECSBall)),
      struckBalls(Needs(world.contexts.timeout().GetGroup(
          TimeoutMatcher::AllOf(TimeoutMatcher::ECSStrokeDelay, TimeoutMatcher::ECSExpired)))) {}

void ECSBotPreReceiveBallInputSystem::Execute() {
    for (TimeoutEntity* struck : struckBalls) {
        const GameEntity* striker =
            world.contexts.game().GetEntitiesWithECSPlayer(struck->eCSStrokeDelay().PlayerId).SingleEntity();
        for (GameEntity* bot : bots) {
            if (bot->eCSTeam().Team == striker->eCSTeam().Team) continue;
            for (GameEntity* ball : balls) {
                world.contexts.input().CreateEntity()->AddECSPreReceiveBallInput(
                    world.GlobalTick(), bot->eCSPlayer().Id, ball->eCSBall().Id);
            }
        }
    }
}

ECSBotPreNoStrokeInputSystem::ECSBotPreNoStrokeInputSystem(const BotWorld& world)
    : world(world),
      bots(Needs(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSBot, GameMatcher::ECSStrokeContact)))) {}

void ECSBotPreNoStrokeInputSystem::Execute() {
    for (GameEntity* bot : bots) {
        const int32_t contact = bot->eCSStrokeContact().StrokeTick;
        if (contact >= world.GlobalTick()) continue;
        const int32_t tooLate = contact + world.Ticks(world.config.Parameters.StrokeTimeTolerance()) + 1;
        if (tooLate != world.GlobalTick()) continue;
        world.contexts.input().CreateEntity()->AddECSPreNoStrokeInput(tooLate, bot->eCSPlayer().Id);
    }
}

ECSBotPreTimeToOpponentStrikelInputSystem::ECSBotPreTimeToOpponentStrikelInputSystem(const BotWorld& world)
    : world(world),
      strokers(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBot, GameMatcher::ECSStroker, GameMatcher::ECSTeam)
              .NoneOf(GameMatcher::ECSTimeToOpponentStrike))),
      balls(world.contexts.game().GetGroup(GameMatcher::ECSBall)),
      struckBalls(Needs(world.contexts.game().GetGroup(GameMatcher::ECSStrokeCollisionHolder))) {}

void ECSBotPreTimeToOpponentStrikelInputSystem::Execute() {
    if (struckBalls.Empty()) return;
    for (GameEntity* bot : strokers) {
        const GameEntity* opponent =
            world.contexts.game().GetEntitiesWithECSTeam(bot->eCSTeam().GetOpponentTeam()).SingleEntity();
        for (GameEntity* ball : balls) {
            world.contexts.input().CreateEntity()->AddECSPreTimeToOpponentStrikeInput(
                world.GlobalTick(), bot->eCSPlayer().Id, MathUtil::TimeToOpponentStrike(*ball, *opponent));
        }
    }
}

}  // namespace Gameplay
