/*
 * Builds the two managers behind practice, one for practice worlds and one for local matches, from
 * the services of the screens. Both get the same player and inventory caches. The tutorial client
 * is shared as well: the worlds take it directly, the matches reach it through a callback.
 */
#pragma once

#include "match/client/local/LocalMatchManager.h"
#include "match/client/practice/PracticeManager.h"
#include "ui/screens/ScreenServices.h"
#include "ui/screens/tutorial/TutorialScreens.h"

namespace Marrowvale {

// What the player's practice works with, and his matches without a match server. It outlives all of them.
class PracticeRoom {
public:
    // Members are built in the order of their declaration, so the client and the dialogs are ready
    // when the managers are given them.
    explicit PracticeRoom(const ScreenServices& services)
        : Tutorials(services.clients.CreateTutorialClient()),
          dialogs(services.texts),
          Worlds({.match = services.match,
                  .practice = {services.analytics, services.texts, dialogs},
                  .player = services.caches.PlayerCache,
                  .inventory = services.caches.PlayerInventoryCache,
                  .tutorials = *Tutorials,
                  .parts = services.practiceParts}),
          Matches({.match = services.match,
                   .player = services.caches.PlayerCache,
                   .inventory = services.caches.PlayerInventoryCache,
                   .texts = services.texts,
                   .finishStep = [&client = *Tutorials](const std::string& tutorial, int32_t step, auto success) {
                       client.FinishTutorialStepWithReply(tutorial, step, std::move(success));
                   }}) {}

    const std::unique_ptr<Metagame::GameplayTutorialClient> Tutorials;

private:
    // Stands between the two public parts on purpose: it must be declared before Worlds, which is
    // handed it while being built.
    TutorialScreens dialogs;

public:
    const Gameplay::PracticeManager Worlds;
    const Gameplay::LocalMatchManager Matches;
};

}  // namespace Marrowvale
