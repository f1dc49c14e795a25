#include "core/reports/AnalyticsManager.h"

#include <gmock/gmock.h>

#include <boost/json.hpp>
#include <fstream>

#include "core/logging/ExceptionReports.h"
#include "core/reports/ReportCollector.h"
#include "core/reports/ReportFile.h"
#include "platform/data/DataError.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/TestSettings.h"
#include "tests/core/logging/LogListener.h"
#include "tests/core/reports/RecordedReports.h"

using namespace Marrowvale;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class AnalyticsManagerTest : public testing::Test {
protected:
    // A run of the program on one device.
    struct Run {
        explicit Run(const std::filesystem::path& data) {
            engine.application.dataPath = data;
            manager = AnalyticsManager::Instance(engine);
            manager->Init(service);
        }
        void Pass(int seconds) {
            clock->Advance(seconds);
            engine.RunFrame();
        }

        Platform::ManualClock* clock = new Platform::ManualClock;
        Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
        const std::shared_ptr<RecordedReports> service = std::make_shared<RecordedReports>();
        AnalyticsManager* manager;
    };

    AnalyticsManagerTest() { UseTestSettings(); }

    TemporaryFolder folder;
};

TEST_F(AnalyticsManagerTest, KeepsEventsUntilTheServiceIsReady) {
    Run run(folder / "data");
    run.manager->LogEvent("First", {{"Won", true}, {"Speed", 1.5f}, {"Id", std::optional<std::string>()}});
    run.manager->SetPlayer("ana");
    run.Pass(2);
    EXPECT_THAT(run.service->lines, ElementsAre());

    run.service->answer("");
    run.manager->LogEvent("Now");
    run.Pass(2);
    EXPECT_THAT(run.service->lines, ElementsAre("Now", "First Won=1 Speed=1.5 Id=null")) << "one a frame";
    EXPECT_LT(run.service->times[1], run.service->times[0]) << "it is told when each happened";
    run.Pass(0);
    EXPECT_EQ(run.service->lines.back(), "user ana");
}

TEST_F(AnalyticsManagerTest, ForgetsWhatNobodyWillEverTake) {
    Run run(folder / "data");
    for (int i = 1; i <= 202; ++i) run.manager->LogEvent(std::to_string(i));
    run.service->answer("");
    for (int i = 0; i < 5; ++i) run.Pass(1);
    EXPECT_THAT(run.service->lines, ElementsAre("202"));
}

TEST_F(AnalyticsManagerTest, SendsSomeEventsOnceInTheLifeOfAnInstallation) {
    for (const size_t expected : {1u, 0u}) {
        Run run(folder / "data");
        run.service->answer("");
        run.manager->LogEvent("Once", {}, true);
        run.manager->LogEvent("Once", {}, true);
        EXPECT_EQ(run.service->lines.size(), expected);
    }
}

TEST_F(AnalyticsManagerTest, ReportsErrors) {
    const LogListener silence;
    Run run(folder / "data");
    run.service->answer("");
    LogException(std::runtime_error("no match"), "While looking");
    ReportError("{LocalHash} is missing");
    EXPECT_THAT(run.service->lines,
                ElementsAre("key message=While looking", "key log-stack=...", "std::runtime_error: no match",
                            "key log-stack=", "Exception: name=Exception reason={LocalHash} is missing"));
}

TEST_F(AnalyticsManagerTest, BringsEventsToACollectorThatWasDown) {
    std::atomic<bool> isDown = true;
    std::string received;
    std::mutex mutex;
    HttpTestServer server([&](const HttpTestServer::Request& request) -> HttpTestServer::Response {
        if (isDown.exchange(false)) return {503};
        const std::lock_guard lock(mutex);
        received += request.body;
        return {};
    });
    Platform::Engine engine;
    ReportCollector collector(engine, server.Url("/reports/Client"));
    for (const char* name : {"a", "b", "c"}) collector.LogEvent(name, {}, {});
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    const auto isComplete = [&] {
        const std::lock_guard lock(mutex);
        return std::ranges::count(received, '\n') == 3;
    };
    while (!isComplete() && std::chrono::steady_clock::now() < end) {
        engine.RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    ASSERT_TRUE(isComplete());
    EXPECT_LT(received.find(R"("event":"a")"), received.find(R"("event":"b")"));
    EXPECT_LT(received.find(R"("event":"b")"), received.find(R"("event":"c")"));
}

TEST(ReportFile, HasAnObjectALine) {
    const TemporaryFolder folder;
    {
        ReportFile reports(folder / "reports");
        reports.SetUserId("ana");
        reports.LogEvent("Started", {{"tour", "Tour1"}, {"players", 2}}, {});
    }
    ReportFile again(folder / "reports");
    again.SetCustomKey("message", "a \"b\"");
    again.RecordException("std::runtime_error", "no match");

    std::ifstream file(folder / "reports");
    std::vector<boost::json::object> lines;
    for (std::string line; std::getline(file, line);) lines.push_back(boost::json::parse(line).as_object());
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0].at("userId"), "ana");
    EXPECT_EQ(lines[0].at("parameters").at("players"), 2);
    EXPECT_EQ(lines[1].at("keys").at("message"), "a \"b\"");
    EXPECT_THROW(ReportFile(folder / "reports/no/folder"), Platform::DataError);
}

}  // namespace
