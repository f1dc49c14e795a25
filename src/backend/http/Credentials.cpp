#include "backend/http/Credentials.h"

#include <openssl/crypto.h>

#include "core/security/Base64.h"

namespace Backend {

std::optional<Credentials> Credentials::Read(std::string_view authorization) {
    constexpr std::string_view Basic = "Basic ";
    if (!authorization.starts_with(Basic)) return std::nullopt;
    const auto text = Marrowvale::DecodeBase64(authorization.substr(Basic.size()));
    const size_t colon = text ? text->find(':') : std::string::npos;
    if (colon == std::string::npos) return std::nullopt;
    return Credentials{text->substr(0, colon), text->substr(colon + 1)};
}

std::string_view BearerToken(std::string_view authorization) {
    constexpr std::string_view Bearer = "Bearer ";
    return authorization.starts_with(Bearer) ? authorization.substr(Bearer.size()) : std::string_view();
}

bool IsSecret(std::string_view guess, std::string_view secret) {
    return !secret.empty() && guess.size() == secret.size() &&
           CRYPTO_memcmp(guess.data(), secret.data(), secret.size()) == 0;
}

}  // namespace Backend
