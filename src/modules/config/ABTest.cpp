#include "modules/config/ABTest.h"

#include <algorithm>

#include "core/device/Preferences.h"
#include "core/reports/AnalyticsManager.h"
#include "core/security/Base64.h"
#include "core/util/SimpleJson.h"
#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"

namespace Marrowvale {

namespace {

constexpr const char* DisableKey = "Marrowvale.ABTests.DisableTestsForUser";
constexpr const char* KnownTestsKey = "ABTest.KnowTests";
constexpr const char* LastSavedHashKey = "Marrowvale.ABTests.DefaultSerializer.LastSavedHash";

struct Section {
    ABTest::Tests tests;

    FIELDS(tests)
};

class DefaultSerializer final : public ABTest::ITestSerializer {
public:
    explicit DefaultSerializer(Preferences& preferences) : preferences(preferences) {}

    void Save(const ABTest::Tests& tests) override {
        preferences.SetString(KnownTestsKey, EncodeBase64(Platform::Json::Write(Platform::Json::ToJson(tests))));
        preferences.Save();
    }
    ABTest::Tests Load() override {
        const std::string known = preferences.GetString(KnownTestsKey);
        if (known.empty()) return {};
        try {
            return Utils::Convert<ABTest::Tests>(Platform::Json::Parse(DecodeBase64(known).value_or("")));
        } catch (const Platform::DataError&) {
            Clear();
            return {};
        }
    }
    void Clear() override { preferences.DeleteKey(KnownTestsKey); }

private:
    Preferences& preferences;
};

// Returns a function that reports each event to the analytics, but only once per installation.
ABTest::Logger DefaultLogger(Platform::Engine& engine) {
    return [&engine](const std::string& eventId, const AnalyticsParameters& parameters) {
        Preferences& preferences = Preferences::Of(engine);
        const std::string key = "ABTestLogEvent" + eventId;
        if (preferences.HasKey(key)) return;
        preferences.SetInt(key, 1);
        AnalyticsManager::Instance(engine)->LogEvent(eventId, parameters);
    };
}

}  // namespace

ABTest::ABTest(Platform::Engine& engine, std::unique_ptr<ITestSerializer> ownStore, Logger ownLogger)
    : engine(engine),
      localStore(ownStore ? std::move(ownStore) : std::make_unique<DefaultSerializer>(Preferences::Of(engine))),
      logger(ownLogger ? std::move(ownLogger) : DefaultLogger(engine)),
      updateAllowed(!Preferences::Of(engine).HasKey(DisableKey)),
      changes(RemoteConfig::Instance(engine)->Changed.Add([this] { ConfigUpdated(); })) {
    UpdateRemoteConfig(localStore->Load(), false);
}

ABTest::Tests ABTest::GetTests() const {
    return RemoteConfig::Instance(engine)->Get<Section>("MarrowvaleABTests")->tests;
}

void ABTest::DisableNewTests() {
    Preferences::Of(engine).SetInt(DisableKey, 1);
    updateAllowed = false;
}

void ABTest::ResetDisableNewTests() {
    Preferences::Of(engine).DeleteKey(DisableKey);
    updateAllowed = true;
}

void ABTest::DisableSpecificTest(const std::string& testName) {
    Tests tests = localStore->Load();
    auto test = std::ranges::find(tests, testName, &Test::name);
    if (test == tests.end()) test = tests.insert(tests.end(), {testName, "", 1, ""});
    test->Burn();
    Save(tests);
}

int32_t ABTest::CalculateHash(Tests tests) {
    std::ranges::sort(tests, {}, &Test::name);
    uint32_t hash = 2166136261u;
    for (const Test& test : tests) {
        for (const char byte : test.ToString()) hash = (hash ^ static_cast<uint8_t>(byte)) * 16777619u;
    }
    return static_cast<int32_t>(hash);
}

void ABTest::RegisterTestSaver(std::shared_ptr<ITestSerializer> store) {
    remoteStore = std::move(store);
    const Tests tests = remoteStore->Load();
    if (Preferences::Of(engine).GetInt(LastSavedHashKey) != CalculateHash(tests)) UpdateRemoteConfig(tests, true);
}

void ABTest::Save(const Tests& tests) {
    localStore->Save(tests);
    if (!remoteStore) return;
    remoteStore->Save(tests);
    Preferences::Of(engine).SetInt(LastSavedHashKey, CalculateHash(tests));
    Preferences::Of(engine).Save();
}

void ABTest::UpdateRemoteConfig(const Tests& tests, bool forceUpdate) {
    RemoteConfig::Parameters parameters;
    for (const Test& test : tests) {
        if (!test.IsFinished()) parameters.emplace_back("abt[" + test.name + "]", std::to_string(test.version));
    }
    RemoteConfig& remote = *RemoteConfig::Instance(engine);
    remote.AddCustomParameters(std::move(parameters));
    if (forceUpdate) remote.ForceUpdate();
}

void ABTest::UpdateAnalytics(const Tests& tests) {
    for (const Test& test : tests) {
        if (!test.IsTrackable()) continue;
        logger("ABTestAttribution", {{"name", test.name}, {"version", test.version}, {"group", test.FormatedGroup()}});
    }
}

void ABTest::ConfigUpdated() {
    const Tests handedOut = GetTests();
    if (handedOut.empty()) return;
    Tests known = localStore->Load();
    bool force = false;
    for (const Test& test : handedOut) {
        if (const auto old = std::ranges::find(known, test.name, &Test::name); old != known.end()) {
            *old = test;
            continue;
        }
        known.push_back(test);
        if (updateAllowed) continue;
        known.back().Burn();
        force = true;
    }
    Save(known);
    UpdateAnalytics(known);
    UpdateRemoteConfig(known, force);
}

}  // namespace Marrowvale
