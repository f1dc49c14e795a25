#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/loop/Task.h"

namespace Platform {
class Engine;
}

namespace Marrowvale {

// The texts of one language by key.
using StringTable = std::unordered_map<std::string, std::string>;

// Reads a language file. Throws a DataError if it isn't a JSON object that contains only strings.
StringTable ParseStringTable(std::string_view json);

// A version number with two to four parts, such as 1.4 or 2.0.3. A version that is the beginning of another one is
// older: 1.2 comes before 1.2.0.
class TableVersion {
public:
    // A language file contains its own version under this key.
    static constexpr const char* Key = "vexmor_i18n_version";

    // Throws a DataError if the text isn't a valid version number.
    static TableVersion Parse(std::string_view text);
    friend auto operator<=>(const TableVersion&, const TableVersion&) = default;

private:
    std::vector<int> parts;
};

// Reads and writes the language files in a folder. File names are hashed and contents are scrambled, so that players
// don't read the texts by accident.
class StringTableFolder {
public:
    StringTableFolder() = default;
    explicit StringTableFolder(std::filesystem::path folder) : folder(std::move(folder)) {}

    const std::filesystem::path& Path() const { return folder; }
    std::filesystem::path PathOf(const std::string& plainName) const;
    bool Has(const std::string& languageId) const { return std::filesystem::exists(PathOf(languageId + ".json")); }

    // The functions that read a file throw a DataError if it is missing or damaged.
    std::string ReadText(const std::string& plainName) const;
    StringTable Read(const std::string& languageId) const { return ParseStringTable(ReadText(languageId + ".json")); }
    // Reads the file on a background thread.
    Platform::Task<StringTable> ReadAsync(Platform::Engine& engine, std::string languageId) const;

    void Write(const std::string& languageId, std::string_view json) const;

private:
    std::filesystem::path folder;
};

}  // namespace Marrowvale
