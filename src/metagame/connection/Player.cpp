#include "metagame/connection/Player.h"

#include "model/account/SocialAuthId.h"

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
    return preferences->Save();
}

bool Player::Clear() {
    preferences->DeleteKey(AccessTokenKey(environmentId));
    preferences->DeleteKey(PublicIdKey(environmentId));
    return preferences->Save();
}

}  // namespace Metagame
