#pragma once

#include "app/scenes/DevelopmentPlayer.h"
#include "app/scenes/DevelopmentScene.h"
#include "app/scenes/LocalMatchServer.h"

namespace Gameplay {
class ECSBullseyeClientStateSystem;
}

namespace Marrowvale {

// A development scene with a round of Bullseye, the target practice event. The match server runs in the same process,
// and the scene connects to it through this machine's loopback network.
class BullseyeManager final : public App::DevelopmentScene {
public:
    using DevelopmentScene::DevelopmentScene;

    const Server::GameMatch& World() const override { return world; }
    // Returns true after the match server has sent the final score.
    bool HasEnded() const override;

    void OnDestroyed() override;

protected:
    void Begin() override;

private:
    std::optional<App::DevelopmentPlayer> player;
    std::optional<App::LocalMatchServer> server;
    Gameplay::ECSBullseyeClientStateSystem* connection = nullptr;  // owned by the world of the match
    Server::GameMatch world;
};

}  // namespace Marrowvale
