#pragma once

#include <boost/json.hpp>
#include <tuple>

#include "metagame/clients/ClientServices.h"

namespace Metagame {

class CacheCollection;

// Callbacks for the result of a request. Both are optional. A screen that may be closed before the reply arrives must
// wrap its callbacks with WhileAlive.
template <class... Results>
using Success = std::function<void(Results...)>;
using Failure = std::function<void(const std::string& code, const boost::json::object& reply)>;

// Base class of the clients. Sends requests to the back-end and parses the replies:
//
//   void PlayerClient::ChangeAvatar(const std::string& name, Success<> success, Failure failure) {
//       Send("metagame.playerHandler.changeAvatar", {{"avatarName", name}},
//            [name](ClientServices& at, const object&) { at.caches->PlayerCache.SetAvatarName(name); },
//            std::move(success), std::move(failure));
//   }
//
// The reader (the lambda above) parses the reply and updates the caches. It runs even if the client has been destroyed,
// so it must not capture "this". Its return value is passed to the success callback; a tuple is passed as several
// arguments. If the reader throws, the error is logged and the request counts as failed.
class BackendClient {
public:
    // The code that the failure callback receives if a reply can't be parsed.
    static constexpr const char* Malformed = "TEN-000";

    virtual ~BackendClient() = default;

protected:
    using Options = ClientQueue::RequestOptions;
    using Services = std::shared_ptr<ClientServices>;

    explicit BackendClient(Services services) : services(std::move(services)) {}

    // Adds a request to the queue that all clients share, which sends one request at a time. By default a failed
    // request isn't retried, and the game restarts, because the caches may contain changes that the back-end has
    // refused.
    template <class Read, class Success>
    int Send(const std::string& route, boost::json::object body, Read read, Success success, Failure failure = {},
             const Options& options = {}) const {
        return services->queue.Request(route, options, Fixed(std::move(body)),
                                       Reader(route, std::move(read), std::move(success), failure), failure);
    }
    // Sends a request at once, in parallel with all others. By default a failure only affects this request.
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
    // Sends a request directly over the connection. Works even while the queue is paused, such as during the login.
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

    // For requests that are safe to send twice. UntilAnswered sends the request again after a reconnection if the
    // connection was lost before the reply arrived. Wrap the failure callback with IfFinal, so that it isn't called for
    // such a lost connection.
    static Options UntilAnswered(ErrorHandlingStrategy otherwise = ErrorHandlingStrategy::None);
    static Failure IfFinal(Failure failure);

    // Readers for replies without content, and for replies that are passed on to the caller unchanged.
    static void Ignore(ClientServices&, const boost::json::object&) {}
    static boost::json::object Payload(ClientServices&, const boost::json::object& payload) { return payload; }
    // Wraps a failure callback that doesn't need the reason.
    static Failure WithoutReason(Success<> failure) {
        return [failure = std::move(failure)](const std::string&, const boost::json::object&) {
            if (failure) failure();
        };
    }
    // The price that the player has seen, sent as "price" with a purchase. The back-end refuses to charge more than
    // this.
    static boost::json::object Price(int32_t coins, int32_t gems) {
        return {{"softCurrency", coins}, {"hardCurrency", gems}};
    }
    // For requests whose result is applied only when the reply arrives. After a timeout only the back-end knows whether
    // the request has succeeded, so the client reconnects, which reloads the account.
    Failure OrReload(Failure failure) const;
    // Logs the failure before it calls the callback. The template must contain the placeholder {code}.
    static Failure Logged(std::string messageTemplate, Failure failure = {});

    // Returns a callback that parses a payload from the back-end, whether a reply or a push, and then calls success or
    // failure.
    template <class Read, class Success>
    auto Reader(const std::string& route, Read read, Success success, const Failure& failure) const {
        return [services = services, route, read = std::move(read), success = std::move(success),
                failure](const boost::json::object& payload) {
            using Result = std::decay_t<std::invoke_result_t<const Read&, ClientServices&, const boost::json::object&>>;
            if constexpr (std::is_void_v<Result>) {
                const auto work = [services, read](const boost::json::object& said) { read(*services, said); };
                Understand(*services, route, payload, work, success, failure);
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
                Understand(*services, route, payload, work, tell, failure);
            }
        };
    }

    CacheCollection& Caches() const { return *services->caches; }

    const Services services;

private:
    static ClientQueue::Parameters Fixed(boost::json::object body) {
        return [body = std::move(body)] { return body; };
    }

    // Calls the reader, and logs an error and calls failure if it throws. If the payload names an unknown card, level
    // or league, downloads the current configuration files and tries once more, because the back-end may already use
    // newer ones.
    static void Understand(ClientServices& at, const std::string& route, const boost::json::object& payload,
                           const std::function<void(const boost::json::object&)>& read, const Success<>& understood,
                           const Failure& failure, bool isLastAttempt = false);
};

}  // namespace Metagame
