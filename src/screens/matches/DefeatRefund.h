#pragma once

#include "metagame/caches/account/LifetimeEvents.h"

namespace Marrowvale {

class UIViewControllerFactory;

// Refunds part of the entry fee if the player has watched a video after a defeat. The device remembers the refund until
// the back-end has answered, because a lost connection restarts the game, which forgets all requests.
class DefeatRefund {
public:
    explicit DefeatRefund(UIViewControllerFactory& screens);

    void Earn(const std::string& tourId);
    // Requests the refund that the player has earned but not received yet, if any.
    void Claim();

private:
    UIViewControllerFactory& screens;
    Metagame::LifetimeEvents events;
};

}  // namespace Marrowvale
