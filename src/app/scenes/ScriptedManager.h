#pragma once

#include <optional>

#include "app/scenes/DevelopmentScene.h"
#include "court/match/replays/SpectatedMatch.h"

namespace Marrowvale {

// A development scene that plays a short scripted moment of a match, without real players. Hold the C key to go back to
// the start of the script.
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
