#include "backend/social/SocialTokens.h"

#include <boost/json.hpp>

#include "backend/http/Credentials.h"
#include "backend/social/SocialRecords.h"
#include "core/security/Base64.h"
#include "core/security/Digest.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Backend {

using boost::json::object;

namespace {

constexpr std::chrono::hours Durations[] = {std::chrono::hours(2), std::chrono::hours(24)};

}  // namespace

std::string SocialTokens::Sign(Use use, std::string_view text) const {
    const char* purpose = use == Use::Requests ? "requests" : "refreshing";
    return Marrowvale::EncodeBase64Url(Marrowvale::HmacSha256(Marrowvale::HmacSha256(secret, purpose), text));
}

std::string SocialTokens::Make(Use use, const std::string& publicId, Marrowvale::DateTime now) const {
    const object claims = {{"uid", UserOf(publicId)},
                           {"usn", publicId},
                           {"exp", Marrowvale::ToEpoch(now + Durations[static_cast<size_t>(use)])}};
    const std::string text = Marrowvale::EncodeBase64Url(R"({"alg":"HS256","typ":"JWT"})") + "." +
                             Marrowvale::EncodeBase64Url(Platform::Json::Write(claims));
    return text + "." + Sign(use, text);
}

std::optional<std::string> SocialTokens::Read(Use use, std::string_view token, Marrowvale::DateTime now) const {
    const size_t end = token.rfind('.');
    if (end == token.npos || !IsSecret(token.substr(end + 1), Sign(use, token.substr(0, end)))) return std::nullopt;
    const std::string_view text = token.substr(0, end);
    const auto claims = Marrowvale::DecodeBase64Url(text.substr(text.find('.') + 1));
    // The signature shows that this back-end has created the token, so the content is valid JSON.
    const boost::json::value read = Platform::Json::Parse(claims.value());
    if (Utils::Get<int64_t>(read.as_object(), "exp") <= Marrowvale::ToEpoch(now)) return std::nullopt;
    return Utils::Get<std::string>(read.as_object(), "usn");
}

}  // namespace Backend
