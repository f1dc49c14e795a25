#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Shows short hints about how to swipe better next time.
class ECSPracticeShortLivedMessageRequestSystems final : public Feature {
public:
    explicit ECSPracticeShortLivedMessageRequestSystems(const PracticeWorld& world);
};

// Shows the text with this translation key after the given number of ticks.
void RequestHint(const PracticeWorld& world, const char* key, int32_t ticks);

// After a weak swipe in the exercise for strong strokes, asks the player to swipe faster.
class ECSPracticeSwipeFasterShortLivedMessageRequestSystem final : public Ecs::ReactiveSystem<GameEntity> {
public:
    explicit ECSPracticeSwipeFasterShortLivedMessageRequestSystem(const PracticeWorld& world);

private:
    bool Filter(GameEntity*) override { return true; }
    void Execute(const Entities& strokes) override;

    const PracticeWorld world;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& strokes;
    const Ecs::Group<GameEntity>& swipers;
};

// Shows a hint when the ball is about to land outside of the court.
class ECSPracticeBallOutShortLivedMessageRequestSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeBallOutShortLivedMessageRequestSystem(const PracticeWorld& world);
    void Execute() override;

private:
    const PracticeWorld world;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& ballsGoingOut;
};

// Shows a hint when the ball lands in the court, but not on a target.
class ECSPracticeBallGroundTargetMissShortLivedMessageRequestSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeBallGroundTargetMissShortLivedMessageRequestSystem(const PracticeWorld& world);
    void Execute() override;

private:
    const IGroundTarget* GetScoreTypeGroundTarget() const;

    const PracticeWorld world;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& hits;
    const Ecs::Group<GameEntity>& targets;
};

}  // namespace Gameplay
