#pragma once

#include "court/modes/practice/PracticeWorld.h"
#include "platform/loop/Event.h"

namespace Gameplay {

// The time trial, in which the player scores as many points as possible within a fixed time.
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
    const Ecs::Group<GameEntity>& shots;  // the ball machine's remaining commands
};

// Updates the time trial's screen. Create the screen before this system, because the constructor adds a callback to the
// exit button.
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
