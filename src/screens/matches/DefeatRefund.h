#pragma once

#include "metagame/caches/account/LifetimeEvents.h"

namespace Marrowvale {

class UIViewControllerFactory;

// A part of the entry fee, for a video that the player has watched after a defeat. The device remembers it until the
// back-end has answered: who loses the line meanwhile finds it again with a new start, which forgets all requests.
class DefeatRefund {
public:
    explicit DefeatRefund(UIViewControllerFactory& screens);

    void Earn(const std::string& tourId);
    // Asks for what he has earned and not got yet, if there is any.
    void Claim();

private:
    UIViewControllerFactory& screens;
    Metagame::LifetimeEvents events;
};

}  // namespace Marrowvale
