// Tests the HTTP requests that a match server sends, for example to the room scheduler and the matchmaker.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "backend/http/HttpServer.h"
#include "core/security/Base64.h"
#include "platform/data/DataError.h"
#include "platform/data/Files.h"
#include "platform/loop/Engine.h"
#include "server/replays/ReplayUploader.h"
#include "server/scheduler/MatchmakerClient.h"
#include "server/scheduler/RoomAgent.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/logging/LogListener.h"

namespace Server {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class HttpClientsTest : public testing::Test {
protected:
    ~HttpClientsTest() override {
        io.stop();
        thread.join();
    }

    // Waits until the test's HTTP server has answered one more request.
    bool PassRequest() {
        const int awaited = ++requests;
        return PassUntil(engine, [&] { return answered >= awaited; });
    }
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(http.Port()); }

    std::vector<std::string> logged;
    const LogListener listener{logged};
    Platform::Engine engine;
    Platform::CoroutineUtil coroutines{engine, "Test"};

    Backend::HttpRequest request;  // the latest one
    std::vector<std::string> bodies;
    Backend::HttpReply reply;
    int requests = 0;
    std::atomic<int> answered = 0;
    boost::asio::io_context io;
    Backend::HttpServer http{io, "127.0.0.1", 0, [this](const Backend::HttpRequest& received) {
                                 request = received;
                                 bodies.push_back(received.body);
                                 Backend::HttpReply answer = reply;
                                 ++answered;
                                 return answer;
                             }};
    std::thread thread{[this] { io.run(); }};
};

TEST_F(HttpClientsTest, MatchServerTerminatesWhenTheSchedulerAsksForIt) {
    int terminations = 0;
    RoomAgent agent(engine, coroutines, "http://user:password@" + Url().substr(7), "g", 3000, [&] {
        ++terminations;
        agent.UpdateStatus(RoomStatus::Terminating, {});
    });
    const auto update = [&](Backend::HttpReply answer) {
        reply = std::move(answer);
        agent.UpdateStatus(RoomStatus::Occupied, {{"region", "eu"}});
        EXPECT_TRUE(PassRequest());
        // Give the response time to arrive before the next status is sent.
        const auto then = std::chrono::steady_clock::now() + std::chrono::milliseconds(100);
        PassUntil(engine, [then] { return std::chrono::steady_clock::now() > then; });
    };
    update({200, "{}"});
    EXPECT_EQ(request.method + request.target, "PUT/rooms/g");
    EXPECT_EQ(request.authorization, "Basic " + Marrowvale::EncodeBase64("user:password"));
    EXPECT_EQ(request.body, R"({"status":1,"port":3000,"metadata":{"region":"eu"}})");
    for (const int status : {500, 500}) update({status});
    EXPECT_EQ(terminations, 0);
    update({200, R"({"terminate": true})"});
    EXPECT_TRUE(PassUntil(engine, [&] { return terminations == 1; }));
    EXPECT_TRUE(PassRequest()) << "the room must report that it is terminating";
    update(reply);
    EXPECT_EQ(terminations, 1) << "the room must terminate only once, although every answer asks for it";
    EXPECT_THAT(logged, ElementsAre(HasSubstr("Could not report the status")));
}

// The scheduler keeps the status that arrives last. An older status must therefore never arrive after a newer one.
TEST_F(HttpClientsTest, MatchServerSendsOneStatusAtATime) {
    RoomAgent agent(engine, coroutines, Url(), "g", 3000, nullptr);
    for (const auto status : {RoomStatus::Ready, RoomStatus::Occupied, RoomStatus::Terminating})
        agent.UpdateStatus(status, {});
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(PassRequest());
    EXPECT_THAT(bodies, ElementsAre(HasSubstr(R"("status":0)"), HasSubstr(R"("status":2)")));
}

TEST_F(HttpClientsTest, ReplaysAreUploadedToTheConfiguredAddress) {
    Marrowvale::ServerDefines settings;
    settings.ReplayUrl = Url() + "/replay//";
    ReplayUploader uploader(engine, coroutines, settings);
    EXPECT_EQ(uploader.Upload("m.dkr", {'a', 0, 'b'}), Url() + "/replay/m.dkr");
    EXPECT_TRUE(PassRequest());
    EXPECT_EQ(request.method + request.target, "PUT/replay/m.dkr");
    EXPECT_EQ(request.body, std::string("a\0b", 3));
    EXPECT_EQ(request.authorization, "");

    settings.ReplayAuthPassword = "secret";
    uploader.Upload("m.dkr", {});
    EXPECT_TRUE(PassRequest());
    EXPECT_EQ(request.authorization, "Basic " + Marrowvale::EncodeBase64("user:secret"));
}

TEST_F(HttpClientsTest, UploadsAreRepeatedUnlessTheyAreRejected) {
    Marrowvale::ServerDefines settings;
    settings.ReplayUrl = Url();
    ReplayUploader uploader(engine, coroutines, settings);
    const auto isDone = [&] { return !uploader.IsUploading(); };
    reply = {503};
    uploader.Upload("m.dkr", {'a', 0, 'b'});
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(PassRequest());
    EXPECT_TRUE(uploader.IsUploading());
    request = {};
    reply = {201};
    EXPECT_TRUE(PassRequest());
    EXPECT_EQ(request.body, std::string("a\0b", 3));
    EXPECT_TRUE(PassUntil(engine, isDone));
    EXPECT_THAT(logged, testing::IsEmpty());

    reply = {401, "wrong password"};
    uploader.Upload("m.dkr", {});
    EXPECT_TRUE(PassUntil(engine, isDone));
    EXPECT_EQ(answered, ++requests);
    EXPECT_THAT(logged, ElementsAre(HasSubstr("Error while uploading Replay!")));
}

TEST_F(HttpClientsTest, ServerRegistersWithTheMatchmaker) {
    MatchmakerClient client(engine, coroutines, Url());
    std::vector<int32_t> results;
    for (const int status : {200, 409}) {
        reply.status = status;
        client.RegisterIntoMatchmaker(
            "eu", 8, "host", 3000, [&] { results.push_back(0); }, [&](int32_t code) { results.push_back(code); });
        EXPECT_TRUE(PassUntil(engine, [&, before = results.size()] { return results.size() > before; }));
    }
    EXPECT_THAT(results, ElementsAre(0, 409));
    EXPECT_EQ(request.target, "/games/tennis/rooms/default/room/registerRoom");
    EXPECT_THAT(request.body, HasSubstr(R"("max_matches":8,"host":"host:3000")"));
}

TEST(LocalReplayUploader, RejectsPathsOutsideItsFolder) {
    const TemporaryFolder folder;
    LocalReplayUploader uploader(folder / "replays");
    EXPECT_EQ(Platform::ReadFile(uploader.Upload("m.dkr", {'a'})), "a");
    for (const char* name : {"", "..", "../m.dkr", "/m.dkr"}) {
        EXPECT_THROW(uploader.Upload(name, {}), Platform::DataError) << name;
    }
}

}  // namespace
}  // namespace Server
