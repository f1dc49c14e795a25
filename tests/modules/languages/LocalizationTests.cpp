#include "core/security/HashedNames.h"
#include "core/util/NumberText.h"
#include "modules/languages/CompositeFormat.h"
#include "modules/languages/LocalizationManager.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/logging/LogListener.h"
#include "tests/modules/DeviceTest.h"

using namespace Marrowvale;
using enum RemoteAssetsClient::LocalizationStatus;
using testing::ElementsAre;

namespace {

class LocalizationTest : public DeviceTest {
protected:
    LocalizationTest() {
        Ship(
            "localization_metadata.json",
            R"({"build_time_languages": ["en-US", "de", "pt-BR", "hu-HU"], "vexmor_i18n_version": "1.2", "using_keep_file": 0})");
        Ship("en-US.json", R"({"play": "Play", "hello": "Hello {0}", "places": "{0} of {1}", "only": "English"})");
        Ship("de.json", R"({"play": "Spielen", "hello": "Hallo {0}", "places": "{0} von {1} in {2}"})");
        texts = &engine.scenes.Create("texts").Add<LocalizationManager>();
    }

    void Ship(const std::string& name, const std::string& json) {
        Platform::WriteFile(folder.path / "shipped/Localization" / MyBundleStream::GetHashedName(name, ".bytes"),
                            MyBundleStream::EncryptData(json));
    }
    void Select(const std::string& language) {
        texts->Initialize(LocalizationManager::EnglishLangId);
        Run(texts->LoadLanguageStrings());
        Run(texts->SetPreferredLanguage(language));
    }
    template <class T>
    T Run(Platform::Task<T> task) {
        task.Start();
        EXPECT_TRUE(Until([&] { return task.IsDone(); }));
        return task.Result();
    }

    int errors = 0;
    const LogListener listener{[this](const LogEvent& event) { errors += event.level >= LogLevel::Error; }};
    LocalizationManager* texts;
};

TEST_F(LocalizationTest, FallsBackToEnglishForMissingTexts) {
    EXPECT_EQ(texts->GetLocalizedString("play"), "play");
    Select("de");
    EXPECT_EQ(texts->GetLocalizedString("play"), "Spielen");
    EXPECT_EQ(texts->GetLocalizedString("hello", {"Ana"}), "Hallo Ana");
    EXPECT_EQ(texts->GetLocalizedString("only"), "English");
    // The German text has a third placeholder, but there are only two arguments. So the English text is used.
    EXPECT_EQ(texts->GetLocalizedString("places", {"1", "2"}), "1 of 2");
    EXPECT_EQ(texts->GetLocalizedString("places", {"1"}), "places");
    EXPECT_EQ(texts->GetLocalizedString("unknown"), "unknown");
    EXPECT_EQ(texts->SelectedLanguage(), Language::German);
    EXPECT_EQ(Utils::FormatNumber(1234567.5, {1, 1, true}), "1.234.567,5");
    EXPECT_EQ(Utils::FormatNumber(1234567.5, {1, 1}), "1234567.5")
        << "numbers for other programs must not depend on the language";

    Run(texts->SetPreferredLanguage("en-US"));
    EXPECT_EQ(Utils::FormatNumber(1234567.5, {1, 1, true}), "1,234,567.5");
    EXPECT_EQ(texts->GetLocalizedString("play"), "Play");
    EXPECT_EQ(errors, 0);
}

TEST_F(LocalizationTest, ListsTheLanguagesOfTheBuild) {
    texts->Initialize("en-US");
    std::vector<std::string> shown;
    for (const auto& language : texts->BuildTimeLanguages())
        shown.push_back(language->Id + " " + language->DisplayName);
    EXPECT_THAT(shown, ElementsAre("en-US English", "de Deutsch", "pt-BR Português", "hu-HU hu-HU"));
    EXPECT_EQ(texts->GetSystemLanguage()->Id, "de");

    const auto all = KnownLanguages();
    const auto nameOf = [&](const char* id) { return FindLocalizationLanguageById(all, id)->Language; };
    EXPECT_EQ(nameOf("zh-TW"), Language::ChineseTraditional);
    EXPECT_EQ(nameOf("ZH-HK"), Language::ChineseTraditional);
    EXPECT_EQ(nameOf("zh-Hans-CN"), Language::ChineseSimplified);
    EXPECT_EQ(FindLocalizationLanguageById(all, "zh-CN"), nullptr);

    Ship("localization_metadata.json", R"({"build_time_languages": ["de", "xx-YY", "en"], "vexmor_i18n_version": "1.2",
                                           "using_keep_file": 0})");
    texts->Initialize("en-US");
    EXPECT_EQ(texts->BuildTimeLanguages().size(), 1u);
    EXPECT_EQ(texts->GetLocalLocalizationVersion(), "0.0");
}

