#pragma once

#include "match/client/practice/PracticeManager.h"
#include "ui/screens/ScreenServices.h"
#include "ui/screens/tutorial/TutorialScreens.h"

namespace Marrowvale {

// What the player's practice works with. It outlives the worlds.
class PracticeRoom {
public:
    explicit PracticeRoom(const ScreenServices& services)
        : Tutorials(services.clients.CreateTutorialClient()),
          dialogs(services.texts),
          Worlds({.match = services.match,
                  .practice = {services.analytics, services.texts, dialogs},
                  .player = services.caches.PlayerCache,
                  .inventory = services.caches.PlayerInventoryCache,
                  .tutorials = *Tutorials,
                  .parts = services.practiceParts}) {}

    const std::unique_ptr<Metagame::GameplayTutorialClient> Tutorials;

private:
    TutorialScreens dialogs;

public:
    const Gameplay::PracticeManager Worlds;
};

}  // namespace Marrowvale
