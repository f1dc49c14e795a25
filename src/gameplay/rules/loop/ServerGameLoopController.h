#pragma once

#include "gameplay/rules/loop/IGameLoopController.h"
#include "gameplay/rules/loop/IMatchExceptionHandler.h"

namespace Gameplay {

// The game loop of a server's world, without late systems. Many matches run in one process, so an exception stops only
// the match that threw it. That match can't continue.
class ServerGameLoopController final : public IGameLoopController {
public:
    std::unique_ptr<IMatchExceptionHandler> exceptionHandler = std::make_unique<NullMatchExceptionHandler>();

    void OnFixedStep() override;
    void OnFrame() override;

private:
    void Crash(std::exception_ptr error);
};

}  // namespace Gameplay
