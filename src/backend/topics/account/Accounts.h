#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// Ties accounts to identities of platforms, with which players get them back on another device.
class Accounts {
public:
    explicit Accounts(const Services& services);

private:
    using Body = Routes::Body;

    Reply GetByGooglePlay(const Player& player, const Body& body) { return GetCredentials("googleplay", body); }
    Reply GetByGameCenter(const Player& player, const Body& body) { return GetCredentials("gamecenter", body); }
    Reply LinkGooglePlay(const Player& player, const Body& body) { return Link(player, "googleplay", body); }
    Reply LinkGameCenter(const Player& player, const Body& body) { return Link(player, "gamecenter", body); }

    Reply GetCredentials(const std::string& provider, const Body& body);
    Reply Link(const Player& player, const std::string& provider, const Body& body);
    // The player's access token, as it is kept with a link.
    std::optional<std::string> Decipher(const Player& player, const std::string& link) const;
    // The identity in a request; nothing when the platform does not vouch for it.
    std::string FindIdentity(const std::string& provider, const Body& body) const;

    const Services& services;
};

}  // namespace Backend
