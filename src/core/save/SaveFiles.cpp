#include "core/save/SaveFiles.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <sys/stat.h>
#include <zlib.h>

#include <array>
#include <cstring>
#include <memory>
#include <numeric>

#include "core/logging/EngineConsole.h"
#include "platform/data/Files.h"

namespace Marrowvale::SaveFiles {

using Platform::DataError;
using std::filesystem::path;

namespace {

constexpr std::string_view BinaryTag = "MSD1";
constexpr size_t HeaderSize = 9;  // the tag, a checksum, and a flag for encryption

path WithEnding(path file, const char* ending) { return file += ending; }

uint32_t Number(std::string_view bytes) {
    uint32_t number;
    std::memcpy(&number, bytes.data(), sizeof number);
    return number;
}

uint32_t Crc(std::string_view bytes) {
    return static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

// Encrypts or decrypts with RC4. Implemented here because OpenSSL no longer supports RC4 by default.
void Cipher(std::string& bytes, size_t begin, std::string_view key) {
    std::array<uint8_t, 256> state;
    std::iota(state.begin(), state.end(), uint8_t{0});
    uint8_t j = 0;
    for (size_t i = 0; i < state.size(); ++i) {
        j = static_cast<uint8_t>(j + state[i] + static_cast<uint8_t>(key[i % key.size()]));
        std::swap(state[i], state[j]);
    }
    uint8_t x = 0, y = 0;
    for (size_t i = begin; i < bytes.size(); ++i) {
        y = static_cast<uint8_t>(y + state[++x]);
        std::swap(state[x], state[y]);
        bytes[i] = static_cast<char>(bytes[i] ^ state[static_cast<uint8_t>(state[x] + state[y])]);
    }
}

std::string TransformText(std::string_view secret, std::string_view bytes, bool encrypts) {
    static constexpr std::array<unsigned char, 8> Salt = {0x3b, 0x91, 0xd4, 0x6e, 0x07, 0xa8, 0x5c, 0xf2};
    std::array<unsigned char, 48> keyAndVector;
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 &EVP_CIPHER_CTX_free);
    std::string result(bytes.size() + 32, '\0');
    auto* out = reinterpret_cast<unsigned char*>(result.data());
    int size = 0, last = 0;
    const bool worked = PKCS5_PBKDF2_HMAC_SHA1(secret.data(), static_cast<int>(secret.size()), Salt.data(), Salt.size(),
                                               1000, keyAndVector.size(), keyAndVector.data()) &&
                        EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, keyAndVector.data(),
                                          keyAndVector.data() + 32, encrypts) &&
                        EVP_CipherUpdate(cipher.get(), out, &size, reinterpret_cast<const unsigned char*>(bytes.data()),
                                         static_cast<int>(bytes.size())) &&
                        EVP_CipherFinal_ex(cipher.get(), out + size, &last);
    if (!worked) throw DataError("The secret is wrong, or the file is damaged");
    result.resize(static_cast<size_t>(size + last));
    return result;
}

}  // namespace

std::string ToBinary(const SaveDocument& document, std::string_view key) {
    if (!key.empty() && key.size() < 4) throw DataError("The key is too short");
    std::string bytes = std::string(BinaryTag) + std::string(4, '\0') + (key.empty() ? '\0' : '\1');
    bytes += document.ToRawBytes();
    if (!key.empty()) Cipher(bytes, HeaderSize, key);
    const uint32_t checksum = Crc(std::string_view(bytes).substr(HeaderSize)) ^ (key.empty() ? 0 : Number(key));
    std::memcpy(bytes.data() + BinaryTag.size(), &checksum, sizeof checksum);
    return bytes;
}

std::optional<SaveDocument> FromBinary(std::string bytes, std::string_view key) {
    if (bytes.size() < HeaderSize || !bytes.starts_with(BinaryTag)) return {};
    const bool isEncrypted = bytes[HeaderSize - 1] == '\1';
    if (isEncrypted && key.size() < 4) return {};
    const uint32_t checksum = Number(std::string_view(bytes).substr(BinaryTag.size()));
    if (Crc(std::string_view(bytes).substr(HeaderSize)) != (checksum ^ (isEncrypted ? Number(key) : 0))) return {};
    if (isEncrypted) Cipher(bytes, HeaderSize, key);
    return SaveDocument::FromRawBytes(std::string_view(bytes).substr(HeaderSize));
}

bool Save(const path& savePath, const SaveDocument& document, std::string_view encryptionKey) {
    const path file = WithEnding(savePath, ".bin"), backup = WithEnding(file, ".bkp");
    try {
        Platform::FileReplacement replacement(file);
        replacement.Write(ToBinary(document, encryptionKey));
        replacement.Sync();
        // Replace the backup only after the new file is safely on disk, because the old backup might be the only intact
        // file until then.
        if (std::filesystem::exists(file)) {
            // Turn the current file into the backup by giving it a second name. If it were renamed instead, the file
            // would be missing for a moment.
            std::filesystem::remove(backup);
            std::error_code noLinks;
            std::filesystem::create_hard_link(file, backup, noLinks);
            if (noLinks) std::filesystem::copy_file(file, backup);
        }
        replacement.Commit();
        return true;
    } catch (const std::exception& error) {
        WriteToConsole(ConsoleLine::Error, std::string("Error writing savegame: ") + error.what());
        return false;
    }
}

std::optional<SaveDocument> Load(const path& savePath, std::string_view encryptionKey) {
    const path file = WithEnding(savePath, ".bin"), backup = WithEnding(file, ".bkp");
    try {
        if (std::filesystem::exists(file)) {
            if (auto document = FromBinary(Platform::ReadFile(file), encryptionKey)) return document;
        }
        return FromBinary(Platform::ReadFile(backup), encryptionKey);
    } catch (const std::exception& error) {
        WriteToConsole(ConsoleLine::Error, std::string("Error reading savegame: ") + error.what());
        return {};
    }
}

DateTime GetCreationDateUtc(const path& savePath, DateTime defaultDate) {
    struct statx status{};
    const path file = WithEnding(savePath, ".bin");
    if (statx(AT_FDCWD, file.c_str(), 0, STATX_BTIME, &status) != 0 || !(status.stx_mask & STATX_BTIME)) {
        return defaultDate;
    }
    return FromEpoch(status.stx_btime.tv_sec) + TimeSpan(status.stx_btime.tv_nsec / 100);
}

void WriteText(const path& file, std::string_view secret, std::string_view content) {
    Platform::WriteFile(file, TransformText(secret, content, true));
}

std::string ReadText(const path& file, std::string_view secret) {
    return TransformText(secret, Platform::ReadFile(file), false);
}

}  // namespace Marrowvale::SaveFiles
