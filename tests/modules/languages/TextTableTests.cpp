// Checks that the texts that ship with the game include every text key in the code and assets.
#include <gmock/gmock.h>

#include <boost/json.hpp>
#include <regex>

#include "modules/languages/LocalizationManager.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"
#include "platform/data/LocalFolder.h"

using namespace Marrowvale;

namespace {

using Keys = std::map<std::string, std::string>;  // each text key, with a file that uses it

StringTable Read(const std::string& language) {
    return ParseStringTable(Platform::ReadFile(Platform::WorkingTree() / "assets/texts" / (language + ".json")));
}

template <class Use>
void ForEachFile(const char* folder, Use use) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Platform::WorkingTree() / folder)) {
        if (entry.is_regular_file()) use(entry.path(), Platform::ReadFile(entry.path()));
    }
}

bool IsKey(std::string_view text) {
    return !text.empty() && text.front() != '_' && text.find('_') != text.npos && text.back() != '_' &&
           text.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_") == text.npos;
}

// Returns whether a string in the code is a text key. A string counts as a text key if it's passed to a function that
// looks up texts, or if it has a typical ending, such as "_title".
bool IsTextKey(std::string_view key, std::string_view before) {
    constexpr const char* Endings[] = {"_label", "_title",  "_subtitle", "_description", "_message",
                                       "_name",  "_string", "_button",   "_headline"};
    return before.ends_with("Say(") || before.ends_with("GetLocalizedString(") ||
           std::ranges::any_of(Endings, [key](const char* ending) { return key.ends_with(ending); });
}

void CollectFromCode(const std::string& code, const std::string& file, Keys& keys) {
    for (size_t begin = code.find('"'); begin != code.npos; begin = code.find('"', begin)) {
        const size_t end = code.find_first_of("\"\n", begin + 1);
        if (end == code.npos) return;
        const std::string key = code.substr(begin + 1, end - begin - 1);
        if (IsKey(key) && IsTextKey(key, std::string_view(code).substr(0, begin))) keys.emplace(key, file);
        begin = end + 1;
    }
}

void CollectMatches(const char* folder, const std::regex& pattern, Keys& keys) {
    ForEachFile(folder, [&](const auto& path, const std::string& text) {
        for (std::sregex_iterator match(text.begin(), text.end(), pattern), end; match != end; ++match) {
            keys.emplace((*match)[1], path.filename());
        }
    });
}

Keys KeysOfTheGame() {
    Keys keys;
    for (const char* room : {"src/app", "src/court", "src/match", "src/metagame/caches", "src/model", "src/modules",
                             "src/scene", "src/screens", "src/ui"}) {
        ForEachFile(room,
                    [&](const auto& path, const std::string& code) { CollectFromCode(code, path.filename(), keys); });
    }
    CollectMatches("assets/views", std::regex("LocalizedText key=(\\w+)"), keys);
    CollectMatches("assets/metagame", std::regex("\"\\w*[kK]ey\": *\"(\\w+)\""), keys);
    return keys;
}

// Returns the placeholders in a text, such as "{0}". Their order doesn't matter, because it can differ between
// languages.
std::multiset<std::string> PlacesIn(const std::string& text) {
    static const std::regex place("\\{\\d+[^}]*\\}");
    return {std::sregex_token_iterator(text.begin(), text.end(), place), std::sregex_token_iterator()};
}

TEST(TextTable, TranslationsFitTheEnglishTexts) {
    const auto metadata = Platform::Json::ParseDataFile(
        Platform::ReadFile(Platform::WorkingTree() / "assets/texts/localization_metadata.json"));
    const StringTable english = Read("en-US");
    for (const auto& language : metadata.at("build_time_languages").as_array()) {
        const std::string id(language.as_string());
        for (const auto& [key, text] : Read(id)) {
            const auto original = english.find(key);
            if (original == english.end()) {
                ADD_FAILURE() << id << ": there is no text with the key " << key;
            } else {
                EXPECT_EQ(PlacesIn(text), PlacesIn(original->second)) << id << ": " << key;
            }
        }
    }
}

TEST(TextTable, HasATextForEveryKey) {
    const StringTable english = Read("en-US"), german = Read("de");
    const Keys keys = KeysOfTheGame();
    EXPECT_GT(keys.size(), 200u);
    for (const auto& [key, file] : keys) EXPECT_TRUE(english.contains(key)) << key << " in " << file;
    for (const auto& [key, text] : english) EXPECT_TRUE(german.contains(key)) << key << " has no German text";
}

}  // namespace
