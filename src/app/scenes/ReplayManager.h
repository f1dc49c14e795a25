#pragma once

#include <optional>

#include "app/scenes/DevelopmentScene.h"
#include "app/scenes/OfflineScreens.h"
#include "court/match/handlers/OtherMatchHandlers.h"
#include "court/match/replays/ReplayMatch.h"

namespace Marrowvale {

// Shows a replay that this device has kept, the one that is named or else the latest, or one from a back-end.
class ReplayManager final : public App::DevelopmentScene {
public:
    using DevelopmentScene::DevelopmentScene;

    // Of a device that keeps its data there; empty when it has none.
    static std::filesystem::path Latest(const std::filesystem::path& data);

    bool HasEnded() const override { return hasEnded; }
    const Server::GameMatch& World() const override;

    void OnDestroyed() override {
        client.reset();
        handler.reset();
        replay.reset();
    }

protected:
    void Begin() override;

private:
    void Download();
    // Throws a DataError when there is none.
    Gameplay::ReplayInfo ReadReplay() const;
    void Show(Gameplay::ReplayInfo info);

    std::optional<App::OfflineScreens> screens;  // with the client that downloads
    std::unique_ptr<Metagame::ReplayClient> client;
    std::optional<Gameplay::ReplayMatch> replay;
    std::optional<Gameplay::ReplayMatchHandler> handler;
    bool hasEnded = false;
};

}  // namespace Marrowvale
