#include "core/security/EncryptedFiles.h"

#include "core/logging/Logger.h"
#include "core/security/CryptoUtil.h"
#include "core/security/HashedNames.h"
#include "platform/data/Files.h"

namespace Marrowvale {

std::filesystem::path EncryptedFiles::PathOf(std::string_view name) const { return folder / MD5Util::Hash(name); }

void EncryptedFiles::Write(std::string_view name, std::string_view bytes) const {
    Platform::WriteFile(PathOf(name), Utils::CryptoUtil::Encrypt(bytes, {}, false));
}

std::optional<std::string> EncryptedFiles::Read(std::string_view name) const {
    const auto path = PathOf(name);
    if (!std::filesystem::exists(path)) return std::nullopt;
    try {
        return Utils::CryptoUtil::DecryptString(Platform::ReadFile(path));
    } catch (const Platform::DataError& error) {
        Logger::LogError(error, "The encrypted file {File} cannot be read and is ignored", name);
        return std::nullopt;
    }
}

void EncryptedFiles::Remove(std::string_view name) const {
    std::error_code none;
    std::filesystem::remove(PathOf(name), none);
}

}  // namespace Marrowvale
