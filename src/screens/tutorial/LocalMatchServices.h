#pragma once

#include "court/match/local/LocalMatchManager.h"
#include "court/match/practice/PracticeManager.h"
#include "screens/tutorial/TutorialDialogs.h"

namespace Metagame {
class GameplayTutorialClient;
}

namespace Marrowvale {

struct ScreenServices;

// Creates the managers that run practice and matches without a match server. This object must outlive everything that
// they create.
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
