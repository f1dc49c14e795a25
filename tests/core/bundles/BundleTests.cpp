#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/bundles/AssetLoader.h"
#include "core/bundles/BundlePacker.h"
#include "core/bundles/SceneAssets.h"
#include "core/bundles/ScenePool.h"
#include "core/config/BuildSettings.h"
#include "platform/data/Fields.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/TestSettings.h"
#include "tests/core/logging/LogListener.h"

using namespace Gameplay;
using namespace Marrowvale;
using Platform::DataError;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct CourtAsset {
    std::string name;
    FIELDS(name)
};

// Packs a folder of assets into bundles, and publishes them on a web server from which the tests download them.
class BundleTest : public testing::Test {
protected:
    BundleTest() {
        UseTestSettings();
        std::string plan = "[";
        for (const char* name : {"shared", "views", "audio", "tenniscourts", "gameplay", "gameplayparameters", "emoji",
                                 "arenashared", "cosmetics"}) {
            plan += R"({"Name": ")" + std::string(name) + R"(assetbundle", "Folders": [")" + name +
                    R"("], "IncludedInBuild": true},)";
        }
        plan += R"({"Name": "night", "Folders": ["arenas/night"], "IncludedInBuild": false},
                   {"Name": "day", "Folders": ["arenas/da*"], "IncludedInBuild": false}])";
        Platform::WriteFile(assets / "bundles.json", plan);
        Platform::WriteFile(assets / "tenniscourts/Clay.json", R"({"name": "Clay"})");
        Platform::WriteFile(assets / "arenas/day/Day.scene", "day objects");
        std::string content;
        for (int i = 0; i < 50000; ++i) content += std::to_string(i * 7919 % 100003);
        Platform::WriteFile(assets / "arenas/night/Night.scene", "night objects");
        Platform::WriteFile(assets / "arenas/night/Lamps.png", content);
        Pack();
    }
    ~BundleTest() override {
        library.reset();
        engine.reset();
    }

    AssetBundleCollection Pack() {
        return BundlePacker{assets.path, folder / "shipped", folder / "published", "1.0.0"}.Pack();
    }
    std::filesystem::path Published(const char* name) {
        return folder / "published/android/1.0.0" /
               AssetBundleCollection::GetAssetBundleStreamingPath({}, name).filename();
    }
    HttpTestServer::Response Serve(const HttpTestServer::Request& request) {
        const std::filesystem::path file =
            folder / "published" / request.target.substr(std::string("/bundles/").size());
        if (!std::filesystem::exists(file)) return {404, ""};
        auto response = HttpTestServer::Serve(request, Platform::ReadFile(file));
        if (request.target.ends_with(Published("night").filename().string())) {
            response.cutAfter = cutAfter;
            response.stalls = cutAfter != std::string::npos && stalls;
        }
        return response;
    }
    // Restarts the program without any loaded bundles.
    AssetBundleLibrary& Start(const std::string& bundlesUrl) {
        library.reset();
        engine = std::make_unique<Platform::Engine>();
        engine->application.shippedPath = folder / "shipped";
        engine->application.temporaryCachePath = folder / "cache";
        EnvironmentData environment;
        environment.BundlesUrl = bundlesUrl;
        environment.ApplicationVersion = "1.0.0";
        library = std::make_unique<AssetBundleLibrary>(*engine, environment);
        return *library;
    }
    template <class Condition>
    bool Until(Condition condition) {
        return PassUntil(*engine, condition);
    }
    bool LoadEssentials() {
        library->LoadEssentials({});
        return Until([&] { return library->LoadedEssentials(); });
    }
    AssetBundleWrapper* Load(const char* name) {
        std::optional<AssetBundleWrapper*> result;
        library->LoadAssetBundle(name, [&](AssetBundleWrapper* wrapper) { result = wrapper; });
        EXPECT_TRUE(Until([&] { return result.has_value(); }));
        return result.value_or(nullptr);
    }

    TemporaryFolder folder, assets;
    std::atomic<size_t> cutAfter = std::string::npos;
    std::atomic<bool> stalls = false;
    std::vector<std::string> errors;
    const LogListener listener{[this](const LogEvent& event) {
        if (event.level >= LogLevel::Error) errors.push_back(event.messageTemplate);
    }};
    std::unique_ptr<Platform::Engine> engine;
    std::unique_ptr<AssetBundleLibrary> library;
    HttpTestServer server{[this](const HttpTestServer::Request& request) { return Serve(request); }};
};

