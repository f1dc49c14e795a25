/*
 * Each execute step hands the positions of a match's entities to a singleton drawer, which
 * outlines them when its debug lines are next drawn.
 */
#include "court/match/debugging/PositionBoxes.h"

#include "court/match/debugging/DebugLines.h"
#include "ecs/generated/components/core.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

void MonoBehaviorDrawer::OnManagerCreated() {
    Object().Add<DebugLines>([this](DebugLines& lines) {
        for (const Platform::Vector3 position : positions) lines.WireBox(position, {1, 2, 1}, Platform::Color::Black);
        // The system adds current positions in each step, so old ones would leave boxes at places
        // that entities have left.
        positions.clear();
    });
}

VisualDebugSystem::VisualDebugSystem(GameContext& game, Platform::Engine& engine)
    : engine(engine), placed(Needs(game.GetGroup(GameMatcher::ECSPosition))) {}

void VisualDebugSystem::Execute() {
    MonoBehaviorDrawer* drawer = MonoBehaviorDrawer::Instance(engine);
    for (const GameEntity* entity : placed) {
        if (drawer) drawer->AddPosition(entity->eCSPosition().Position);
    }
}

}  // namespace Gameplay
