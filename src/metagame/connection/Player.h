#pragma once

#include <string>

#include "core/device/Preferences.h"

namespace Metagame {

// The account that this device has with a back-end. Whoever holds the access token is the player: it is never
// logged.
class Player {
public:
    // The stored one, which is empty before the first login.
    Player(Marrowvale::Preferences& preferences, std::string environmentId);
    Player(Marrowvale::Preferences& preferences, std::string environmentId, std::string accessToken,
           std::string publicId)
        : preferences(&preferences),
          environmentId(std::move(environmentId)),
          accessToken(std::move(accessToken)),
          publicId(std::move(publicId)) {}

    const std::string& AccessToken() const { return accessToken; }
    const std::string& PublicId() const { return publicId; }
    bool HasServerAccount() const { return !publicId.empty(); }
    // With which the player enters the social back-end. Only who has the access token can tell it; empty
    // without one.
    std::string NakamaAuthId() const;

    // Both keep the account over runs, and are false when that failed.
    bool Save(const std::string& newAccessToken, const std::string& newPublicId);
    // The device forgets it; the account stays in use until the program ends.
    bool Clear();

    static std::string AccessTokenKey(const std::string& environmentId) { return environmentId + "_accessToken"; }
    static std::string PublicIdKey(const std::string& environmentId) { return environmentId + "_publicId"; }

private:
    Marrowvale::Preferences* preferences;
    std::string environmentId;
    std::string accessToken;
    std::string publicId;
};

}  // namespace Metagame
