#pragma once

#include <optional>
#include <string>
#include <string_view>

// Encrypts with a passphrase. The result is Base64 in the salted format of the OpenSSL command-line tool, which can
// decrypt it with:
//   openssl enc -d -aes-256-cbc -md md5 -a -A -pass ...
namespace Utils::AES256 {

// Encrypts bytes with a random salt, or with the fixed one from the build settings. With the fixed salt, equal texts
// give equal results.
std::string Encrypt(std::string_view bytes, std::string_view passphrase, bool randomSalt);

// Returns nothing if the text is valid Base64 but isn't in the format that Encrypt writes. Throws a DataError if the
// text isn't Base64 or if it's damaged, and nearly always if the passphrase is wrong.
std::optional<std::string> Decrypt(std::string_view encrypted, std::string_view passphrase);

}  // namespace Utils::AES256
