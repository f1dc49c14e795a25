#pragma once

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/IUninterrupted.h"
#include "screens/leagues/LeagueScreens.h"
#include "screens/leagues/UILeagueRankingPopupView.h"

namespace Marrowvale {

// A better place after a match: the player's row goes up, and those whom he has overtaken go down.
class UILeagueRankingUpViewController final : public UI::ViewControllerImplementation<UILeagueRankingPopupView>,
                                              public IUninterrupted {
public:
    UILeagueRankingUpViewController(UILeagueRankingPopupView& view, UIViewControllerFactory& screens,
                                    const LeagueRankUpRequest& request);

    void Back() override { Close(); }
};

}  // namespace Marrowvale