TEST_F(BundleTest, PackingIsReproducibleAndRejectsDuplicateNames) {
    const auto first = Pack().assetBundlesInfo, second = Pack().assetBundlesInfo;
    for (size_t i = 0; i < first.size(); ++i) EXPECT_EQ(first[i].HashString, second[i].HashString);
    Platform::WriteFile(assets / "tenniscourts/old/Clay.json", "{}");
    try {
        Pack();
        FAIL();
    } catch (const DataError& error) {
        EXPECT_THAT(error.what(), HasSubstr("the bundle tenniscourtsassetbundle has two files named Clay.json"));
    }
}

TEST_F(BundleTest, PackingRejectsMistakesInTexts) {
    const auto faultOf = [this](const std::string& languages, const std::string& finnish) -> std::string {
        Platform::WriteFile(assets / "texts/localization_metadata.json",
                            "{\"build_time_languages\": [" + languages +
                                "], \"vexmor_i18n_version\": \"1.0\", \"using_keep_file\": false}");
        Platform::WriteFile(assets / "texts/fi.json", finnish);
        try {
            Pack();
        } catch (const DataError& error) {
            return error.what();
        }
        return "";
    };
    EXPECT_EQ(faultOf("\"fi\"", R"({"quit": "Sulje"})"), "");
    EXPECT_THAT(faultOf("\"fi\"", "{\"play\": \"Pelaa\"\n\"quit\": \"Sulje\"}"), HasSubstr("fi.json: line 2"));
    EXPECT_THAT(faultOf("\"fi\" \"de\"", "{}"), HasSubstr("localization_metadata.json: line 1"));
    EXPECT_THAT(faultOf("\"fi\", \"cz\"", "{}"), HasSubstr("\"cz\""));
    EXPECT_THAT(faultOf("\"fi\", \"de\"", "{}"), HasSubstr("de.json"));
}

TEST_F(BundleTest, PackingReportsAFullDisk) {
    std::filesystem::create_symlink("/dev/full", Published("night").string() + ".part");
    try {
        Pack();
        FAIL();
    } catch (const DataError& error) {
        EXPECT_THAT(error.what(), HasSubstr("cannot be written: No space left on device"));
    }
}

TEST_F(BundleTest, PackingNamesTheFileWithAMissingComma) {
    for (const char* file : {"emoji/Emojis.json", "resources/Words.json"}) {
        Platform::WriteFile(assets / file, "[\n\"one\"\n\"two\"]");
        try {
            Pack();
            ADD_FAILURE() << file;
        } catch (const DataError& error) {
            EXPECT_THAT(error.what(), HasSubstr(std::string(file) + ": line 3"));
        }
        std::filesystem::remove(assets / file);
    }
}

TEST_F(BundleTest, LoadsTheEssentialsAndTheirAssets) {
    Start(server.Url("/bundles"));
    int completions = 0;
    const auto progress = library->LoadEssentials([&] { ++completions; });
    EXPECT_EQ(progress->LoadProgress(), 0.0f);
    EXPECT_EQ(library->BundleTennisCourtPrefabs(), nullptr);
    ASSERT_TRUE(Until([&] { return completions == 1; }));
    EXPECT_EQ(progress->LoadProgress(), 1.0f);
    EXPECT_EQ(server.Requests().size(), 1u) << "only the manifest is downloaded";

    AssetBundleWrapper& courts = *library->BundleTennisCourtPrefabs();
    const auto clay = courts.LoadAsset<CourtAsset>("Clay");
    EXPECT_EQ(clay->name, "Clay");
    EXPECT_EQ(courts.LoadAsset<CourtAsset>("Clay"), clay);
    EXPECT_NE(courts.InstantiateDataAsset<CourtAsset>("Clay").get(), clay.get());
    struct Reference {
        std::string Name;
    };
    const auto load = [&](const char* name, const char* fallback) {
        return AssetLoader::LoadAssetWithDefault<CourtAsset>(Reference{name}, &courts, fallback);
    };
    EXPECT_EQ(load("Clay", ""), clay);
    EXPECT_EQ(load("Grass", "Clay"), clay);
    EXPECT_EQ(load("", ""), nullptr);
    EXPECT_THAT(errors, ElementsAre());
    EXPECT_EQ(courts.LoadAsset<CourtAsset>("Grass"), nullptr);
    EXPECT_THAT(errors, ElementsAre("{0}"));

    library->LoadEssentials([&] { ++completions; });
    EXPECT_EQ(completions, 2) << "the callback must run at once";
    EXPECT_THROW(library->LoadAssetBundle("none", {}), std::out_of_range);
}

