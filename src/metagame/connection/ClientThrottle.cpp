/*
 * Delays each request by a time computed from the latency, the variance and the last departure,
 * then hands it to the wrapped client.
 */
#include "metagame/connection/ClientThrottle.h"

#include <boost/json.hpp>

#include "net/client/ThrottleDelay.h"
#include "platform/scene/WhileAlive.h"

namespace Metagame {

void ClientThrottle::Request(const std::string& route, const boost::json::object& parameters, Success success,
                             Failure failure, std::optional<int> timeoutSeconds) {
    constexpr double Spacing = 0.02;
    const float delay = Gameplay::ThrottleDelay(engine, lastDeparture, Spacing, latency, variance);
    // Captures copies, since the caller's references may be gone when the delay ends.
    const auto send = [=, this] { client->Request(route, parameters, success, failure, timeoutSeconds); };
    engine.tweens.Wait(delay, Platform::WhileAlive(this, send));
}

}  // namespace Metagame
