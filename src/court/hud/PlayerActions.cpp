#include "court/hud/PlayerActions.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

namespace {

const GameEntity& LocalPlayer(Contexts& contexts) {
    return *contexts.game()
                .GetGroup(
                    GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer, GameMatcher::ECSClock))
                .SingleEntity();
}

}  // namespace

void ForfeitMatch(Contexts& contexts) {
    const GameEntity& player = LocalPlayer(contexts);
    InputEntity* input = contexts.input().CreateEntity();
    input->AddECSPreForfeitInput(player.eCSClock().Tick + 1, player.eCSPlayer().Id);
    input->setECSWaiting(true);
}

void ShowEmoji(Contexts& contexts, const std::string& emojiId) {
    const GameEntity& player = LocalPlayer(contexts);
    InputEntity* input = contexts.input().CreateEntity();
    input->AddECSPreEmojiInput(player.eCSClock().Tick + 1, player.eCSPlayer().Id, emojiId);
    input->setECSWaiting(true);
}

}  // namespace Gameplay
