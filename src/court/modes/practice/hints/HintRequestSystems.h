#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Tells the player in a few words how to swipe next time.
class ECSPracticeShortLivedMessageRequestSystems final : public Feature {
public:
    explicit ECSPracticeShortLivedMessageRequestSystems(const PracticeWorld& world);
};

// A text by its key, to be shown some ticks later.
void RequestHint(const PracticeWorld& world, const char* key, int32_t ticks);

// Where strong strokes are wanted, after a weak swipe.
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

// While the ball goes out.
class ECSPracticeBallOutShortLivedMessageRequestSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeBallOutShortLivedMessageRequestSystem(const PracticeWorld& world);
    void Execute() override;

private:
    const PracticeWorld world;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& ballsGoingOut;
};

// When it lands in the court, but where there is no target.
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
