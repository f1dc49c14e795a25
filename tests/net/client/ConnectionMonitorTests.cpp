#include "net/client/ConnectionMonitor.h"

#include <gtest/gtest.h>

#include "net/metagame/HealthcheckClient.h"
#include "net/metagame/NullMetagameClient.h"
#include "platform/loop/Engine.h"

using namespace Gameplay;

namespace {

class ConnectionMonitorTest : public testing::Test, public IHealthcheckClient {
protected:
    void OnHealthCheck(std::function<void()> response) override { answer = std::move(response); }
    void SendHealthCheck() override { ++checks; }

    void Pass(double seconds) {
        for (; seconds > 0.01; seconds -= 0.1) {
            clock->Advance(0.1);
            engine.RunFrame();
        }
    }
    bool IsPopupShown() const { return static_cast<bool>(popup); }

    int checks = 0;
    int popups = 0;
    std::function<void()> answer;
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    Platform::Ref<Platform::SceneObject> popup;
    ConnectionMonitor& monitor = ConnectionMonitor::Create(
        engine, *this,
        [this]() -> Platform::SceneObject& {
            ++popups;
            popup = &engine.scenes.Create("popup");
            return *popup;
        },
        {.periodSeconds = 3.05f, .toleranceSeconds = 0.65f, .connectionDroppedTriggerCount = 1});
};

TEST_F(ConnectionMonitorTest, ShowsThePopupAfterThreeLateResponses) {
    Pass(3.0);
    EXPECT_EQ(checks, 0);
    Pass(0.1);
    EXPECT_EQ(checks, 1);
    Pass(1.4);
    EXPECT_EQ(checks, 3);
    answer();  // the third response arrives on time, unlike the first two
    Pass(3.0);
    EXPECT_EQ(checks, 3);
    Pass(0.1 + 2.0);
    EXPECT_FALSE(IsPopupShown());
    Pass(0.1);
    EXPECT_TRUE(IsPopupShown());
    Pass(5.0);
    EXPECT_EQ(popups, 1);
    answer();
    Pass(0.1);
    EXPECT_FALSE(IsPopupShown());
}

TEST_F(ConnectionMonitorTest, DestroyedMonitorClosesItsPopup) {
    Pass(10.0);
    EXPECT_TRUE(IsPopupShown());
    monitor.Object().Destroy();
    Pass(0.2);
    EXPECT_FALSE(IsPopupShown());
    answer();  // a response to a destroyed monitor must have no effect
}

TEST(HealthcheckClientTest, DropsAConnectionThatFailsTheCheck) {
    struct Backend : IMetagameClient {
        NullMetagameClient null;
        bool connected = true, healthy = true;
        HandlerPointer Handler() const override { return null.Handler(); }
        void SetHandler(HandlerPointer) override {}
        bool IsConnected() const override { return connected; }
        bool IsDisconnected() const override { return !connected; }
        void Connect() override {}
        void Reconnect() override {}
        void Disconnect() override {}
        void ForceDisconnect() override { connected = false; }
        void ClearCallbacks() override {}
        void Destroy() override {}
        void Request(const std::string&, const boost::json::object&, Success, Failure, std::optional<int>) override {}
        void HealthCheck(Success success, Failure failure) override {
            healthy ? success({}) : failure("timeout", "", {});
        }
        Platform::Subscription Subscribe(const std::string&, Push) override { return {}; }
    } backend;
    HealthcheckClient client(backend);
    client.SendHealthCheck();  // works even though no callback is set yet
    int answers = 0;
    client.OnHealthCheck([&] { ++answers; });
    client.SendHealthCheck();
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(backend.connected);
    backend.healthy = false;
    client.SendHealthCheck();
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(backend.connected);
}

}  // namespace
