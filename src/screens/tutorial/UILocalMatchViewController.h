#pragma once

#include "screens/tutorial/LocalMatchFlow.h"
#include "screens/tutorial/LocalMatchServices.h"
#include "ui/views/CanvasView.h"
#include "ui/wireframe/Loading.h"

namespace Marrowvale {

// A full match against the coach in the arena that is currently open. It runs on the player's device, without
// matchmaking and without a match server.
class UILocalMatchViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    UILocalMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens, Gameplay::Team playerTeam,
                               std::function<void()> exit);

    void Present() override;

private:
    const ScreenServices& services;
    const LocalMatchServices practice;
    LocalMatchFlow matchFlow;
    const Gameplay::LocalMatchManager::Match match;
    const UI::Loading loading;  // keeps the loading screen open until the match begins
};

// Starts a match against the coach, and returns the player to the hub afterwards.
void StartLocalMatch(UIViewControllerFactory& screens, Gameplay::Team playerTeam);

}  // namespace Marrowvale
