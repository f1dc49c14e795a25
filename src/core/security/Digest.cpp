#include "core/security/Digest.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <stdexcept>

namespace Marrowvale {

namespace {

std::string Digest(std::string_view bytes, const EVP_MD* algorithm) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int length = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest, &length, algorithm, nullptr)) {
        throw std::runtime_error("a digest cannot be computed");
    }
    return {reinterpret_cast<char*>(digest), length};
}

}  // namespace

std::string Md5(std::string_view bytes) { return Digest(bytes, EVP_md5()); }
std::string Sha1(std::string_view bytes) { return Digest(bytes, EVP_sha1()); }
std::string Sha256(std::string_view bytes) { return Digest(bytes, EVP_sha256()); }

std::string HmacSha256(std::string_view key, std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int length = 0;
    if (!HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()),
              reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), digest, &length)) {
        throw std::runtime_error("a digest cannot be computed");
    }
    return {reinterpret_cast<char*>(digest), length};
}

std::string RandomBytes(size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1) {
        throw std::runtime_error("the system did not provide random bytes");
    }
    return bytes;
}

}  // namespace Marrowvale
