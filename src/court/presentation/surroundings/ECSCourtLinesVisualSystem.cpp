/*
 * Switches the court's lines when an official review appears or disappears. The filter drops all
 * other entities whose ECSVisible changes.
 */
#include "court/presentation/surroundings/ECSCourtLinesVisualSystem.h"

#include "court/presentation/surroundings/ICourtLinesVisual.h"
#include "ecs/generated/components/court_view.h"

namespace Gameplay {

ECSCourtLinesVisualSystem::ECSCourtLinesVisualSystem(GameContext& game)
    : ReactiveSystem(game.GetGroup(GameMatcher::ECSVisible), Ecs::GroupEvent::AddedOrRemoved),
      lines(game.GetGroup(GameMatcher::ECSCourtLinesVisual)) {}

void ECSCourtLinesVisualSystem::Execute(const Entities& entities) {
    for (const GameEntity* review : entities) {
        for (const GameEntity* court : lines) {
            ICourtLinesVisual& visual = *court->eCSCourtLinesVisual().Visual;
            // The event may be an addition or a removal, so the current state of the component
            // decides. If several reviews changed, the last one wins.
            if (review->isECSVisible()) {
                visual.SetOfficialReviewVisual();
            } else {
                visual.SetGameplayVisual();
            }
        }
    }
}

}  // namespace Gameplay
