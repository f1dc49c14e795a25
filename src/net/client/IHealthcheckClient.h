#pragma once

#include <functional>

namespace Gameplay {

// A connection that can be asked whether it still answers.
class IHealthcheckClient {
public:
    virtual ~IHealthcheckClient() = default;

    // Called with every answer; replaces the callback before.
    virtual void OnHealthCheck(std::function<void()> response) = 0;
    virtual void SendHealthCheck() = 0;
};

}  // namespace Gameplay
