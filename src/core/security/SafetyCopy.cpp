#include "core/security/SafetyCopy.h"

#include <functional>
#include <numeric>

#include "core/security/Digest.h"
#include "platform/data/Files.h"

namespace Marrowvale {

std::optional<std::string> SafetyCopy::Read() const {
    constexpr size_t DigestSize = 32;
    if (!std::filesystem::exists(path)) return std::nullopt;
    std::string bytes = Platform::ReadFile(path);
    if (bytes.size() < DigestSize) return std::nullopt;
    const std::string digest = bytes.substr(0, DigestSize);
    bytes.erase(0, DigestSize);
    return Sha256(bytes) == digest ? std::optional(std::move(bytes)) : std::nullopt;
}

std::optional<std::string> SafetyCopy::FindDamaged() const {
    auto good = Read();
    if (!good) return std::nullopt;
    const std::string bytes = std::filesystem::exists(original) ? Platform::ReadFile(original) : "";
    const bool isOneByteOff =
        bytes.size() == good->size() &&
        std::inner_product(bytes.begin(), bytes.end(), good->begin(), 0, std::plus(), std::not_equal_to()) == 1;
    return bytes.empty() || isOneByteOff ? good : std::nullopt;
}

void SafetyCopy::Keep() const {
    const std::string bytes = Platform::ReadFile(original);
    if (bytes != Read()) Platform::WriteFile(path, Sha256(bytes) + bytes);
}

}  // namespace Marrowvale
