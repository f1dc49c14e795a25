#pragma once

#include <optional>
#include <string>
#include <string_view>

// Pass-phrase encryption in the salted container of the OpenSSL command-line tool, as Base64:
//   openssl enc -d -aes-256-cbc -md md5 -a -A -pass ...
namespace Utils::AES256 {

// With a random salt, or with the fixed one of the settings: then equal texts give equal results.
std::string Encrypt(std::string_view bytes, std::string_view passphrase, bool randomSalt);

// Nothing when the text is no such container. Throws a DataError when it is not Base64, or does not decrypt: then the
// pass phrase is another one, or the text is damaged.
std::optional<std::string> Decrypt(std::string_view encrypted, std::string_view passphrase);

}  // namespace Utils::AES256
