#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/rules/loop/IGameLoopController.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {
struct MatchBelongings;
}

namespace Server {

// A handle to a running match world, on a server or a client. The code that hosts the match starts and ends the world
// through it.
class GameMatch {
public:
    GameMatch() = default;
    GameMatch(Gameplay::IGameLoopController& loop, Gameplay::MatchBelongings& belongings)
        : loop(&loop), belongings(&belongings) {}

    // Null after the world has been destroyed. Don't call Contexts or Belongings then.
    Gameplay::IGameLoopController* GameLoop() const { return loop.Get(); }
    ::Contexts& Contexts() const { return loop->GetContexts(); }
    Gameplay::MatchBelongings& Belongings() const { return *belongings; }

    void Start() {
        if (loop) loop->Start();
    }
    // Stops the world at once and destroys it at the end of the frame, so a match may end itself in one of its own
    // steps.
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
