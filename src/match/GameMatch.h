#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/rules/loop/IGameLoopController.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {
struct MatchBelongings;
}

namespace Server {

// A handle to a match world. The code that hosts the match, on a server or a client, uses this handle to start and end
// the world.
class GameMatch {
public:
    GameMatch() = default;
    GameMatch(Gameplay::IGameLoopController& loop, Gameplay::MatchBelongings& belongings)
        : loop(&loop), belongings(&belongings) {}

    // Returns null after the world has been destroyed. From then on, Contexts and Belongings must not be called.
    Gameplay::IGameLoopController* GameLoop() const { return loop.Get(); }
    ::Contexts& Contexts() const { return loop->GetContexts(); }
    Gameplay::MatchBelongings& Belongings() const { return *belongings; }

    void Start() {
        if (loop) loop->Start();
    }
    // Stops the world at once, but destroys it only at the end of the frame. The match can therefore call this in one
    // of its own steps.
    void Destroy() {
        if (!loop) return;
        loop->Stop();
        loop->Object().Destroy();
    }

private:
    Platform::Ref<Gameplay::IGameLoopController> loop;
    Gameplay::MatchBelongings* belongings = nullptr;
};

}  // namespace Server
