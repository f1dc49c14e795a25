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
class LocalMatchServices {
public:
    explicit LocalMatchServices(const ScreenServices& services);
    ~LocalMatchServices();

    const std::unique_ptr<Metagame::GameplayTutorialClient> Tutorials;

private:
    TutorialDialogs dialogs;

public:
    const Gameplay::PracticeManager Worlds;
    const Gameplay::LocalMatchManager Matches;
};

}  // namespace Marrowvale
