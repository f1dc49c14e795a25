#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Whenever a player sends an emoji or a phrase, shows it on the match's screen.
class ECSEmojiVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSEmojiVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void Show(const GameEntity& speaker, const GameEntity& viewer, const GameStateEntity& match) const;

    const Ecs::Group<GameEntity>&speakers, &screens, &viewers;
    const Ecs::Group<GameStateEntity>& matches;
};

}  // namespace Gameplay
