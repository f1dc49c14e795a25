#pragma once

#include <chrono>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <random>

#include "net/metagame/IMetagameClient.h"

namespace Metagame {

// How to handle a request that has used up its retries.
enum class ErrorHandlingStrategy {
    Retry,    // disconnect, and resend after reconnecting; may drop older serial requests
    Abort,    // call the abort callback, which may restart the game; the request stays queued
    Recover,  // like Abort after a server error, otherwise Retry once, then None
    None,     // drop the request
};

struct ClientQueueRequest {
    using SuccessCallback = std::function<void(const boost::json::object& payload)>;
    using FailureCallback = std::function<void(const std::string& code, const boost::json::object& reply)>;
    using CustomStrategy = std::function<ErrorHandlingStrategy(const std::string& message, const std::string& code,
                                                               const boost::json::object& reply)>;

    int Identifier = 0;
    std::string Route;
    // Called for every attempt. If missing, the body is empty.
    std::function<boost::json::object()> Parameters;
    int Timeout = 10;  // seconds
    int MaxRetries = 0;
    int RemainingRetries = 0;
    ErrorHandlingStrategy ErrorStrategy = ErrorHandlingStrategy::Abort;
    CustomStrategy CustomErrorStrategy;
    SuccessCallback Succeeded;
    FailureCallback Failed;

    std::string ToString() const { return Route + " (#" + std::to_string(Identifier) + ")"; }
};

// Sends the requests of all clients to the back-end. Serial requests are sent one after another, the others at once.
// Requests made while disconnected wait for ResumeRequests. Each request has an id in its body, so that the back-end
// never executes a resent request twice.
class ClientQueue {
public:
    struct RequestOptions {
        int MaxRetries = 0;
        int Timeout = 10;  // seconds
        // By default, Abort for serial requests, and None for the others.
        std::optional<Metagame::ErrorHandlingStrategy> ErrorHandlingStrategy = {};
        ClientQueueRequest::CustomStrategy CustomErrorHandlingStrategy = {};
        // For a serial request whose reply replaces cached data. If changes are queued behind it, the caches already
        // contain them but the reply doesn't, so the request is repeated after them.
        bool IsRefresh = false;
    };
    using Parameters = std::function<boost::json::object()>;
    using Success = ClientQueueRequest::SuccessCallback;
    using Failure = ClientQueueRequest::FailureCallback;
    // Runs the callback on the main thread after the given time.
    using Wait = std::function<void(std::chrono::milliseconds, std::function<void()>)>;

    // The client must outlive the queue.
    ClientQueue(Gameplay::IMetagameClient& client, Wait wait) : client(client), wait(std::move(wait)) {}
    ClientQueue(const ClientQueue&) = delete;

    // Request and RequestOffQueue return the number that CancelRequest takes. The failure callback runs whenever the
    // retries are used up, which may happen again after reconnecting.
    int Request(const std::string& route, const RequestOptions& options, Parameters parameters, Success success = {},
                Failure failure = {});
    int Request(const std::string& route, Parameters parameters, Success success = {}, Failure failure = {}) {
        return Request(route, RequestOptions(), std::move(parameters), std::move(success), std::move(failure));
    }
    int RequestOffQueue(const std::string& route, const RequestOptions& options, Parameters parameters,
                        Success success = {}, Failure failure = {});
    int RequestOffQueue(const std::string& route, Parameters parameters, Success success = {}, Failure failure = {}) {
        return RequestOffQueue(route, RequestOptions(), std::move(parameters), std::move(success), std::move(failure));
    }
    // Drops the request's callbacks and remaining retries. The back-end may still receive and execute the request.
    void CancelRequest(int identifier);

    // Sends the queued serial requests. Calls back once all are answered or a failed one blocks the rest, but not if
    // the connection breaks before that.
    void FinishSerialRequests(std::function<void()> finished);
    // Sends all waiting requests. Call this after connecting, once all caches are up to date.
    void ResumeRequests();
    void ClearAllRequests();

    Gameplay::IMetagameClient& GetClient() const { return client; }
    size_t GetQueueSize() const { return serialLane.size(); }  // serial requests, including the one in flight

    using AbortCallback = std::function<void(const ClientQueueRequest&, const std::string& message,
                                             const std::string& code, const boost::json::object& reply)>;
    void SetAbortCallback(AbortCallback callback) { abortCallback = std::move(callback); }
    Platform::Event<const ClientQueueRequest&> OnRequestExecuted;
    Platform::Event<const ClientQueueRequest&> OnRequestSuccess;
    Platform::Event<const ClientQueueRequest&, const std::string& /*message*/, const std::string& /*code*/>
        OnRequestError;

private:
    struct Entry : ClientQueueRequest {
        bool isSerial = false;
        bool isRefresh = false;
        bool isInFlight = false;
        bool wasRecovered = false;
        std::string token;  // the same for every attempt, so that the back-end recognises a resend
        int attempt = 0;    // replies to earlier attempts are ignored
    };
    using Pending = std::shared_ptr<Entry>;

    Pending Build(const std::string& route, const RequestOptions& options, Parameters parameters, Success success,
                  Failure failure, bool isSerial);
    void Execute(const Pending& request);
    void SendHead();
    bool IsOutdated(const Entry& answered) const;
    void OnSuccess(const Pending& request, const boost::json::object& payload);
    void OnFailure(const Pending& request, const std::string& message, const std::string& code,
                   const boost::json::object& reply);
    ErrorHandlingStrategy StrategyOf(Entry& request, const std::string& message, const std::string& code,
                                     const boost::json::object& reply) const;
    void Remove(const Pending& request);
    void TellFinished();

    Gameplay::IMetagameClient& client;
    const Wait wait;
    std::mt19937 random{std::random_device()()};
    std::deque<Pending> serialLane;
    std::map<int, Pending> independentRequests;
    int counter = 0;
    std::function<void()> onSerialFinished;
    AbortCallback abortCallback;
};

}  // namespace Metagame
