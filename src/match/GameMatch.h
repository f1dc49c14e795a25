#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/rules/loop/IGameLoopController.h"
#include "platform/scene/SceneObject.h"

namespace Server {

// A running match world, server or client, in the hands of whoever serves the match.
class GameMatch {
public:
    explicit GameMatch(Gameplay::IGameLoopController& loop) : loop(&loop) {}

    // Nothing once the world is destroyed.
    Gameplay::IGameLoopController* GameLoop() const { return loop.Get(); }
    ::Contexts& Contexts() const { return loop->GetContexts(); }

    void Start() {
        if (loop) loop->Start();
    }
    // At the end of the frame, so that a match may end itself in one of its own steps.
    void Destroy() {
        if (loop) loop->Object().Destroy();
    }

private:
    Platform::Ref<Gameplay::IGameLoopController> loop;
};

}  // namespace Server
