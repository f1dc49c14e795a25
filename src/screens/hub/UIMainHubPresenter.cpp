#include "screens/hub/UIMainHubPresenter.h"

#include <algorithm>

#include "match/building/MatchServices.h"
#include "platform/scene/WhileAlive.h"
#include "screens/account/rating/RatingManager.h"
#include "screens/cards/CardScreens.h"
#include "screens/download/DownloadScreens.h"
#include "screens/download/UIRemoteDownloadPopupViewController.h"
#include "screens/hub/HubConditions.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/leagues/LeagueScreens.h"
#include "screens/services/MenuMusic.h"
#include "screens/settings/SettingsScreens.h"

namespace Marrowvale {

using Metagame::PromotionPackType;
using Platform::WhileAlive;

template <class Request>
void UIMainHubPresenter::Present(const Request& request) const {
    hub.PresentViewController(screens.Create(request));
}

void UIMainHubPresenter::PresentRating() const {
    if (screens.services.match.configuration.RemoteConfiguration().EnableCustomRatingPopup)
        return Present(RatingPopupRequest{hub});
    Metagame::RatingManager(screens.services).ShowNativeRatingPopup();
}

void UIMainHubPresenter::PresentDoubleLossOffer() const {
    const auto fly = [this](int32_t coins) { hub.Wallet().RunCoinsAnimation(coins, {}, {}); };
    Present(DoubleLossOfferRequest{hub, screens.services.caches.OneTimeOfferCache.GetTourId(), WhileAlive(&hub, fly)});
}

void UIMainHubPresenter::PresentChangeLeague() const { Present(LeagueTransitionRequest{hub}); }

void UIMainHubPresenter::PresentLeagueRankUp(const Metagame::LeagueRankingInfo& ranking, int32_t oldPosition,
                                             int32_t newPosition) const {
    screens.services.analytics.RankingChangeAfterMatch(oldPosition, newPosition);
    Present(LeagueRankUpRequest{ranking, oldPosition, newPosition});
    ServiceOf<Audio::MetagamePlayer>(hub.GetEngine()).PlayRankUp();
}

void UIMainHubPresenter::PresentTournamentTransition() const {
    Present(TournamentTransitionRequest{hub, screens.services.caches.TournamentCache.SignedTournament()});
}

void UIMainHubPresenter::PresentComebackOfferPopup() const {
    const auto& offer = screens.services.caches.ComebackOfferCache;
    screens.services.analytics.ShowReturnReward();
    Present(ComebackOfferRequest{offer.IsAvailable(), offer.UnlockTime()});
}

void UIMainHubPresenter::PresentInviteNewPlayerPopup() const { Present(InviteNewPlayerRequest{}); }
void UIMainHubPresenter::PresentLoginPassPopup() const { Present(LoginPassRequest{hub}); }

void UIMainHubPresenter::PresentFirstPurchaseGemPopup() const {
    Present(FirstPurchaseGemRequest{WhileAlive(&hub, [this] { ShowShopCash(); })});
}

bool UIMainHubPresenter::PresentFirstPurchaseGem() const {
    auto& caches = screens.services.caches;
    if (!HubConditions::ShouldShowFirstPurchaseGem(caches)) return false;
    PresentFirstPurchaseGemPopup();
    caches.PlayerShopCache.MarkSeenFirstPurchaseGem();
    return true;
}

void UIMainHubPresenter::PresentCumulativeRechargePopup() const {
    Present(CumulativeRechargeRequest{screens.services.configs.PlayerRechargePromotionConfig.AssetId(),
                                      WhileAlive(&hub, [this] { PresentCumulativeRechargeScroll(false); })});
}

void UIMainHubPresenter::PresentCumulativeRechargeScroll(bool leadsToSkin) const {
    Present(CumulativeRechargeScrollRequest{hub, screens.services.configs.PlayerRechargePromotionConfig.AssetId(),
                                            leadsToSkin});
}

void UIMainHubPresenter::PresentTournamentNotice() const {
    hub.AttachViewController(screens.Create(
        TournamentNoticeRequest{screens.services.caches.TournamentCache.NextTournament(),
                                WhileAlive(&hub, [this] { GoTournament(ActivityName::TournamentView); })}));
}

void UIMainHubPresenter::PresentBullseyeNotice() const {
    hub.AttachViewController(
        screens.Create(BullseyeNoticeRequest{WhileAlive(&hub, [this] { GoTournament(ActivityName::BullseyeView); })}));
}

void UIMainHubPresenter::PresentPromotionScrollerPopup(PromotionActivity activity, bool createdByClick) const {
    Present(PromotionPagerRequest{hub, activity, createdByClick, RunningPromotions()});
}

std::vector<PromotionInfo> UIMainHubPresenter::RunningPromotions() const {
    const auto& promotions = screens.services.caches.PromotionsCache;
    std::vector<PromotionInfo> running;
    const auto add = [&](bool runs, PromotionActivity activity, const auto& data,
                         void (UIMainHubPresenter::*go)() const) {
        if (!runs) return;
        running.push_back({activity, data->StartDate,
                           go ? WhileAlive(&hub, [this, go] { (this->*go)(); }) : std::function<void()>()});
    };
    const auto forStrings = [](bool covers) { return covers ? &UIMainHubPresenter::ShowShopStrings : nullptr; };
    add(promotions.IsCurrencyPromotionAvailable(), PromotionActivity::CurrencyPromotion,
        promotions.CurrencyPromotionData(), &UIMainHubPresenter::ShowShopCash);
    add(promotions.IsShopDiscountPromotionActive(), PromotionActivity::ShopDiscount,
        promotions.ShopDiscountPromotionData(),
        forStrings(promotions.IsShopDiscountPromotionAvailable(PromotionPackType::Consumables)));
    add(promotions.IsLineupDiscountPromotionActive(), PromotionActivity::UpgradePromotion,
        promotions.LineupDiscountPromotionData(), &UIMainHubPresenter::JumpToLineUp);
    add(promotions.IsShopGetMorePromotionActive(), PromotionActivity::ShopGetMorePromotion,
        promotions.ShopGetMorePromotionData(),
        forStrings(promotions.IsShopGetMorePromotionAvailable(PromotionPackType::Consumables)));
    std::ranges::stable_sort(running, {}, &PromotionInfo::StartTime);
    return running;
}

void UIMainHubPresenter::PresentInboxTab() const { Present(InboxRequest{hub}); }
void UIMainHubPresenter::ShowFriends() const { Present(FriendsRankingRequest{hub}); }

void UIMainHubPresenter::ShowProfilePopup(int initialTab) const {
    Present(ProfileRequest{hub, screens.services.caches.PlayerCache.PublicId(), initialTab});
}

void UIMainHubPresenter::ShowSettingPopUp(int initialTab) const { Present(SettingsRequest{hub, initialTab}); }

void UIMainHubPresenter::PresentOutOfStringPopup() const {
    Present(OutOfStringsRequest{"Tour Selection", hub.Wallet(), {}, {}});
}

void UIMainHubPresenter::PresentDownloadPopup() const {
    constexpr int64_t UsualSize = 123456;
    Present(RemoteDownloadRequest{screens.Say("download_arena_title_generic"), "",
                                  screens.Say("download_tour_preview_description"), UsualSize});
}

void UIMainHubPresenter::GoToShop(void (IHubShopPage::*scroll)()) const {
    hub.GoTo(HubTab::Shop);
    if (auto* shop = hub.FindViewController<IHubShopPage>()) (shop->*scroll)();
}

void UIMainHubPresenter::GoToShopInitial() const { hub.GoTo(HubTab::Shop); }
void UIMainHubPresenter::JumpToLineUp() const { hub.GoTo(HubTab::LineUp); }
void UIMainHubPresenter::GotoMainHubView() const { hub.GoTo(HubTab::Home); }
void UIMainHubPresenter::PresentEventTab() const { hub.GoTo(HubTab::Events); }

void UIMainHubPresenter::GoTournament(ActivityName activity) const {
    const auto popupHold = screens.services.hubRequests.HoldBackPopups();
    hub.GoTo(HubTab::Events);
    if (auto* events = hub.FindViewController<IHubEventsPage>()) {
        events->GotoActivity(activity, screens.services.caches.TournamentCache.HasSignedTournament());
    }
}

}  // namespace Marrowvale
