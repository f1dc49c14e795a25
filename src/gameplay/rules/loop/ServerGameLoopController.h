#pragma once

#include "gameplay/rules/loop/IGameLoopController.h"
#include "gameplay/rules/loop/IMatchExceptionHandler.h"

namespace Gameplay {

// The game loop of a match server's world, which has no systems for late updates. An exception stops this match
// permanently, while the other matches in the same process continue.
class ServerGameLoopController final : public IGameLoopController {
public:
    std::unique_ptr<IMatchExceptionHandler> exceptionHandler = std::make_unique<NullMatchExceptionHandler>();

    void OnFixedStep() override;
    void OnFrame() override;

private:
    void Crash(std::exception_ptr error);
};

}  // namespace Gameplay
