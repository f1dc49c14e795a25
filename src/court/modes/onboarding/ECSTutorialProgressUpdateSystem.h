#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Updates the panel that shows the player's progress towards the goal, in practice and in tutorial matches.
class ECSTutorialProgressUpdateSystem final : public Ecs::IExecuteSystem {
public:
    ECSTutorialProgressUpdateSystem(Analytics::ITutorialAnalytics& analytics, const Marrowvale::Localization& texts,
                                    Contexts& contexts);
    void Execute() override;

private:
    void FollowPractice(const UIGameplayTutorialProgressVisualComponent& panel) const;
    void SendStepChangedAnalytics(int32_t step) const;

    Analytics::ITutorialAnalytics& analytics;
    const Marrowvale::Localization& texts;
    const Ecs::Group<GameEntity>& panels;
    const Ecs::Group<GameEntity>& practiceScores;
    const Ecs::Group<GameStateEntity>& matchScores;
    const Ecs::Group<GameStateEntity>& stats;
};

}  // namespace Gameplay
