#pragma once

#include <functional>
#include <optional>

#include "core/tasks/Singleton.h"
#include "modules/languages/LocalizationLanguage.h"
#include "modules/languages/RemoteAssetsClient.h"
#include "modules/languages/StringTable.h"

namespace Marrowvale {

enum class LocalizationPreprocess { None, AllUpperCase, AllLowerCase, FirstUpperCase, CamelCase };

// The texts in the player's language. Missing texts are taken from English. If English lacks the text, too, the key
// itself is shown.
//
// assets/texts/localization_metadata.json lists the languages that ship with the game. Each language has a file next to
// it.
class LocalizationManager final : public Singleton<LocalizationManager>, public Localization {
public:
    static constexpr const char* EnglishLangId = "en-US";
    static constexpr const char* DefaultLanguageKey = EnglishLangId;

    // Reads the list of shipped languages and selects one. Doesn't load any texts yet.
    void Initialize(const std::string& languageId);
    bool Initialized() const { return englishStrings.has_value(); }

    // These functions call onComplete when the texts have been loaded. If no file has to be read, they call it at once.
    using OnComplete = std::function<void()>;
    void StartSetPreferredLanguage(const std::string& languageId, OnComplete onComplete);
    void StartLoadLanguageStrings(OnComplete onComplete);
    Platform::Task<> SetPreferredLanguage(std::string languageId);
    Platform::Task<> LoadLanguageStrings();
    // Loads the English texts synchronously, for programs that need no other language.
    void LoadEnglishStrings() { englishStrings = LoadMergedLocalAndRemoteStrings(EnglishLangId); }
    // Downloads newer texts of the selected language, if there are any, and uses them at once.
    Platform::Task<RemoteAssetsClient::Download> DownloadStrings(const RemoteAssetsClient& client);

    std::string GetLocalizedString(const std::string& key,
                                   const std::vector<std::string>& arguments = {}) const override {
        return GetLocalizedStringWithPreprocessing(key, LocalizationPreprocess::None, arguments);
    }
    std::string GetLocalizedStringWithPreprocessing(const std::string& key, LocalizationPreprocess preprocess,
                                                    const std::vector<std::string>& arguments = {}) const;
    // Changes the case by the rules of a language, such as "tr" for Turkish.
    static std::string PreprocessString(const std::string& text, LocalizationPreprocess preprocess,
                                        const std::string& culture);

    // The selected language's id, which is stored on the device.
    std::string SelectedLanguageId() const;
    void SetSelectedLanguageId(const std::string& languageId);
    // Null if the build doesn't contain the selected language.
    const std::shared_ptr<LocalizationLanguage>& SelectedLocalizationLanguage() const { return selected; }
    Language SelectedLanguage() const override { return selected ? selected->Language : Language::English; }
    std::string Culture() const override { return selected ? selected->CultureInfo.Name : "en"; }
    // In the order in which they are offered to players.
    const LocalizationLanguages& BuildTimeLanguages() const { return buildTimeLanguages; }
    // Returns the language that fits the device best, or English. Null if the build doesn't even contain English.
    std::shared_ptr<LocalizationLanguage> GetSystemLanguage() const;

    const StringTable& GetCurrentLanguageStrings() const;
    const std::string& GetLocalLocalizationVersion() const { return version; }
    // Returns the shipped texts, overwritten by all texts that were ever downloaded. Empty if neither can be read.
    StringTable LoadMergedLocalAndRemoteStrings(const std::string& languageId) const;

    // Subscribe to these events to update texts that are on the screen.
    Platform::Event<> StringsLoaded, LanguageChanged;
    void BroadcastStringsLoadedMessage() { StringsLoaded(); }
    void BroadcastLanguageChangedMessage() { LanguageChanged(); }

private:
    void ReadLocalizationMetadata();
    bool IsNewerThanBuild(const std::string& other) const;
    Platform::Task<StringTable> ReadLocalAndDownloadedLanguagesAsync(std::string languageId) const;
    // Returns nothing if the table has no such key, or if the text has placeholders without an argument.
    std::optional<std::string> Say(const std::optional<StringTable>& table, const std::string& key,
                                   LocalizationPreprocess preprocess, const std::vector<std::string>& arguments) const;

    StringTableFolder shipped, downloaded;
    std::string version;
    LocalizationLanguages buildTimeLanguages;
    std::shared_ptr<LocalizationLanguage> selected;
    std::optional<StringTable> englishStrings, otherLanguageStrings;
};

}  // namespace Marrowvale
