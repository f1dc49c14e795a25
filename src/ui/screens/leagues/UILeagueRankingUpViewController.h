#pragma once

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/hub/IUninterrupted.h"
#include "ui/screens/leagues/LeagueScreens.h"
#include "ui/screens/leagues/UILeagueRankingPopupView.h"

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
