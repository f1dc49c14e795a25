#include "gameplay/simulation/inputs/InputsOnTimeout.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

namespace {

// The player's own tick, carried on by the time since the server heard of him.
int32_t TickByNow(const GameEntity& player, const Ecs::Group<GameEntity>& globalClock) {
    return player.eCSClock().Tick + globalClock.SingleEntity()->eCSClock().Tick -
           player.eCSReceivedInputServerTimestamp().ServerTick;
}

}  // namespace

ECSNoStrokeCreateOnTimeoutSystem::ECSNoStrokeCreateOnTimeoutSystem(GameContext& game, TimeoutContext& timeout,
                                                                   InputContext& input)
    : input(input),
      lostChances(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSFlightTimeout,
                                                         TimeoutMatcher::ECSFlightState, TimeoutMatcher::ECSStrokable,
                                                         TimeoutMatcher::ECSExpired, TimeoutMatcher::ECSStrokeContact,
                                                         TimeoutMatcher::ECSOwner))),
      answers(input.GetGroup(InputMatcher::ECSPreNoStrokeInput)),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSReceivedInputServerTimestamp)
                                .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServer))),
      globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))) {}

void ECSNoStrokeCreateOnTimeoutSystem::Execute() {
    if (lostChances.Empty() || !answers.Empty()) return;
    for (GameEntity* player : players) {
        input.CreateEntity()->AddECSPreNoStrokeInput(TickByNow(*player, globalClock), player->eCSPlayer().Id);
    }
}

ECSReceivePositionCreateOnTimeoutSystem::ECSReceivePositionCreateOnTimeoutSystem(GameContext& game,
                                                                                 TimeoutContext& timeout,
                                                                                 InputContext& input)
    : game(game),
      input(input),
      waits(timeout.GetGroup(
          TimeoutMatcher::AllOf(TimeoutMatcher::ECSReceivePositionTimeout, TimeoutMatcher::ECSExpired))),
      answers(input.GetGroup(InputMatcher::ECSPreReceiveBallInput)),
      globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))) {}

void ECSReceivePositionCreateOnTimeoutSystem::Execute() {
    for (TimeoutEntity* entity : waits) {
        if (!answers.Empty()) return;
        const ECSReceivePositionTimeoutComponent& wait = entity->eCSReceivePositionTimeout();
        for (GameEntity* player : game.GetEntitiesWithECSTeam(wait.Team)) {
            if (!player->hasECSPlayer() || !player->hasECSReceivedInputServerTimestamp()) continue;
            input.CreateEntity()->AddECSPreReceiveBallInput(TickByNow(*player, globalClock), player->eCSPlayer().Id,
                                                            wait.BallId);
        }
    }
}

}  // namespace Gameplay
