#pragma once

#include <optional>

#include "app/scenes/DevelopmentScene.h"
#include "match/client/handlers/OtherMatchHandlers.h"
#include "match/client/replays/ReplayMatch.h"

namespace Marrowvale {

// Shows a replay that this device has kept: the one that is named, or else the latest.
class ReplayManager final : public App::DevelopmentScene {
public:
    using DevelopmentScene::DevelopmentScene;

    bool HasEnded() const override { return hasEnded; }
    const Server::GameMatch& World() const override;

    void OnDestroyed() override {
        handler.reset();
        replay.reset();
    }

protected:
    void Begin() override;

private:
    std::optional<Gameplay::ReplayMatch> replay;
    std::optional<Gameplay::ReplayMatchHandler> handler;
    bool hasEnded = false;
};

}  // namespace Marrowvale
