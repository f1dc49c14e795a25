#include "metagame/connection/ClientQueue.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <boost/json.hpp>

using testing::ElementsAre;

namespace Metagame {
namespace {

// A fake connection. The test decides when its requests succeed or fail.
class ScriptedClient : public Gameplay::IMetagameClient {
public:
    void Request(const std::string& route, const boost::json::object& body, Success success, Failure failure,
                 std::optional<int>) override {
        sent.push_back(route);
        ids.emplace_back(body.at("requestId").as_string());
        open.push_back({std::move(success), std::move(failure)});
    }
    // The next two functions complete the oldest open request.
    void Succeed() { Take().success({}); }
    void Fail(const std::string& message, const std::string& code) { Take().failure(message, code, {}); }

    bool IsConnected() const override { return isConnected; }
    bool IsDisconnected() const override { return !isConnected; }
    void ForceDisconnect() override { isConnected = false; }

    HandlerPointer Handler() const override { return nullptr; }
    void SetHandler(HandlerPointer) override {}
    void Connect() override {}
    void Reconnect() override {}
    void Disconnect() override {}
    void ClearCallbacks() override {}
    void Destroy() override {}
    void HealthCheck(Success, Failure) override {}
    Platform::Subscription Subscribe(const std::string&, Push) override { return {}; }

    bool isConnected = true;
    std::vector<std::string> sent, ids;

private:
    struct OpenRequest {
        Success success;
        Failure failure;
    };
    OpenRequest Take() {
        OpenRequest first = std::move(open.front());
        open.pop_front();
        return first;
    }
    std::deque<OpenRequest> open;
};

class ClientQueueTest : public testing::Test {
protected:
    ClientQueueTest() {
        queue.SetAbortCallback(
            [this](const auto& request, auto&, auto&, auto&) { log.push_back("abort " + request.Route); });
    }
    int Send(const std::string& route, const ClientQueue::RequestOptions& options = {}) {
        return queue.Request(route, options, Body(route), Success(route), Failure(route));
    }
    int SendOffQueue(const std::string& route, const ClientQueue::RequestOptions& options = {}) {
        return queue.RequestOffQueue(route, options, Body(route), Success(route), Failure(route));
    }
    ClientQueue::Parameters Body(const std::string& route) {
        return [this, route] {
            log.push_back("body " + route);
            return boost::json::object();
        };
    }
    ClientQueue::Success Success(const std::string& route) {
        return [this, route](auto&) { log.push_back("ok " + route); };
    }
    ClientQueue::Failure Failure(const std::string& route) {
        return [this, route](auto&, auto&) { log.push_back("failed " + route); };
    }
    void Reconnect() {
        client.isConnected = true;
        queue.ResumeRequests();
    }

