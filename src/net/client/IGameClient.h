#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "net/transport/MessageHandlers.h"
#include "net/transport/TransportError.h"
#include "platform/loop/Event.h"

namespace Gameplay {

// What carries the messages between a match's client and its server: a network, or a loopback inside this process. All
// callbacks come on the main thread.
class IGameClient {
public:
    using OnFailure = std::function<void(Net::TransportError, const std::string&)>;
    using Samples = std::vector<int16_t>;  // round trips in milliseconds

    virtual ~IGameClient() = default;

    // The end of a connection that had been made, be it our own doing.
    Platform::Event<> OnDisconnectedHandler;
    Platform::Event<Net::TransportError, const std::string&> OnErrorHandler;

    virtual void Connect(const std::string& host, uint16_t port, std::function<void()> success, OnFailure failure) = 0;
    virtual void Disconnect() = 0;
    // Ends everything without a word: nobody is called back any more.
    virtual void Dispose() = 0;

    // Lost when there is no connection.
    virtual void Send(const Net::AnyMessage& message) = 0;
    virtual Net::MessageHandlers<>& Handlers() = 0;

    // Takes a sample every so many milliseconds. A disconnect stops it, and a connect lets it go on. Whenever it stops,
    // all samples since the very first are handed out.
    virtual void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) = 0;
    virtual void StopLatencyMonitor() = 0;
};

}  // namespace Gameplay
