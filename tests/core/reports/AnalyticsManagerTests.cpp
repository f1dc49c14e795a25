#include "core/reports/AnalyticsManager.h"

#include <gmock/gmock.h>

#include <boost/json.hpp>
#include <fstream>
#include <thread>

#include "core/logging/ExceptionReports.h"
#include "core/reports/ReportCollector.h"
#include "core/reports/ReportFile.h"
#include "platform/data/DataError.h"
#include "platform/data/Files.h"
#include "tests/core/FullDisk.h"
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
    // One run of the program. Runs with the same data folder simulate restarts on one device.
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
    // Simulates that version 1.0.0 of the program has crashed, and that version 1.1.0 reports this at its next start.
    void TellCrash(Run& run) const {
        Platform::WriteFile(note, "1.0.0\n1767225600\nsignal 11\ntennis+0x1\n");
        run.manager->ReportCrash(note);
        run.manager->SetKeyValue("Version", "1.1.0");
    }

    TemporaryFolder folder;
    const std::filesystem::path note = folder / "crash";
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
    EXPECT_THAT(run.service->lines, ElementsAre("Now", "First Won=1 Speed=1.5 Id=null"))
        << "one waiting event is sent per frame";
    EXPECT_LT(run.service->times[1], run.service->times[0]) << "events keep the time when they happened";
    run.Pass(0);
    EXPECT_EQ(run.service->lines.back(), "user ana");
}

TEST_F(AnalyticsManagerTest, DropsWaitingEventsWhenThereAreTooMany) {
    Run run(folder / "data");
    for (int i = 1; i <= 202; ++i) run.manager->LogEvent(std::to_string(i));
    run.service->answer("");
    for (int i = 0; i < 5; ++i) run.Pass(1);
    EXPECT_THAT(run.service->lines, ElementsAre("202"));
}

TEST_F(AnalyticsManagerTest, CrashAndPlayerAreReportedEvenIfTooManyEventsAreWaiting) {
    Run run(folder / "data");
    TellCrash(run);
    for (int i = 0; i < 300; ++i) run.manager->SetPlayer("player " + std::to_string(i));
    for (int i = 0; i < 300; ++i) run.manager->LogEvent("Event");
    run.service->answer("");
    for (int i = 0; i < 5; ++i) run.Pass(1);
    run.service->lines.resize(7);
    EXPECT_THAT(run.service->lines,
                ElementsAre("key Version=1.0.0", "key message=", "key log-stack=...", "Crash: signal 11",
                            "key log-stack=", "key Version=1.1.0", "user player 299"));
}

