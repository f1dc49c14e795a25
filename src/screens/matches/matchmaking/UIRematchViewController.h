#pragma once

#include "match/data/PlayerProfile.h"
#include "screens/matches/matchmaking/UIMatchmakingView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIViewControllerFactory;

// Shows the two players of a rematch face to face.
struct RematchVersusRequest {
    using Screen = UI::ViewController;
    Gameplay::PlayerMatchmakingProfile player, opponent;
};

// Uses the matchmaking view to show only the two players, without a search or a choice of racket strings.
class UIRematchViewController final : public UI::ViewControllerImplementation<UIMatchmakingView> {
public:
    UIRematchViewController(UIMatchmakingView& view, UIViewControllerFactory& screens,
                            const RematchVersusRequest& request);
};

}  // namespace Marrowvale
