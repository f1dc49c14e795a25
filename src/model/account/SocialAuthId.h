#pragma once

#include <string>

#include "core/security/Base64.h"
#include "core/security/Digest.h"

namespace Metagame {

// Returns the ID with which a player logs in to the social service. Only someone with the player's access token can
// calculate this ID, so nobody else can log in with it. Returns an empty string if there is no access token.
inline std::string SocialAuthId(const std::string& accessToken, const std::string& publicId) {
    return accessToken.empty() ? "" : Marrowvale::EncodeBase64(Marrowvale::HmacSha256(accessToken, publicId));
}

}  // namespace Metagame
