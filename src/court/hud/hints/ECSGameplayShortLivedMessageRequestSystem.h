#pragma once

#include "core/util/Localization.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// In a new player's first match: tells him, while his ball goes out, how to do better.
class ECSGameplayShortLivedMessageRequestSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameplayShortLivedMessageRequestSystem(GameContext& game, GameStateContext& gameState,
                                              const Marrowvale::Localization& texts);
    void Execute() override;

private:
    // By now one sees that it goes out. True once for a flight.
    bool IsHintDue(const GameEntity& ball) const;
    void Give(const std::string& hint);

    const Marrowvale::Localization& texts;
    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<GameStateEntity>& firstMatches;
    const Ecs::Group<GameEntity>&balls, &coaches;
};

}  // namespace Gameplay
