#include "gameplay/simulation/inputs/ECSEmojiSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

ECSEmojiSystem::ECSEmojiSystem(GameContext& game, InputContext& input)
    : input(input),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      simulatedAgain(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSFastForward))) {
    NeedsOneOf(game.GetGroup(GameMatcher::ECSEmoji), input.GetGroup(InputMatcher::ECSEmojiInput));
}

void ECSEmojiSystem::Execute() {
    // If only some players are being resimulated, skip all others. Removing their emojis here would be too early,
    // because they haven't been shown yet.
    for (GameEntity* player : simulatedAgain.Empty() ? players : simulatedAgain) {
        if (player->hasECSEmoji()) player->RemoveECSEmoji();
        for (InputEntity* emoji : input.GetEntitiesWithECSEmojiInput(player->eCSPlayer().Id)) {
            player->ReplaceECSEmoji({.ShowEmoji = true, .EmojiId = emoji->eCSEmojiInput().EmojiId});
        }
    }
}

}  // namespace Gameplay
