#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Highlights the court's lines while an official review shows a close-up of where the ball landed.
class ECSCourtLinesVisualSystem final : public Ecs::ReactiveSystem<GameEntity> {
public:
    explicit ECSCourtLinesVisualSystem(GameContext& game);

protected:
    bool Filter(GameEntity* entity) override { return entity->hasECSOfficialReviewVisual(); }
    void Execute(const Entities& entities) override;

private:
    const Ecs::Group<GameEntity>& lines;
};

}  // namespace Gameplay
