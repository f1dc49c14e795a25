#include "metagame/connection/Player.h"

#include "core/logging/ExceptionReports.h"
#include "metagame/model/account/SocialAuthId.h"
#include "platform/data/DataError.h"

namespace Metagame {

Player::Player(Marrowvale::Preferences& preferences, std::string id)
    : preferences(&preferences),
      environmentId(std::move(id)),
      accessToken(preferences.GetString(AccessTokenKey(environmentId))),
      publicId(preferences.GetString(PublicIdKey(environmentId))) {}

std::string Player::NakamaAuthId() const { return SocialAuthId(accessToken, publicId); }

bool Player::Save(const std::string& newAccessToken, const std::string& newPublicId) {
    accessToken = newAccessToken;
    publicId = newPublicId;
    preferences->SetString(AccessTokenKey(environmentId), accessToken);
    preferences->SetString(PublicIdKey(environmentId), publicId);
    return SavePreferences();
}

bool Player::Clear() {
    preferences->DeleteKey(AccessTokenKey(environmentId));
    preferences->DeleteKey(PublicIdKey(environmentId));
    return SavePreferences();
}

bool Player::SavePreferences() {
    try {
        preferences->Save();
        return true;
    } catch (const Platform::DataError& error) {
        Marrowvale::LogException(error, "The account was not stored");
        return false;
    }
}

}  // namespace Metagame
