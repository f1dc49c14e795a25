#pragma once

#include <string>

#include "core/device/Preferences.h"

namespace Metagame {

// The account that this device has on a back-end. Anyone with the access token can log in as the player, so it must
// never be logged.
class Player {
public:
    // Loads the stored account, which is empty before the first login.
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
    // The player's login id for the social back-end. It can only be computed with the access token, and is empty
    // without one.
    std::string NakamaAuthId() const;

    // Stores the account on the device. Returns false if that fails.
    bool Save(const std::string& newAccessToken, const std::string& newPublicId);
    // Deletes the account from the device, but not from this object. Returns false if that fails.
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
