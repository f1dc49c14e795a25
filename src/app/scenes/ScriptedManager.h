#pragma once

#include <optional>

#include "app/scenes/DevelopmentScene.h"
#include "court/match/replays/SpectatedMatch.h"

namespace Marrowvale {

// A match without players, in which developers can watch the same situation repeatedly. It rewinds to the beginning
// while the C key is held.
class ScriptedManager final : public App::DevelopmentScene {
public:
    using DevelopmentScene::DevelopmentScene;

    const Server::GameMatch& World() const override;

    void OnDestroyed() override { match.reset(); }

protected:
    void Begin() override;

private:
    std::optional<Gameplay::SpectatedMatch> match;
};

}  // namespace Marrowvale
