#include "metagame/connection/MetagameClient.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/data/JsonText.h"
#include "tests/metagame/ScriptedPitayaClient.h"

using boost::json::object;
using testing::ElementsAre;
using testing::IsEmpty;

namespace Metagame {
namespace {

using Gameplay::IMetagameClient;
using Gameplay::NetworkError;

class MetagameClientTest : public testing::Test, protected Gameplay::IMetagameClientHandler {
protected:
    void Open(int retries = 1) {
        auto scripted = std::make_unique<ScriptedPitayaClient>();
        line = scripted.get();
        client.emplace(std::move(scripted), "host", 3232, retries);
        client->SetHandler({std::shared_ptr<void>(), this});
    }
    void Request(const char* route = "route") {
        client->Request(
            route, {}, [this](const object& payload) { log.push_back("ok " + Platform::Json::Write(payload)); },
            [this](const std::string& message, const std::string& code, const object& reply) {
                log.push_back(message + "|" + code + "|" + Platform::Json::Write(reply));
            });
    }
    void OnConnected(IMetagameClient&) override { log.push_back("connected"); }
    void OnFailedToConnect(IMetagameClient&, const NetworkError& error) override {
        log.push_back("failed " + error.Error);
    }
    void OnReconnected(IMetagameClient&) override { log.push_back("reconnected"); }
    void OnDisconnected(IMetagameClient&, const NetworkError&) override { log.push_back("disconnected"); }
    void OnKicked(IMetagameClient&) override { log.push_back("kicked"); }
    void OnAppPause(IMetagameClient&, bool) override {}

    ScriptedPitayaClient* line = nullptr;
    std::optional<MetagameClient> client;
    std::vector<std::string> log;
};

TEST_F(MetagameClientTest, RetriesBeforeReportingAFailure) {
    const auto refuse = [this] { line->Tell(PitayaNetWorkState::FailToConnect, PitayaClientState::Inited); };
    Open(1);
    client->Connect();
    refuse();
    EXPECT_THAT(log, IsEmpty());
    refuse();
    EXPECT_THAT(log, ElementsAre("failed Error"));
    EXPECT_THAT(line->attempts, ElementsAre("host:3232", "host:3232"));
    client->Reconnect();
    refuse();
    line->Accept();
    EXPECT_THAT(log, ElementsAre("failed Error", "reconnected"));

    Open(-3);
    client->Connect();
    refuse();
    EXPECT_EQ(line->attempts.size(), 1u);
}

TEST_F(MetagameClientTest, ReportsOnlyUnexpectedDisconnects) {
    Open();
    client->Connect();
    line->Accept();
    line->Tell(PitayaNetWorkState::Disconnected, PitayaClientState::Connected);
    EXPECT_THAT(log, ElementsAre("connected")) << "the event belongs to an older connection";
    client->ForceDisconnect();
    client->Reconnect();
    line->Accept();
    line->Tell(PitayaNetWorkState::Kicked, PitayaClientState::Inited);
    client->Reconnect();
    line->Accept();
    client->Disconnect();
    EXPECT_THAT(log, ElementsAre("connected", "disconnected", "reconnected", "kicked", "reconnected"));
}

TEST_F(MetagameClientTest, UnwrapsReplies) {
    Open();
    const struct {
        const char* reply;
        const char* outcome;
    } cases[] = {
        {R"({"code": "TEN-200"})", "ok {}"},
        {R"({"code": "TEN-201", "payload": {"a": 1}})", "ok {\"a\":1}"},
        {R"({"code": "TEN-200", "payload": null})", "ok {}"},
        {R"({"code": "TEN-403", "msg": "no", "payload": {}})",
         R"(no|TEN-403|{"code":"TEN-403","msg":"no","payload":{}})"},
        {R"({"code": 200})", R"(||{"code":200})"},
    };
    for (const auto& c : cases) {
        Request();
        line->Take().reply(Platform::Json::Parse(c.reply).as_object());
        EXPECT_THAT(log, ElementsAre(c.outcome));
        log.clear();
    }
    Request();
    line->Take().error({"PC_RC_RESET", "lost", {{"a", "b"}}});
    EXPECT_THAT(log, ElementsAre(R"(lost|PC_RC_RESET|{"payload":{"a":"b"}})"));
}

TEST_F(MetagameClientTest, HealthCheckAsksTheServer) {
    Open();
    const auto check = [this] {
        client->HealthCheck([this](const auto&) { log.push_back("well"); },
                            [this](const std::string& message, const auto&, const auto&) { log.push_back(message); });
    };
    check();
    EXPECT_THAT(log, ElementsAre("IsDisconnected"));
    client->Connect();
    line->Accept();
    check();
    EXPECT_EQ(line->open.at(0).route, "connector.healthCheckHandler.healthCheck");
    EXPECT_EQ(line->open.at(0).timeout, 3);
    line->Reply({});
    EXPECT_EQ(log.back(), "well");
    client->Destroy();
    Request();
    EXPECT_EQ(log.back(), "client is null||{}");
}

TEST_F(MetagameClientTest, DeliversPushesToAllSubscribers) {
    Open();
    auto first = client->Subscribe("route", [this](const object&) { log.push_back("first"); });
    const auto broken = client->Subscribe("route", [](const object&) { throw std::runtime_error("cannot read it"); });
    const auto second = client->Subscribe("route", [this](const object&) { log.push_back("second"); });
    line->routes.at("route")({});
    first.End();
    line->routes.at("route")({});
    EXPECT_THAT(log, ElementsAre("first", "second", "second"));
}

}  // namespace
}  // namespace Metagame
