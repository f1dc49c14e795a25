#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "net/transport/MessageHandlers.h"
#include "net/transport/TransportError.h"
#include "platform/loop/Event.h"

namespace Gameplay {

// Transports messages between a client and the match server, over a network or within the same process. All callbacks
// run on the main thread.
class IGameClient {
public:
    using OnFailure = std::function<void(Net::TransportError, const std::string&)>;
    using Samples = std::vector<int16_t>;  // round-trip times in milliseconds

    virtual ~IGameClient() = default;

    // Fired when an established connection has ended, even if this client has closed it.
    Platform::Event<> OnDisconnectedHandler;
    Platform::Event<Net::TransportError, const std::string&> OnErrorHandler;

    virtual void Connect(const std::string& host, uint16_t port, std::function<void()> success, OnFailure failure) = 0;
    virtual void Disconnect() = 0;
    // Ends the connection for good, without calling any callbacks.
    virtual void Dispose() = 0;

    // Sends a message, or drops it if there is no connection.
    virtual void Send(const Net::AnyMessage& message) = 0;
    virtual Net::MessageHandlers<>& Handlers() = 0;

    // Measures the round-trip time every `period` milliseconds. Disconnect pauses the measurement until the client
    // connects again. Whenever the measurement pauses or stops, onComplete gets all samples since the first call of
    // StartLatencyMonitor.
    virtual void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) = 0;
    virtual void StopLatencyMonitor() = 0;
};

}  // namespace Gameplay
