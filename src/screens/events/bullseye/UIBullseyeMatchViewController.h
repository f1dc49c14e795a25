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

// A target game of the event: the root of its screens, with which its world and its connections end.
class UIBullseyeMatchViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    // Who comes back to a running game sees no beginning.
    UIBullseyeMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                  const Gameplay::GameRemoteConfig& remoteConfig, bool isRejoin);
    ~UIBullseyeMatchViewController() override;

    const Server::GameMatch& World() const { return world; }
    // Goes on with a game that its server has.
    void Rejoin(const Metagame::MatchAddress& match, std::function<void()> joined, BullseyeGames::Failed failed);

    void Destroy() override;
    void Present() override;
    void OnApplicationBackKeyPressed() override;

private:
    void AddPanels(Gameplay::MatchPresentation& match);
    void BeginAnew(const Gameplay::GameRemoteConfig& remoteConfig, const Metagame::MatchAddress& match);
    void Leave();

    UIViewControllerFactory& screens;
    BullseyeGames games;
    std::vector<Platform::Ref<UI::ViewController>> panels;  // beside what is presented
    Server::GameMatch world;
};

// Opens the court of the target game and lets the player begin. He hears of it when there is no way; a download shows
// over the screen.
void OpenBullseyeMatch(UIViewControllerFactory& screens, UI::ViewController& screen);

}  // namespace Marrowvale
