#include "metagame/connection/ClientThrottle.h"

#include <boost/json.hpp>

#include "net/client/ThrottleDelay.h"

namespace Metagame {

void ClientThrottle::Request(const std::string& route, const boost::json::object& parameters, Success success,
                             Failure failure, std::optional<int> timeoutSeconds) {
    constexpr double Spacing = 0.02;
    const float delay = Gameplay::ThrottleDelay(engine, lastDeparture, Spacing, latency, variance);
    engine.tweens.Wait(delay, [=, self = Platform::Ref<ClientThrottle>(this)] {
        if (self) self->client->Request(route, parameters, success, failure, timeoutSeconds);
    });
}

}  // namespace Metagame
