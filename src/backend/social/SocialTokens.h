#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/time/DateTime.h"

namespace Backend {

// Creates and checks the tokens with which players log in to the social service. These are JSON Web Tokens, signed by
// this back-end. They aren't stored anywhere.
class SocialTokens {
public:
    enum class Use { Requests, Refreshing };

    explicit SocialTokens(std::string secret) : secret(std::move(secret)) {}

    std::string Make(Use use, const std::string& publicId, Marrowvale::DateTime now) const;
    // Returns the player to whom the token belongs. Returns nullopt if the token has expired, is meant for another use,
    // or wasn't created by this back-end.
    std::optional<std::string> Read(Use use, std::string_view token, Marrowvale::DateTime now) const;

private:
    std::string Sign(Use use, std::string_view text) const;

    const std::string secret;
};

}  // namespace Backend
