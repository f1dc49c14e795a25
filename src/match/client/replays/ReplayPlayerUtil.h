#pragma once

#include <memory>

#include "match/client/replays/ReplayMatch.h"
#include "match/client/replays/ReplayRequests.h"
#include "platform/loop/CoroutineUtil.h"

namespace Marrowvale {
class Localization;
}
namespace Marrowvale::UI {
class SceneWireframe;
}

namespace Utils {

// Shows replays that somebody asks for by their ids: fetches one, sees to its arena, lets the match be played
// again, and brings the player back to the hub.
class ReplayPlayerUtil final : public IReplayPlayer, public Platform::Tracked {
public:
    // What is given by reference outlives the player of replays. Every callback comes on the main thread.
    struct Services {
        const Gameplay::MatchServices& match;
        Marrowvale::UI::SceneWireframe& wireframe;
        const Marrowvale::Localization& texts;
        Platform::CoroutineUtil coroutines;
        std::string localPlayerId;
        Gameplay::PresentationParts parts;

        // Of one replay, out of the cache or by a download.
        std::function<void(const std::string& replayId, std::function<void(Gameplay::ReplayInfo)> success,
                           std::function<void(const std::string& error)> failure)>
            fetch;
        // Downloads what the tour's arena still lacks, which the player may refuse.
        std::function<void(const std::string& tourId, std::function<void(bool isThere)> completion)>
            makeArenaAvailable;
        std::function<void(const std::string& tourId, bool isFlipped, std::function<void()> completion)>
            loadArena;
        std::function<void()> tellThatReplayIsInvalid;
        std::function<void(bool isOn)> playMenuMusic;
        std::function<void()> openHub;
    };
    explicit ReplayPlayerUtil(Services services) : services(std::move(services)) {}

    void PlayReplay(const std::string& replayId, const std::string& ownerId,
                    std::function<void()> fail) override;
    // Leaves the replay that runs, if there is one.
    void Exit();

private:
    // Nothing happens any more once the player of replays is gone.
    template <class Action>
    auto Unless(Action action) {
        return
            [self = Platform::Ref<ReplayPlayerUtil>(this), action = std::move(action)](auto&&... arguments) {
                if (self) action(std::forward<decltype(arguments)>(arguments)...);
            };
    }

    void PlayTour(Gameplay::ReplayInfo replay, const std::string& ownerId);
    void Watch(Gameplay::ReplayInfo replay, const std::string& ownerId);
    void GiveUp(const std::string& error);
    void ShowError(const std::string& error) const;

    const Services services;
    std::unique_ptr<Gameplay::ReplayMatch> replay;
};

}  // namespace Utils
