#pragma once

#include "core/util/Localization.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// In a new player's first match, shows a hint whenever the player's ball is about to go out. The hint explains how to
// improve the stroke.
class ECSGameplayShortLivedMessageRequestSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameplayShortLivedMessageRequestSystem(GameContext& game, GameStateContext& gameState,
                                              const Marrowvale::Localization& texts);
    void Execute() override;

private:
    // Returns true in exactly one step of the ball's flight: after 80% of the time to the first bounce. By then, the
    // player can see that the ball is going out.
    bool IsHintDue(const GameEntity& ball) const;
    void Give(const std::string& hint);

    const Marrowvale::Localization& texts;
    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<GameStateEntity>& firstMatches;
    const Ecs::Group<GameEntity>&balls, &coaches;
};

}  // namespace Gameplay
