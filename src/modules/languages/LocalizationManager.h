#pragma once

#include <functional>
#include <optional>

#include "core/tasks/Singleton.h"
#include "modules/languages/LocalizationLanguage.h"
#include "modules/languages/RemoteAssetsClient.h"
#include "modules/languages/StringTable.h"

namespace Marrowvale {

enum class LocalizationPreprocess { None, AllUpperCase, AllLowerCase, FirstUpperCase, CamelCase };

// The texts of the player's language. What it lacks is said in English; a key without any text is shown itself.
//
// The languages that ship with the game stand in assets/texts/localization_metadata.json, and a file beside it for
// each.
class LocalizationManager final : public Singleton<LocalizationManager>, public Localization {
public:
    static constexpr const char* EnglishLangId = "en-US";
    static constexpr const char* DefaultLanguageKey = EnglishLangId;

    // Finds out which languages there are. There are no texts before they are loaded.
    void Initialize(const std::string& languageId);
    bool Initialized() const { return englishStrings.has_value(); }

    // These call back once the texts are there; at once if nothing has to be read.
    using OnComplete = std::function<void()>;
    void StartSetPreferredLanguage(const std::string& languageId, OnComplete onComplete);
    void StartLoadLanguageStrings(OnComplete onComplete);
    Platform::Task<> SetPreferredLanguage(std::string languageId);
    Platform::Task<> LoadLanguageStrings();
    // At once, for programs that speak nothing else.
    void LoadEnglishStrings() { englishStrings = LoadMergedLocalAndRemoteStrings(EnglishLangId); }
    // Asks for newer texts of the selected language, and uses them at once.
    Platform::Task<RemoteAssetsClient::Download> DownloadStrings(const RemoteAssetsClient& client);

    std::string GetLocalizedString(const std::string& key,
                                   const std::vector<std::string>& arguments = {}) const override {
        return GetLocalizedStringWithPreprocessing(key, LocalizationPreprocess::None, arguments);
    }
    std::string GetLocalizedStringWithPreprocessing(const std::string& key, LocalizationPreprocess preprocess,
                                                    const std::vector<std::string>& arguments = {}) const;
    // By the rules of a language such as "tr".
    static std::string PreprocessString(const std::string& text, LocalizationPreprocess preprocess,
                                        const std::string& culture);

    // The id that the device keeps, over runs too.
    std::string SelectedLanguageId() const;
    void SetSelectedLanguageId(const std::string& languageId);
    // None when the build does not ship it.
    const std::shared_ptr<LocalizationLanguage>& SelectedLocalizationLanguage() const { return selected; }
    Language SelectedLanguage() const override { return selected ? selected->Language : Language::English; }
    std::string Culture() const override { return selected ? selected->CultureInfo.Name : "en"; }
    // In the order in which players choose among them.
    const LocalizationLanguages& BuildTimeLanguages() const { return buildTimeLanguages; }
    // The one that suits the device. None when not even English ships.
    std::shared_ptr<LocalizationLanguage> GetSystemLanguage() const;

    const StringTable& GetCurrentLanguageStrings() const;
    const std::string& GetLocalLocalizationVersion() const { return version; }
    // The texts that ship, with all that was ever downloaded over them. Empty where neither can be read.
    StringTable LoadMergedLocalAndRemoteStrings(const std::string& languageId) const;

    // Whatever shows a text by its key hears of these.
    Platform::Event<> StringsLoaded, LanguageChanged;
    void BroadcastStringsLoadedMessage() { StringsLoaded(); }
    void BroadcastLanguageChangedMessage() { LanguageChanged(); }

private:
    void ReadLocalizationMetadata();
    bool IsNewerThanBuild(const std::string& other) const;
    Platform::Task<StringTable> ReadLocalAndDownloadedLanguagesAsync(std::string languageId) const;
    // Nothing for a key that the table lacks, and for a text that the arguments do not fit.
    std::optional<std::string> Say(const std::optional<StringTable>& table, const std::string& key,
                                   LocalizationPreprocess preprocess, const std::vector<std::string>& arguments) const;

    StringTableFolder shipped, downloaded;
    std::string version;
    LocalizationLanguages buildTimeLanguages;
    std::shared_ptr<LocalizationLanguage> selected;
    std::optional<StringTable> englishStrings, otherLanguageStrings;
};

}  // namespace Marrowvale
