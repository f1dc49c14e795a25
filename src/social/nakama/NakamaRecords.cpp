/*
 * Builds a Session from the tokens that a server sends, by decoding the middle part of each token
 * from Base64 to JSON and reading the user and the expiry times from it.
 */
#include "social/nakama/NakamaRecords.h"

#include "core/security/Base64.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Marrowvale::Nakama {

namespace {

boost::json::value ReadClaims(std::string_view token) {
    const size_t begin = token.find('.') + 1;
    // For "a.b.c", `begin` is 2 and the length is 3 - 2 = 1, which gives "b". Without a dot, npos
    // + 1 wraps around to 0, which the next line rejects.
    const auto claims = DecodeBase64Url(token.substr(begin, token.find('.', begin) - begin));
    if (begin == 0 || !claims) throw Platform::DataError("malformed session token");
    return Platform::Json::Parse(*claims);
}

DateTime ReadEnd(const boost::json::value& claims) {
    return FromEpoch(Utils::Get<int64_t>(Utils::Convert<boost::json::object>(claims), "exp"));
}

}  // namespace

Session Session::Restore(std::string authToken, std::string refreshToken) {
    const boost::json::value claims = ReadClaims(authToken);
    const auto& owner = Utils::Convert<boost::json::object>(claims);
    Session session{.UserId = Utils::Get<std::string>(owner, "uid"),
                    .Username = Utils::GetWithDefault(owner, "usn", ""),
                    .ExpireTime = ReadEnd(claims),
                    // Some servers send no refresh token. The session is then limited only by ExpireTime.
                    .RefreshExpireTime = refreshToken.empty() ? DateTime::max() : ReadEnd(ReadClaims(refreshToken))};
    // The tokens are moved last, because the code above still reads them.
    session.AuthToken = std::move(authToken);
    session.RefreshToken = std::move(refreshToken);
    return session;
}

}  // namespace Marrowvale::Nakama
