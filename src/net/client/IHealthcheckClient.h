#pragma once

#include <functional>

namespace Gameplay {

// A connection that supports health checks.
class IHealthcheckClient {
public:
    virtual ~IHealthcheckClient() = default;

    // Sets the callback for responses, replacing any previous one.
    virtual void OnHealthCheck(std::function<void()> response) = 0;
    virtual void SendHealthCheck() = 0;
};

}  // namespace Gameplay
