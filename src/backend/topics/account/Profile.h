#pragma once

#include "backend/connector/Allowance.h"
#include "backend/topics/Services.h"

namespace Backend {

// What a player says of himself, what others see of him, and how far he has come in the tutorials.
class Profile {
public:
    explicit Profile(const Services& services);

private:
    using Body = Routes::Body;

    Reply ChangeName(Player& player, const Body& body);
    Reply ChangeRegionFlag(Player& player, const Body& body);
    Reply ChangeAvatar(Player& player, const Body& body);
    Reply ChangeInitialCharacter(Player& player, const Body& body);
    Reply FinishTutorialStep(Player& player, const Body& body);
    Reply GetPublicProfile(const Player& player, const Body& body);
    // Whoever looks at his club's page sees him as he is now.
    void TellGuild(const Player& player);

    const Services& services;
    Allowance guildNews;  // of each player
    Platform::Subscription changes;
};

}  // namespace Backend
