#pragma once

#include <string>

#include "core/security/Base64.h"
#include "core/security/Digest.h"

namespace Metagame {

// Returns the token with which a player joins a match. Match servers get this token instead of the access token,
// because messages to them can be intercepted, and this token is useless anywhere else. Returns an empty string if
// there is no access token.
inline std::string MatchToken(const std::string& accessToken, const std::string& matchId) {
    return accessToken.empty() ? "" : Marrowvale::EncodeBase64(Marrowvale::HmacSha256(accessToken, matchId));
}

}  // namespace Metagame
