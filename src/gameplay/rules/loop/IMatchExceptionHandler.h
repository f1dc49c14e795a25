#pragma once

#include <exception>
#include <vector>

#include "net/replay/ReplayInput.h"

namespace Gameplay {

// Handles an exception that has stopped a match on the match server. `inputs` contains all inputs that were simulated
// before the exception.
class IMatchExceptionHandler {
public:
    virtual ~IMatchExceptionHandler() = default;
    virtual void HandleException(std::exception_ptr error, std::vector<ReplayInput> inputs) = 0;
};

// Logs and rethrows the exception. Used for worlds that have no other handler.
class NullMatchExceptionHandler final : public IMatchExceptionHandler {
public:
    void HandleException(std::exception_ptr error, std::vector<ReplayInput> inputs) override;
};

}  // namespace Gameplay
