#include "core/device/Preferences.h"
#include "modules/config/ABTest.h"
#include "modules/config/QualitySettings.h"
#include "tests/modules/DeviceTest.h"

using namespace Marrowvale;
using testing::ElementsAre;
using testing::IsSupersetOf;

namespace {

class RemoteConfigTest : public DeviceTest {
protected:
    RemoteConfigTest() {
        BuildSettings settings = BuildSettings::Current();
        settings.remoteConfigUrl = "https://config.example";
        BuildSettings::SetCurrent(settings);
        Platform::WriteFile(folder / "shipped/resources/QualitySettingsData.json",
                            R"({"m_iOSConfig": {"defaultQuality": 0, "deviceMapping": [], "graphicDeviceMapping": []},
                                "m_AndroidConfig": {"defaultQuality": 1, "deviceMapping": [{"Id": "Phone", "Quality": 0}],
                                                    "graphicDeviceMapping": [{"Id": "Fast", "Quality": 2}]}})");
        remote = RemoteConfig::Instance(engine);
    }
    // Connects a fake configuration service. To respond to a request, tests call the function that is stored in
    // `waiting`.
    void Serve() {
        remote->Initialize(
            [this](auto&&, auto&&, auto&&, auto&&, RemoteConfig::OnResponse response, const auto& query) {
                waiting.push_back(std::move(response));
                parameters = query;
            });
    }

    RemoteConfig* remote;
    std::vector<RemoteConfig::OnResponse> waiting;
    RemoteConfig::Parameters parameters;
};

TEST_F(RemoteConfigTest, KeepsTheLastValidConfiguration) {
    std::vector<std::string> events;
    const auto note = [&](const char* name) { return [&events, name] { events.push_back(name); }; };
    const std::array subscriptions = {remote->DownloadStarted.Add(note("started")),
                                      remote->DownloadFinished.Add(note("finished")),
                                      remote->DownloadFailed.Add(note("failed")), remote->Changed.Add(note("changed")),
                                      remote->ConfigUnchanged.Add(note("unchanged"))};
    remote->Download();
    EXPECT_THAT(events, ElementsAre()) << "no service is connected yet";

    Serve();
    remote->Download();
    remote->Download();
    ASSERT_EQ(waiting.size(), 1u);
    waiting[0](true, R"({"MarrowvaleQualitySettings": {"defaultQuality": 2}})");
    remote->Download();
    waiting[1](true, R"({"MarrowvaleQualitySettings": {"defaultQuality": 2}})");
    remote->Download();
    waiting[2](false, "gone");
    remote->Download();
    waiting[3](true, "<html>Welcome to our hotel");
    EXPECT_THAT(events, ElementsAre("started", "changed", "finished", "started", "unchanged", "finished", "started",
                                    "failed", "started", "failed"));
    EXPECT_EQ(remote->Get<QualitySettings::Config>("MarrowvaleQualitySettings")->defaultQuality, 2);

    // A forced update replaces the running request, so the late response to the old request must be ignored.
    events.clear();
    remote->Download();
    remote->ForceUpdate();
    waiting[4](true, "{}");
    EXPECT_EQ(waiting.size(), 6u);
    EXPECT_THAT(events, ElementsAre("started", "started"));
}

TEST_F(RemoteConfigTest, AssignsPlayersToABTests) {
    Serve();
    std::vector<std::string> attributions;
    ABTest tests(engine, {}, [&](const std::string&, const AnalyticsParameters& test) {
        for (const auto& [name, value] : test) attributions.push_back(name);
    });
    const auto deliver = [&](const std::string& json) {
        remote->Download();
        waiting.back()(true, json);
    };
    deliver(R"({"MarrowvaleABTests": {"tests": [{"name": "b", "version": 2, "group": "x", "state": ""},
                                                {"name": "a", "version": 1, "group": "", "state": "finished"}]}})");
    EXPECT_EQ(attributions.size(), 3u) << "three values for the running test, and none for the finished one";
    tests.DisableNewTests();
    deliver(R"({"MarrowvaleABTests": {"tests": [{"name": "c", "version": 4, "group": "y", "state": ""}]}})");
    EXPECT_THAT(parameters, IsSupersetOf({std::pair<std::string, std::string>("abt[b]", "2"), {"abt[c]", "-4"}}));

    ABTest::Tests some = {{"b", "x", 2, ""}, {"a", "", 1, ""}};
    const int32_t hash = ABTest::CalculateHash(some);
    std::swap(some[0], some[1]);
    EXPECT_EQ(ABTest::CalculateHash(some), hash);
    some[0].Burn();
    EXPECT_NE(ABTest::CalculateHash(some), hash);
}

TEST_F(RemoteConfigTest, ChoosesAQualityLevelForTheDevice) {
    int32_t applied = -1;
    const auto choose = [&](const char* model, const char* graphics, int32_t memory) {
        QualitySettings(engine, {model, graphics, memory}, [&](int32_t level) { applied = level; });
        return applied;
    };
    EXPECT_EQ(choose("", "", 3999), 0);
    EXPECT_EQ(choose("", "", 4000), 1);
    EXPECT_EQ(choose("", "", 7000), 2);
    EXPECT_EQ(choose("", "Fast", 1000), 2);
    EXPECT_EQ(choose("Phone", "Fast", 8000), 0);

    QualitySettings settings(engine, {"", "", 8000}, [&](int32_t level) { applied = level; });
    EXPECT_EQ(settings.QualityLevel(), 1) << "the default before the player has chosen a level";
    settings.SetQualityLevel(0);
    EXPECT_EQ(applied, 0);
    EXPECT_EQ(choose("", "Fast", 8000), 0);
    settings.AutoDetectQualityLevel();
    EXPECT_EQ(applied, 2);
}

}  // namespace