TEST_F(LocalizationTest, ChangesCaseByTheRulesOfTheLanguage) {
    using enum LocalizationPreprocess;
    const auto change = LocalizationManager::PreprocessString;
    EXPECT_EQ(change("hELLO wORLD", FirstUpperCase, "en"), "Hello world");
    EXPECT_EQ(change("hELLO wORLD", CamelCase, "en"), "Hello World");
    EXPECT_EQ(change("istanbul", AllUpperCase, "tr"), "İSTANBUL");
    EXPECT_EQ(change("", FirstUpperCase, "en"), "");

    EXPECT_EQ(FormatComposite("{{{0,4}|{0,-3}|{1:n0}}}", {"a", "1234567.5"}), "{   a|a  |1,234,568}");
    for (const char* wrong : {"{2}", "{", "}", "{x}", "{0", "{-1}"})
        EXPECT_EQ(FormatComposite(wrong, {"a"}), std::nullopt) << wrong;
}

TEST_F(LocalizationTest, DownloadsOnlyValidAndNewerTexts) {
    std::string answer, table;
    HttpTestServer server([&](const HttpTestServer::Request& request) -> HttpTestServer::Response {
        if (request.target.starts_with("/api"))
            return answer.empty() ? HttpTestServer::Response{404} : HttpTestServer::Response{200, answer};
        return table.empty() ? HttpTestServer::Response{500} : HttpTestServer::Response{200, table};
    });
    const RemoteAssetsClient client(engine, server.Url(""), "tennis", 7);
    const auto offer = [&](const std::string& language, int number, const std::string& version) {
        answer = R"({"url": ")" + server.Url("/table") + R"(", "language": ")" + language + R"(", "version": )" +
                 std::to_string(number) + R"(, "metadata": {"vexmor_i18n_version": ")" + version + R"("}})";
    };
    const auto download = [&] { return Run(texts->DownloadStrings(client)).status; };
    Select("de");

    EXPECT_EQ(download(), NotFound);
    // The language's name becomes part of a file path. A name that leads out of the folder must therefore be refused.
    offer("../../de", 1, "1.3");
    EXPECT_EQ(download(), ServerError);
    offer("de", 1, "1.2");
    EXPECT_EQ(download(), UserCancel);
    offer("de", 1, "1.3");
    EXPECT_EQ(download(), DownloadS3Error);
    table = "<html>Welcome to our hotel";
    EXPECT_EQ(download(), DownloadS3Error);
    table = R"({"vexmor_i18n_version": "1.3", "play": "Los!", "new": "Neu"})";
    EXPECT_EQ(download(), SameLanguageDownloaded);
    EXPECT_EQ(texts->GetLocalizedString("play"), "Los!");
    EXPECT_EQ(download(), Latest);

    // The downloaded texts must survive a restart, but a newer build replaces them with its own texts.
    Select("de");
    EXPECT_EQ(texts->GetLocalizedString("new"), "Neu");
    EXPECT_EQ(texts->GetLocalizedString("hello", {"Ana"}), "Hallo Ana");
    Ship("localization_metadata.json", R"({"build_time_languages": ["en-US", "de"], "vexmor_i18n_version": "1.3.0",
                                           "using_keep_file": 0})");
    Select("de");
    EXPECT_EQ(texts->GetLocalizedString("play"), "Spielen");
}

}  // namespace
