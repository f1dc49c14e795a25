#include "gameplay/sync/server/ECSServerReplayInputSystem.h"

#include "ecs/generated/components/core.h"
#include "gameplay/sync/InputKinds.h"
#include "platform/wire/NetworkReader.h"

namespace Gameplay {

ECSServerReplayInputSystem::ECSServerReplayInputSystem(std::vector<ReplayInput> inputs, GameContext& game,
                                                       InputContext& input)
    : inputs(std::move(inputs)),
      globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))),
      input(input) {}

ECSServerReplayInputSystem::ECSServerReplayInputSystem(GameContext& game, InputContext& input)
    : ECSServerReplayInputSystem({}, game, input) {}

void ECSServerReplayInputSystem::Execute() {
    for (GameEntity* clock : globalClock) {
        for (const ReplayInput& recorded : inputs) {
            // It is judged and simulated in the next step, two ticks after that of the recording.
            if (clock->eCSClock().Tick != recorded.tick + 1) continue;
            // A recorded no-stroke only ever advanced its player, which the next input does as well.
            using Replayed = KindList<EmojiKind, ForfeitKind, StrokeKind, MoveKind, ThrowKind, ReceiveBallKind,
                                      TimeToOpponentStrikeKind>;
            Replayed::ForEach([&]<class Kind>() {
                if (recorded.type != Kind::message) return;
                const auto component = recorded.DeserializeMessage<typename Kind::Input>();
                if (!component) throw Platform::WireError("A recorded input holds no input");
                AddCopy<typename Kind::PreInput>(*input.CreateEntity(), Kind::preInput, *component);
            });
        }
    }
}

}  // namespace Gameplay
