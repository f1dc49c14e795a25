#pragma once

#include "match/data/PlayerProfile.h"
#include "screens/matches/matchmaking/UIMatchmakingView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIViewControllerFactory;

// Shows both players of a rematch face to face.
struct RematchVersusRequest {
    using Screen = UI::ViewController;
    Gameplay::PlayerMatchmakingProfile player, opponent;
};

// Shows only the players, without a search or a choice of strings.
class UIRematchViewController final : public UI::ViewControllerImplementation<UIMatchmakingView> {
public:
    UIRematchViewController(UIMatchmakingView& view, UIViewControllerFactory& screens,
                            const RematchVersusRequest& request);
};

}  // namespace Marrowvale
