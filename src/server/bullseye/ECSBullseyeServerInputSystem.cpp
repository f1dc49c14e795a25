#include "server/bullseye/ECSBullseyeServerInputSystem.h"

#include <cmath>

#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/sync/InputKinds.h"
#include "gameplay/sync/server/SwipeBounds.h"
#include "net/messages/InputMessage.h"

namespace Gameplay {

namespace {

// The highest tick that an input may have. The ticks are counted from the start of the round.
constexpr int32_t MaxTick = 1'000'000;

bool IsSound(const ECSStrokeInputComponent& stroke) {
    return stroke.InitialVelocity.IsFinite() && stroke.TargetPosition.IsFinite() && stroke.SwipeDirection.IsFinite() &&
           std::isfinite(stroke.SwipeNormalizedSpeed) && std::isfinite(stroke.SwipeLength) &&
           std::isfinite(stroke.SwipeSpeed);
}

template <class Component>
bool Concerns(const std::optional<Component>& input, const GameEntity& player) {
    return input && input->OwnerId == player.eCSPlayer().Id && input->SimulationTick >= 0 &&
           input->SimulationTick <= MaxTick;
}

}  // namespace

ECSBullseyeServerInputSystem::ECSBullseyeServerInputSystem(Contexts& contexts)
    : input(contexts.input()),
      matches(contexts.gameState().GetGroup(GameStateMatcher::ECSBullseyeStateRoundRunning)),
      receivers(contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticePlayer, GameMatcher::ECSReceiver))),
      results(contexts.game().GetGroup(GameMatcher::ECSBullseyeHitResult)),
      messages(contexts.game().GetGroup(GameMatcher::ECSBullseyeInputMessage)) {}

void ECSBullseyeServerInputSystem::Execute() {
    GameStateEntity* match = matches.GetSingleEntity();
    GameEntity* player = receivers.GetSingleEntity();
    if (!match || !player || !results.Empty() || messages.Empty()) return;
    GameEntity* next = *messages.begin();
    const std::shared_ptr<InputMessage> message = next->eCSBullseyeInputMessage().Message;
    next->Destroy();
    for (const std::vector<uint8_t>& record : message->Inputs) {
        if (Answer(record, *player, *match)) return;
    }
}

bool ECSBullseyeServerInputSystem::Answer(std::span<const uint8_t> bytes, GameEntity& player,
                                          GameStateEntity& match) const {
    InputMessage::Record record = InputMessage::Deserialize(bytes);
    if (record.type == InputMessageType::StrokeInput) {
        auto stroke = ReadInputComponent<ECSStrokeInputComponent>(record.component);
        if (!Concerns(stroke, player) || !IsSound(*stroke)) return false;
        if (stroke->BallId != player.eCSReceiver().BallId) return false;
        BringIntoBounds(*stroke);
        Strike(*stroke, player, match);
        return true;
    }
    if (record.type == InputMessageType::NoStrokeInput) {
        const auto noStroke = ReadInputComponent<ECSNoStrokeInputComponent>(record.component);
        if (!Concerns(noStroke, player)) return false;
        input.CreateEntity()->AddECSNoStrokeInput(noStroke->SimulationTick, noStroke->OwnerId);
        return true;
    }
    return false;
}

void ECSBullseyeServerInputSystem::Strike(const ECSStrokeInputComponent& stroke, GameEntity& player,
                                          GameStateEntity& match) const {
    if (!player.hasECSStrokeContact()) {
        // According to the match server, the player can't reach this ball, so count it as missed. Otherwise, the match
        // would wait forever for the ball's result.
        input.CreateEntity()->AddECSNoStrokeInput(stroke.SimulationTick, stroke.OwnerId);
        return;
    }
    AddCopy<ECSStrokeInputComponent>(*input.CreateEntity(), InputMatcher::ECSStrokeInput, stroke);
    player.eCSClock().Tick = stroke.SimulationTick;
    match.eCSClock().Tick = stroke.SimulationTick;
}

}  // namespace Gameplay