    ScriptedClient client;
    std::vector<std::string> log;
    std::vector<std::pair<int64_t, std::function<void()>>> waits;
    ClientQueue queue{client, [this](auto time, auto then) { waits.emplace_back(time.count(), std::move(then)); }};
};

TEST_F(ClientQueueTest, SendsSerialRequestsOneAfterAnother) {
    Send("a");
    Send("b");
    EXPECT_THAT(client.sent, ElementsAre("a"));
    client.Succeed();
    EXPECT_THAT(log, ElementsAre("body a", "body b", "ok a"));
    client.Fail("", "TEN-403");
    Send("c");
    EXPECT_THAT(client.sent, ElementsAre("a", "b")) << "serial requests wait behind one that has failed";
    EXPECT_EQ(queue.GetQueueSize(), 2u);
    queue.ResumeRequests();
    client.Succeed();
    client.Succeed();
    EXPECT_THAT(log,
                ElementsAre("body a", "body b", "ok a", "abort b", "failed b", "body b", "body c", "ok b", "ok c"));
}

// A refresh replaces the data on the device with the back-end's. This would undo purchases that are still in the queue,
// so the queue must repeat the refresh after sending them.
TEST_F(ClientQueueTest, RepeatsRefreshesAfterQueuedChanges) {
    Send("shop", {.IsRefresh = true});
    Send("account", {.IsRefresh = true});
    Send("buy");
    client.isConnected = false;  // the connection breaks right after the first response
    client.Succeed();
    EXPECT_THAT(client.sent, ElementsAre("shop"));
    Reconnect();
    for (int i = 0; i < 4; ++i) client.Succeed();
    EXPECT_THAT(client.sent, ElementsAre("shop", "account", "buy", "shop", "account"));
    log.erase(log.begin(), log.begin() + 4);
    EXPECT_THAT(log, ElementsAre("ok buy", "body account", "ok shop", "ok account"));
    EXPECT_EQ(queue.GetQueueSize(), 0u);
}

TEST_F(ClientQueueTest, WaitsLongerBeforeEachRetry) {
    Send("a", {.MaxRetries = 2});
    client.Fail("timeout", "");
    ASSERT_EQ(waits.size(), 1u);
    EXPECT_GE(waits[0].first, 500);
    EXPECT_LE(waits[0].first, 1000);
    waits[0].second();
    client.Fail("timeout", "");
    EXPECT_GE(waits[1].first, 1000);
    EXPECT_LE(waits[1].first, 2000);
    // The connection returns before the retry delay is over, so the request is resent immediately. It must not be sent
    // again when the delay ends.
    queue.ResumeRequests();
    queue.ResumeRequests();
    waits[1].second();
    EXPECT_EQ(client.sent.size(), 3u);
    client.Succeed();
    EXPECT_THAT(log, ElementsAre("body a", "body a", "body a", "ok a"));
}

TEST_F(ClientQueueTest, ResendsRequestsWithTheSameId) {
    Send("a", {.ErrorHandlingStrategy = ErrorHandlingStrategy::Retry});
    client.Fail("", "PC_RC_RESET");
    Reconnect();
    client.Succeed();
    Send("a");
    ASSERT_EQ(client.ids.size(), 3u);
    EXPECT_EQ(client.ids[0], client.ids[1]);
    EXPECT_NE(client.ids[1], client.ids[2]);
}

TEST_F(ClientQueueTest, ResendsRequestsAfterReconnecting) {
    Send("challenge", {.ErrorHandlingStrategy = ErrorHandlingStrategy::None});
    Send("code", {.ErrorHandlingStrategy = ErrorHandlingStrategy::Retry});
    Send("buy");
    const auto breakLine = [&] {
        client.isConnected = false;
        client.Fail("the connection was lost", "PC_RC_RESET");
    };
    breakLine();
    EXPECT_THAT(client.sent, ElementsAre("challenge"));
    Reconnect();
    breakLine();
    Reconnect();
    client.Succeed();
    client.Succeed();
    EXPECT_THAT(client.sent, ElementsAre("challenge", "code", "code", "buy"));
    EXPECT_EQ(queue.GetQueueSize(), 0u);
}

TEST_F(ClientQueueTest, RecoveryResendsOnlyTheNewestRequest) {
    const ClientQueue::RequestOptions recover{.ErrorHandlingStrategy = ErrorHandlingStrategy::Recover};
    Send("a", recover);
    Send("b");
    Send("c", recover);
    client.Fail("", "TEN-427");
    EXPECT_FALSE(client.IsConnected());
    Reconnect();
    EXPECT_THAT(client.sent, ElementsAre("a", "c"));
    client.Fail("", "TEN-427");
    Reconnect();
    client.Fail("", "TEN-427");
    EXPECT_TRUE(client.IsConnected()) << "must not try again after the second refusal";
    EXPECT_EQ(queue.GetQueueSize(), 0u);
    Send("d", recover);
    client.Fail("", "TEN-500");
    EXPECT_EQ(log[log.size() - 2], "abort d");
}

TEST_F(ClientQueueTest, ReportsWhenAllSerialRequestsAreDone) {
    int times = 0;
    const auto finish = [&] { queue.FinishSerialRequests([&] { ++times; }); };
    finish();
    EXPECT_EQ(times, 1) << "the queue is empty";
    client.isConnected = false;
    Send("a");
    Send("b");
    client.isConnected = true;
    finish();
    client.Succeed();
    EXPECT_EQ(times, 1);
    client.Fail("", "TEN-403");
    EXPECT_EQ(times, 2) << "a failed request must not keep the player out";
    finish();
    client.isConnected = false;
    client.Fail("the connection was lost", "PC_RC_RESET");
    EXPECT_EQ(times, 2) << "after a disconnect, the callback must not be called";
}

TEST_F(ClientQueueTest, SendsOffQueueRequestsAtOnce) {
    client.isConnected = false;
    SendOffQueue("a");
    SendOffQueue("b", {.ErrorHandlingStrategy = ErrorHandlingStrategy::Abort});
    EXPECT_TRUE(client.sent.empty());
    Reconnect();
    client.Fail("", "TEN-403");
    client.Fail("", "TEN-403");
    queue.ResumeRequests();
    EXPECT_THAT(client.sent, ElementsAre("a", "b", "b"));
    EXPECT_THAT(log, ElementsAre("body a", "body b", "failed a", "abort b", "failed b", "body b"));
}

TEST_F(ClientQueueTest, IgnoresResponsesToCancelledRequests) {
    queue.CancelRequest(Send("a"));
    Send("b");
    client.Fail("", "TEN-403");
    EXPECT_THAT(log, ElementsAre("body a", "body b"));
    queue.ClearAllRequests();
    Send("c");
    client.Succeed();  // late response to "b", which was removed
    EXPECT_EQ(queue.GetQueueSize(), 1u);
    client.Succeed();
    EXPECT_EQ(log.back(), "ok c");
}

}  // namespace
}  // namespace Metagame
