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

// The player's language: its texts, and its rules for upper case and month names. This base class has no texts and
// returns their keys instead. A derived class loads the texts.
class Localization {
public:
    virtual ~Localization() = default;

    // Returns the text for a key, with the arguments inserted at {0}, {1} and so on. Returns the key itself if it has
    // no text.
    virtual std::string GetLocalizedString(const std::string& key,
                                           const std::vector<std::string>& arguments = {}) const {
        return key;
    }
    // Returns the name of something that the back-end refers to by a key. The key may be newer than the game's texts.
    // In this case, the name is made from the key: "tournament_spring_cup_name" gives "Spring Cup".
    std::string GetName(const std::string& key, const std::vector<std::string>& arguments = {}) const;
    // Returns true if this looks like a key instead of a text, which means that there is no text for it.
    static bool IsKey(std::string_view text);
    virtual Language SelectedLanguage() const { return Language::English; }
    // The code of the language, such as "tr", whose rules apply to upper case and month names.
    virtual std::string Culture() const { return "en"; }

    std::string ToUpperLocalized(const std::string& text) const;
    std::string AbbreviatedMonthName(unsigned month) const;  // January is 1
};

}  // namespace Marrowvale
