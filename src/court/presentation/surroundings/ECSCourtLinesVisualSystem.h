#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the lines stand out while a landing is shown from close up.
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
