#pragma once

#include <functional>
#include <optional>

#include "core/tasks/Singleton.h"
#include "modules/languages/LocalizationLanguage.h"
#include "modules/languages/RemoteAssetsClient.h"
#include "modules/languages/StringTable.h"

namespace Marrowvale {

enum class LocalizationPreprocess { None, AllUpperCase, AllLowerCase, FirstUpperCase, CamelCase };

// The game's texts in the player's language. If a text is missing, the English one is used. If that is missing, too,
// the key is shown.
//
// assets/texts/localization_metadata.json lists the languages that come with the game. Each language has a file in the
// same folder.
class LocalizationManager final : public Singleton<LocalizationManager>, public Localization {
public:
    static constexpr const char* EnglishLangId = "en-US";
    static constexpr const char* DefaultLanguageKey = EnglishLangId;

    // Reads the list of languages that come with the game, and selects one. Doesn't load any texts yet.
    void Initialize(const std::string& languageId);
    bool Initialized() const { return englishStrings.has_value(); }

    // The next two functions call onComplete when the texts have been loaded. If there is nothing to load, they call it
    // immediately.
    using OnComplete = std::function<void()>;
    void StartSetPreferredLanguage(const std::string& languageId, OnComplete onComplete);
    void StartLoadLanguageStrings(OnComplete onComplete);
    Platform::Task<> SetPreferredLanguage(std::string languageId);
    Platform::Task<> LoadLanguageStrings();
    // Loads the English texts synchronously. Used by programs that need no other language.
    void LoadEnglishStrings() { englishStrings = LoadMergedLocalAndRemoteStrings(EnglishLangId); }
    // Downloads newer texts in the selected language, if there are any, and uses them immediately.
    Platform::Task<RemoteAssetsClient::Download> DownloadStrings(const RemoteAssetsClient& client);

    std::string GetLocalizedString(const std::string& key,
                                   const std::vector<std::string>& arguments = {}) const override {
        return GetLocalizedStringWithPreprocessing(key, LocalizationPreprocess::None, arguments);
    }
    std::string GetLocalizedStringWithPreprocessing(const std::string& key, LocalizationPreprocess preprocess,
                                                    const std::vector<std::string>& arguments = {}) const;
    // Changes the case of a text according to the rules of a language, such as "tr" for Turkish.
    static std::string PreprocessString(const std::string& text, LocalizationPreprocess preprocess,
                                        const std::string& culture);

    // The next two functions read and store the id of the selected language on the device.
    std::string SelectedLanguageId() const;
    void SetSelectedLanguageId(const std::string& languageId);
    // Null if the selected language doesn't come with the game.
    const std::shared_ptr<LocalizationLanguage>& SelectedLocalizationLanguage() const { return selected; }
    Language SelectedLanguage() const override { return selected ? selected->Language : Language::English; }
    std::string Culture() const override { return selected ? selected->CultureInfo.Name : "en"; }
    // The languages that come with the game, in the order in which players see them.
    const LocalizationLanguages& BuildTimeLanguages() const { return buildTimeLanguages; }
    // Returns the device's language. If the game doesn't have it, returns English, or simplified Chinese if the
    // device's language is another kind of Chinese. Returns null if the game doesn't have that language, either.
    std::shared_ptr<LocalizationLanguage> GetSystemLanguage() const;

    const StringTable& GetCurrentLanguageStrings() const;
    const std::string& GetLocalLocalizationVersion() const { return version; }
    // Returns the texts that come with the game, updated with those that have been downloaded. Empty if no file can be
    // read.
    StringTable LoadMergedLocalAndRemoteStrings(const std::string& languageId) const;

    // Fired when texts on the screen must be updated.
    Platform::Event<> StringsLoaded, LanguageChanged;
    void BroadcastStringsLoadedMessage() { StringsLoaded(); }
    void BroadcastLanguageChangedMessage() { LanguageChanged(); }

private:
    void ReadLocalizationMetadata();
    bool IsNewerThanBuild(const std::string& other) const;
    Platform::Task<StringTable> ReadLocalAndDownloadedLanguagesAsync(std::string languageId) const;
    // Returns nullopt if the table doesn't contain the key, or if an argument for the text is missing.
    std::optional<std::string> Say(const std::optional<StringTable>& table, const std::string& key,
                                   LocalizationPreprocess preprocess, const std::vector<std::string>& arguments) const;

    StringTableFolder shipped, downloaded;
    std::string version;
    LocalizationLanguages buildTimeLanguages;
    std::shared_ptr<LocalizationLanguage> selected;
    std::optional<StringTable> englishStrings, otherLanguageStrings;
};

}  // namespace Marrowvale
