#pragma once

#include <boost/json.hpp>
#include <tuple>

#include "metagame/clients/ClientServices.h"

namespace Metagame {

class CacheCollection;

// What came of a request, for whoever made it. Both may be left out. A screen that can be gone by then wraps
// its callback with WhileAlive.
template <class... Results>
using Success = std::function<void(Results...)>;
using Failure = std::function<void(const std::string& code, const boost::json::object& reply)>;

// The base of the clients: sends requests and has their replies read.
//
//   void PlayerClient::ChangeAvatar(const std::string& name, Success<> success, Failure failure) {
//       Send("metagame.playerHandler.changeAvatar", {{"avatarName", name}},
//            [name](ClientServices& at, const object&) { at.caches->PlayerCache.SetAvatarName(name); },
//            std::move(success), std::move(failure));
//   }
//
// The reader changes the caches, whether or not the client is still there, so it must not use "this". What it
// returns is handed to the success, a tuple as several arguments. A reply that it cannot read is reported and
// counts as a failure.
class BackendClient {
public:
    // A reply that makes no sense fails with it.
    static constexpr const char* Malformed = "TEN-000";

    virtual ~BackendClient() = default;

protected:
    using Options = ClientQueue::RequestOptions;
    using Services = std::shared_ptr<ClientServices>;

    explicit BackendClient(Services services) : services(std::move(services)) {}

    // One after another with those of all clients. Without options nothing is tried again, and a failure
    // begins the game anew, since caches may hold what the back-end has refused.
    template <class Read, class Success>
    int Send(const std::string& route, boost::json::object body, Read read, Success success, Failure failure = {},
             const Options& options = {}) const {
        return services->queue.Request(route, options, Fixed(std::move(body)),
                                       Reader(route, std::move(read), std::move(success), failure), failure);
    }
    // At once, beside all others. A failure concerns nobody else.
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
    // Past the queue, for what is asked while it rests.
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

    // For what may well be asked for twice: when the connection breaks before the answer, the same request goes out
    // once more as soon as it is back. Its failure hears of what is final, of which the queue makes what is said.
    static Options UntilAnswered(ErrorHandlingStrategy otherwise = ErrorHandlingStrategy::None);
    static Failure IfFinal(Failure failure);

    // Readers for replies that are only an answer, and for those that are handed on.
    static void Ignore(ClientServices&, const boost::json::object&) {}
    static boost::json::object Payload(ClientServices&, const boost::json::object& payload) { return payload; }
    // For callers to whom it does not matter why.
    static Failure WithoutReason(Success<> failure) {
        return [failure = std::move(failure)](const std::string&, const boost::json::object&) {
            if (failure) failure();
        };
    }
    // What something costs as the player has seen it, as "price" of the request that pays it. The back-end refuses to
    // take more.
    static boost::json::object Price(int32_t coins, int32_t gems) {
        return {{"softCurrency", coins}, {"hardCurrency", gems}};
    }
    // For what is granted or paid only with the answer. Once that is too late, the back-end alone knows what has
    // happened: the account is read anew.
    Failure OrReload(Failure failure) const;
    // Logs the failure first; the template has a place for the {code}.
    static Failure Logged(std::string messageTemplate, Failure failure = {});

    // Takes what the back-end has said on a route, in answer or by itself.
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

    // What cannot be read is reported and told as a failure. What tells of a card that the game does not know is read
    // once more, with the files of the day that may have begun meanwhile.
    static void Understand(ClientServices& at, const std::string& route, const boost::json::object& payload,
                           const std::function<void(const boost::json::object&)>& read, const Success<>& understood,
                           const Failure& failure, bool isLastAttempt = false);
};

}  // namespace Metagame
