#pragma once

#include <optional>

#include "app/scenes/DevelopmentScene.h"
#include "app/scenes/OfflineScreens.h"
#include "court/match/handlers/OtherMatchHandlers.h"
#include "court/match/replays/ReplayMatch.h"

namespace Marrowvale {

// A development scene that shows a replay: the one that the options name, or the latest one on this device. It can also
// download a replay from a back-end.
class ReplayManager final : public App::DevelopmentScene {
public:
    using DevelopmentScene::DevelopmentScene;

    // Returns the latest replay in this data folder, or an empty path if there is none.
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
    // Reads the replay's file. Throws a DataError if the file doesn't exist or can't be read.
    Gameplay::ReplayInfo ReadReplay() const;
    void Show(Gameplay::ReplayInfo info);

    std::optional<App::OfflineScreens> screens;  // only for downloading a replay
    std::unique_ptr<Metagame::ReplayClient> client;
    std::optional<Gameplay::ReplayMatch> replay;
    std::optional<Gameplay::ReplayMatchHandler> handler;
    bool hasEnded = false;
};

}  // namespace Marrowvale
