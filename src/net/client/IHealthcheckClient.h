#pragma once

#include <functional>

namespace Gameplay {

// A connection on which health checks can be sent.
class IHealthcheckClient {
public:
    virtual ~IHealthcheckClient() = default;

    // Sets the callback for responses to health checks. It replaces the previous callback.
    virtual void OnHealthCheck(std::function<void()> response) = 0;
    virtual void SendHealthCheck() = 0;
};

}  // namespace Gameplay
