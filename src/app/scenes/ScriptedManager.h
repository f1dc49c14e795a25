#pragma once

#include <optional>

#include "app/scenes/DevelopmentScene.h"
#include "court/match/replays/SpectatedMatch.h"

namespace Marrowvale {

// A development scene that shows the same moment of a match again and again. Nobody plays in this match. While the C
// key is held, the match goes back to its beginning.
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
