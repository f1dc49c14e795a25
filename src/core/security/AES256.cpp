#include "core/security/AES256.h"

#include <openssl/evp.h>

#include <memory>

#include "core/config/BuildSettings.h"
#include "core/security/Base64.h"
#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"
#include "platform/data/DataError.h"

using Marrowvale::Md5;
using Platform::DataError;

namespace Utils::AES256 {

namespace {

constexpr std::string_view Mark = "Salted__";
constexpr size_t SaltLength = 8;
constexpr size_t BlockSize = 16;

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// Derives the key (32 bytes) and the initialization vector (16 bytes) in the same way as the OpenSSL command-line tool,
// with one round of MD5.
std::string DeriveKeyAndIv(std::string_view passphrase, std::string_view salt) {
    const std::string secret = std::string(passphrase) + std::string(salt);
    const std::string first = Md5(secret);
    const std::string second = Md5(first + secret);
    return first + second + Md5(second + secret);
}

// Encrypts or decrypts the bytes. Returns nothing if decryption fails because the passphrase is wrong or the bytes are
// damaged.
std::optional<std::string> Run(std::string_view bytes, std::string_view passphrase, std::string_view salt,
                               bool encrypt) {
    const std::string keyAndIv = DeriveKeyAndIv(passphrase, salt);
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  EVP_CIPHER_CTX_free);
    std::string result(bytes.size() + BlockSize, '\0');
    int length = 0, rest = 0;
    if (!EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, Bytes(keyAndIv), Bytes(keyAndIv) + 32, encrypt) ||
        !EVP_CipherUpdate(context.get(), Bytes(result), &length, Bytes(bytes), static_cast<int>(bytes.size())) ||
        !EVP_CipherFinal_ex(context.get(), Bytes(result) + length, &rest)) {
        return std::nullopt;
    }
    result.resize(static_cast<size_t>(length + rest));
    return result;
}

}  // namespace

std::string Encrypt(std::string_view bytes, std::string_view passphrase, bool randomSalt) {
    const std::string salt = randomSalt ? Marrowvale::RandomBytes(SaltLength)
                                        : CryptoUtil::HexToByte(Marrowvale::BuildSettings::Current().cipherSalt);
    return Marrowvale::EncodeBase64(std::string(Mark) + salt + Run(bytes, passphrase, salt, true).value());
}

std::optional<std::string> Decrypt(std::string_view encrypted, std::string_view passphrase) {
    const auto container = Marrowvale::DecodeBase64(encrypted);
    if (!container) throw DataError("the encrypted text is not Base64");
    const std::string_view bytes = *container;
    if (!bytes.starts_with(Mark)) return std::nullopt;
    if (bytes.size() < Mark.size() + SaltLength) throw DataError("the encrypted text is incomplete");
    auto plain = Run(bytes.substr(Mark.size() + SaltLength), passphrase, bytes.substr(Mark.size(), SaltLength), false);
    if (!plain) throw DataError("cannot decrypt the text: it is damaged, or the passphrase is wrong");
    return plain;
}

}  // namespace Utils::AES256
