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

// Stores small values, such as the player's account, in an encrypted file. Changes are written when Save is called. If
// a stored value doesn't have the requested type, the default is returned.
class Preferences {
public:
    // If the file is damaged, reads its backup copy. If neither can be read with this key, throws a DataError and
    // doesn't change the files.
    Preferences(std::filesystem::path path, std::string_view key);
    // Creates new preferences for the engine's application. To get the shared instance, call Of() instead.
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

    // Writes the preferences to their file. On failure, logs an error, returns false and keeps the previous file.
    // Doesn't overwrite a file that somebody has replaced.
    bool Save() const;
    // Returns true if the file was replaced since it was last read or written, for example because the player has
    // copied it from an old computer. The new file is used after the next start of the game.
    bool IsReplaced() const;

private:
    std::optional<boost::json::object> Read(const std::filesystem::path& file) const;

    std::filesystem::path path, copy;
    std::string cipherKey;
    boost::json::object values;
    mutable std::string known;  // the file's content when it was last read or written
};

}  // namespace Marrowvale
