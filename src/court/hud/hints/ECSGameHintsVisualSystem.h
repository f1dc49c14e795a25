#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Shows new players how to serve: repeatedly in their first full match, and later only after they have missed a serve.
class ECSGameHintsVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameHintsVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void ScheduleFor(const GameEntity& server, bool isLearning, int32_t totalMatches) const;
    void CountDownVisible() const;
    void TurnOnWhenServing() const;
    void TurnOffWhenNotServing() const;

    const Ecs::Group<GameEntity>&hints, &scheduledHints, &unscheduledHints, &visibleHints;
    const Ecs::Group<GameEntity>&servers, &notServers, &caches;
    const Ecs::Group<GameStateEntity>&shownRallyStarts, &onboardingMatches, &shownEnds;
};

}  // namespace Gameplay
