#include "gameplay/sync/server/ECSServerReplayInputSystem.h"

#include "core/logging/Logger.h"
#include "ecs/generated/components/core.h"
#include "gameplay/sync/InputKinds.h"
#include "gameplay/sync/server/SoundInput.h"
#include "platform/wire/NetworkReader.h"

namespace Gameplay {

ECSServerReplayInputSystem::ECSServerReplayInputSystem(std::vector<ReplayInput> inputs, GameContext& game,
                                                       InputContext& input)
    : inputs(std::move(inputs)),
      game(game),
      globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))),
      input(input) {}

ECSServerReplayInputSystem::ECSServerReplayInputSystem(GameContext& game, InputContext& input)
    : ECSServerReplayInputSystem({}, game, input) {}

void ECSServerReplayInputSystem::Execute() {
    for (GameEntity* clock : globalClock) {
        for (const ReplayInput& recorded : inputs) {
            // Feed in each input one tick early, because it's approved and simulated in the next step.
            if (clock->eCSClock().Tick + 1 != recorded.tick + Delay) continue;
            try {
                Feed(recorded);
            } catch (const Platform::WireError& error) {
                Logger::LogError(error, "Skipping the replayed input of type {type} at tick {tick}",
                                 static_cast<int32_t>(recorded.type), recorded.tick);
            }
        }
    }
}

void ECSServerReplayInputSystem::Feed(const ReplayInput& recorded) {
    // Skip inputs that report a missed ball. Their only effect was to simulate the player up to their tick, which the
    // next input does, too.
    using Replayed =
        KindList<EmojiKind, ForfeitKind, StrokeKind, MoveKind, ThrowKind, ReceiveBallKind, TimeToOpponentStrikeKind>;
    Replayed::ForEach([&]<class Kind>() {
        if (recorded.type != Kind::message) return;
        auto component = recorded.DeserializeMessage<typename Kind::Input>();
        if (!component) throw Platform::WireError("The record contains no input");
        if constexpr (std::is_same_v<Kind, StrokeKind>) component->CheckStrokeInputComponent();
        if (!HasSoundValues(*component)) throw Platform::WireError("The input has invalid values");
        if (game.GetEntitiesWithECSPlayer(component->OwnerId).Empty())
            throw Platform::WireError("The input belongs to no player of this match");
        AddCopy<typename Kind::PreInput>(*input.CreateEntity(), Kind::preInput, *component);
    });
}

}  // namespace Gameplay
