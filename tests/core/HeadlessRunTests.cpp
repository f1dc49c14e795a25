#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/logging/CustomJsonFormatter.h"
#include "core/logging/Logger.h"
#include "core/net/HttpClientUtil.h"
#include "core/security/EncryptedFiles.h"
#include "core/time/AppDateTime.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/TestSettings.h"
#include "tests/core/logging/LogListener.h"

using namespace Marrowvale;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A program without a window, which gets the time and a picture from a web server. Run() returns the messages that the
// program has logged. The files in `device` are kept, so that a second run can use them.
class HeadlessRun {
public:
    HeadlessRun(const std::filesystem::path& device, const std::string& pictures)
        : cache(device / "cache"), pictures(pictures) {
        engine.application.dataPath = device / "data";
    }

    std::vector<std::string> Run() {
        routines.StartCoroutine(Main());
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!engine.IsQuitting() && std::chrono::steady_clock::now() < end) {
            engine.RunFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return lines;
    }

private:
    Platform::Task<> Main() {
        AppDateTime& clock = *AppDateTime::Instance(engine);
        while (!clock.Validated()) co_await engine.NextFrame();
        Logger::LogInfo("It is {Date}", FormatSortable(clock.GetUtcNow()).substr(0, 10));

        if (const auto picture = cache.Read("picture")) {
            Logger::LogInfo("The picture of {Bytes} bytes is here already", picture->size());
        } else {
            const auto progress = std::make_shared<HttpProgress>();
            const HttpResponse response = co_await Fetch(engine, HttpRequest(pictures), progress);
            Logger::LogInfo("Downloaded {Received} of {Total} bytes", progress->received.load(),
                            progress->total.load());
            cache.Write("picture", response.body);
        }

        Utils::HttpClientUtil client(engine, routines);
        const int request = client.Request(
            {.Uri = pictures + "slow", .Callback = [](bool, const auto&) { Logger::LogError("never"); }});
        co_await engine.Seconds(0.05);
        client.CancelRequest(request);
        Logger::LogInfo("Cancelled, {Count} requests are left", client.Count());
        engine.Quit();
    }

    Platform::Engine engine;
    Platform::CoroutineUtil routines{engine, "Main"};
    EncryptedFiles cache;
    std::string pictures;
    std::vector<std::string> lines;
    const LogListener listener{LogLevel::Information, [this](const LogEvent& event) {
                                   lines.push_back(CustomJsonFormatter::FormatEvent(event));
                               }};
};

TEST(HeadlessRun, GetsTheTimeAndCachesDownloads) {
    UseTestSettings();
    HttpTestServer server([](const HttpTestServer::Request& request) -> HttpTestServer::Response {
        if (request.method == "HEAD") return {200, "", {{"Date", "Mon, 01 Jan 2024 00:00:00 GMT"}}};
        const bool isSlow = request.target == "/slow";
        return {200, std::string(100000, 'p'), {}, isSlow ? 1000 : std::string::npos, isSlow};
    });
    BuildSettings settings = BuildSettings::Current();
    settings.ntpServers = {"127.0.0.1:1"};
    settings.httpDateUrl = server.Url();
    BuildSettings::SetCurrent(settings);

    const TemporaryFolder device;
    EXPECT_THAT(HeadlessRun(device.path, server.Url()).Run(),
                ElementsAre(HasSubstr(R"("msg":"It is {Date}","level":"Information","Date":"2024-01-01"})"),
                            HasSubstr(R"("Received":100000,"Total":100000})"), HasSubstr(R"("Count":0})")));
    EXPECT_THAT(
        HeadlessRun(device.path, server.Url()).Run(),
        ElementsAre(HasSubstr("2024-01-01"), HasSubstr(R"(is here already","level":"Information","Bytes":100000})"),
                    HasSubstr(R"("Count":0})")));
}

}  // namespace
