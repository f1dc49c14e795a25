#pragma once

#include <boost/asio/io_context.hpp>
#include <deque>
#include <map>

#include "core/tasks/MainThreadDispatcher.h"
#include "platform/loop/TaskSource.h"
#include "social/nakama/NakamaClient.h"

namespace Marrowvale::Nakama {

// A WebSocket on which each message is a JSON object. Once per frame, it handles received data on the main thread.
class Socket final : public ISocket {
public:
    Socket(Platform::Engine& engine, ServerAddress address);
    ~Socket() override;

    bool IsConnecting() const override { return state == State::Connecting; }
    bool IsConnected() const override { return state == State::Connected; }

    Platform::Task<> Connect(Session session, bool appearOnline, int timeoutSeconds, std::string language) override;
    Platform::Task<std::string> JoinGroupChat(std::string groupId, bool persistence, bool hidden) override;
    Platform::Task<std::string> WriteChatMessage(std::string channelId, std::string content) override;
    void Close() override;

    // The network connection, which uses TCP or TLS.
    class Line;

private:
    friend class Line;
    using object = boost::json::object;
    enum class State { New, Connecting, Connected, Closed };
    struct OpenRequest {
        Platform::TaskSource<object> reply = {};
        double deadline;  // in the engine's unscaled time
    };

    Platform::Task<object> Ask(const char* kind, object request);
    void Poll();
    void OnConnected();
    void OnText(std::string_view text);
    void OnLost(const std::string& reason);
    // Makes the request throw an ApiError. This happens in the next frame, never during this call.
    void Fail(Platform::TaskSource<object> request, const std::string& reason) const;
    void End(const std::string& reason);

    Platform::Engine& engine;
    const ServerAddress address;
    const MainThreadDispatcher dispatcher;
    State state = State::New;
    boost::asio::io_context io;
    std::shared_ptr<Line> line;
    std::deque<std::function<void()>> due;  // events that haven't been handled yet
    Platform::TaskSource<object> connection;
    double connectionDeadline = 0.0;
    int64_t lastRequest = 0;
    std::map<std::string, OpenRequest> requests;                  // by the number that each request contains
    const std::shared_ptr<bool> life = std::make_shared<bool>();  // expires if a callback destroys this socket
    Platform::Subscription frames;
};

}  // namespace Marrowvale::Nakama
