#pragma once

#include <string>

#include "core/security/Base64.h"
#include "core/security/Digest.h"

namespace Metagame {

// With which a player joins a match in place of his access token: what is said there can be read on the way, and this
// is of no use elsewhere. Empty without an access token.
inline std::string MatchToken(const std::string& accessToken, const std::string& matchId) {
    return accessToken.empty() ? "" : Marrowvale::EncodeBase64(Marrowvale::HmacSha256(accessToken, matchId));
}

}  // namespace Metagame
