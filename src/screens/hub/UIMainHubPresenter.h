#pragma once

#include "screens/hub/HubPopups.h"
#include "screens/hub/HubTabs.h"

namespace Metagame {
struct LeagueRankingInfo;
}

namespace Marrowvale {

// Opens everything that the hub can show: popups, other screens, and sections of the hub's pages.
class UIMainHubPresenter {
public:
    UIMainHubPresenter(UIViewControllerFactory& screens, UIMainHubViewController& hub) : screens(screens), hub(hub) {}

    void PresentRating() const;
    void PresentDoubleLossOffer() const;
    void PresentChangeLeague() const;
    void PresentLeagueRankUp(const Metagame::LeagueRankingInfo& ranking, int32_t oldPosition,
                             int32_t newPosition) const;
    void PresentTournamentTransition() const;
    void PresentComebackOfferPopup() const;
    void PresentInviteNewPlayerPopup() const;
    void PresentLoginPassPopup() const;
    void PresentFirstPurchaseGemPopup() const;
    bool PresentFirstPurchaseGem() const;  // returns false if the popup isn't due
    void PresentCumulativeRechargePopup() const;
    void PresentCumulativeRechargeScroll(bool leadsToSkin) const;
    void PresentTournamentNotice() const;
    void PresentBullseyeNotice() const;
    void PresentPromotionScrollerPopup(PromotionActivity activity, bool createdByClick) const;

    void PresentInboxTab() const;
    void ShowFriends() const;
    // Shows the player's own profile.
    void ShowProfilePopup(int initialTab) const;
    void ShowSettingPopUp(int initialTab) const;
    void PresentOutOfStringPopup() const;
    // Opens the popup which says that an arena is being downloaded, without naming the arena.
    void PresentDownloadPopup() const;

    void ShowShopCash() const { GoToShop(&IHubShopPage::ScrollToCash); }
    void ShowShopStrings() const { GoToShop(&IHubShopPage::ScrollToConsumable); }
    void GoShopTab() const { GoToShop(&IHubShopPage::ScrollToSpecialOffers); }
    void GoToShopInitial() const;
    void JumpToLineUp() const;
    void GotoMainHubView() const;
    void PresentEventTab() const;
    void GoTournament(ActivityName activity) const;

    // Returns the promotions that are running now, ordered by their start times.
    std::vector<PromotionInfo> RunningPromotions() const;

private:
    template <class Request>
    void Present(const Request& request) const;
    void GoToShop(void (IHubShopPage::*scroll)()) const;

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
};

}  // namespace Marrowvale
