#pragma once

#include "gameplay/rules/loop/IGameLoopController.h"
#include "gameplay/rules/loop/IMatchExceptionHandler.h"

namespace Gameplay {

// The loop of a server's world; it has no late systems. Many matches run in one process, so an exception
// stops the match in which it was thrown, for good, and no other.
class ServerGameLoopController final : public IGameLoopController {
public:
    std::unique_ptr<IMatchExceptionHandler> exceptionHandler = std::make_unique<NullMatchExceptionHandler>();

    void OnFixedStep() override;
    void OnFrame() override;

private:
    void Crash(std::exception_ptr error);
};

}  // namespace Gameplay
