#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/time/DateTime.h"

namespace Backend {

// With which players show who they are: JSON Web Tokens that this back-end has signed. Nobody keeps them.
class SocialTokens {
public:
    enum class Use { Requests, Refreshing };

    explicit SocialTokens(std::string secret) : secret(std::move(secret)) {}

    std::string Make(Use use, const std::string& publicId, Marrowvale::DateTime now) const;
    // Whose it is. Nothing for one that has expired, was meant for something else, or was never given out.
    std::optional<std::string> Read(Use use, std::string_view token, Marrowvale::DateTime now) const;

private:
    std::string Sign(Use use, std::string_view text) const;

    const std::string secret;
};

}  // namespace Backend
