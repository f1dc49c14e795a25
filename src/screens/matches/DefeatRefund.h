#pragma once

#include "metagame/caches/account/LifetimeEvents.h"

namespace Marrowvale {

class UIViewControllerFactory;

// Refunds part of the entry fee to players who have watched a video after a defeat. The device stores the refund until
// the back-end has responded, because a lost connection restarts the game, and the refund would then be forgotten.
class DefeatRefund {
public:
    explicit DefeatRefund(UIViewControllerFactory& screens);

    void Earn(const std::string& tourId);
    // Claims a refund that the player has earned but not received yet. Does nothing if there is none.
    void Claim();

private:
    UIViewControllerFactory& screens;
    Metagame::LifetimeEvents events;
};

}  // namespace Marrowvale
