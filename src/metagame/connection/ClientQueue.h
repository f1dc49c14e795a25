#pragma once

#include <chrono>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <random>

#include "net/metagame/IMetagameClient.h"

namespace Metagame {

// What to do about a request that has failed for good.
enum class ErrorHandlingStrategy {
    Retry,    // cut the connection: once it is back, the request is sent again
    Abort,    // tell the program, which starts anew; until then the request waits
    Recover,  // abort when the back-end itself has failed, else retry once, and then drop it
    None,     // drop it and go on
};

struct ClientQueueRequest {
    using SuccessCallback = std::function<void(const boost::json::object& payload)>;
    using FailureCallback = std::function<void(const std::string& code, const boost::json::object& reply)>;
    using CustomStrategy = std::function<ErrorHandlingStrategy(const std::string& message, const std::string& code,
                                                               const boost::json::object& reply)>;

    int Identifier = 0;
    std::string Route;
    // Asked anew for every attempt. Without it the body is empty.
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

// Brings the requests of all clients to the back-end. Those of the serial lane go one after another, the
// others at once. Requests that are made without a connection wait for ResumeRequests. Each has an id in its
// body, so that the back-end does nothing twice that is sent again.
class ClientQueue {
public:
    struct RequestOptions {
        int MaxRetries = 0;
        int Timeout = 10;  // seconds
        // Without one, the serial lane aborts and the others are dropped.
        std::optional<Metagame::ErrorHandlingStrategy> ErrorHandlingStrategy = {};
        ClientQueueRequest::CustomStrategy CustomErrorHandlingStrategy = {};
        // Of the serial lane: its answer takes the place of what the device knows. Changes that wait behind it are made
        // there already, and are missing in the answer: then it is asked for once more, after them.
        bool IsRefresh = false;
    };
    using Parameters = std::function<boost::json::object()>;
    using Success = ClientQueueRequest::SuccessCallback;
    using Failure = ClientQueueRequest::FailureCallback;
    // Calls back on the main thread after a while.
    using Wait = std::function<void(std::chrono::milliseconds, std::function<void()>)>;

    // The client must outlive the queue.
    ClientQueue(Gameplay::IMetagameClient& client, Wait wait) : client(client), wait(std::move(wait)) {}
    ClientQueue(const ClientQueue&) = delete;

    // Both tell the number of the request. The failure is called once for each time that it fails for good.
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
    // Nobody hears of it any more; it is not taken back from the back-end.
    void CancelRequest(int identifier);

    // Sends what waits in the serial lane, and calls back once all of it is answered, or the lane stands still behind
    // a failure. It never does when the connection breaks meanwhile.
    void FinishSerialRequests(std::function<void()> finished);
    // Once the connection is back and all caches are up to date.
    void ResumeRequests();
    void ClearAllRequests();

    Gameplay::IMetagameClient& GetClient() const { return client; }
    size_t GetQueueSize() const { return serialLane.size(); }  // with the one in flight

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
        std::string token;  // the same for every attempt, by which the back-end knows it again
        int attempt = 0;    // what belongs to an earlier one comes too late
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
