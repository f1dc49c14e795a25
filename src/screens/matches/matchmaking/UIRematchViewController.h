#pragma once

#include "match/data/PlayerProfile.h"
#include "screens/matches/matchmaking/UIMatchmakingView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIViewControllerFactory;

// Both players of a rematch, face to face.
struct RematchVersusRequest {
    using Screen = UI::ViewController;
    Gameplay::PlayerMatchmakingProfile player, opponent;
};

// Nothing is looked for or chosen here.
class UIRematchViewController final : public UI::ViewControllerImplementation<UIMatchmakingView> {
public:
    UIRematchViewController(UIMatchmakingView& view, UIViewControllerFactory& screens,
                            const RematchVersusRequest& request);
};

}  // namespace Marrowvale
