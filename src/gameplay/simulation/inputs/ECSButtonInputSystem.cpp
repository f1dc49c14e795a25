#include "gameplay/simulation/inputs/ECSButtonInputSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

ECSButtonInputSystem::ECSButtonInputSystem(Contexts& contexts)
    : game(contexts.game()),
      input(contexts.input()),
      emojis(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreEmojiInput, InputMatcher::ECSWaiting))),
      forfeits(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreForfeitInput, InputMatcher::ECSWaiting))) {}

void ECSButtonInputSystem::Execute() {
    const auto tickOf = [this](int32_t playerId) {
        return game.GetEntitiesWithECSPlayer(playerId).SingleEntity()->eCSClock().Tick;
    };
    for (InputEntity* entity : emojis) {
        const auto& [tick, ownerId, emojiId] = entity->eCSPreEmojiInput();
        input.CreateEntity()->AddECSEmojiInput(tickOf(ownerId), ownerId, emojiId);
        entity->Destroy();
    }
    for (InputEntity* entity : forfeits) {
        const int32_t ownerId = entity->eCSPreForfeitInput().OwnerId;
        input.CreateEntity()->AddECSForfeitInput(tickOf(ownerId), ownerId);
        entity->Destroy();
    }
}

}  // namespace Gameplay