TEST_F(BundleTest, FallsBackToTheShippedManifest) {
    Platform::WriteFile(Published(AssetBundleCollection::DefaultFilename), "truncated");
    Start(server.Url("/bundles"));
    engine->time.maximumDeltaTime = 10.0f;
    engine->time.timeScale = 100.0f;  // shortens the pause of 1 s between attempts
    ASSERT_TRUE(LoadEssentials());
    EXPECT_EQ(server.Requests().size(), 3u);
    EXPECT_EQ(errors.size(), 3u);
}

TEST_F(BundleTest, ReportsAMissingManifest) {
    for (const auto& folderOfOne : {folder / "shipped/Bundles", Published("").parent_path()}) {
        std::filesystem::remove(folderOfOne / Published(AssetBundleCollection::DefaultFilename).filename());
    }
    Start(server.Url("/bundles"));
    engine->time.maximumDeltaTime = 10.0f;
    engine->time.timeScale = 100.0f;
    std::string failed;
    const auto heard = library->EssentialFailed.Add([&](const std::string& name) { failed = name; });
    library->LoadEssentials({});
    EXPECT_TRUE(Until([&] { return failed == AssetBundleCollection::DefaultFilename; }));
    Pack();
    EXPECT_TRUE(Until([&] { return library->LoadedEssentials(); }));
}

TEST_F(BundleTest, MissingEssentialBundleIsNamedAndCanBeRetried) {
    Platform::Application application;
    application.shippedPath = folder / "shipped";
    const auto path = AssetBundleCollection::GetAssetBundleStreamingPath(application, "emojiassetbundle");
    const std::string good = Platform::ReadFile(path);
    std::string flipped = good;
    flipped[good.find("PK\1\2") - 2] ^= 1;  // changes one bit in the content of a packed file
    for (const std::string& broken : {std::string("damaged"), flipped, std::string()}) {
        if (broken.empty()) {
            std::filesystem::remove(path);
        } else {
            Platform::WriteFile(path, broken);
        }
        Start(server.Url("/bundles"));
        std::string failed;
        const auto heard = library->EssentialFailed.Add([&](const std::string& name) { failed = name; });
        library->LoadEssentials([] { FAIL(); });
        EXPECT_TRUE(Until([&] { return !failed.empty(); }));
        EXPECT_EQ(failed, "emojiassetbundle");
        EXPECT_FALSE(library->LoadedEssentials());
    }
    Platform::WriteFile(path, good);
    EXPECT_TRUE(LoadEssentials());
}

TEST_F(BundleTest, DownloadIsResumedAfterARestart) {
    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    const auto need = library->WillNeedDownload("night");
    EXPECT_TRUE(need.needsDownload);
    cutAfter = 50000;
    stalls = true;
    library->LoadAssetBundle("night",
                             [](AssetBundleWrapper*) { FAIL() << "the program must end before the download does"; });
    EXPECT_TRUE(Until([&] { return library->GetDownloadStats("night").bytesDone == 50000; }));
    EXPECT_TRUE(library->GetDownloadStats("night").isInProgress);

    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    cutAfter = std::string::npos;
    std::vector<uint64_t> bytes;
    const auto heard = library->AssetBundleDownloaded.Add(
        [&](const AssetBundleLibrary::Download& download) { bytes.push_back(download.bytes); });
    AssetBundleWrapper* night = Load("night");
    ASSERT_NE(night, nullptr);
    EXPECT_TRUE(night->ContainsScene("Night"));
    EXPECT_EQ(Load("night"), night);
    EXPECT_THAT(bytes, ElementsAre(need.size));
    const size_t requests = server.Requests().size();

    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    EXPECT_FALSE(library->WillNeedDownload("night").needsDownload);
    library->LoadCachedBundles({"night", "day"});
    EXPECT_TRUE(Until([&] { return library->GetLoadedAssetBundleWrapper("night") != nullptr; }));
    EXPECT_EQ(server.Requests().size(), requests + 1) << "only the manifest is downloaded";
}

