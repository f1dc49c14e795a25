#pragma once

#include <cstdint>
#include <string>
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
    virtual Language SelectedLanguage() const { return Language::English; }
    // By whose rules it writes, such as "tr".
    virtual std::string Culture() const { return "en"; }

    std::string ToUpperLocalized(const std::string& text) const;
    std::string AbbreviatedMonthName(unsigned month) const;  // from 1
};

}  // namespace Marrowvale
