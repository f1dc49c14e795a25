#include "modules/languages/StringTable.h"

#include <boost/json.hpp>
#include <charconv>

#include "core/security/HashedNames.h"
#include "core/tasks/BackgroundWork.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"

namespace Marrowvale {

using Platform::DataError;

StringTable ParseStringTable(std::string_view json) {
    const boost::json::value texts = Platform::Json::ParseDataFile(json);
    if (!texts.is_object()) throw DataError("A language file must be a JSON object");
    StringTable table;
    for (const auto& [key, text] : texts.get_object()) {
        if (!text.is_string()) throw DataError("The text of " + std::string(key) + " must be a string");
        table.emplace(key, text.get_string());
    }
    return table;
}

TableVersion TableVersion::Parse(std::string_view text) {
    TableVersion version;
    const char* next = text.data();
    const char* const end = next + text.size();
    while (true) {
        int part = 0;
        const auto [rest, error] = std::from_chars(next, end, part);
        if (error != std::errc() || part < 0 || *next == '-') break;
        version.parts.push_back(part);
        if (rest == end && version.parts.size() >= 2 && version.parts.size() <= 4) return version;
        if (rest == end || *rest != '.') break;
        next = rest + 1;
    }
    throw DataError("\"" + std::string(text) + "\" is not a valid version");
}

std::filesystem::path StringTableFolder::PathOf(const std::string& plainName) const {
    return folder / MyBundleStream::GetHashedName(plainName, ".bytes");
}

std::string StringTableFolder::ReadText(const std::string& plainName) const {
    return MyBundleStream::EncryptData(Platform::ReadFile(PathOf(plainName)));
}

Platform::Task<StringTable> StringTableFolder::ReadAsync(Platform::Engine& engine, std::string languageId) const {
    auto reading = BackgroundWork::Run(engine, [self = *this, languageId] { return self.Read(languageId); });
    co_return co_await reading;
}

void StringTableFolder::Write(const std::string& languageId, std::string_view json) const {
    Platform::WriteFile(PathOf(languageId + ".json"), MyBundleStream::EncryptData(json));
}

}  // namespace Marrowvale
