#include "core/security/CryptoUtil.h"

#include "core/config/BuildSettings.h"
#include "core/security/AES256.h"
#include "core/security/Base64.h"
#include "platform/data/DataError.h"
#include "platform/data/ParseNumber.h"

using Platform::DataError;

namespace Utils::CryptoUtil {

namespace {

std::string_view KeyOrDefault(std::string_view key) {
    return key.empty() ? std::string_view(Marrowvale::BuildSettings::Current().passPhrase) : key;
}

}  // namespace

std::string Encrypt(std::string_view bytes, std::string_view key, bool randomSalt) {
    return AES256::Encrypt(bytes, KeyOrDefault(key), randomSalt);
}

std::optional<std::string> Decrypt(std::string_view text, std::string_view key) {
    return AES256::Decrypt(text, KeyOrDefault(key));
}

std::string DecryptString(std::string_view text, std::string_view key) {
    auto plain = Decrypt(text, key);
    if (!plain) throw DataError("the text is not encrypted");
    return *std::move(plain);
}

bool IsBase64(std::string_view text) { return !text.empty() && Marrowvale::DecodeBase64(text).has_value(); }

std::string HexToByte(std::string_view text) {
    std::string bytes;
    for (size_t i = 0; i + 1 < text.size(); i += 2) {
        const auto byte = Platform::ParseNumber<uint8_t>(text.substr(i, 2), 16);
        if (!byte) throw DataError("the text is not hexadecimal");
        bytes += static_cast<char>(*byte);
    }
    return bytes;
}

std::string Reverse(std::string_view text) {
    std::string reversed;
    for (size_t end = text.size(); end > 0;) {
        size_t begin = end - 1;
        while (begin > 0 && (text[begin] & 0xC0) == 0x80) --begin;  // go back to the first byte of this UTF-8 character
        reversed += text.substr(begin, end - begin);
        end = begin;
    }
    return reversed;
}

std::string ByteToHex(std::string_view bytes) {
    constexpr char Digits[] = "0123456789ABCDEF";
    std::string text;
    for (const char c : bytes) {
        const auto byte = static_cast<uint8_t>(c);
        text += {Digits[byte >> 4], Digits[byte & 15]};
    }
    return text;
}

}  // namespace Utils::CryptoUtil
