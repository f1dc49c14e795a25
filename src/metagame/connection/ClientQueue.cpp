/*
 * Keeps two sets of requests: a serial lane, of which the front request alone is sent, and
 * independent requests, which don't wait for one another. Execute sends an attempt. Its reply goes
 * to OnSuccess, and its error leads to another attempt after a pause or, with no retries left, to
 * OnFailure. Remove takes out a finished request and sends the next serial one. Sending, removing
 * and clearing raise the request's `attempt`, so that callbacks of an older attempt find a
 * different number and do nothing.
 */
#include "metagame/connection/ClientQueue.h"

#include <algorithm>
#include <boost/json.hpp>
#include <utility>

#include "core/net/PitayaCodes.h"
#include "core/net/UniqueIdUtil.h"
#include "core/tasks/RetryBackoff.h"
#include "metagame/connection/IPitayaClient.h"

namespace Metagame {

using boost::json::object;

namespace {

constexpr int32_t FirstRetryDelay = 1000;  // in milliseconds
constexpr int32_t LongestRetryDelay = 5000;

// Returns whether to treat an error as a server error. Any error with a message counts as one, even a timeout or a lost
// connection.
bool IsServerError(const std::string& message, const std::string& code) {
    return !message.empty() || Server::PitayaCodes::Is(code, 500) || Server::PitayaCodes::Is(code, 400);
}

}  // namespace

ClientQueue::Pending ClientQueue::Build(const std::string& route, const RequestOptions& options, Parameters parameters,
                                        Success success, Failure failure, bool isSerial) {
    auto request = std::make_shared<Entry>();
    request->Identifier = ++counter;
    request->Route = route;
    request->Parameters = std::move(parameters);
    request->Timeout = options.Timeout;
    request->MaxRetries = request->RemainingRetries = options.MaxRetries;
    request->ErrorStrategy =
        options.ErrorHandlingStrategy.value_or(isSerial ? ErrorHandlingStrategy::Abort : ErrorHandlingStrategy::None);
    request->CustomErrorStrategy = options.CustomErrorHandlingStrategy;
    request->Succeeded = std::move(success);
    request->Failed = std::move(failure);
    request->isSerial = isSerial;
    request->isRefresh = isSerial && options.IsRefresh;
    request->token = Utils::UniqueIdUtil::Generate().ToString();
    return request;
}

int ClientQueue::Request(const std::string& route, const RequestOptions& options, Parameters parameters,
                         Success success, Failure failure) {
    const Pending request = Build(route, options, std::move(parameters), std::move(success), std::move(failure), true);
    serialLane.push_back(request);
    if (serialLane.size() == 1 && client.IsConnected()) Execute(request);
    return request->Identifier;
}

int ClientQueue::RequestOffQueue(const std::string& route, const RequestOptions& options, Parameters parameters,
                                 Success success, Failure failure) {
    const Pending request = Build(route, options, std::move(parameters), std::move(success), std::move(failure), false);
    independentRequests[request->Identifier] = request;
    if (client.IsConnected()) Execute(request);
    return request->Identifier;
}

// The callbacks hold the request weakly and use `this` inside `ifCurrent` alone. The two
// containers own the requests, so destroying the queue lets `weak` expire, and a late reply
// doesn't touch the queue.
void ClientQueue::Execute(const Pending& request) {
    const int attempt = ++request->attempt;
    request->isInFlight = true;
    OnRequestExecuted(*request);
    // Calls `then` only if this attempt is still the current one. Otherwise the request has been removed or sent again,
    // or the queue has been destroyed.
    const auto ifCurrent = [weak = std::weak_ptr(request), attempt](const auto& then) {
        const Pending current = weak.lock();
        if (current && current->attempt == attempt) then(current);
    };
    object body = request->Parameters ? request->Parameters() : object();
    body["requestId"] = request->token;
    client.Request(
        request->Route, body,
        [this, ifCurrent](const object& payload) {
            ifCurrent([&](const Pending& current) { OnSuccess(current, payload); });
        },
        [this, ifCurrent, attempt](const std::string& message, const std::string& code, const object& reply) {
            ifCurrent([&](const Pending& current) {
                current->isInFlight = false;
                OnRequestError(*current, message, code);
                if (current->attempt != attempt) return;  // a listener has cleared the queue
                // MaxRetries 2 gives up to three attempts: the first two errors find 2 and 1
                // retries left, so `retry` is 1 and then 2, and the third error finds 0. The count
                // can also be -1, if CancelRequest sets it to 0 during the pause and the timer
                // then lowers it.
                if (current->RemainingRetries < 1) return OnFailure(current, message, code, reply);
                const int retry = current->MaxRetries - current->RemainingRetries + 1;
                wait(std::chrono::milliseconds(
                         Utils::CalculateRetryBackoffInMs(random, retry, FirstRetryDelay, LongestRetryDelay)),
                     [this, ifCurrent] {
                         // ResumeRequests or FinishSerialRequests may have sent the request during
                         // the pause, as isInFlight is false then. In that case the attempt number
                         // has changed, and this timer does nothing.
                         ifCurrent([&](const Pending& waiting) {
                             --waiting->RemainingRetries;
                             Execute(waiting);
                         });
                     });
            });
        },
        request->Timeout);
}

void ClientQueue::SendHead() {
    // Passes a copy of the pointer, because listeners called by Execute may change the lane, which
    // would leave a reference to its front element dangling.
    if (!serialLane.empty() && !serialLane.front()->isInFlight) Execute(Pending(serialLane.front()));
}

void ClientQueue::Remove(const Pending& request) {
    ++request->attempt;
    if (!request->isSerial) {
        independentRequests.erase(request->Identifier);
        return;
    }
    std::erase(serialLane, request);
    if (client.IsConnected()) SendHead();  // while disconnected, wait for ResumeRequests
}

bool ClientQueue::IsOutdated(const Entry& answered) const {
    return answered.isRefresh &&
           std::ranges::any_of(serialLane, [](const Pending& other) { return !other->isRefresh; });
}

void ClientQueue::OnSuccess(const Pending& request, const object& payload) {
    request->isInFlight = false;
    OnRequestSuccess(*request);
    if (IsOutdated(*request)) {
        // Moves the refresh to the back: [refresh, A, B] becomes [A, B, refresh]. Its Succeeded
        // callback isn't called for this reply.
        std::ranges::rotate(serialLane, serialLane.begin() + 1);
        if (client.IsConnected()) SendHead();
        return;
    }
    // Has to come before the callback: if the lane is empty now, a serial request made inside the
    // callback is sent at once. The check below then finds the lane occupied, and onSerialFinished
    // waits for that request too.
    Remove(request);
    if (request->Succeeded) request->Succeeded(payload);
    if (serialLane.empty()) NotifySerialFinished();
}

// Call this once per failure, since it sets wasRecovered. A Recover returned by
// CustomErrorStrategy is resolved like one from ErrorStrategy, so OnFailure never has to handle
// Recover.
ErrorHandlingStrategy ClientQueue::StrategyOf(Entry& request, const std::string& message, const std::string& code,
                                              const object& reply) const {
    const ErrorHandlingStrategy strategy =
        request.CustomErrorStrategy ? request.CustomErrorStrategy(message, code, reply) : request.ErrorStrategy;
    if (strategy != ErrorHandlingStrategy::Recover) return strategy;
    if (IsServerError(message, code)) return ErrorHandlingStrategy::Abort;
    return std::exchange(request.wasRecovered, true) ? ErrorHandlingStrategy::None : ErrorHandlingStrategy::Retry;
}

void ClientQueue::OnFailure(const Pending& request, const std::string& message, const std::string& code,
                            const object& reply) {
    const ErrorHandlingStrategy strategy = StrategyOf(*request, message, code, reply);
    switch (strategy) {
        // If A, B and C are queued and A times out, C alone remains, so the failed request itself
        // can be dropped. Its Failed callback still runs below.
        case ErrorHandlingStrategy::Retry:
            // After a lost connection, keep all requests. After any other failure, keep only the newest serial request.
            // Reconnecting reloads the caches, which undoes the changes that belong to the older requests.
            if (request->isSerial && code != PitayaError::Reset)
                serialLane.erase(serialLane.begin(), serialLane.end() - 1);
            client.ForceDisconnect();
            break;
        case ErrorHandlingStrategy::None: Remove(request); break;
        default:
            if (abortCallback) abortCallback(*request, message, code, reply);
    }
    if (request->Failed) request->Failed(code, reply);
    // A held request blocks the lane, so onSerialFinished can't wait for the lane to become empty.
    // After None, the next request moves up instead.
    const bool isHeld = request->isSerial && strategy != ErrorHandlingStrategy::None;
    if (isHeld || serialLane.empty()) NotifySerialFinished();
}

void ClientQueue::NotifySerialFinished() {
    // Emptied before the call, so that the callback runs at most once and can set a new one
    // through FinishSerialRequests. Without a connection, it is dropped uncalled.
    const auto finished = std::exchange(onSerialFinished, {});
    if (finished && client.IsConnected()) finished();
}

void ClientQueue::CancelRequest(int identifier) {
    const auto known = independentRequests.find(identifier);
    const auto queued =
        std::ranges::find(serialLane, identifier, [](const Pending& request) { return request->Identifier; });
    Pending request = known != independentRequests.end() ? known->second
                      : queued != serialLane.end()       ? *queued
                                                         : nullptr;
    if (!request) return;
    // The entry stays where it is, so a cancelled serial request still holds back the ones behind
    // it.
    request->Succeeded = {};
    request->Failed = {};
    request->RemainingRetries = 0;
    request->ErrorStrategy = ErrorHandlingStrategy::None;
}

void ClientQueue::FinishSerialRequests(std::function<void()> finished) {
    onSerialFinished = std::move(finished);
    serialLane.empty() ? NotifySerialFinished() : SendHead();
}

void ClientQueue::ResumeRequests() {
    SendHead();
    // Iterates over a copy, because listeners of OnRequestExecuted may add or remove requests.
    // `contains` then skips the removed ones.
    const std::map<int, Pending> waiting = independentRequests;
    for (const auto& [identifier, request] : waiting) {
        if (!request->isInFlight && independentRequests.contains(identifier)) Execute(request);
    }
}

void ClientQueue::ClearAllRequests() {
    // Needed when a listener clears the queue from within a callback of Execute, which still holds
    // the request and compares the number afterwards.
    for (const Pending& request : serialLane) ++request->attempt;
    for (const auto& [identifier, request] : independentRequests) ++request->attempt;
    serialLane.clear();
    independentRequests.clear();
    onSerialFinished = {};
}

}  // namespace Metagame
