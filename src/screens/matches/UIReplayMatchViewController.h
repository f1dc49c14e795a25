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

// A match that is watched again: the root of its screens, with which its world and its server end.
class UIReplayMatchViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    // Throws a DataError for a replay of which no match can be made.
    UIReplayMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens, Gameplay::ReplayInfo replay,
                                Utils::IRequestReplayHandler::Turn turn);

    // From the side of this player. The screen comes up by itself, or else the hub does.
    void Watch(const std::string& playerId);
    // None before it has started.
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
    const UI::Loading loading;                // until the match begins
    Utils::IRequestReplayHandler::Turn turn;  // until it ends
    Gameplay::ReplayMatch replay;
    std::optional<Gameplay::ReplayMatchHandler> handler;
    Platform::Ref<UIGameplayViewController> gameplay;  // over the court
    NotificationBannerHandler banners;                 // his friends see that he is there
};

}  // namespace Marrowvale
