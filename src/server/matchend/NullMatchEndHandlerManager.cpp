/*
 * Creates null handlers for the end and the crash of a match, whatever the arguments are. The
 * onException callbacks are neither stored nor passed on, so a caller can't count on them to learn
 * of a crash.
 */
#include "server/matchend/NullMatchEndHandlerManager.h"

#include "server/matchend/MatchServerEndHandlers.h"

namespace Gameplay {

std::unique_ptr<IMatchServerEndMatchHandler> NullMatchEndHandlerManager::CreateOnlineEndMatchHandler(
    const Metagame::ServerMatchData&) {
    return std::make_unique<NullOnlineMatchServerEndHandler>();
}

std::unique_ptr<IMatchExceptionHandler> NullMatchEndHandlerManager::CreateMatchExceptionHandler(
    const Server::MatchServer&, std::function<void()>) {
    return std::make_unique<NullMatchExceptionHandler>();
}

std::unique_ptr<IMatchExceptionHandler> NullMatchEndHandlerManager::CreateBullseyeMatchExceptionHandler(
    const std::string&, const std::string&, std::function<void()>) {
    return std::make_unique<NullMatchExceptionHandler>();
}

}  // namespace Gameplay
