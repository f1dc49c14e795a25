#pragma once

#include <optional>

#include "app/scenes/DevelopmentScene.h"
#include "court/match/replays/SpectatedMatch.h"

namespace Marrowvale {

// A match in which nobody plays, so that a developer sees the same situation again and again: it goes back to its
// beginning as long as the C key is held.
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
