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

// Stores small values under text keys, such as the player's account, in an encrypted file. Changes are written when
// Save is called. If a stored value has another type than requested, the default is returned.
class Preferences {
public:
    // If the file is damaged, its copy is used. If neither can be read with this key, throws a DataError and leaves
    // both unchanged.
    Preferences(std::filesystem::path path, std::string_view key);
    // Creates a store for the engine's application. Use Of to get the one that everyone shares.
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

    // Writes the file, so that it survives a power failure. If this fails, logs an error and returns false; the
    // previous file stays, and the next call tries again. A file that somebody else has replaced isn't overwritten.
    bool Save() const;
    // Returns true if somebody has replaced the file since it was last read or written. For example, the player may
    // have copied it from their old computer. The next start of the game will use it.
    bool IsReplaced() const;

private:
    std::optional<boost::json::object> Read(const std::filesystem::path& file) const;

    std::filesystem::path path, copy;
    std::string cipherKey;
    boost::json::object values;
    mutable std::string known;  // the file's content when it was last read or written
};

}  // namespace Marrowvale
