#include "modules/languages/LocalizationLanguage.h"

#include <algorithm>

#include "platform/data/DataError.h"

namespace Marrowvale {

namespace {

std::regex Compile(const std::string& pattern) {
    try {
        return std::regex(pattern, std::regex::icase);
    } catch (const std::regex_error& error) {
        throw Platform::DataError("\"" + pattern + "\" is not a valid regular expression: " + error.what());
    }
}

std::shared_ptr<LocalizationLanguage> Find(const LocalizationLanguages& languages, const auto& fits) {
    const auto found = std::ranges::find_if(languages, fits);
    return found == languages.end() ? nullptr : *found;
}

}  // namespace

LocalizationLanguage::LocalizationLanguage(Marrowvale::Language language, std::string displayName,
                                           const std::string& pattern, const std::string& culture)
    : Language(language),
      DisplayName(std::move(displayName)),
      Regex(Compile(pattern)),
      CultureInfo(Marrowvale::CultureInfo::Named(culture)) {
    if (culture == "th-TH") {
        CalendarUtilities::ChangeCalendar(CultureInfo, {"buddhist", Calendar::GregorianKind::None});
    }
}

LocalizationLanguages KnownLanguages() {
    using enum Language;
    struct Known {
        Language language;
        const char *displayName, *pattern, *culture;
    };
    constexpr Known All[] = {
        {German, "Deutsch", "^de", "de"},
        {English, "English", "^en", "en"},
        {Spanish, "Español", "^es", "es"},
        {French, "Français", "^fr", "fr"},
        {Italian, "Italiano", "^it", "it"},
        {Portuguese, "Português", "^pt", "pt"},
        {Russian, "Pусский", "^ru", "ru"},
        {Turkish, "Türkçe", "^tr", "tr"},
        {Arabic, "العربية", "^ar", "ar"},
        {Japanese, "日本語", "^ja", "ja"},
        {ChineseSimplified, "简体中文", "^zh-Hans(?!(-TW)|(-HK)|(-MO))", "zh-Hans"},
        {ChineseTraditional, "繁體中文", "^zh-(Hant|.*TW|.*HK|.*MO)", "zh-Hant"},
        {Korean, "한국어", "^ko", "ko"},
        {Romanian, "Română", "^ro", "ro"},
        {Thailand, "ไทย", "^th", "th-TH"},
    };
    LocalizationLanguages languages;
    for (const Known& known : All) {
        languages.push_back(
            std::make_shared<LocalizationLanguage>(known.language, known.displayName, known.pattern, known.culture));
    }
    return languages;
}

std::shared_ptr<LocalizationLanguage> FindLocalizationLanguageById(const LocalizationLanguages& languages,
                                                                   const std::string& languageId) {
    return Find(languages, [&](const auto& candidate) { return candidate->Means(languageId); });
}

std::shared_ptr<LocalizationLanguage> FindLocalizationLanguageByLanguage(const LocalizationLanguages& languages,
                                                                         Language language) {
    return Find(languages, [&](const auto& candidate) { return candidate->Language == language; });
}

}  // namespace Marrowvale
