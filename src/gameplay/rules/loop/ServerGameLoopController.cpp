/*
 * Runs the steps and frames of a server's match and, when one throws, stops the loop and hands the
 * exception to the handler with the inputs recorded in the history.
 */
#include "gameplay/rules/loop/ServerGameLoopController.h"

#include "gameplay/rules/matchend/CreateReplay.h"

namespace Gameplay {

void ServerGameLoopController::OnFixedStep() {
    std::exception_ptr error;
    try {
        FixedStep();
    } catch (...) {
        error = std::current_exception();
    }
    if (error) Crash(std::move(error));
}

void ServerGameLoopController::OnFrame() {
    std::exception_ptr error;
    try {
        Frame();
    } catch (...) {
        error = std::current_exception();
    }
    if (error) Crash(std::move(error));
}

void ServerGameLoopController::Crash(std::exception_ptr error) {
    // Stop first, because the handler may throw, as NullMatchExceptionHandler does.
    Stop();
    exceptionHandler->HandleException(std::move(error), CreateReplay(GetContexts().history()));
}

}  // namespace Gameplay
