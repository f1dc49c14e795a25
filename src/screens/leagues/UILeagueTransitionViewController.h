#pragma once

#include "model/shop/PackRewardInfo.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/IUninterrupted.h"
#include "screens/leagues/LeagueScreens.h"
#include "screens/leagues/UILeagueRankingPopupView.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "ui/tabs/ModalViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

class UILeagueTransitionView final : public UI::CanvasView {};

// Shows the results at the end of a league's week: first the final ranking with the player's prize, then the player's
// next league.
class UILeagueTransitionViewController final : public UI::ModalViewController<UILeagueTransitionView>,
                                               public IUninterrupted {
public:
    UILeagueTransitionViewController(UILeagueTransitionView& view, UIViewControllerFactory& screens,
                                     const LeagueTransitionRequest& request);

    void Present() override;
    void Dismiss() override;

private:
    void ReportStanding(const Metagame::PlayerLeagueInfo& oldLeague, const Metagame::PurchaseReward& reward,
                        const Metagame::LeagueRankingInfo& ranking) const;
    void ShowChange(const std::string& oldLeagueType, const Metagame::PurchaseReward& reward,
                    const Metagame::LeagueRankingInfo& ranking, const std::string& newLeagueType);

    UIViewControllerFactory& screens;
    const Platform::Ref<UIMainHubViewController> hub;
};

// Shows the final ranking of the week that has just ended. The gems that the player has won fly into their wallet.
class UILeagueLastWeekPopupViewController final : public UI::ViewControllerImplementation<UILeagueRankingPopupView> {
public:
    UILeagueLastWeekPopupViewController(UILeagueRankingPopupView& view, UIViewControllerFactory& screens,
                                        IUIWalletViewController& wallet, int32_t gems)
        : ViewControllerImplementation(view), screens(screens), wallet(wallet), gems(gems) {
        Subscribe(view.exit->onClick, [this] { Back(); });
    }

    void Setup(const std::string& leagueType, const Metagame::LeagueRankingInfo& ranking);
    std::function<void()> onExit;

    void Present() override;
    void Dismiss() override { wallet.RemoveFromView(GetView()); }
    void Back() override { onExit(); }

private:
    UIViewControllerFactory& screens;
    IUIWalletViewController& wallet;
    const int32_t gems;
};

}  // namespace Marrowvale
