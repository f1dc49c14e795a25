/*
 * Turns the local player's wish to give up or to show an emoji into an input entity. Both ways
 * need exactly one entity that is the local player and has a clock.
 */
#include "gameplay/hud/PlayerActions.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

namespace {

const GameEntity& LocalPlayer(Contexts& contexts) {
    return *contexts.game()
                .GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer,
                                             GameMatcher::ECSClock))
                .SingleEntity();
}

}  // namespace

void GiveUp(Contexts& contexts) {
    const GameEntity& player = LocalPlayer(contexts);
    // Dated one tick ahead of his clock: at tick 50 the input is for 51.
    contexts.input().CreateEntity()->AddECSForfeitInput(player.eCSClock().Tick + 1, player.eCSPlayer().Id);
}

void ShowEmoji(Contexts& contexts, const std::string& emojiId) {
    const GameEntity& player = LocalPlayer(contexts);
    contexts.input().CreateEntity()->AddECSEmojiInput(player.eCSClock().Tick + 1, player.eCSPlayer().Id,
                                                      emojiId);
}

}  // namespace Gameplay
