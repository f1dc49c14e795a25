#include "modules/languages/LocalizationManager.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

#include "core/device/Preferences.h"
#include "core/device/Region.h"
#include "core/logging/Logger.h"
#include "core/util/NumberSigns.h"
#include "core/util/SimpleJson.h"
#include "core/util/TextUtil.h"
#include "modules/languages/CompositeFormat.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"

namespace Marrowvale {

using Platform::DataError;

namespace {

constexpr const char* SelectedLanguageKey = "Localization.SelectedLanguage";
constexpr const char* MetadataFile = "localization_metadata.json";
constexpr const char* ShippedFolder = "Localization";
constexpr const char* DownloadedFolder = "RemoteLocalization";
constexpr const char* ChineseLanguageLocale = "zh";

void ReportError(const std::string& message) { Logger::LogError("[Marrowvale.LocalizationManager] {msg}", message); }

void Merge(StringTable& table, const StringTable& newer) {
    for (const auto& [key, text] : newer) table[key] = text;
}

// Describes a language that isn't in KnownLanguages().
std::shared_ptr<LocalizationLanguage> UnknownLanguage(const std::string& id) {
    return std::make_shared<LocalizationLanguage>(Language::Unknown, id, "^" + id, id.substr(0, id.find('-')));
}

}  // namespace

void LocalizationManager::Initialize(const std::string& languageId) {
    const Platform::Application& application = GetEngine().application;
    shipped = StringTableFolder(application.shippedPath / ShippedFolder);
    downloaded = StringTableFolder(application.dataPath / DownloadedFolder);
    ReadLocalizationMetadata();
    SetSelectedLanguageId(languageId);
    englishStrings.emplace();
}

void LocalizationManager::ReadLocalizationMetadata() {
    buildTimeLanguages.clear();
    const LocalizationLanguages known = KnownLanguages();
    try {
        const boost::json::value document = Platform::Json::ParseDataFile(shipped.ReadText(MetadataFile));
        const auto& metadata = Utils::Convert<boost::json::object>(document);
        const auto languages = Utils::Get<std::vector<std::string>>(metadata, "build_time_languages");
        Utils::Get<boost::json::value>(metadata, "using_keep_file");
        version = Utils::Get<std::string>(metadata, TableVersion::Key);
        for (const std::string& id : languages) {
            auto language = FindLocalizationLanguageById(known, id);
            if (!language) language = UnknownLanguage(id);
            language->Id = id;
            buildTimeLanguages.push_back(std::move(language));
        }
    } catch (const DataError&) {
        version = "0.0";
    }
}

Platform::Task<StringTable> LocalizationManager::ReadLocalAndDownloadedLanguagesAsync(std::string languageId) const {
    StringTable table;
    if (shipped.Has(languageId)) {
        try {
            table = co_await shipped.ReadAsync(GetEngine(), languageId);
        } catch (const DataError& error) {
            ReportError("Failed to load local localization at " + shipped.PathOf(languageId).string() + ": " +
                        error.what());
        }
    }
    if (!downloaded.Has(languageId)) co_return table;
    try {
        const StringTable newer = co_await downloaded.ReadAsync(GetEngine(), languageId);
        const auto newerVersion = newer.find(TableVersion::Key);
        if (newerVersion == newer.end()) {
            ReportError("Downloaded strings do not contain vexmor_i18n_version, ignoring");
        } else if (IsNewerThanBuild(newerVersion->second)) {
            Merge(table, newer);
        }
    } catch (const DataError& error) {
        ReportError(std::string("Failed to load downloaded language: ") + error.what());
    }
    co_return table;
}

bool LocalizationManager::IsNewerThanBuild(const std::string& other) const {
    return TableVersion::Parse(version) < TableVersion::Parse(other);
}

Platform::Task<> LocalizationManager::SetPreferredLanguage(std::string languageId) {
    if (!Initialized()) {
        ReportError("Cannot set language before initializing the lib.");
        co_return;
    }
    if (languageId == SelectedLanguageId()) co_return;
    SetSelectedLanguageId(languageId);
    otherLanguageStrings.reset();
    if (languageId != EnglishLangId) otherLanguageStrings = co_await ReadLocalAndDownloadedLanguagesAsync(languageId);
}

Platform::Task<> LocalizationManager::LoadLanguageStrings() {
    englishStrings = co_await ReadLocalAndDownloadedLanguagesAsync(EnglishLangId);
    const std::string languageId = SelectedLanguageId();
    if (languageId != EnglishLangId) otherLanguageStrings = co_await ReadLocalAndDownloadedLanguagesAsync(languageId);
}

namespace {

Platform::Task<> Then(Platform::Task<> work, LocalizationManager::OnComplete onComplete) {
    co_await work;
    if (onComplete) onComplete();
}

}  // namespace

void LocalizationManager::StartSetPreferredLanguage(const std::string& languageId, OnComplete onComplete) {
    StartRoutine(Then(SetPreferredLanguage(languageId), std::move(onComplete)));
}

void LocalizationManager::StartLoadLanguageStrings(OnComplete onComplete) {
    StartRoutine(Then(LoadLanguageStrings(), std::move(onComplete)));
}

Platform::Task<RemoteAssetsClient::Download> LocalizationManager::DownloadStrings(const RemoteAssetsClient& client) {
    const auto isWanted = [this](const LocalizationInfo& offered) {
        const auto offeredVersion = offered.metadata.find(TableVersion::Key);
        if (offeredVersion == offered.metadata.end()) {
            ReportError(
                "File metadata does not contain the vexmor_i18n_version key, it means it was updated without the i18n "
                "command line tool, ignoring download");
            return false;
        }
        try {
            return version.empty() || IsNewerThanBuild(offeredVersion->second);
        } catch (const DataError& error) {
            ReportError("Failed to create version objects from strings " + version + ", " + offeredVersion->second +
                        ", ignoring remote download: " + error.what());
            return false;
        }
    };
    auto downloading = client.DownloadLocalizationFile(SelectedLanguageId(), downloaded.Path(), isWanted);
    const RemoteAssetsClient::Download download = co_await downloading;
    if (!download.info) co_return download;
    // The service sends plain JSON. Scramble it before storing it, like the files that come with the game.
    const std::string language = download.info->language;
    downloaded.Write(language, Platform::ReadFile(download.info->path));
    std::error_code none;
    std::filesystem::remove(download.info->path, none);
    if (download.status != RemoteAssetsClient::LocalizationStatus::SameLanguageDownloaded) co_return download;

    StringTable newer;
    try {
        newer = co_await downloaded.ReadAsync(GetEngine(), language);
    } catch (const DataError& error) {
        ReportError(std::string("Failed to load downloaded language: ") + error.what());
    }
    if (language != SelectedLanguageId()) co_return download;
    auto& table = language == EnglishLangId ? englishStrings : otherLanguageStrings;
    if (!table) table.emplace();
    Merge(*table, newer);
    co_return download;
}

StringTable LocalizationManager::LoadMergedLocalAndRemoteStrings(const std::string& languageId) const {
    StringTable merged;
    if (!Initialized() && languageId != EnglishLangId) {
        ReportError("Cannot load language strings, instance was not initialized");
        return merged;
    }
    for (const StringTableFolder* folder : {&shipped, &downloaded}) {
        if (!folder->Has(languageId)) continue;
        try {
            Merge(merged, folder->Read(languageId));
        } catch (const DataError&) {
            // Ignore the error, because the other folder might contain a readable file.
        }
    }
    return merged;
}

std::optional<std::string> LocalizationManager::Say(const std::optional<StringTable>& table, const std::string& key,
                                                    LocalizationPreprocess preprocess,
                                                    const std::vector<std::string>& arguments) const {
    if (!table) return std::nullopt;
    const auto found = table->find(key);
    if (found == table->end()) return std::nullopt;
    auto text = FormatComposite(found->second, arguments);
    if (text && preprocess != LocalizationPreprocess::None) text = PreprocessString(*text, preprocess, Culture());
    return text;
}

std::string LocalizationManager::GetLocalizedStringWithPreprocessing(const std::string& key,
                                                                     LocalizationPreprocess preprocess,
                                                                     const std::vector<std::string>& arguments) const {
    for (const auto* table : {&otherLanguageStrings, &englishStrings}) {
        if (auto text = Say(*table, key, preprocess, arguments)) return *std::move(text);
    }
    return key;
}

std::string LocalizationManager::PreprocessString(const std::string& text, LocalizationPreprocess preprocess,
                                                  const std::string& culture) {
    const icu::Locale locale(culture.c_str());
    auto letters = icu::UnicodeString::fromUTF8(text);
    switch (preprocess) {
        case LocalizationPreprocess::None: return text;
        case LocalizationPreprocess::AllUpperCase: return Utils::ToUpper(text, culture);
        case LocalizationPreprocess::AllLowerCase: return Utils::ToLower(text, culture);
        case LocalizationPreprocess::FirstUpperCase: {
            const int32_t first = letters.moveIndex32(0, 1);
            letters = icu::UnicodeString(letters, 0, first).toUpper(locale) +
                      icu::UnicodeString(letters, first).toLower(locale);
            break;
        }
        case LocalizationPreprocess::CamelCase: letters.toLower(locale).toTitle(nullptr, locale); break;
        default: throw std::out_of_range("preprocess");
    }
    std::string result;
    return letters.toUTF8String(result);
}

std::string LocalizationManager::SelectedLanguageId() const {
    return Preferences::Of(GetEngine()).GetString(SelectedLanguageKey, EnglishLangId);
}

void LocalizationManager::SetSelectedLanguageId(const std::string& languageId) {
    selected = FindLocalizationLanguageById(buildTimeLanguages, languageId);
    Utils::SetNumberCulture(Culture());
    if (languageId == SelectedLanguageId()) return;
    Preferences& preferences = Preferences::Of(GetEngine());
    preferences.SetString(SelectedLanguageKey, languageId);
    preferences.Save();
}

std::shared_ptr<LocalizationLanguage> LocalizationManager::GetSystemLanguage() const {
    const Region& region = *Region::Instance(GetEngine());
    if (auto exact = FindLocalizationLanguageById(buildTimeLanguages, region.Locale() + "-" + region.Id()))
        return exact;
    return FindLocalizationLanguageByLanguage(
        buildTimeLanguages, region.Locale() == ChineseLanguageLocale ? Language::ChineseSimplified : Language::English);
}

const StringTable& LocalizationManager::GetCurrentLanguageStrings() const {
    static const StringTable none;
    const auto& table = SelectedLanguageId() == EnglishLangId ? englishStrings : otherLanguageStrings;
    return table ? *table : none;
}

}  // namespace Marrowvale
