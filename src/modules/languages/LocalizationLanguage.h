#pragma once

#include <memory>
#include <regex>
#include <string>
#include <vector>

#include "core/util/Localization.h"
#include "modules/languages/CalendarUtilities.h"

namespace Marrowvale {

// A language in which the game can be shown. The pattern matches all ids of the language, such as "pt-BR".
struct LocalizationLanguage {
    // Throws a DataError if the pattern isn't a valid regular expression, or the culture isn't a known language.
    LocalizationLanguage(Marrowvale::Language language, std::string displayName, const std::string& pattern,
                         const std::string& culture);

    Marrowvale::Language Language;
    std::string DisplayName;  // in the language itself
    std::regex Regex;
    Marrowvale::CultureInfo CultureInfo;
    std::string Id;  // names the language's file in this build

    bool Means(const std::string& languageId) const { return std::regex_search(languageId, Regex); }
};

using LocalizationLanguages = std::vector<std::shared_ptr<LocalizationLanguage>>;

// Returns new records of all languages that the game knows. If several match an id, the first one counts.
LocalizationLanguages KnownLanguages();

// Both functions return null if no language in the list matches.
std::shared_ptr<LocalizationLanguage> FindLocalizationLanguageById(const LocalizationLanguages& languages,
                                                                   const std::string& languageId);
std::shared_ptr<LocalizationLanguage> FindLocalizationLanguageByLanguage(const LocalizationLanguages& languages,
                                                                         Language language);

}  // namespace Marrowvale
