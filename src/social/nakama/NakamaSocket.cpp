#include "social/nakama/NakamaSocket.h"

#include <boost/json.hpp>

#include "core/logging/Logger.h"
#include "core/net/HttpClientUtil.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"
#include "platform/loop/Engine.h"
#include "social/nakama/NakamaLine.h"

namespace Marrowvale::Nakama {

using boost::json::object;
using Platform::Task;
using Platform::TaskSource;
using Utils::FindObject;
using Utils::Get;

namespace {

constexpr double ResponseTimeout = 15.0;  // in seconds
constexpr int32_t GroupChat = 3;

}  // namespace

Socket::Socket(Platform::Engine& engine, ServerAddress address)
    : engine(engine),
      address(std::move(address)),
      dispatcher(MainThreadDispatcher::Of(engine)),
      frames(engine.onFrame.Add([this] { Poll(); })) {}

Socket::~Socket() { Close(); }

Task<> Socket::Connect(Session session, bool appearOnline, int timeoutSeconds, std::string language) {
    if (state != State::New) throw std::logic_error("a socket can connect only once");
    state = State::Connecting;
    connectionDeadline = engine.time.unscaledTime + timeoutSeconds;
    line = Line::Open(*this, address,
                      "/ws?lang=" + Utils::EscapeUriData(language) + "&status=" + (appearOnline ? "true" : "false") +
                          "&token=" + Utils::EscapeUriData(session.AuthToken));
    const auto finish = [](TaskSource<object> connected) -> Task<> { co_await connected.Wait(); };
    return finish(connection);
}

Task<object> Socket::Ask(const char* kind, object request) {
    OpenRequest open{.deadline = engine.time.unscaledTime + ResponseTimeout};
    if (state == State::Connected) {
        const std::string number = std::to_string(++lastRequest);
        line->Send(Platform::Json::Write(object{{"cid", number}, {kind, std::move(request)}}));
        requests.emplace(number, open);
    } else {
        Fail(open.reply, "the socket is not connected");
    }
    return open.reply.Wait();
}

Task<std::string> Socket::JoinGroupChat(std::string groupId, bool persistence, bool hidden) {
    const auto finish = [](Task<object> sent) -> Task<std::string> {
        const object reply = co_await sent;
        co_return Get<std::string>(Get<object>(reply, "channel"), "id");
    };
    return finish(Ask("channel_join",
                      {{"target", groupId}, {"type", GroupChat}, {"persistence", persistence}, {"hidden", hidden}}));
}

Task<std::string> Socket::WriteChatMessage(std::string channelId, std::string content) {
    const auto finish = [](Task<object> sent) -> Task<std::string> {
        const object reply = co_await sent;
        co_return Get<std::string>(Get<object>(reply, "channel_message_ack"), "message_id");
    };
    return finish(Ask("channel_message_send", {{"channel_id", channelId}, {"content", content}}));
}

void Socket::Close() { End("the socket was closed"); }

void Socket::Fail(TaskSource<object> request, const std::string& reason) const {
    dispatcher.Dispatch([request, reason]() mutable {
        request.SetException(std::make_exception_ptr(ApiError(ApiError::Unavailable, reason)));
    });
}

void Socket::End(const std::string& reason) {
    if (line) line->Close();
    line.reset();
    due.clear();
    state = State::Closed;
    if (!connection.IsDone()) Fail(connection, reason);
    for (const auto& [number, request] : std::exchange(requests, {})) Fail(request.reply, reason);
}

void Socket::OnConnected() {
    state = State::Connected;
    const std::weak_ptr<bool> alive = life;
    Connected();
    if (!alive.expired()) connection.SetResult(object());
}

void Socket::OnLost(const std::string& reason) {
    const bool wasConnected = state == State::Connected;
    End(reason);
    if (wasConnected) Closed();
}

void Socket::OnText(std::string_view text) {
    try {
        const boost::json::value read = Platform::Json::Parse(text);
        const object& message = Utils::Convert<object>(read);
        if (const auto* number = message.if_contains("cid")) {
            auto request = requests.extract(Utils::Convert<std::string>(*number));
            if (!request) return;  // the request has already timed out
            TaskSource<object> reply = request.mapped().reply;
            const object* error = FindObject(message, "error");
            if (!error) {
                reply.SetResult(message);
                return;
            }
            const ApiError failure(Utils::GetWithDefault(*error, "code", 0),
                                   Utils::GetWithDefault(*error, "message", ""));
            reply.SetException(std::make_exception_ptr(failure));
        } else if (message.contains("channel_message")) {
            ReceivedChannelMessage(Utils::Convert<ChannelMessage>(message.at("channel_message")));
        } else if (const object* notices = FindObject(message, "notifications")) {
            if (!Utils::FindArray(*notices, "notifications")) return;
            const std::weak_ptr<bool> alive = life;
            for (const auto& notice : Utils::Convert<std::vector<Notification>>(notices->at("notifications"))) {
                ReceivedNotification(notice);
                if (alive.expired()) return;
            }
        } else if (const object* error = FindObject(message, "error")) {
            ReceivedError(Utils::GetWithDefault(*error, "message", ""));
        }
    } catch (const Platform::DataError& error) {
        Logger::LogWarning(error, "Received an invalid message from the social service");
        OnLost(error.what());
    }
}

void Socket::Poll() {
    const std::weak_ptr<bool> alive = life;
    io.restart();
    io.poll();
    while (!due.empty()) {
        const std::function<void()> call = std::move(due.front());
        due.pop_front();
        call();
        if (alive.expired()) return;
    }
    if (state == State::Connecting && engine.time.unscaledTime >= connectionDeadline) return OnLost("timeout");
    for (auto request = requests.begin(); request != requests.end();) {
        const bool isLate = engine.time.unscaledTime >= request->second.deadline;
        if (isLate) Fail(request->second.reply, "timeout");
        request = isLate ? requests.erase(request) : std::next(request);
    }
}

}  // namespace Marrowvale::Nakama
