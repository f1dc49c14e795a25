#include "core/time/AppDateTime.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "core/device/Preferences.h"
#include "core/time/ClockUtil.h"
#include "platform/data/Files.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/TestSettings.h"
#include "tests/core/logging/LogListener.h"

using namespace Marrowvale;
using namespace std::chrono_literals;
using testing::AllOf, testing::Ge, testing::Lt;

namespace {

using Packet = std::vector<uint8_t>;

// Returns an NTP response. By default, its time is 2024-01-01 00:00:00.500.
Packet Reply(uint32_t seconds = 3'913'056'000, uint32_t fraction = 2'147'483'648) {
    Packet packet(48);
    packet[0] = 0x24;
    packet[1] = 2;
    for (int i = 0; i < 4; ++i) {
        packet[40 + i] = static_cast<uint8_t>(seconds >> (24 - 8 * i));
        packet[44 + i] = static_cast<uint8_t>(fraction >> (24 - 8 * i));
    }
    return packet;
}

// A fake time server that answers every request with the same packet, or not at all if the packet is empty.
class TimeServer {
public:
    explicit TimeServer(Packet reply) : reply(std::move(reply)) {
        descriptor = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t length = sizeof address;
        EXPECT_EQ(bind(descriptor, reinterpret_cast<sockaddr*>(&address), length), 0);
        getsockname(descriptor, reinterpret_cast<sockaddr*>(&address), &length);
        name = "127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread = std::thread([this] { Run(); });
    }
    ~TimeServer() {
        isStopping = true;
        thread.join();
        close(descriptor);
    }
    std::string name;
    std::atomic<int> requests = 0;

private:
    void Run() {
        pollfd waiting{descriptor, POLLIN, 0};
        while (!isStopping) {
            if (poll(&waiting, 1, 20) != 1) continue;
            uint8_t request[64];
            sockaddr_in client{};
            socklen_t length = sizeof client;
            const auto size =
                recvfrom(descriptor, request, sizeof request, 0, reinterpret_cast<sockaddr*>(&client), &length);
            if (size == 48 && request[0] == 0x23) ++requests;
            if (!reply.empty())
                sendto(descriptor, reply.data(), reply.size(), 0, reinterpret_cast<sockaddr*>(&client), length);
        }
    }
    Packet reply;
    int descriptor;
    std::atomic<bool> isStopping = false;
    std::thread thread;
};

class AppDateTimeTest : public testing::Test {
protected:
    AppDateTimeTest() { UseTestSettings(); }
    void Use(const std::string& ntpServer, const std::string& httpDateUrl) {
        BuildSettings settings = BuildSettings::Current();
        settings.ntpServers = {"127.0.0.1:1", ntpServer};  // the clock asks the second server first
        settings.httpDateUrl = httpDateUrl;
        BuildSettings::SetCurrent(settings);
    }
    // Restarts the program on the same device.
    Platform::Engine& Restart() {
        engine.reset();
        engine = std::make_unique<Platform::Engine>();
        engine->application.dataPath = folder.path;
        return *engine;
    }
    bool BecomesValid() {
        return PassUntil(*engine, [this] { return AppDateTime::Instance(*engine)->Validated(); });
    }
    TemporaryFolder folder;
    std::unique_ptr<Platform::Engine> engine;
    const LogListener silence;
};

const DateTime InTheReply = FromMillis(1704067200500);

TEST_F(AppDateTimeTest, GetsTheTimeFromAServerAndKeepsItAfterARestart) {
    TimeServer server(Reply());
    Use(server.name, "http://127.0.0.1:1/");
    Restart();
    const DateTime first = AppDateTime::UtcNow(*engine);
    std::this_thread::sleep_for(2ms);
    EXPECT_EQ(AppDateTime::UtcNow(*engine), first) << "the clock stands still until the time is known";
    ASSERT_TRUE(BecomesValid());
    EXPECT_GE(AppDateTime::UtcNow(*engine), InTheReply);
    EXPECT_LT(AppDateTime::UtcNow(*engine), InTheReply + 10s);
    EXPECT_EQ(server.requests, 1);

    Use("127.0.0.1:1", "http://127.0.0.1:1/");
    Restart();
    EXPECT_TRUE(AppDateTime::Instance(*engine)->Validated());
    EXPECT_LT(AppDateTime::UtcNow(*engine), InTheReply + 10s);
}

TEST_F(AppDateTimeTest, FallsBackToTheTimeOfAWebServer) {
    TimeServer silent(Packet{});
    HttpTestServer web(
        [](const auto&) { return HttpTestServer::Response{200, "", {{"Date", "Mon, 01 Jan 2024 00:00:00 GMT"}}}; });
    Use(silent.name, web.Url());
    Restart();
    ASSERT_TRUE(BecomesValid());
    EXPECT_LT(AppDateTime::UtcNow(*engine), InTheReply + 10s);
}

TEST_F(AppDateTimeTest, MalformedReplyDoesNotChangeTheTime) {
    Packet cases[] = {Reply(), Reply(), Reply(), Reply(), Reply(0, 0)};
    cases[0].resize(47);  // too short
    cases[1][0] = 0x23;   // sent by a client
    cases[2][0] = 0xE4;   // not synchronised
    cases[3][1] = 0;      // asks the client to stop sending requests
    for (const Packet& reply : cases) EXPECT_EQ(Ntp::NtpClock::ReadReply(reply), std::nullopt);
    EXPECT_EQ(Ntp::NtpClock::ReadReply(Reply()), InTheReply);
    EXPECT_EQ(Ntp::NtpClock::ReadReply(Reply(0, 1)), ParseDateTime("2036-02-07T06:28:16Z"));

    TimeServer broken(cases[0]);
    HttpTestServer web([](const auto&) { return HttpTestServer::Response{200, "", {{"Date", "yesterday"}}}; });
    Use(broken.name, web.Url());
    Restart();
    Preferences::Of(*engine).SetString("AppDateTime_LatestValidTime", "2020-01-01T00:00:00.0000000Z");
    AppDateTime::Instance(*engine);
    EXPECT_TRUE(PassUntil(*engine, [&] { return broken.requests > 0 && !web.Requests().empty(); }));
    for (int i = 0; i < 50; ++i) {
        engine->RunFrame();
        std::this_thread::sleep_for(1ms);
    }
    EXPECT_FALSE(AppDateTime::Instance(*engine)->Validated());
    EXPECT_EQ(AppDateTime::UtcNow(*engine), ParseDateTime("2020-01-01"));
}

TEST_F(AppDateTimeTest, DamagedPreferencesCauseAnErrorAndAreKept) {
    Restart();
    const auto heard = engine->onException.Add([](const std::string&) {});
    Platform::WriteFile(folder / "preferences", "rubbish");
    EXPECT_THROW(AppDateTime::Instance(*engine), Platform::DataError);
    engine->RunFrame();
    EXPECT_EQ(Platform::ReadFile(folder / "preferences"), "rubbish");
}

TEST_F(AppDateTimeTest, ReadsTheDatesOfWebServers) {
    EXPECT_EQ(Ntp::HTTPClock::ReadDate("Mon, 05 Jan 2026 10:00:00 GMT"), ParseDateTime("2026-01-05T10:00:00Z"));
    for (const char* text :
         {"Tue, 05 Jan 2026 10:00:00 GMT", "Mon, 5 Jan 2026 10:00:00 GMT", "Mon, 05 Jan 2026 10:00:00", ""}) {
        EXPECT_EQ(Ntp::HTTPClock::ReadDate(text), std::nullopt) << text;
    }
}

TEST(SafeClock, ContinuesFromItsReferenceTime) {
    constexpr int64_t Reference = 1'700'000'000;
    const Utils::SafeClockUtil clock(Reference * 1000);
    EXPECT_THAT(clock.Now(), AllOf(Ge(Reference), Lt(Reference + 60)));
    EXPECT_THAT(clock.NowInMilliseconds(), AllOf(Ge(Reference * 1000), Lt((Reference + 60) * 1000)));
}

}  // namespace
