#pragma once

#include "match/GameMatch.h"
#include "metagame/caches/matches/RejoinMatchInfo.h"
#include "screens/events/bullseye/BullseyeGames.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Gameplay {
struct MatchPresentation;
}

namespace Marrowvale {

// The root screen of a Bullseye match. It owns the match world, and connects it to the match server.
class UIBullseyeMatchViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    // `isRejoin` means that the match is already running, so there is no intro.
    UIBullseyeMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                  const Gameplay::GameRemoteConfig& remoteConfig, bool isRejoin);
    ~UIBullseyeMatchViewController() override;

    const Server::GameMatch& World() const { return world; }
    // Joins a match that is already running on its server.
    void Rejoin(const Metagame::MatchAddress& match, std::function<void()> joined, BullseyeGames::Failed failed);

    void Destroy() override;
    void Present() override;
    void OnApplicationBackKeyPressed() override;

private:
    void AddPanels(Gameplay::MatchPresentation& match);
    void RestartWithConfig(const Gameplay::GameRemoteConfig& remoteConfig, const Metagame::MatchAddress& match);
    void Leave();

    UIViewControllerFactory& screens;
    BullseyeGames games;
    std::vector<Platform::Ref<UI::ViewController>> panels;  // not presented by this screen, so Destroy() closes them
    Server::GameMatch world;
};

// Loads the Bullseye court and starts a match there. Shows an error message if the court can't be loaded. If the court
// must be downloaded first, a popup on top of `screen` shows the progress.
void OpenBullseyeMatch(UIViewControllerFactory& screens, UI::ViewController& screen);

}  // namespace Marrowvale
