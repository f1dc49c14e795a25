#pragma once

#include <string>
#include <string_view>

// Hashes and random bytes. All functions return raw bytes in a string.
namespace Marrowvale {

std::string Md5(std::string_view bytes);
std::string Sha1(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacSha256(std::string_view key, std::string_view bytes);
// Returns cryptographically secure random bytes.
std::string RandomBytes(size_t count);

}  // namespace Marrowvale
