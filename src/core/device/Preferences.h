#pragma once

#include <boost/json/object.hpp>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Platform {
class Engine;
}

namespace Marrowvale {

// The device's store of small facts under text keys, the player's account among them, in one encrypted file. What is
// set reaches the file with the next Save. A value of another kind than asked for counts as absent.
class Preferences {
public:
    // A copy beside the file takes its place when it is damaged. When neither can be read with this key, that is a
    // DataError, and they stay as they are.
    Preferences(std::filesystem::path path, std::string_view key);
    // The store of the application that runs on an engine; Of gives the one that all share.
    explicit Preferences(Platform::Engine& engine);
    static Preferences& Of(Platform::Engine& engine);

    int32_t GetInt(std::string_view key, int32_t absent = 0) const;
    float GetFloat(std::string_view key, float absent = 0.0f) const;
    std::string GetString(std::string_view key, std::string_view absent = {}) const;
    bool HasKey(std::string_view key) const { return values.contains(key); }

    void SetInt(std::string_view key, int32_t value) { values[key] = value; }
    void SetFloat(std::string_view key, float value);
    void SetString(std::string_view key, std::string_view value) { values[key] = value; }
    void DeleteKey(std::string_view key) { values.erase(key); }

    // It outlives a power cut. False, after a line in the log, when the file cannot be written; the previous one stays
    // then, and the next Save tries again. What has replaced the file stays, too.
    bool Save() const;
    // The player has put another device's file there, such as that of his former computer: the next start goes by it.
    bool IsReplaced() const;

private:
    std::optional<boost::json::object> Read(const std::filesystem::path& file) const;

    std::filesystem::path path, copy;
    std::string cipherKey;
    boost::json::object values;
    mutable std::string known;  // the file, as this has read or written it
};

}  // namespace Marrowvale
