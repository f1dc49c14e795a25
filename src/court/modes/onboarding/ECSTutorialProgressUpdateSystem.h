#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Keeps the panel with the goal of the lesson up to date, in practice and in the matches of the tutorial.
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
