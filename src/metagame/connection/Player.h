#pragma once

#include <string>
#include <vector>

#include "core/device/Preferences.h"
#include "platform/data/Fields.h"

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

    // An account that the back-end didn't know when the player started over. It may know the account again later, for
    // example once a newer backup of its database has been restored.
    struct Former {
        std::string accessToken, publicId;

        FIELDS(accessToken, publicId)
    };
    std::vector<Former> FormerAccounts() const;  // the latest first
    // Clears the account, but keeps it as a former one.
    bool StartOver();
    // Makes a former account the present one, and the present one a former one.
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
