#include "gameplay/sync/server/ECSServerSimulationSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

ECSServerSimulationSystem::ECSServerSimulationSystem(std::unique_ptr<Feature> simulation, GameContext& game,
                                                     InputContext& input, TimeoutContext& timeout)
    : simulation(std::move(simulation)),
      game(game),
      approved(input, []<class Kind>() { return InputMatcher::AllOf(Kind::preInput, InputMatcher::ECSApproved); }),
      identities(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreIdentityInput, InputMatcher::ECSApproved))),
      endedSwings(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSStrokeDelay, TimeoutMatcher::ECSExpired))),
      balls(game.GetGroup(GameMatcher::ECSBall)) {
    NeedsOneOf(input.GetGroup(InputMatcher::ECSApproved), endedSwings);
}

void ECSServerSimulationSystem::Execute() {
    DelayLateForfeits();
    // Advance the striker before the receiver, because a ball that will go out leaves play as soon as the receiver
    // starts to run. From then on, players lose no stamina, but on the striker's client, this tick has already cost
    // stamina.
    CatchUp<TimeToOpponentStrikeKind>();
    CatchUp<EmojiKind>();
    CatchUp<ForfeitKind>();
    CatchUp<MoveKind>();
    CatchUp<StrokeKind>();
    CatchUp<NoStrokeKind>();
    CatchUp<ThrowKind>();
    CatchUp<ReceiveBallKind>();
    for (InputEntity* entity : identities) {
        const ECSPreIdentityInputComponent& identity = entity->eCSPreIdentityInput();
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(identity.OwnerId)) {
            RunSimulation(identity.SimulationTick, *player);
        }
    }
    CatchUpStrokes();
}

// Postpones a forfeit to the player's next tick if the player's clock has already passed the forfeit's tick. This can
// happen because the end of a swing advances the clock.
void ECSServerSimulationSystem::DelayLateForfeits() {
    for (InputEntity* entity : approved.Of<ForfeitKind>()) {
        const auto [tick, ownerId] = entity->eCSPreForfeitInput();
        const int32_t next = game.GetEntitiesWithECSPlayer(ownerId).SingleEntity()->eCSClock().Tick + 1;
        if (tick < next) entity->ReplaceECSPreForfeitInput(next, ownerId);
    }
}

template <class Kind>
void ECSServerSimulationSystem::CatchUp() {
    // The ball advances only together with the player who plays it.
    constexpr bool withBall = std::is_same_v<Kind, StrokeKind> || std::is_same_v<Kind, ThrowKind>;
    for (InputEntity* entity : approved.Of<Kind>()) {
        const auto& preInput = ComponentOf<typename Kind::PreInput>(*entity, Kind::preInput);
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(preInput.OwnerId)) {
            if (withBall) SetBallClockable(true);
            RunSimulation(preInput.SimulationTick, *player);
            if (withBall) SetBallClockable(false);
        }
    }
}

void ECSServerSimulationSystem::CatchUpStrokes() {
    for (TimeoutEntity* entity : endedSwings) {
        const ECSStrokeDelayComponent& swing = entity->eCSStrokeDelay();
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(swing.PlayerId)) {
            RunSimulation(swing.StrokeInputTick + swing.TicksDuration, *player);
        }
    }
}

void ECSServerSimulationSystem::RunSimulation(int32_t targetTick, GameEntity& player) {
    player.setECSClockable(true);
    for (int32_t left = targetTick - player.eCSClock().Tick; left > 0; --left) {
        simulation->Cleanup();
        simulation->Execute();
    }
    player.setECSClockable(false);
}

void ECSServerSimulationSystem::SetBallClockable(bool value) {
    for (GameEntity* ball : balls) ball->setECSClockable(value);
}

}  // namespace Gameplay
