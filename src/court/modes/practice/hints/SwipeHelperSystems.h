#pragma once

#include "court/modes/practice/PracticeWorld.h"
#include "platform/scene/SceneObject.h"

// A swipe that is drawn on the court, for those who do not get on. It waits a moment until it is shown, then plays
// once.

namespace Gameplay {

class ECSPracticeNoStreakSystems final : public Feature {
public:
    explicit ECSPracticeNoStreakSystems(const PracticeWorld& world);
};

class ECSPracticeSwipeHelperTriggerSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeSwipeHelperTriggerSystem(Contexts& contexts);
    void Execute() override;

private:
    // With the next ball, as long as there are no points.
    void TriggerOnNoScoreGroup() const;
    // With the ball after one that went out.
    void TriggerOnBallOut();
    void TriggerOnNotStrongSwipe() const;
    void TriggerSwipeHelperOnNoStrokeStreak() const;
    void TriggerSwipeHelperOnTargetMissStreak() const;
    // One more ball that is let go by, and it comes again.
    void ForceNoStrokeImminence() const;
    void StartHelper() const;

    GameContext& game;
    const int32_t delay;
    const Ecs::Group<GameStateEntity>& ended;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& noStrokeStreaks;
    const Ecs::Group<GameEntity>& targetMissStreaks;
    const Ecs::Group<TimeoutEntity>& requests;
    const Ecs::Group<GameEntity>& landings;
    const Ecs::Group<GameEntity>& aims;
    const Ecs::Group<GameEntity>& ballsGoingOut;
    const Ecs::Group<GameEntity>& idleHelpers;
    bool hasGoneOut = false;
};

class ECSPracticeSwipeHelperPresentSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeSwipeHelperPresentSystem(const PracticeWorld& world);
    void Execute() override;

private:
    void Show() const;
    void SetTransform() const;
    void Hide() const;
    // One hand at a time: first the one that swipes, then those that tap on the targets.
    void ShowTaps();

    void SetPositionAndRotation(Platform::Transform& helper) const;
    void ShowFlick(SwipeController& hand) const;
    bool ShouldChangeSwipeHelperColor() const;
    float GetAnimatorSpeedMultiplier() const;
    // Whoever has tapped is told to swipe.
    void HandleClicks() const;
    // Halfway between the bounce and the racket.
    static Platform::Vector3 GetAverageAnchorPosition(const GameEntity& ball);

    const PracticeWorld world;
    const Ecs::Group<GameStateEntity>& ended;
    const Ecs::Group<GameEntity>& comingBalls;
    const Ecs::Group<GameEntity>& startedHelpers;
    const Ecs::Group<GameEntity>& visibleHelpers;
    const Ecs::Group<GameEntity>& strongStrokeScores;
    const Ecs::Group<GameEntity>& swipers;
    const Ecs::Group<GameEntity>& cameras;
    const Ecs::Group<GameEntity>& taps;
    const Ecs::Group<GameEntity>& targets;
    bool hasShownSwipe = false;
};

}  // namespace Gameplay
