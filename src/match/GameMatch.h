#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/rules/loop/IGameLoopController.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {
struct MatchBelongings;
}

namespace Server {

// A running match world, server or client, in the hands of whoever serves the match.
class GameMatch {
public:
    GameMatch() = default;  // none
    GameMatch(Gameplay::IGameLoopController& loop, Gameplay::MatchBelongings& belongings)
        : loop(&loop), belongings(&belongings) {}

    // Nothing once the world is destroyed, when there are no contexts and belongings either.
    Gameplay::IGameLoopController* GameLoop() const { return loop.Get(); }
    ::Contexts& Contexts() const { return loop->GetContexts(); }
    Gameplay::MatchBelongings& Belongings() const { return *belongings; }

    void Start() {
        if (loop) loop->Start();
    }
    // It takes no further step, and is gone at the end of the frame: so a match may end itself in one of its own steps.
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