TEST_F(BundleTest, RefusesABundleWhoseContentWasChanged) {
    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    const std::string good = Platform::ReadFile(Published("night"));
    std::string changed = good;
    changed[changed.size() / 2] ^= 1;
    Platform::WriteFile(Published("night"), changed);
    std::string error;
    const auto heard = library->AssetBundleDownloadError.Add(
        [&](const AssetBundleLibrary::Download& download) { error = download.error; });
    EXPECT_EQ(Load("night"), nullptr);
    EXPECT_THAT(error, HasSubstr("night does not match the manifest"));
    Platform::WriteFile(Published("night"), good);
    EXPECT_NE(Load("night"), nullptr) << "a later attempt downloads the bundle again";
}

TEST_F(BundleTest, DownloadsBundlesPublishedAfterItsStart) {
    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    Platform::WriteFile(assets / "arenas/night/Dusk.scene", "dusk objects");
    Pack();
    const AssetBundleWrapper* night = Load("night");
    ASSERT_NE(night, nullptr);
    EXPECT_TRUE(night->ContainsScene("Dusk"));
    EXPECT_FALSE(library->WillNeedDownload("night").needsDownload);
}

TEST_F(BundleTest, DamagedCachedBundleIsDownloadedAgain) {
    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    ASSERT_NE(Load("night"), nullptr);
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder / "cache")) {
        if (file.path().extension() != ".bytes") continue;
        Platform::WriteFile(file.path(), std::string(file.file_size(), '\0'));
    }
    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    ASSERT_FALSE(library->WillNeedDownload("night").needsDownload) << "the damaged file still has the right length";
    AssetBundleWrapper* night = Load("night");
    ASSERT_NE(night, nullptr);
    EXPECT_TRUE(night->ContainsScene("Night"));
}

TEST_F(BundleTest, RejectsABundleWithAnImpossibleFileSize) {
    std::string bundle = Platform::ReadFile(Published("day"));
    const size_t sizeInDirectory = bundle.find("PK\1\2") + 24;
    bundle.replace(sizeInDirectory, 4, "\0\0\0\xf0", 4);
    Platform::WriteFile(folder / "swollen", bundle);
    EXPECT_THROW(AssetBundle::Open(folder / "swollen", "swollen"), DataError);
}

// Two programs may share one cache, so they must not both download the same bundle.
TEST_F(BundleTest, TwoLibrariesDownloadABundleOnce) {
    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    EnvironmentData environment;
    environment.BundlesUrl = server.Url("/bundles");
    environment.ApplicationVersion = "1.0.0";
    AssetBundleLibrary other(*engine, environment);
    other.LoadEssentials({});
    ASSERT_TRUE(Until([&] { return other.LoadedEssentials(); }));
    const size_t requests = server.Requests().size();
    int loaded = 0;
    for (AssetBundleLibrary* each : {library.get(), &other}) {
        each->LoadAssetBundle("night", [&](AssetBundleWrapper* wrapper) { loaded += wrapper != nullptr; });
    }
    EXPECT_TRUE(Until([&] { return loaded == 2; }));
    EXPECT_EQ(server.Requests().size(), requests + 1);
}

TEST_F(BundleTest, CancellingADownloadEndsAllLoadsOfItsBundle) {
    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    cutAfter = 1000;
    stalls = true;
    std::vector<std::string> log;
    const auto heard = library->AssetBundleDownloadError.Add(
        [&](const AssetBundleLibrary::Download& download) { log.push_back(download.error); });
    for (const char* name : {"first", "second"}) {
        library->LoadAssetBundle(
            "night", [&log, name](AssetBundleWrapper* wrapper) { log.push_back(wrapper ? "loaded" : name); });
    }
    EXPECT_TRUE(Until([&] { return library->GetDownloadStats("night").bytesDone > 0; }));
    library->CancelAssetBundleLoadForCarrierInternetReachability("night");
    EXPECT_THAT(log, ElementsAre()) << "the device doesn't use mobile data";
    library->SetAllowDownloads(false);
    EXPECT_THAT(log, ElementsAre("Request aborted", "first", "second"));
    cutAfter = std::string::npos;
    EXPECT_NE(Load("night"), nullptr);
}

