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

// The player's language: its texts, and how it writes letters and months. Whoever has loaded the texts
// derives from it; as it stands here, texts show their keys.
class Localization {
public:
    virtual ~Localization() = default;

    // The text of a key with the arguments in its places {0}, {1} and so on; the key itself where there is
    // none.
    virtual std::string GetLocalizedString(const std::string& key,
                                           const std::vector<std::string>& arguments = {}) const {
        return key;
    }
    // Of what the back-end calls by a key, which may be newer than the texts here: the words of the key say it until
    // there is one. "tournament_spring_cup_name" is the "Spring Cup".
    std::string GetName(const std::string& key, const std::vector<std::string>& arguments = {}) const;
    // Whether it can only be a key, of which there is no text.
    static bool IsKey(std::string_view text);
    virtual Language SelectedLanguage() const { return Language::English; }
    // By whose rules it writes, such as "tr".
    virtual std::string Culture() const { return "en"; }

    std::string ToUpperLocalized(const std::string& text) const;
    std::string AbbreviatedMonthName(unsigned month) const;  // from 1
};

}  // namespace Marrowvale
