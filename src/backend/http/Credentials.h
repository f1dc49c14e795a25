#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Backend {

// The user name and password in the "Authorization" header of a request.
struct Credentials {
    std::string user, password;

    // Returns nullopt unless the header uses the "Basic" scheme.
    static std::optional<Credentials> Read(std::string_view authorization);
};

// Returns the token if the header uses the "Bearer" scheme, otherwise an empty string.
std::string_view BearerToken(std::string_view authorization);

// Returns true if the guess is the secret, such as a password or a signature. The comparison takes constant time, so
// that the response time doesn't reveal how much of a guess is right. Returns false if the secret is empty.
bool IsSecret(std::string_view guess, std::string_view secret);

}  // namespace Backend
