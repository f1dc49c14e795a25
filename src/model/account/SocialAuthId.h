#pragma once

#include <string>

#include "core/security/Base64.h"
#include "core/security/Digest.h"

namespace Metagame {

// With which a player enters the social service. Only who has his access token can tell it; empty without one.
inline std::string SocialAuthId(const std::string& accessToken, const std::string& publicId) {
    return accessToken.empty() ? "" : Marrowvale::EncodeBase64(Marrowvale::HmacSha256(accessToken, publicId));
}

}  // namespace Metagame
