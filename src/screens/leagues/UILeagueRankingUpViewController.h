#pragma once

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/IUninterrupted.h"
#include "screens/leagues/LeagueScreens.h"
#include "screens/leagues/UILeagueRankingPopupView.h"

namespace Marrowvale {

// Shows that the player has risen in their league's ranking after a match. The player's row moves up, and the rows of
// the players they have overtaken move down.
class UILeagueRankingUpViewController final : public UI::ViewControllerImplementation<UILeagueRankingPopupView>,
                                              public IUninterrupted {
public:
    UILeagueRankingUpViewController(UILeagueRankingPopupView& view, UIViewControllerFactory& screens,
                                    const LeagueRankUpRequest& request);

    void Back() override { Close(); }
};

}  // namespace Marrowvale
