#include "core/security/SafetyCopy.h"

#include <algorithm>

#include "core/security/Digest.h"
#include "platform/data/Files.h"

namespace Marrowvale {

namespace {

bool IsDamaged(std::string_view bytes, std::string_view good) {
    constexpr ptrdiff_t Page = 4096;
    if (bytes.size() != good.size() || bytes == good) return false;
    const auto first = std::ranges::mismatch(bytes, good).in1 - bytes.begin();
    const auto last = bytes.rend() - std::mismatch(bytes.rbegin(), bytes.rend(), good.rbegin()).first - 1;
    return first == last || (first >= Page && first / Page == last / Page);
}

}  // namespace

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
    return bytes.empty() || IsDamaged(bytes, *good) ? good : std::nullopt;
}

bool SafetyCopy::Restore() const {
    const auto good = Read();
    if (!good) return false;
    // Copy the damaged file instead of renaming it, because the disk might have no room for its replacement.
    if (std::filesystem::exists(original))
        Platform::WriteFile(original.string() + ".damaged", Platform::ReadFile(original));
    Platform::WriteFile(original, *good);
    return true;
}

bool SafetyCopy::CanRestore() const {
    const auto good = Read();
    if (!good) return false;
    std::error_code missing;
    const uintmax_t damaged = std::filesystem::file_size(original, missing);
    const uintmax_t needed = good->size() + (missing ? 0 : damaged);
    return std::filesystem::space(path).available > needed;
}

void SafetyCopy::Keep() const { Keep(Platform::ReadFile(original)); }

void SafetyCopy::Keep(std::string_view bytes) const {
    if (bytes != Read()) Platform::WriteFile(path, Sha256(bytes).append(bytes));
}

void SafetyCopy::Remove() const {
    std::error_code stays;
    std::filesystem::remove(path, stays);
}

}  // namespace Marrowvale
