#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// During an official review, shows a close-up of the bounce mark that the ball has left on the court.
class ECSOfficialReviewVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSOfficialReviewVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void Show(const GameEntity& ball, const GameEntity& player);
    void Hide();

    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameStateEntity>& reviews;
    const Ecs::Group<GameEntity>& visibleViews;
    const Ecs::Group<GameEntity>& hiddenViews;
};

}  // namespace Gameplay
