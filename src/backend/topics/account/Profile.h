#pragma once

#include "backend/connector/Allowance.h"
#include "backend/topics/Services.h"

namespace Backend {

// Lets players change their own profile and see those of others. Also stores their progress in the tutorials.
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
    // Notifies the player's guild, so that its members see the player's new name, avatar or flag.
    void TellGuild(const Player& player);

    const Services& services;
    Allowance guildNews;  // per player
    Platform::Subscription changes;
};

}  // namespace Backend
