#pragma once

#include <optional>
#include <string>
#include <string_view>

// Functions that encrypt data for storage on the device. Without a key, they use the passphrase from the build
// settings.
namespace Utils::CryptoUtil {

std::string Encrypt(std::string_view bytes, std::string_view key = {}, bool randomSalt = true);
// Returns nothing if the text is valid Base64 but isn't encrypted. Throws a DataError if it isn't Base64 or if it's
// damaged, and nearly always if the key is wrong.
std::optional<std::string> Decrypt(std::string_view text, std::string_view key = {});
// Like Decrypt, but also throws a DataError if the text isn't encrypted.
std::string DecryptString(std::string_view text, std::string_view key = {});

bool IsBase64(std::string_view text);
// Converts each pair of hexadecimal digits to a byte. Ignores a single digit at the end. Throws a DataError for other
// characters.
std::string HexToByte(std::string_view text);
std::string ByteToHex(std::string_view bytes);  // in uppercase

// Reverses the order of the characters. Characters that consist of several bytes stay intact.
std::string Reverse(std::string_view text);

}  // namespace Utils::CryptoUtil
