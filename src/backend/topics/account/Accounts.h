#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// Links accounts to their players' identities on other platforms. Players can then get their accounts back on another
// device.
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
    // Decrypts the access token that is stored with a link. Returns nullopt unless it is a valid token of this player.
    std::optional<std::string> Decipher(const Player& player, const std::string& link) const;
    // Returns the user id from the request, or an empty string if the platform doesn't confirm the user's identity.
    std::string FindIdentity(const std::string& provider, const Body& body) const;

    const Services& services;
};

}  // namespace Backend
