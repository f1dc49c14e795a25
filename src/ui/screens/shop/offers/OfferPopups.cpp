/*
 * Drives four offer popups: the first gem purchase, the recharge promotion, the reward for coming
 * back and the invitation of a friend. Each fills its view and subscribes to its buttons in the
 * constructor. The two with a time limit compute it again on every update of the view from the
 * cache's clock. The two that claim a reward ask the shop client for it, and leave when the answer
 * comes.
 */
#include "ui/screens/shop/offers/OfferPopups.h"

#include "core/config/BuildSettings.h"
#include "core/net/HttpClientUtil.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "metagame/model/text/MetagameUtil.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/ItemAssetsManager.h"

namespace Marrowvale {

using Metagame::MetagameUtil::PrettyStringFromSeconds;
using Platform::WhileAlive;

UIFirstPurchaseGemPopupViewController::UIFirstPurchaseGemPopupViewController(UIOfferView& view,
                                                                             UIViewControllerFactory& screens,
                                                                             const FirstPurchaseGemRequest& request)
    : PopupViewController(view) {
    view.discount->SetText(screens.Say("first_gems_seal"));
    Subscribe(view.close->onClick, [this] { Back(); });
    // onContinue is copied into the handler, because the request is only a reference that the
    // caller may drop after construction.
    Subscribe(view.go->onClick, [this, onContinue = request.onContinue] { Leave(onContinue); });
}

UICumulativeRechargePopupViewController::UICumulativeRechargePopupViewController(
    UIOfferView& view, UIViewControllerFactory& screens, const CumulativeRechargeRequest& request)
    : PopupViewController(view) {
    const auto& config = screens.services.configs.PlayerRechargePromotionConfig;
    // The picture comes from the first step that rewards a skin. If steps one and two give only
    // currency and step three a skin, the third decides and later ones are not looked at. When no
    // step has a skin, the view keeps the picture it came with.
    for (const auto& step : config.Steps()) {
        if (!step.Reward.HasSkins()) continue;
        const std::string skin = step.Reward.SkinReward();
        const std::string& character = screens.services.configs.SkinsConfig.GetSkinConfig(skin).EquippableItemId;
        view.picture->SetSprite(
            Metagame::ItemAssetsManager::Of(GetEngine())
                .GetCharacterSpriteBySkin(character, skin, Metagame::ItemAssetsManager::CharacterPose::Bust));
        break;
    }
    // Runs once now, so that the text is right from the start, and then on every update. screens
    // and config are held by reference and must outlive the popup.
    const auto showTime = [this, &screens, &config] {
        const auto left = config.EndAt() - screens.services.caches.Clock.ToDateTime();
        TView().time->SetText(screens.Say("time_left", {PrettyStringFromSeconds(left, screens.services.texts)}));
        // Zero still counts as running: at the very moment of EndAt the text shows no time left,
        // and the popup leaves only once the clock is past it.
        if (left < TimeSpan::zero()) LeaveNow();
    };
    showTime();
    Subscribe(view.Updated, showTime);
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.go->onClick, [this, onContinue = request.onContinue] { Leave(onContinue); });
}

UIReturnRewardViewController::UIReturnRewardViewController(UIOfferView& view, UIViewControllerFactory& screens,
                                                           const ComebackOfferRequest& request)
    : PopupViewController(view), screens(screens), unlockTime(request.unlockTime) {
    view.discount->SetText(screens.Say("bullseye_free_ticket"));
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.go->onClick, [this] { Claim(); });
    Subscribe(view.Updated, [this] { ShowTime(); });
    ShowTime();
}

// Shows either the time or the button, never both. With an unlockTime of 12:00:00, at 11:59:30
// thirty seconds are shown and the button is hidden; once the clock is past 12:00:00 they change
// places. The time's parent is switched, so what surrounds the text goes with it.
void UIReturnRewardViewController::ShowTime() {
    const auto left = unlockTime - screens.services.caches.Clock.ToDateTime();
    const bool isWaiting = left >= TimeSpan::zero();
    TView().go->Object().SetActive(!isWaiting);
    TView().time->Object().Parent()->SetActive(isWaiting);
    if (isWaiting) TView().time->SetText(PrettyStringFromSeconds(left, screens.services.texts));
}

void UIReturnRewardViewController::Claim() {
    // The flag is set only if IsReady holds, so a tap that comes too early does not use up the
    // claim. After that, further taps are dropped and one popup sends one request.
    if (!IsReady() || std::exchange(isClaiming, true)) return;
    const auto receive = [this](const Metagame::PurchaseReward&, bool) {
        screens.services.analytics.ClaimedReturnReward();
        LeaveNow();
    };
    // The answer may come when the popup is already gone, so the callback is bound to its life by
    // WhileAlive.
    screens.services.clients.CreateMetagameShopClient()->ClaimNewbieReward(WhileAlive(this, receive));
}

UIInviteNewPlayerViewController::UIInviteNewPlayerViewController(UIInviteNewPlayerView& view,
                                                                 UIViewControllerFactory& screens)
    : PopupViewController(view),
      screens(screens),
      sent(screens.services.caches.InviteFriendOfferCache.AddInviteSendChangedObserver([this] { Setup(); })) {
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.share->onClick, [this] { Share(); });
    Subscribe(view.claimButton->onClick, [this] { Claim(); });
    Setup();
}

// Shows the claim button or its unavailable counterpart, by what the cache says. Called by the
// constructor and again by the observer held in sent, which is why Share does not call it.
void UIInviteNewPlayerViewController::Setup() {
    const bool canClaim = screens.services.caches.InviteFriendOfferCache.IsAvailable();
    TView().claimButton->Object().SetActive(canClaim);
    TView().notAvailableButton->SetActive(!canClaim);
}

void UIInviteNewPlayerViewController::Share() {
    const std::string text = screens.Say("battle_invite_message", {BuildSettings::Current().appUrl});
    // Title and text are escaped, because a plain & or space in them would break the mail link: an
    // & in the text would end the body there.
    UI::Framework::Of(GetEngine())
        .OpenAddress("mailto:?subject=" + Utils::EscapeUriData(screens.Say("battle_invite_title")) +
                     "&body=" + Utils::EscapeUriData(text));
    screens.services.analytics.ClickedInvite();
    screens.services.caches.InviteFriendOfferCache.MarkSend();
}

void UIInviteNewPlayerViewController::Claim() {
    // The same guard as in UIReturnRewardViewController::Claim.
    if (!IsReady() || std::exchange(isClaiming, true)) return;
    const auto receive = [this](const Metagame::PackRewardInfo&) {
        // The cache is told before the popup leaves, so that whoever looks at the offer afterwards
        // finds it claimed.
        screens.services.caches.InviteFriendOfferCache.MarkClaimed();
        LeaveNow();
    };
    screens.services.clients.CreateMetagameShopClient()->ClaimInviteFriendReward(WhileAlive(this, receive));
}

}  // namespace Marrowvale
