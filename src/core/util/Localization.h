#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Marrowvale {

enum class Language : int32_t {
    English,
    Portuguese,
    ChineseSimplified,
    ChineseTraditional,
    Japanese,
    Spanish,
    Korean,
    Italian,
    Turkish,
    French,
    German,
    Russian,
    Arabic,
    Romanian,
    Thailand,
    Unknown,
};

// Translates texts into the player's language, and applies this language's rules for upper case and month names. This
// base class has no translations, so it returns the keys of the texts instead. A subclass loads the translations.
class Localization {
public:
    virtual ~Localization() = default;

    // Returns the text for a key, with the arguments inserted at {0}, {1} and so on. Returns the key itself if there is
    // no such text.
    virtual std::string GetLocalizedString(const std::string& key,
                                           const std::vector<std::string>& arguments = {}) const {
        return key;
    }
    // Returns a name for a key that the back-end has sent. If the game has no text for the key, because the back-end is
    // newer, the name is made from the key: "tournament_spring_cup_name" gives "Spring Cup".
    std::string GetName(const std::string& key, const std::vector<std::string>& arguments = {}) const;
    // Returns true if the text looks like a key. Use this to detect that GetLocalizedString had no text for a key, and
    // returned the key itself.
    static bool IsKey(std::string_view text);
    virtual Language SelectedLanguage() const { return Language::English; }
    // Returns the language's code, such as "tr". It selects the rules for upper case and month names.
    virtual std::string Culture() const { return "en"; }

    std::string ToUpperLocalized(const std::string& text) const;
    std::string AbbreviatedMonthName(unsigned month) const;  // January is 1
};

}  // namespace Marrowvale
