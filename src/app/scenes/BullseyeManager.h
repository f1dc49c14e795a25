#pragma once

#include "app/scenes/DevelopmentPlayer.h"
#include "app/scenes/DevelopmentScene.h"
#include "app/scenes/LocalMatchServer.h"

namespace Gameplay {
class ECSBullseyeClientStateSystem;
}

namespace Marrowvale {

// A target game against a match server in the same process, which is reached over the network of this machine.
class BullseyeManager final : public App::DevelopmentScene {
public:
    using DevelopmentScene::DevelopmentScene;

    const Server::GameMatch& World() const override { return world; }
    // The server has told the final score.
    bool HasEnded() const override;

    void OnDestroyed() override;

protected:
    void Begin() override;

private:
    std::optional<App::DevelopmentPlayer> player;
    std::optional<App::LocalMatchServer> server;
    Gameplay::ECSBullseyeClientStateSystem* connection = nullptr;  // of the world
    Server::GameMatch world;
};

}  // namespace Marrowvale
