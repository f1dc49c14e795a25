/*
 * Sends the client's calls to a Nakama server as HTTP requests and turns the JSON replies into
 * records. MakeRequest builds the URL and adds the session token, Send adds the shared settings,
 * Perform fetches the reply and repeats failed attempts, and a small coroutine picks the wanted
 * fields. The public methods aren't coroutines themselves: they hand copies of what is needed to
 * coroutines, so a running request uses the engine but not the Client.
 */
#include "social/nakama/NakamaClient.h"

#include <boost/json.hpp>

#include "core/net/HttpClientUtil.h"
#include "core/tasks/RetryBackoff.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"
#include "platform/loop/Engine.h"
#include "social/nakama/NakamaSocket.h"

namespace Marrowvale::Nakama {

using boost::json::object;
using Platform::Task;
using Utils::EscapeUriData;

namespace {

constexpr int TimeoutSeconds = 15;
constexpr int32_t LongestDelayMs = 10'000;

std::string UrlOf(const ServerAddress& address, const std::string& path) {
    return (address.useSsl ? "https://" : "http://") + address.host + ":" + std::to_string(address.port) + path;
}

// Reads a list from a reply. Returns an empty list if the value isn't an array, because some servers send an empty
// object instead of an empty list.
template <class T>
std::vector<T> ReadList(const object& reply, const char* name) {
    const boost::json::value* list = reply.if_contains(name);
    return list && list->is_array() ? Utils::Convert<std::vector<T>>(*list) : std::vector<T>();
}
std::string ReadText(const object& reply, const char* name) {
    const boost::json::value* text = reply.if_contains(name);
    return text && text->is_string() ? std::string(text->get_string()) : std::string();
}

// A code in the body wins over the one derived from the HTTP status. Status 401 with an HTML page
// gives 16, but with {"code":7} as the body it gives 7.
ApiError ReadError(const HttpResponse& response) {
    if (response.end == HttpResponse::End::NoResponse) return {ApiError::Unavailable, response.error};
    int32_t code = response.status == 401 ? ApiError::Unauthenticated : ApiError::Unknown;
    std::string message = response.error;
    try {
        const boost::json::value error = Platform::Json::Parse(response.body);
        code = error.as_object().at("code").to_number<int32_t>();
        message = ReadText(error.as_object(), "message");
    } catch (const std::exception&) {  // the body isn't JSON, for example because a proxy has sent its own error page
    }
    return {code, message};
}

// Takes the request and the retry settings by value, because they must live in the coroutine
// across its waits. The engine is a reference and must outlive it. With MaxRetries 2, a lasting
// failure leads to three requests: 1 > 2 and 2 > 2 are false, then 3 > 2 throws. With 0, the first
// failure is final.
Task<object> Perform(Platform::Engine& engine, HttpRequest request, IClient::RetryConfiguration retries) {
    for (int32_t retry = 1;; ++retry) {
        const HttpResponse response = co_await Fetch(engine, request);
        if (response.end == HttpResponse::End::Success) {
            const boost::json::value reply = Platform::Json::Parse(response.body);
            if (!reply.is_object()) throw ApiError(ApiError::Unknown, "the response is not a JSON object");
            co_return reply.get_object();
        }
        // Other failures, such as status 404, are thrown at once, because the server has answered
        // and refused.
        const bool mayGoBetter = response.end == HttpResponse::End::NoResponse || response.status >= 500;
        if (!mayGoBetter || retry > retries.MaxRetries) throw ReadError(response);
        if (retries.Listener) retries.Listener(retry);
        const int32_t delay =
            Utils::CalculateRetryBackoffInMs(engine.random, retry, retries.BaseDelayMs, LongestDelayMs);
        // Dividing by 1000.0 keeps the fraction: 500 ms become 0.5 s, while an integer division
        // would give 0.
        co_await engine.UnscaledSeconds(delay / 1000.0);
    }
}

// Waits for a request whose reply has no content.
Task<> Finish(Task<object> request) { co_await request; }

// `name` is read only after the wait, so it must point to text that still exists then, such as a
// string literal.
template <class T>
Task<std::vector<T>> FinishList(Task<object> request, const char* name) {
    const object reply = co_await request;
    co_return ReadList<T>(reply, name);
}

}  // namespace

// Leaves out parameters whose value is empty: limit 20 and an empty cursor give "?limit=20". A
// name may occur repeatedly: ids a and b give "?ids=a&ids=b", because std::exchange returns '?'
// once and '&' from then on. Only the values are escaped here, so `path` must be escaped already.
HttpRequest Client::MakeRequest(const char* method, const std::string& path, const Parameters& parameters,
                                const Session& session) const {
    std::string url = UrlOf(address, path);
    char separator = '?';
    for (const auto& [name, value] : parameters) {
        if (!value.empty()) url += std::exchange(separator, '&') + name + "=" + EscapeUriData(value);
    }
    HttpRequest request(url, method);
    request.headers.emplace_back("Authorization", "Bearer " + session.AuthToken);
    return request;
}

// Set the body before calling this, because the Content-Type header depends on it. The retry
// settings are copied here, so changing them later affects only later requests.
Task<object> Client::Send(HttpRequest request) const {
    request.timeout = TimeoutSeconds;
    if (!request.body.empty()) request.headers.emplace_back("Content-Type", "application/json");
    return Perform(engine, std::move(request), GlobalRetryConfiguration);
}

Task<Session> Client::AuthenticateCustom(std::string id, bool create) {
    HttpRequest request(
        UrlOf(address, std::string("/v2/account/authenticate/custom?create=") + (create ? "true" : "false")), "POST");
    request.headers.emplace_back("Authorization", Utils::HttpClientUtil::GetBasicAuthValue(address.serverKey, ""));
    request.body = Platform::Json::Write(object{{"id", id}});
    // This lambda and those below capture nothing, because a coroutine's captures stay in the
    // lambda object, which is gone once the method returns. The task is a parameter, so the
    // coroutine's own frame keeps it.
    const auto finish = [](Task<object> sent) -> Task<Session> {
        const object reply = co_await sent;
        // Without a token in the reply, Restore gets an empty string and throws a DataError. A
        // missing refresh token is accepted.
        co_return Session::Restore(ReadText(reply, "token"), ReadText(reply, "refresh_token"));
    };
    return finish(Send(std::move(request)));
}

Task<User> Client::GetAccount(Session session) {
    const auto finish = [](Task<object> sent) -> Task<User> {
        const object reply = co_await sent;
        const boost::json::value* user = reply.if_contains("user");
        co_return user ? Utils::Convert<User>(*user) : User();
    };
    return finish(Send(MakeRequest("GET", "/v2/account", {}, session)));
}

Task<std::string> Client::Rpc(Session session, std::string id, std::string payload) {
    HttpRequest request = MakeRequest("POST", "/v2/rpc/" + EscapeUriData(id), {}, session);
    Platform::Json::AppendString(request.body, payload);  // the server expects the payload as a JSON string
    const auto finish = [](Task<object> sent) -> Task<std::string> {
        const object reply = co_await sent;
        // The payload is returned as text, so the caller must parse it if it holds JSON.
        co_return ReadText(reply, "payload");
    };
    return finish(Send(std::move(request)));
}

Task<NotificationList> Client::ListNotifications(Session session, int32_t limit, std::string cursor) {
    const auto finish = [](Task<object> sent) -> Task<NotificationList> {
        const object reply = co_await sent;
        co_return NotificationList{ReadList<Notification>(reply, "notifications"), ReadText(reply, "cacheable_cursor")};
    };
    return finish(Send(MakeRequest("GET", "/v2/notification",
                                   {{"limit", std::to_string(limit)}, {"cacheable_cursor", cursor}}, session)));
}

Task<ChannelMessageList> Client::ListChannelMessages(Session session, std::string channelId, int32_t limit,
                                                     bool forward, std::string cursor) {
    const auto finish = [](Task<object> sent) -> Task<ChannelMessageList> {
        const object reply = co_await sent;
        // The cursor is empty if the reply has none. Check this before requesting another page,
        // because MakeRequest leaves out an empty cursor and the request then names no position.
        co_return ChannelMessageList{ReadList<ChannelMessage>(reply, "messages"), ReadText(reply, "next_cursor")};
    };
    return finish(Send(MakeRequest(
        "GET", "/v2/channel/" + EscapeUriData(channelId),
        {{"limit", std::to_string(limit)}, {"forward", forward ? "true" : "false"}, {"cursor", cursor}}, session)));
}

namespace {

// Adds a parameter with this name for each of the values.
void Add(std::vector<std::pair<std::string, std::string>>& parameters, const char* name,
         const std::vector<std::string>& values) {
    for (const std::string& value : values) parameters.emplace_back(name, value);
}

}  // namespace

// The ids go into the query instead of a body, so the URL grows with the list. Without ids, the
// request is still sent, but has no query.
Task<> Client::DeleteNotifications(Session session, Texts ids) {
    Parameters parameters;
    Add(parameters, "ids", ids);
    return Finish(Send(MakeRequest("DELETE", "/v2/notification", parameters, session)));
}

Task<std::vector<Friend>> Client::ListFriends(Session session, FriendState state, int32_t limit) {
    // The state is sent as its number, for example 3 for Blocked, so the order of the values in
    // FriendState must not change.
    const Parameters parameters = {{"limit", std::to_string(limit)},
                                   {"state", std::to_string(static_cast<int32_t>(state))}};
    return FinishList<Friend>(Send(MakeRequest("GET", "/v2/friend", parameters, session)), "friends");
}

Task<> Client::AddFriends(Session session, Texts ids) {
    Parameters parameters;
    Add(parameters, "ids", ids);
    return Finish(Send(MakeRequest("POST", "/v2/friend", parameters, session)));
}

Task<> Client::DeleteFriends(Session session, Texts ids, Texts usernames) {
    Parameters parameters;
    Add(parameters, "ids", ids);
    Add(parameters, "usernames", usernames);
    return Finish(Send(MakeRequest("DELETE", "/v2/friend", parameters, session)));
}

Task<> Client::BlockFriends(Session session, Texts ids, Texts usernames) {
    Parameters parameters;
    Add(parameters, "ids", ids);
    Add(parameters, "usernames", usernames);
    return Finish(Send(MakeRequest("POST", "/v2/friend/block", parameters, session)));
}

// The users come in the order of the reply and aren't matched with `ids`, so find them by their id
// and not by position.
Task<std::vector<User>> Client::GetUsers(Session session, Texts ids) {
    Parameters parameters;
    Add(parameters, "ids", ids);
    return FinishList<User>(Send(MakeRequest("GET", "/v2/user", parameters, session)), "users");
}

std::unique_ptr<ISocket> Client::NewSocket() { return std::make_unique<Socket>(engine, address); }

}  // namespace Marrowvale::Nakama
