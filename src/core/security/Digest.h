#pragma once

#include <string>
#include <string_view>

// Hashes and random bytes. Bytes are held in strings.
namespace Marrowvale {

std::string Md5(std::string_view bytes);
std::string Sha1(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacSha256(std::string_view key, std::string_view bytes);
// From the system's generator for secrets.
std::string RandomBytes(size_t count);

}  // namespace Marrowvale
