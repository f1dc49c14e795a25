#pragma once

#include <string>
#include <vector>

#include "core/device/Preferences.h"
#include "platform/data/Fields.h"

namespace Metagame {

// This device's account in the back-end. Never log the access token, because anyone who has it can log in as this
// player.
class Player {
public:
    // Loads the account that is stored on the device. It is empty before the first login.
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
    // Returns the id with which the player logs in to the social service. It is calculated from the access token.
    // Returns an empty string if there is no access token.
    std::string NakamaAuthId() const;

    // Stores a new account on the device. Returns false if this fails.
    bool Save(const std::string& newAccessToken, const std::string& newPublicId);
    // Deletes the account from the device, but not from this object. Returns false if this fails.
    bool Clear();

    // An earlier account of the player. The game switched to another account, because the back-end no longer knew this
    // one. The back-end may know it again later, for example once a newer backup of its database has been restored.
    struct Former {
        std::string accessToken, publicId;

        FIELDS(accessToken, publicId)
    };
    std::vector<Former> FormerAccounts() const;  // the latest first
    // Clears the account, but remembers it as a former account.
    bool StartOver();
    // Switches to a former account, and remembers the current account as a former one.
    bool ReturnTo(const Former& former);

    static std::string AccessTokenKey(const std::string& environmentId) { return environmentId + "_accessToken"; }
    static std::string PublicIdKey(const std::string& environmentId) { return environmentId + "_publicId"; }

private:
    void SetFormerAccounts(const std::vector<Former>& accounts);

    Marrowvale::Preferences* preferences;
    std::string environmentId;
    std::string accessToken;
    std::string publicId;
};

}  // namespace Metagame
