#pragma once

#include "court/match/local/LocalMatchManager.h"
#include "court/match/practice/PracticeManager.h"
#include "screens/tutorial/TutorialDialogs.h"

namespace Metagame {
class GameplayTutorialClient;
}

namespace Marrowvale {

struct ScreenServices;

// Creates everything for practice and for matches that run without a match server. This object must outlive them.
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
