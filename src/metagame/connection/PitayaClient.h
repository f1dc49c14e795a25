#pragma once

#include <boost/asio/io_context.hpp>
#include <chrono>
#include <deque>
#include <filesystem>

#include "core/net/pitaya/Message.h"
#include "metagame/connection/IPitayaClient.h"

namespace Platform {
class Engine;
}

namespace Metagame {

// Connects to the back-end. All network operations and callbacks run in the engine's frames, on the main thread.
class PitayaClient final : public IPitayaClient {
public:
    struct Settings {
        int connectionTimeout = 30;  // in seconds
        // Whether to use TLS, and verify the back-end's certificate and host name. Trusts the certificate authorities
        // in the file `certificate` if it exists, and otherwise those of the operating system.
        bool useSsl = false;
        std::filesystem::path certificate = {};
        // Called with the time from sending a request until its reply has arrived. Excludes the time until the client
        // reads the reply.
        std::function<void(std::chrono::milliseconds)> onAnswered = {};
    };

    PitayaClient(Platform::Engine& engine, Settings settings);
    ~PitayaClient() override;

    PitayaClientState State() const override { return state; }
    void Connect(const std::string& host, uint16_t port) override;
    void Disconnect() override;
    void Request(const std::string& route, const boost::json::object& body, std::optional<int> timeoutSeconds,
                 OnReply reply, OnError error) override;
    void OnRoute(const std::string& route, OnReply push) override { listeners[route] = std::move(push); }

private:
    class Line;
    struct OpenRequest {
        OnReply reply;
        OnError error;
        std::chrono::steady_clock::time_point sent;
        double deadline;  // in the engine's unscaled time
    };

    void Poll();
    void Deliver(std::function<void()> callback) { due.push_back(std::move(callback)); }
    std::string Greeting() const;
    void OnGreeting(const boost::json::object& system);
    void OnLost(const std::string& reason, PitayaNetWorkState how = PitayaNetWorkState::Disconnected);
    void OnMessage(const Pitaya::Message& message);
    void OnResponse(OpenRequest request, const Pitaya::Message& message);
    void EndRequests();
    void EndLateRequests();
    bool IsReceivingData();

    Platform::Engine& engine;
    const Settings settings;
    PitayaClientState state = PitayaClientState::Inited;
    boost::asio::io_context io;
    std::shared_ptr<Line> line;
    int32_t lineNumber = 0;
    double connectionDeadline = 0.0;
    uint64_t lastReceivedBytes = 0;
    double lastReceivedAt = 0.0;  // in the engine's unscaled time
    Pitaya::RouteNumbers numbers;
    std::map<uint64_t, OpenRequest> requests;
    std::map<std::string, OnReply> listeners;
    uint64_t counter = 0;
    std::deque<std::function<void()>> due;                        // callbacks that Poll will run, in this order
    const std::shared_ptr<bool> life = std::make_shared<bool>();  // expires if a callback destroys this client
    Platform::Subscription frames;
};

}  // namespace Metagame
