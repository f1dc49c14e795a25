/*
 * Rethrows the stored exception to read its message, logs it and passes it on to the caller, while
 * exceptions not derived from std::exception pass through unlogged.
 */
#include "core/logging/Logger.h"
#include "gameplay/rules/loop/IMatchExceptionHandler.h"

namespace Gameplay {

void NullMatchExceptionHandler::HandleException(std::exception_ptr error, std::vector<ReplayInput>) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& exception) {
        Logger::LogError(exception, "{message}", exception.what());
        throw;
    }
}

}  // namespace Gameplay
