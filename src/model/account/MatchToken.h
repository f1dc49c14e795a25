#pragma once

#include <string>

#include "core/security/Base64.h"
#include "core/security/Digest.h"

namespace Metagame {

// Returns the token with which a player joins a match, or an empty string if there is no access token. Match servers
// don't get the access token itself, because messages to them can be intercepted. The match token is useless anywhere
// else.
inline std::string MatchToken(const std::string& accessToken, const std::string& matchId) {
    return accessToken.empty() ? "" : Marrowvale::EncodeBase64(Marrowvale::HmacSha256(accessToken, matchId));
}

}  // namespace Metagame
