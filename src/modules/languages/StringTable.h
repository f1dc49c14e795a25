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

// The texts of a language by their keys.
using StringTable = std::unordered_map<std::string, std::string>;

// Throws a DataError for what is no JSON object of texts.
StringTable ParseStringTable(std::string_view json);

// Two to four numbers, as in 1.4 or 2.0.3. A part that is missing counts less than any: 1.2 is before 1.2.0.
class TableVersion {
public:
    // Under this key a table tells its own version.
    static constexpr const char* Key = "vexmor_i18n_version";

    // Throws a DataError for another text.
    static TableVersion Parse(std::string_view text);
    friend auto operator<=>(const TableVersion&, const TableVersion&) = default;

private:
    std::vector<int> parts;
};

// The language files in a folder. Neither names nor contents can be read by chance.
class StringTableFolder {
public:
    StringTableFolder() = default;
    explicit StringTableFolder(std::filesystem::path folder) : folder(std::move(folder)) {}

    const std::filesystem::path& Path() const { return folder; }
    std::filesystem::path PathOf(const std::string& plainName) const;
    bool Has(const std::string& languageId) const { return std::filesystem::exists(PathOf(languageId + ".json")); }

    // These throw a DataError when there is none, or one that cannot be read.
    std::string ReadText(const std::string& plainName) const;
    StringTable Read(const std::string& languageId) const { return ParseStringTable(ReadText(languageId + ".json")); }
    // Beside the main thread.
    Platform::Task<StringTable> ReadAsync(Platform::Engine& engine, std::string languageId) const;

    void Write(const std::string& languageId, std::string_view json) const;

private:
    std::filesystem::path folder;
};

}  // namespace Marrowvale
