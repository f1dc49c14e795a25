// The program's entry. Until there is more to play it steps an empty match world and prints its clocks.

#include <cstdio>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "ecs/generated/components/core.h"
#include "platform/loop/Engine.h"

namespace {

// Advances every clock that is not standing still.
class ClockSystem : public Ecs::IExecuteSystem {
public:
    explicit ClockSystem(GameContext& context)
        : clocks(context.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSClockable))) {}
    void Execute() override {
        for (GameEntity* entity : clocks) ++entity->eCSClock().Tick;
    }

private:
    const Ecs::Group<GameEntity>& clocks;
};

class WorldLoop : public Platform::Behaviour {
public:
    WorldLoop() {
        GameEntity* clock = contexts.game().CreateEntity();
        clock->setECSGlobalClock(true);
        clock->AddECSClock(0);
        clock->setECSClockable(true);
        systems.Add<ClockSystem>(contexts.game());
    }
    void OnFixedStep() override {
        systems.Execute();
        contexts.RecycleDestroyed();
    }
    int Tick() { return contexts.game().eCSGlobalClockEntity()->eCSClock().Tick; }

private:
    Gameplay::ECSTennisContexts contexts{1.0f, 1};
    Feature systems;
};

}  // namespace

int main() {
    constexpr int Frames = 60;
    auto clock = std::make_unique<Platform::ManualClock>();
    Platform::ManualClock& time = *clock;
    Platform::Engine engine(std::move(clock));
    engine.time.fixedDeltaTime = 0.05f;
    auto& loop = engine.scenes.Create("GameLoop").Add<WorldLoop>();
    for (int frame = 0; frame < Frames; ++frame) {
        time.Advance(1.0 / 60.0);
        engine.RunFrame();
    }
    std::printf("match tick %d after %.2f s and %d frames\n", loop.Tick(), engine.time.time, Frames);
}
