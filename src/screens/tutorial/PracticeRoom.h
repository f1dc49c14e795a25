#pragma once

#include "court/match/local/LocalMatchManager.h"
#include "court/match/practice/PracticeManager.h"
#include "screens/tutorial/TutorialDialogs.h"

namespace Metagame {
class GameplayTutorialClient;
}

namespace Marrowvale {

struct ScreenServices;

// What the player's practice works with, and his matches without a match server. It outlives all of them.
class PracticeRoom {
public:
    explicit PracticeRoom(const ScreenServices& services);
    ~PracticeRoom();

    const std::unique_ptr<Metagame::GameplayTutorialClient> Tutorials;

private:
    TutorialDialogs dialogs;

public:
    const Gameplay::PracticeManager Worlds;
    const Gameplay::LocalMatchManager Matches;
};

}  // namespace Marrowvale
