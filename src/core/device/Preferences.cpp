#include "core/device/Preferences.h"

#include "core/config/BuildSettings.h"
#include "core/logging/Logger.h"
#include "core/security/Digest.h"
#include "core/security/SealedBox.h"
#include "core/tasks/Singleton.h"
#include "platform/data/Files.h"
#include "platform/data/JsonRecord.h"

namespace Marrowvale {

namespace {

// Returns an empty string if the file is missing or can't be read.
std::string BytesOf(const std::filesystem::path& file) try {
    return Platform::ReadFile(file);
} catch (const Platform::DataError&) {
    return {};
}

}  // namespace

Preferences::Preferences(std::filesystem::path file, std::string_view key)
    : path(std::move(file)), copy(path.string() + ".bkp"), cipherKey(Sha256(key)) {
    if (!std::filesystem::exists(path) && !std::filesystem::exists(copy)) return;
    known = BytesOf(path);
    if (auto stored = Read(path)) {
        values = std::move(*stored);
        return;
    }
    auto copied = Read(copy);
    if (!copied)
        throw Platform::DataError(path.string() + ": the preferences are damaged, or were written with another key");
    values = std::move(*copied);
    Logger::LogWarning("The preferences were damaged, and were restored from their copy");
    Save();
}

Preferences::Preferences(Platform::Engine& engine)
    : Preferences(engine.application.dataPath / "preferences", BuildSettings::Current().preferencesKey) {}

std::optional<boost::json::object> Preferences::Read(const std::filesystem::path& file) const {
    try {
        const auto text = Unseal(Platform::ReadFile(file), cipherKey);
        return text ? std::optional(Platform::Json::Parse(*text).as_object()) : std::nullopt;
    } catch (const Platform::DataError&) {
        return std::nullopt;
    }
}

Preferences& Preferences::Of(Platform::Engine& engine) { return ServiceOf<Preferences>(engine); }

int32_t Preferences::GetInt(std::string_view key, int32_t absent) const {
    const boost::json::value* value = values.if_contains(key);
    return value && value->is_int64() ? static_cast<int32_t>(value->get_int64()) : absent;
}

float Preferences::GetFloat(std::string_view key, float absent) const {
    const boost::json::value* value = values.if_contains(key);
    return value && value->is_double() ? static_cast<float>(value->get_double()) : absent;
}

std::string Preferences::GetString(std::string_view key, std::string_view absent) const {
    const boost::json::value* value = values.if_contains(key);
    return std::string(value && value->is_string() ? std::string_view(value->get_string()) : absent);
}

void Preferences::SetFloat(std::string_view key, float value) { values[key] = Platform::Json::ShortestDouble(value); }

bool Preferences::IsReplaced() const {
    const std::string there = BytesOf(path);
    if (there.empty() || there == known) return false;
    // Return false if the file is only damaged, so that Save can overwrite it. If the file can't be read but equals its
    // backup copy, it isn't damaged: somebody has replaced both with files that were written with another key.
    return there == BytesOf(copy) || Read(path);
}

bool Preferences::Save() const {
    try {
        if (IsReplaced()) {
            Logger::LogWarning("The preferences are not saved, because somebody has replaced their file");
            return false;
        }
        const std::string bytes = Seal(Platform::Json::Write(values), cipherKey);
        Platform::FileReplacement file(path);
        file.Write(bytes);
        file.Sync();
        file.Commit();
        known = bytes;
        // Write the backup copy last, so that one of the two files is intact at any time.
        Platform::WriteFile(copy, bytes);
        return true;
    } catch (const Platform::DataError& error) {
        Logger::LogError(error, "The preferences cannot be saved");
        return false;
    }
}

}  // namespace Marrowvale
