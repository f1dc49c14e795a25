#include "gameplay/sync/server/ServerInputSystems.h"

#include "ecs/generated/components/core.h"

namespace Gameplay {

namespace {

template <class Kind>
void CreateInput(InputContext& input, const InputEntity& approved) {
    const auto& preInput = ComponentOf<typename Kind::PreInput>(approved, Kind::preInput);
    AddCopy<typename Kind::Input>(*input.CreateEntity(), Kind::input, preInput);
}

}  // namespace

ECSServerPlayerInputCreatorSystem::ECSServerPlayerInputCreatorSystem(GameContext& game, InputContext& input)
    : players(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSClock, GameMatcher::ECSClockable))),
      input(input),
      approved(input, []<class Kind>() { return InputMatcher::AllOf(Kind::preInput, InputMatcher::ECSApproved); }) {}

void ECSServerPlayerInputCreatorSystem::Execute() {
    using InOrder =
        KindList<EmojiKind, ForfeitKind, MoveKind, StrokeKind, ThrowKind, ReceiveBallKind, TimeToOpponentStrikeKind>;
    for (GameEntity* player : players) {
        const int32_t tick = player->eCSClock().Tick;
        InOrder::ForEach([&]<class Kind>() {
            if (approved.Of<Kind>().Empty()) return;
            for (InputEntity* entity : input.GetEntitiesWith(Kind::preInput, player->eCSPlayer().Id)) {
                const auto& preInput = ComponentOf<typename Kind::PreInput>(*entity, Kind::preInput);
                if (entity->isECSApproved() && preInput.SimulationTick == tick) CreateInput<Kind>(input, *entity);
            }
        });
    }
}

ECSServerBallInputCreatorSystem::ECSServerBallInputCreatorSystem(GameContext& game, InputContext& input)
    : balls(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSClock, GameMatcher::ECSClockable)))),
      input(input),
      approved(input, []<class Kind>() { return InputMatcher::AllOf(Kind::preInput, InputMatcher::ECSApproved); }) {}

void ECSServerBallInputCreatorSystem::Execute() {
    for (GameEntity* ball : balls) {
        const int32_t tick = ball->eCSClock().Tick;
        for (InputEntity* stroke : approved.Of<StrokeKind>()) {
            if (stroke->eCSPreStrokeInput().SimulationTick == tick) CreateInput<StrokeKind>(input, *stroke);
        }
        for (InputEntity* toss : approved.Of<ThrowKind>()) {
            if (toss->eCSPreThrowInput().SimulationTick == tick) CreateInput<ThrowKind>(input, *toss);
        }
        for (InputEntity* receive : approved.Of<ReceiveBallKind>()) CreateInput<ReceiveBallKind>(input, *receive);
    }
}

ECSServerInputCleanupSystem::ECSServerInputCleanupSystem(InputContext& input)
    : inputs(Needs(input.GetGroup(InputMatcher::AnyOf(InputMatcher::ECSMoveInput, InputMatcher::ECSStrokeInput,
                                                      InputMatcher::ECSThrowInput, InputMatcher::ECSReceiveBallInput,
                                                      InputMatcher::ECSEmojiInput, InputMatcher::ECSForfeitInput)))) {}

void ECSServerInputCleanupSystem::Execute() {
    for (InputEntity* entity : inputs) entity->Destroy();
}

}  // namespace Gameplay
