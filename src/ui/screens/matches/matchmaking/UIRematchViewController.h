#pragma once

#include "match/data/PlayerProfile.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/matches/matchmaking/UIMatchmakingView.h"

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
