#pragma once

#include <optional>
#include <string>
#include <string_view>

// Encrypts what the device keeps. Without a key the pass phrase of the settings serves.
namespace Utils::CryptoUtil {

std::string Encrypt(std::string_view bytes, std::string_view key = {}, bool randomSalt = true);
std::optional<std::string> Decrypt(std::string_view text, std::string_view key = {});
// Throws a DataError also where Decrypt gives nothing.
std::string DecryptString(std::string_view text, std::string_view key = {});

bool IsBase64(std::string_view text);
// Two digits a byte; a last single one is ignored. Throws a DataError for what is no digit.
std::string HexToByte(std::string_view text);
std::string ByteToHex(std::string_view bytes);  // upper case

// A text from its last character to its first.
std::string Reverse(std::string_view text);

}  // namespace Utils::CryptoUtil
