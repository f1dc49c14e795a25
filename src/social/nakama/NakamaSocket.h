#pragma once

#include <boost/asio/io_context.hpp>
#include <deque>
#include <map>

#include "core/tasks/MainThreadDispatcher.h"
#include "platform/loop/TaskSource.h"
#include "social/nakama/NakamaClient.h"

namespace Marrowvale::Nakama {

// A WebSocket with a JSON object in each message. It works in the frames of the engine.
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

    // The connection itself, with TLS or without.
    class Line;

private:
    friend class Line;
    using object = boost::json::object;
    enum class State { New, Connecting, Connected, Closed };
    struct OpenRequest {
        Platform::TaskSource<object> reply = {};
        double deadline;  // by the engine's clock
    };

    Platform::Task<object> Ask(const char* kind, object request);
    void Poll();
    void OnConnected();
    void OnText(std::string_view text);
    void OnLost(const std::string& reason);
    // Whoever waits is told in the next frame, never within a call.
    void Fail(Platform::TaskSource<object> request, const std::string& reason) const;
    void End(const std::string& reason);

    Platform::Engine& engine;
    const ServerAddress address;
    const MainThreadDispatcher dispatcher;
    State state = State::New;
    boost::asio::io_context io;
    std::shared_ptr<Line> line;
    std::deque<std::function<void()>> due;  // what the line has told
    Platform::TaskSource<object> connection;
    double connectionDeadline = 0.0;
    int64_t lastRequest = 0;
    std::map<std::string, OpenRequest> requests;                  // by their number
    const std::shared_ptr<bool> life = std::make_shared<bool>();  // which a callback may end
    Platform::Subscription frames;
};

}  // namespace Marrowvale::Nakama
