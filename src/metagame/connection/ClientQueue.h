#pragma once

#include <chrono>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <random>

#include "net/metagame/IMetagameClient.h"

namespace Metagame {

// The ways to handle a failed request that has no retries left.
enum class ErrorHandlingStrategy {
    Retry,    // reconnect and resend; keeps only the newest serial request, unless the connection was lost
    Abort,    // call the abort callback, which can restart the game; the request stays in the queue
    Recover,  // after a server error, Abort; otherwise Retry the first time, and None after that
    None,     // remove the request from the queue
};

struct ClientQueueRequest {
    using SuccessCallback = std::function<void(const boost::json::object& payload)>;
    using FailureCallback = std::function<void(const std::string& code, const boost::json::object& reply)>;
    using CustomStrategy = std::function<ErrorHandlingStrategy(const std::string& message, const std::string& code,
                                                               const boost::json::object& reply)>;

    int Identifier = 0;
    std::string Route;
    // Returns the request's body. Called for each attempt. Without this function, the body is empty.
    std::function<boost::json::object()> Parameters;
    int Timeout = 10;  // in seconds
    int MaxRetries = 0;
    int RemainingRetries = 0;
    ErrorHandlingStrategy ErrorStrategy = ErrorHandlingStrategy::Abort;
    CustomStrategy CustomErrorStrategy;
    SuccessCallback Succeeded;
    FailureCallback Failed;

    std::string ToString() const { return Route + " (#" + std::to_string(Identifier) + ")"; }
};

// Sends the requests of all clients to the back-end. Serial requests are sent one after another, and all others
// immediately. Requests that are made while disconnected wait for ResumeRequests. Each request contains an id, so that
// the back-end never executes it twice.
class ClientQueue {
public:
    struct RequestOptions {
        int MaxRetries = 0;
        int Timeout = 10;  // in seconds
        // If not set, serial requests use Abort, and all others use None.
        std::optional<Metagame::ErrorHandlingStrategy> ErrorHandlingStrategy = {};
        ClientQueueRequest::CustomStrategy CustomErrorHandlingStrategy = {};
        // Set this for serial requests that reload cached data. If changes are queued behind the request, its reply
        // would undo them in the caches. The queue therefore ignores the reply, and repeats the request after the
        // changes.
        bool IsRefresh = false;
    };
    using Parameters = std::function<boost::json::object()>;
    using Success = ClientQueueRequest::SuccessCallback;
    using Failure = ClientQueueRequest::FailureCallback;
    // Calls the callback on the main thread after the given time.
    using Wait = std::function<void(std::chrono::milliseconds, std::function<void()>)>;

    // `client` must outlive the queue.
    ClientQueue(Gameplay::IMetagameClient& client, Wait wait) : client(client), wait(std::move(wait)) {}
    ClientQueue(const ClientQueue&) = delete;

    // Request adds a serial request, and RequestOffQueue one that is sent in parallel with others. Both return a number
    // for CancelRequest. The failure callback is called whenever the request has no retries left. This can happen more
    // than once, because some requests are sent again after reconnecting.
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
    // Removes the request's callbacks and retries. The back-end might still receive and execute the request.
    void CancelRequest(int identifier);

    // Sends the queued serial requests. Calls `finished` when all have been answered, or when a failed request blocks
    // the others. Never calls it if the connection is lost before that.
    void FinishSerialRequests(std::function<void()> finished);
    // Sends all waiting requests. Call this after connecting, when all caches are up to date.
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
        std::string token;  // stays the same when the request is sent again, so that the back-end recognizes it
        int attempt = 0;    // number of the current attempt; replies to earlier ones are ignored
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
    void NotifySerialFinished();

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
