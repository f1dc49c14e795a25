/*
 * Carries a replay through a chain of asynchronous steps: fetch, make the arena available, load
 * it, watch. Callbacks wrapped in Unless do nothing once this object is gone. A failure before the
 * arena is loaded goes to the caller's fail function, while one during watching goes through
 * GiveUp, which shows the error and returns to the hub. One replay is held at a time, and Exit
 * releases it.
 */
#include "match/client/replays/ReplayPlayerUtil.h"

#include "core/logging/Logger.h"
#include "core/util/Localization.h"
#include "net/messages/SessionMessages.h"
#include "ui/framework/wireframe/SceneWireframe.h"

namespace Utils {

using Gameplay::ReplayInfo;

void ReplayPlayerUtil::PlayReplay(const std::string& replayId, const std::string& ownerId,
                                  std::function<void()> fail) {
    // Lets the caller pass an empty function. It serves a failed fetch and an arena that is not
    // there, but no later step.
    const auto giveUp = [fail = std::move(fail)] {
        if (fail) fail();
    };
    const auto onFetched = [this, ownerId, giveUp](ReplayInfo info) {
        // Copied before info is moved from in the next line.
        const std::string tourId = info.matchData.tourId;
        // Shared, so that copies of the callback do not copy the whole replay. The content is
        // moved out when it is used, so the completion may succeed only once.
        const auto shared = std::make_shared<ReplayInfo>(std::move(info));
        services.makeArenaAvailable(tourId, Unless([this, shared, ownerId, giveUp](bool isThere) {
                                        if (isThere) {
                                            PlayTour(std::move(*shared), ownerId);
                                        } else {
                                            giveUp();
                                        }
                                    }));
    };
    services.fetch(replayId, Unless(onFetched), Unless([this, giveUp](const std::string& error) {
                       ShowError(error);
                       giveUp();
                   }));
}

// The arena looks as it did to whose match it was; everybody else sees the other side of it.
void ReplayPlayerUtil::PlayTour(ReplayInfo info, const std::string& ownerId) {
    // Checked before the loading view appears and the menu music stops, so there is nothing to
    // undo.
    if (info.inputs.empty()) return services.tellThatReplayIsInvalid();
    services.wireframe.PresentLoadingView("loading");
    services.playMenuMusic(false);
    const std::string tourId = info.matchData.tourId;
    const auto shared = std::make_shared<ReplayInfo>(std::move(info));
    services.loadArena(tourId, services.localPlayerId != ownerId, Unless([this, shared, ownerId] {
                           // A copy, because services is const. The delay of zero lets the arena's
                           // completion return before the match is built.
                           Platform::CoroutineUtil coroutines = services.coroutines;
                           coroutines.DispatchAsync(
                               Unless([this, shared, ownerId] { Watch(std::move(*shared), ownerId); }), 0.0f);
                       }));
}

void ReplayPlayerUtil::Watch(ReplayInfo info, const std::string& ownerId) {
    try {
        // The constructor throws for a replay of which no match can be made. The new match is
        // built before an older one in replay is released, so after a throw the older one stays
        // until Exit.
        replay = std::make_unique<Gameplay::ReplayMatch>(services.match, std::move(info));
        // The loading view stays up until the match has started; if it does not start, GiveUp
        // takes the view down.
        replay->Watch(
            ownerId, services.parts, [this] { services.wireframe.DismissLoading("loading"); },
            Unless([this](const Server::GameplayErrorMessage& error) { GiveUp(error.Message); }));
    } catch (const std::exception& error) {
        GiveUp(error.what());
    }
}

// Serves both ways of failing, the client's error message and an exception. The message is shown
// at once, but the replay lives on until the scheduled Exit.
void ReplayPlayerUtil::GiveUp(const std::string& error) {
    Logger::LogError("Replay client didn't connect to server. {Error}", error);
    services.wireframe.DismissLoading("loading");
    ShowError(error);
    // Not from within the client's own callback.
    Platform::CoroutineUtil coroutines = services.coroutines;
    coroutines.DispatchAsync(Unless([this] { Exit(); }), 0.0f);
}

void ReplayPlayerUtil::ShowError(const std::string& error) const {
    services.wireframe.ShowMessage(
        services.texts.GetLocalizedString("match_history_replay_fetch_error", {error}));
}

// Also works without a running replay: the reset then does nothing, and the music and the hub
// still come back. The replay's world is gone before the hub opens.
void ReplayPlayerUtil::Exit() {
    replay.reset();
    services.playMenuMusic(true);
    services.openHub();
}

}  // namespace Utils
