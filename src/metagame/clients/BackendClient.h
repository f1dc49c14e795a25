#pragma once

#include <boost/json.hpp>
#include <tuple>

#include "metagame/clients/ClientServices.h"

namespace Metagame {

class CacheCollection;

// Callbacks for the result of a request. Both can be empty. A screen that can be closed before the reply arrives must
// wrap its callbacks with WhileAlive.
template <class... Results>
using Success = std::function<void(Results...)>;
using Failure = std::function<void(const std::string& code, const boost::json::object& reply)>;

// The base class of all clients, which send requests to the back-end and parse the replies:
//
//   void PlayerClient::ChangeAvatar(const std::string& name, Success<> success, Failure failure) {
//       Send("metagame.playerHandler.changeAvatar", {{"avatarName", name}},
//            [name](ClientServices& at, const object&) { at.caches->PlayerCache.SetAvatarName(name); },
//            std::move(success), std::move(failure));
//   }
//
// The lambda in this example is called the reader. It parses the reply and updates the caches. The reader must not
// capture "this", because it runs even if the client has been destroyed. Its return value is passed to the success
// callback. A tuple is passed as several arguments. If the reader throws, the error is logged and the request counts as
// failed.
class BackendClient {
public:
    // The error code that the failure callback gets if a reply can't be parsed.
    static constexpr const char* Malformed = "TEN-000";

    virtual ~BackendClient() = default;

protected:
    using Options = ClientQueue::RequestOptions;
    using Services = std::shared_ptr<ClientServices>;

    explicit BackendClient(Services services) : services(std::move(services)) {}

    // Adds a request to the queue that all clients share. The queue sends one request at a time. If a request fails,
    // the game restarts by default, because the caches might contain changes that the back-end has refused.
    template <class Read, class Success>
    int Send(const std::string& route, boost::json::object body, Read read, Success success, Failure failure = {},
             const Options& options = {}) const {
        return services->queue.Request(route, options, Fixed(std::move(body)),
                                       Reader(route, std::move(read), std::move(success), failure), failure);
    }
    // Sends a request immediately, in parallel with all others. By default, a failure doesn't affect other requests.
    template <class Read, class Success>
    int SendOffQueue(const std::string& route, ClientQueue::Parameters body, Read read, Success success,
                     Failure failure = {}, const Options& options = {}) const {
        return services->queue.RequestOffQueue(route, options, std::move(body),
                                               Reader(route, std::move(read), std::move(success), failure), failure);
    }
    template <class Read, class Success>
    int SendOffQueue(const std::string& route, boost::json::object body, Read read, Success success,
                     Failure failure = {}, const Options& options = {}) const {
        return SendOffQueue(route, Fixed(std::move(body)), std::move(read), std::move(success), std::move(failure),
                            options);
    }
    // Sends a request directly over the connection. This works even while the queue is paused, for example during the
    // login.
    template <class Read, class Success>
    void Ask(const std::string& route, const boost::json::object& body, Read read, Success success,
             Failure failure = {}, std::optional<int> timeoutSeconds = {}) const {
        services->connection.Request(
            route, body, Reader(route, std::move(read), std::move(success), failure),
            [failure](const std::string&, const std::string& code, const boost::json::object& reply) {
                if (failure) failure(code, reply);
            },
            timeoutSeconds);
    }

    // The next two functions are for requests that are safe to send twice. RetryAfterReconnect returns options that
    // repeat the request if the connection is lost before the reply arrives. IgnoreConnectionLoss wraps the failure
    // callback, so that it isn't called when the connection is lost.
    static Options RetryAfterReconnect(ErrorHandlingStrategy otherwise = ErrorHandlingStrategy::None);
    static Failure IgnoreConnectionLoss(Failure failure);

    // Two functions that can be passed to Send as `read`. Ignore does nothing with the reply, and Payload returns it
    // unchanged.
    static void Ignore(ClientServices&, const boost::json::object&) {}
    static boost::json::object Payload(ClientServices&, const boost::json::object& payload) { return payload; }
    // Turns a callback without arguments into a failure callback.
    static Failure WithoutReason(Success<> failure) {
        return [failure = std::move(failure)](const std::string&, const boost::json::object&) {
            if (failure) failure();
        };
    }
    // Returns the price that was shown to the player, as JSON. Requests for purchases contain it as "price", and the
    // back-end refuses them if the price has risen since.
    static boost::json::object Price(int32_t coins, int32_t gems) {
        return {{"softCurrency", coins}, {"hardCurrency", gems}};
    }
    // Wraps a failure callback, so that the client reconnects after a timeout and thereby reloads the account. Use this
    // for requests that change the caches only when the reply arrives. Without the reply, the caches might miss changes
    // that the back-end has made.
    Failure ReconnectOnTimeout(Failure failure) const;
    // Wraps a failure callback, so that the error is logged first. `messageTemplate` must contain the placeholder
    // {code}.
    static Failure Logged(std::string messageTemplate, Failure failure = {});

    // Returns a callback for replies and push messages. The callback passes the message to `read`, and then calls
    // `success` or `failure`.
    template <class Read, class Success>
    auto Reader(const std::string& route, Read read, Success success, const Failure& failure) const {
        return [services = services, route, read = std::move(read), success = std::move(success),
                failure](const boost::json::object& payload) {
            using Result = std::decay_t<std::invoke_result_t<const Read&, ClientServices&, const boost::json::object&>>;
            if constexpr (std::is_void_v<Result>) {
                const auto work = [services, read](const boost::json::object& said) { read(*services, said); };
                HandlePayload(*services, route, payload, work, success, failure);
            } else {
                const auto result = std::make_shared<std::optional<Result>>();
                const auto work = [services, read, result](const boost::json::object& said) {
                    result->emplace(read(*services, said));
                };
                const auto tell = [success, result] {
                    if (!success) return;
                    if constexpr (requires { std::tuple_size<Result>::value; }) {
                        std::apply(success, **result);
                    } else {
                        success(**result);
                    }
                };
                HandlePayload(*services, route, payload, work, tell, failure);
            }
        };
    }

    CacheCollection& Caches() const { return *services->caches; }

    const Services services;

private:
    static ClientQueue::Parameters Fixed(boost::json::object body) {
        return [body = std::move(body)] { return body; };
    }

    // Passes a reply or a push message to `read`. If `read` throws, logs the error and calls `failure`. If the payload
    // contains an unknown card, level or league, the back-end might use newer configuration files. In this case,
    // downloads them and calls `read` once more.
    static void HandlePayload(ClientServices& at, const std::string& route, const boost::json::object& payload,
                              const std::function<void(const boost::json::object&)>& read, const Success<>& understood,
                              const Failure& failure, bool isLastAttempt = false);
};

}  // namespace Metagame
