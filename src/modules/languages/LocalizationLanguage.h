#pragma once

#include <memory>
#include <regex>
#include <string>
#include <vector>

#include "core/util/Localization.h"
#include "modules/languages/CalendarUtilities.h"

namespace Marrowvale {

// A language in which the game can be played. Regex matches all ids of the language, such as "pt" and "pt-BR".
struct LocalizationLanguage {
    // Throws a DataError if `pattern` isn't a valid regular expression, or if `culture` isn't a known language.
    LocalizationLanguage(Marrowvale::Language language, std::string displayName, const std::string& pattern,
                         const std::string& culture);

    Marrowvale::Language Language;
    std::string DisplayName;  // the language's own name, such as "Deutsch"
    std::regex Regex;
    Marrowvale::CultureInfo CultureInfo;
    std::string Id;  // the id in this build, which is also the name of the language's file

    bool Means(const std::string& languageId) const { return std::regex_search(languageId, Regex); }
};

using LocalizationLanguages = std::vector<std::shared_ptr<LocalizationLanguage>>;

// Returns all languages that the game knows. If several match an id, use the first one.
LocalizationLanguages KnownLanguages();

// The next two functions return null if no language in the list matches.
std::shared_ptr<LocalizationLanguage> FindLocalizationLanguageById(const LocalizationLanguages& languages,
                                                                   const std::string& languageId);
std::shared_ptr<LocalizationLanguage> FindLocalizationLanguageByLanguage(const LocalizationLanguages& languages,
                                                                         Language language);

}  // namespace Marrowvale
