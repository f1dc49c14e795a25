#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Backend {

// What stands in the "Authorization" of a request.
struct Credentials {
    std::string user, password;

    // Nothing for any other kind than "Basic".
    static std::optional<Credentials> Read(std::string_view authorization);
};

// The token of a "Bearer"; empty for any other kind.
std::string_view BearerToken(std::string_view authorization);

// Takes the same time however much of the guess is right.
bool IsSecret(std::string_view guess, std::string_view secret);

}  // namespace Backend
