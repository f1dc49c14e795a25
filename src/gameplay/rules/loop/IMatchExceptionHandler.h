#pragma once

#include <exception>
#include <vector>

#include "net/replay/ReplayInput.h"

namespace Gameplay {

// Takes over when a server's match world has stopped on an exception, with the inputs recorded until then.
class IMatchExceptionHandler {
public:
    virtual ~IMatchExceptionHandler() = default;
    virtual void HandleException(std::exception_ptr error, std::vector<ReplayInput> inputs) = 0;
};

// Logs the exception and leaves it to the engine: for worlds that nobody else watches.
class NullMatchExceptionHandler final : public IMatchExceptionHandler {
public:
    void HandleException(std::exception_ptr error, std::vector<ReplayInput> inputs) override;
};

}  // namespace Gameplay
