#pragma once

#include <memory>
#include <regex>
#include <string>
#include <vector>

#include "core/util/Localization.h"
#include "modules/languages/CalendarUtilities.h"

namespace Marrowvale {

// A language that the game can show. Ids such as "pt-BR" mean it when its pattern matches them.
struct LocalizationLanguage {
    // Throws a DataError for a pattern or a culture that is none.
    LocalizationLanguage(Marrowvale::Language language, std::string displayName, const std::string& pattern,
                         const std::string& culture);

    Marrowvale::Language Language;
    std::string DisplayName;  // in that language
    std::regex Regex;
    Marrowvale::CultureInfo CultureInfo;
    std::string Id;  // by which this build names its texts

    bool Means(const std::string& languageId) const { return std::regex_search(languageId, Regex); }
};

using LocalizationLanguages = std::vector<std::shared_ptr<LocalizationLanguage>>;

// New records of all languages that the game knows by name. The first one that matches an id is meant.
LocalizationLanguages KnownLanguages();

// None where no record of the list fits.
std::shared_ptr<LocalizationLanguage> FindLocalizationLanguageById(const LocalizationLanguages& languages,
                                                                   const std::string& languageId);
std::shared_ptr<LocalizationLanguage> FindLocalizationLanguageByLanguage(const LocalizationLanguages& languages,
                                                                         Language language);

}  // namespace Marrowvale
