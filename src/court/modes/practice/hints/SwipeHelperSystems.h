#pragma once

#include "court/modes/practice/PracticeWorld.h"
#include "platform/scene/SceneObject.h"

// Systems that show an animated hand on the court when the player has difficulties. The hand appears after a short
// delay and demonstrates one swipe.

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
    // Demonstrates a swipe for each ball until the player has scored a point.
    void TriggerOnNoScoreGroup() const;
    // After the player's ball has gone out, demonstrates a swipe for the next ball.
    void TriggerOnBallOut();
    void TriggerOnNotStrongSwipe() const;
    void TriggerSwipeHelperOnNoStrokeStreak() const;
    void TriggerSwipeHelperOnTargetMissStreak() const;
    // Makes sure that a swipe is demonstrated again if the player doesn't strike the next ball.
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
    void Show();
    void SetTransform() const;
    // Returns whether a ball is coming that still has to bounce before the player strikes it.
    bool IsBeforeBounce() const;
    void Hide() const;
    // Shows or hides the animated hands that tap on some of the targets. They appear once the first swipe has been
    // demonstrated, and are hidden during every further demonstration.
    void ShowTaps();

    void SetPositionAndRotation(Platform::Transform& helper) const;
    void ShowFlick(SwipeController& hand) const;
    bool ShouldChangeSwipeHelperColor() const;
    float GetAnimatorSpeedMultiplier() const;
    // Shows a message that asks the player to hold down and swipe, if they have tapped instead, or if they have let
    // balls pass and never struck one. On a touchpad, beginners often only move the pointer.
    void HandleClicks() const;
    // Returns the point on the ground that is halfway between the ball's bounce and the point where the racket hits it.
    static Platform::Vector3 GetAverageAnchorPosition(const GameEntity& ball);

    const PracticeWorld world;
    const Ecs::Group<GameStateEntity>& ended;
    const Ecs::Group<GameEntity>& comingBalls;
    const Ecs::Group<GameEntity>& startedHelpers;
    const Ecs::Group<GameEntity>& visibleHelpers;
    const Ecs::Group<GameEntity>& strongStrokeScores;
    const Ecs::Group<GameEntity>& swipers;
    const Ecs::Group<GameEntity>& learners;
    const Ecs::Group<GameEntity>& cameras;
    const Ecs::Group<GameEntity>& taps;
    const Ecs::Group<GameEntity>& targets;
    const Ecs::Group<GameEntity>& noStrokeStreaks;
    const Ecs::Group<InputEntity>& strokes;
    bool hasShownSwipe = false, hasStruck = false;
    // The hand waits on the player until the ball has bounced, because people also copy when it swipes.
    bool isWaitingForBounce = false;
};

}  // namespace Gameplay
