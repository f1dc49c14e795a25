#pragma once

#include <string_view>
#include <unordered_map>

#include "core/util/Localization.h"

namespace Marrowvale {

// The texts of the player's language. What it lacks is said in English; a key without any text is shown itself.
class LocalizationManager final : public Localization {
public:
    using Table = std::unordered_map<std::string, std::string>;

    explicit LocalizationManager(Table english = {}) : english(std::move(english)) {}
    // A JSON object of texts by their keys. Throws a DataError.
    static Table ReadTable(std::string_view json);

    void SetEnglish(Table texts) { english = std::move(texts); }
    void Select(Language newLanguage, std::string newCulture, Table texts);

    std::string GetLocalizedString(const std::string& key,
                                   const std::vector<std::string>& arguments = {}) const override;
    Language SelectedLanguage() const override { return language; }
    std::string Culture() const override { return culture; }

private:
    const std::string* Find(const std::string& key) const;

    Table english, selected;
    Language language = Language::English;
    std::string culture = "en";
};

}  // namespace Marrowvale