TEST_F(AnalyticsManagerTest, SendsSomeEventsOnlyOncePerInstallation) {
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

// A bug can throw the same exception in every frame. Only the first one must be reported.
TEST_F(AnalyticsManagerTest, ReportsRepeatedExceptionsOnce) {
    const LogListener silence;
    Run run(folder / "data");
    run.service->answer("");
    const auto listening = run.engine.onException.Add([](const std::string&) { LogCaughtException("Unhandled"); });
    const auto breakThrice = [&](auto callback) {
        for (int i = 0; i < 3; ++i) run.engine.Guard(callback);
    };
    breakThrice([] { throw std::runtime_error("first"); });
    breakThrice([] { throw std::logic_error("second"); });
    std::erase_if(run.service->lines, [](const std::string& line) { return line.starts_with("key "); });
    EXPECT_THAT(run.service->lines, ElementsAre("std::runtime_error: first", "std::logic_error: second"));
}

// To report each exception only once, the program remembers all exceptions that it has reported. After 1,000, it
// reports no new ones. Otherwise, exceptions whose message is different each time would fill the memory.
TEST_F(AnalyticsManagerTest, ReportsAtMostAThousandDifferentExceptions) {
    const LogListener silence;
    Run run(folder / "data");
    run.service->answer("");
    for (int i = 0; i < 1100; ++i) LogException(std::runtime_error("broken"), std::to_string(i));
    EXPECT_EQ(std::ranges::count(run.service->lines, "std::runtime_error: broken"), 1000);
}

TEST_F(AnalyticsManagerTest, ReportsExceptionsOfOtherThreadsOnTheMainThread) {
    const LogListener silence;
    Run run(folder / "data");
    run.service->answer("");
    std::thread::id heardOn;
    std::string callStack;
    const auto listening = OnExceptionReported().Add([&](const ExceptionReport& report) {
        heardOn = std::this_thread::get_id();
        callStack = report.callStack;
    });
    std::exception_ptr passedOn;
    std::thread([&] {
        try {
            throw std::runtime_error("no file");
        } catch (const std::exception& error) {
            LogException(error, "On another thread");
            passedOn = std::current_exception();
        }
    }).join();
    EXPECT_THAT(run.service->lines, ElementsAre());
    run.Pass(0);
    EXPECT_THAT(run.service->lines, testing::Contains("std::runtime_error: no file"));
    EXPECT_EQ(heardOn, std::this_thread::get_id());

    // The main thread catches the same exception and reports it, too. This second report must also contain the original
    // call stack.
    const std::string begin = std::exchange(callStack, {});
    run.engine.Guard([&] {
        try {
            std::rethrow_exception(passedOn);
        } catch (const std::exception& error) {
            LogException(error, "The thread's work has failed");
        }
    });
    EXPECT_EQ(callStack, begin);
    EXPECT_THAT(begin, HasSubstr("core_tests+0x"));
}

TEST_F(AnalyticsManagerTest, ErrorsAreReportedAfterTheKeysThatWereSetBefore) {
    const LogListener silence;
    Run run(folder / "data");
    LogException(std::runtime_error("at the start"), "");
    run.service->answer("");
    run.manager->SetKeyValue("LastFailedRoute", "b");
    run.manager->SetKeyValue("LastFailedError", "late");
    LogException(std::runtime_error("later"), "");
    std::erase_if(run.service->lines, [](const std::string& line) {
        return line.starts_with("key message") || line.starts_with("key log-stack");
    });
    EXPECT_THAT(run.service->lines, ElementsAre("std::runtime_error: at the start", "key LastFailedRoute=b",
                                                "key LastFailedError=late", "std::runtime_error: later"));
}

TEST_F(AnalyticsManagerTest, KeepsTheCrashNoteUntilItHasBeenSent) {
    Run run(folder / "data");
    TellCrash(run);
    run.Pass(1);
    EXPECT_TRUE(std::filesystem::exists(note));
    run.service->answer("");
    for (int i = 0; i < 5; ++i) run.Pass(1);
    EXPECT_THAT(run.service->lines, ElementsAre("key Version=1.0.0", "key message=", "key log-stack=...",
                                                "Crash: signal 11", "key log-stack=", "key Version=1.1.0"));
    EXPECT_EQ(run.service->times, std::vector{FromEpoch(1767225600)});
    EXPECT_FALSE(std::filesystem::exists(note));
}

TEST_F(AnalyticsManagerTest, ResendsEventsAfterTheCollectorWasDown) {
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

TEST(ReportFile, ContainsOneJsonObjectPerLine) {
    const TemporaryFolder folder;
    {
        ReportFile reports(folder / "reports");
        reports.SetUserId("ana");
        reports.LogEvent("Started", {{"tour", "Tour1"}, {"players", 2}}, {});
    }
    ReportFile again(folder / "reports");
    {
        const FullDisk disk;
        again.LogEvent("Lost", {}, {});
    }
    again.SetCustomKey("message", "a \"b\"");
    again.RecordException("std::runtime_error", "no match", {});

    std::ifstream file(folder / "reports");
    std::vector<boost::json::object> lines;
    for (std::string line; std::getline(file, line);) {
        if (!line.empty()) lines.push_back(boost::json::parse(line).as_object());
    }
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0].at("userId"), "ana");
    EXPECT_EQ(lines[0].at("parameters").at("players"), 2);
    EXPECT_EQ(lines[1].at("keys").at("message"), "a \"b\"");
    EXPECT_THROW(ReportFile(folder / "reports/no/folder"), Platform::DataError);
}

TEST(ReportFile, IsClearedWhenItGetsTooLong) {
    const TemporaryFolder folder;
    ReportFile reports(folder / "reports");
    std::filesystem::resize_file(folder / "reports", 64 * 1024 * 1024);
    reports.LogEvent("Started", {}, {});
    EXPECT_LT(std::filesystem::file_size(folder / "reports"), 1000u);
}

}  // namespace
