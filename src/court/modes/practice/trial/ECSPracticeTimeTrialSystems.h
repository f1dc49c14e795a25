#pragma once

#include "court/modes/practice/PracticeWorld.h"
#include "platform/loop/Event.h"

namespace Gameplay {

// As many points as can be made within a given time.
class ECSPracticeTimeTrialSystems final : public Feature {
public:
    explicit ECSPracticeTimeTrialSystems(const PracticeWorld& world);
};

class ECSPracticeTimeTrialEndSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeTimeTrialEndSystem(const PracticeWorld& world);
    void Execute() override;

private:
    void End(GameEntity& trial) const;

    const PracticeWorld world;
    const Ecs::Group<GameEntity>& trials;
    const Ecs::Group<GameEntity>& shots;  // that the ball machine still has to do
};

// The view must exist before this system.
class ECSPracticeTimeTrialViewSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeTimeTrialViewSystem(Contexts& contexts);
    void Execute() override;

private:
    void OnPressedExit() const;

    GameContext& game;
    const Ecs::Group<TimeoutEntity>& dueRequests;
    const Ecs::Group<GameEntity>& views;
    const Ecs::Group<GameEntity>& trials;
    const Ecs::Group<GameEntity>& scoreDisplays;
    std::vector<Platform::Subscription> exits;
};

}  // namespace Gameplay
