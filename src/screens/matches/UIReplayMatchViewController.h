#pragma once

#include "court/match/handlers/OtherMatchHandlers.h"
#include "court/match/replays/ReplayMatch.h"
#include "court/match/replays/ReplayRequests.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/people/friends/NotificationBannerHandler.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"
#include "ui/wireframe/Loading.h"

class UIGameplayViewController;

namespace Marrowvale {

// The root screen of a replay. The replay's match world and local server are destroyed with this screen.
class UIReplayMatchViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    // Throws a DataError if no match can be built from the replay.
    UIReplayMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens, Gameplay::ReplayInfo replay,
                                Utils::IRequestReplayHandler::Turn turn);

    // Shows the match from this player's side of the court. Presents this screen once the match is ready. If the replay
    // fails, opens the hub instead.
    void Watch(const std::string& playerId);
    // Returns the replay's match world, which is empty until the replay has started.
    const Server::GameMatch& World() const { return replay.World(); }

    void Destroy() override;
    void Present() override;
    void OnApplicationFocus(bool focused) override { banners.OnApplicationFocus(focused); }
    void OnApplicationPause(bool paused) override { banners.OnApplicationPause(paused); }
    void OnApplicationBackKeyPressed() override;

private:
    void OnPrepared();
    void ShowEnd(const Server::ReplayMatchEndedMessage& message);
    void GiveUp(const std::string& error);
    void Leave();

    UIViewControllerFactory& screens;
    std::string watchedId;
    const UI::Loading loading;                // shown until the match begins
    Utils::IRequestReplayHandler::Turn turn;  // other replays wait until this token is released
    Gameplay::ReplayMatch replay;
    std::optional<Gameplay::ReplayMatchHandler> handler;
    Platform::Ref<UIGameplayViewController> gameplay;  // the replay's HUD
    NotificationBannerHandler banners;                 // announce friends' challenges during the replay
};

}  // namespace Marrowvale
