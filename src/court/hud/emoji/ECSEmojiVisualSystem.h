#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Passes the emoji and phrases that players send to the match's screen.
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
