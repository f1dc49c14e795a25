/*
 * Creates the handlers for the end and the crash of a match and hands them the shared uploader and
 * metrics reporter. The variant without results inherits CreateMatchExceptionHandler, so its
 * crashed matches still upload a replay and call the callback. It overrides the other two methods.
 */
#include "server/matchend/ServerMatchEndHandlerManager.h"

#include "server/matchend/MatchExceptionHandlers.h"
#include "server/matchend/MatchServerEndHandlers.h"

namespace Gameplay {

std::unique_ptr<IMatchServerEndMatchHandler> ServerMatchEndHandlerManager::CreateOnlineEndMatchHandler(
    const Metagame::ServerMatchData& match) {
    // The handler keeps its own copy of the match data, but only a reference to the uploader.
    return std::make_unique<OnlineMatchServerEndHandler>(match, uploader);
}

std::unique_ptr<IMatchExceptionHandler> ServerMatchEndHandlerManager::CreateMatchExceptionHandler(
    const Server::MatchServer& session, std::function<void()> onException) {
    return std::make_unique<MatchExceptionHandler>(session, uploader, metrics, std::move(onException));
}

std::unique_ptr<IMatchExceptionHandler> ServerMatchEndHandlerManager::CreateBullseyeMatchExceptionHandler(
    const std::string& playerId, const std::string& matchId, std::function<void()> onException) {
    return std::make_unique<BullseyeMatchExceptionHandler>(playerId, matchId, metrics, std::move(onException));
}

std::unique_ptr<IMatchServerEndMatchHandler> EmptyMatchEndHandlerManager::CreateOnlineEndMatchHandler(
    const Metagame::ServerMatchData&) {
    return std::make_unique<EmptyMatchServerEndHandler>(uploader);
}

std::unique_ptr<IMatchExceptionHandler> EmptyMatchEndHandlerManager::CreateBullseyeMatchExceptionHandler(
    const std::string&, const std::string&, std::function<void()>) {
    // The callback isn't passed on, so this handler can't call it.
    return std::make_unique<NullMatchExceptionHandler>();
}

}  // namespace Gameplay
