#include "core/security/SealedBox.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

#include "core/security/Digest.h"

namespace Marrowvale {

namespace {

constexpr size_t NonceLength = 12;
constexpr size_t TagLength = 16;

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// Encrypts or decrypts a string. When encrypting, returns the authentication tag in `tag`. When decrypting, checks this
// tag.
std::string Run(std::string_view text, std::string_view key, std::string_view nonce, std::string& tag, bool encrypt) {
    if (key.size() != 32) throw std::invalid_argument("a key must have 32 bytes");
    const Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string result(text.size(), '\0');
    int length = 0;
    bool good = EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(nonce), encrypt);
    if (!encrypt) good = good && EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, TagLength, tag.data());
    good = good && EVP_CipherUpdate(context.get(), Bytes(result), &length, Bytes(text), static_cast<int>(text.size()));
    good = good && EVP_CipherFinal_ex(context.get(), Bytes(result) + length, &length);
    if (encrypt) good = good && EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, TagLength, tag.data());
    if (!good) throw std::runtime_error("encryption or decryption failed");
    return result;
}

}  // namespace

std::string Seal(std::string_view plain, std::string_view key) {
    const std::string nonce = RandomBytes(NonceLength);
    std::string tag(TagLength, '\0');
    const std::string cipher = Run(plain, key, nonce, tag, true);
    return nonce + tag + cipher;
}

std::optional<std::string> Unseal(std::string_view sealed, std::string_view key) {
    if (sealed.size() < NonceLength + TagLength) return std::nullopt;
    std::string tag(sealed.substr(NonceLength, TagLength));
    try {
        return Run(sealed.substr(NonceLength + TagLength), key, sealed.substr(0, NonceLength), tag, false);
    } catch (const std::runtime_error&) {
        return std::nullopt;
    }
}

}  // namespace Marrowvale