TEST_F(BundleTest, DownloadsInTheBackgroundOnlyWhenAllowed) {
    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    library->DownloadInBackground({"night"});
    for (int i = 0; i < 20; ++i) engine->RunFrame();
    EXPECT_TRUE(library->WillNeedDownload("night").needsDownload);
    library->SetAllowDownloads(true);
    EXPECT_TRUE(Until([&] { return !library->WillNeedDownload("night").needsDownload; }));
    EXPECT_EQ(library->GetLoadedAssetBundleWrapper("night"), nullptr) << "background downloads are not loaded";
}

TEST_F(BundleTest, ScenePoolKeepsOneArena) {
    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    Load("night");
    Load("day");
    std::vector<std::string> log;
    ServiceOf<SceneAssets>(*engine).build = [&](Platform::Scene& scene, const AssetBundle&, std::string file,
                                                SceneAssets::Report) -> Platform::Task<> {
        scene.Create(file);
        co_await engine->NextFrame();
        log.push_back("built " + file);
    };
    const auto arena = [](const char* bundle, const char* scene) {
        return std::make_shared<const SceneCollection>(SceneCollection{bundle, scene});
    };
    const auto night = arena("night", "Night"), day = arena("day", "Day"), none = arena("day", "None");
    const auto note = [&](const char* text) { return [&log, text] { log.push_back(text); }; };
    const auto scenes = [&] {
        std::vector<std::string> names;
        for (const auto& scene : engine->scenes.Loaded()) names.push_back(scene->Name());
        return names;
    };
    ScenePool pool(*engine);
    EXPECT_TRUE(pool.Load(night, note("first")));
    EXPECT_FALSE(pool.Load(night, note("second")));
    EXPECT_TRUE(Until([&] { return log.size() == 3; }));
    EXPECT_THAT(log, ElementsAre("built night objects", "first", "second"));
    EXPECT_FALSE(pool.Load(night, note("at once")));
    EXPECT_EQ(log.back(), "at once");

    log.clear();
    // A callback may request another arena. Even then, each callback must run exactly once, after its own arena has
    // been loaded.
    pool.Load(day, [&] {
        log.push_back("day");
        pool.Load(night, note("asked for within a call"));
    });
    pool.Load(night, note("night"));
    pool.Load(day, note("day again"));
    EXPECT_EQ(pool.ArenaAsset(), day);
    EXPECT_TRUE(Until([&] { return !log.empty() && log.back() == "asked for within a call"; }));
    EXPECT_THAT(log, ElementsAre("built day objects", "day", "built night objects", "night", "built day objects",
                                 "day again", "built night objects", "asked for within a call"));
    EXPECT_THAT(scenes(), ElementsAre("Persistent", "Night"));

    log.clear();
    const auto heard = pool.ArenaFailed.Add([&](const std::string& name) { log.push_back(name + " failed"); });
    pool.Load(none, note("none"));
    EXPECT_TRUE(Until([&] { return !log.empty() && log.back() == "none"; }));
    EXPECT_THAT(log, ElementsAre("None failed", "none"));
    EXPECT_EQ(pool.ArenaAsset(), nullptr);

    pool.Load(night, note("never"));
    pool.Dispose();
    for (int i = 0; i < 20; ++i) engine->RunFrame();
    EXPECT_THAT(scenes(), ElementsAre("Persistent"));
    EXPECT_EQ(log.back(), "none");
}

TEST_F(BundleTest, SingleSceneReplacesAllOthers) {
    Start(server.Url("/bundles"));
    ASSERT_TRUE(LoadEssentials());
    Load("night");
    engine->scenes.Add("Menu");
    SceneLoader loader(*engine, "Night");
    bool isLoaded = false;
    loader.Load([&] { isLoaded = true; }, {}, LoadSceneMode::Single);
    ASSERT_TRUE(Until([&] { return isLoaded; }));
    engine->RunFrame();
    EXPECT_EQ(engine->scenes.Find("Menu"), nullptr);
    EXPECT_EQ(engine->scenes.Active().Name(), "Night");
}

}  // namespace
