#include "screens/shop/offers/OfferPopups.h"

#include <algorithm>

#include "core/config/BuildSettings.h"
#include "core/net/HttpClientUtil.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/text/MetagameUtil.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/widgets/UIMatchingAttribute.h"

namespace Marrowvale {

using Metagame::MetagameUtil::PrettyStringFromSeconds;
using Platform::WhileAlive;

UIFirstPurchaseGemPopupViewController::UIFirstPurchaseGemPopupViewController(UIOfferView& view,
                                                                             UIViewControllerFactory& screens,
                                                                             const FirstPurchaseGemRequest& request)
    : PopupViewController(view) {
    view.discount->SetText(screens.Say("first_gems_seal"));
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.go->onClick, [this, onContinue = request.onContinue] { Leave(onContinue); });
}

std::string UICumulativeRechargePopupViewController::SkinOf(const Metagame::PlayerRechargePromotionConfig& track) {
    const auto step = std::ranges::find_if(track.Steps(), [](const auto& step) { return step.Reward.HasSkins(); });
    return step == track.Steps().end() ? "" : step->Reward.SkinReward();
}

UICumulativeRechargePopupViewController::UICumulativeRechargePopupViewController(
    UIOfferView& view, UIViewControllerFactory& screens, const CumulativeRechargeRequest& request)
    : PopupViewController(view) {
    const auto& config = screens.services.configs.PlayerRechargePromotionConfig;
    if (const std::string skin = SkinOf(config); !skin.empty()) {
        const std::string& character = screens.services.configs.SkinsConfig.GetSkinConfig(skin).EquippableItemId;
        const auto show = [this, character, skin] {
            TView().picture->SetSprite(
                Metagame::ItemAssetsManager::Of(GetEngine())
                    .GetCharacterSpriteBySkin(character, skin, Metagame::ItemAssetsManager::CharacterPose::Figure));
        };
        show();
        // The skin's picture might have to be downloaded first. Show the skin again once the picture has arrived.
        outfit.emplace(GetEngine(), skin);
        Subscribe(outfit->EventSpriteChanged, [show](const auto&) { show(); });
        outfit->LoadSprite();
        AddAttributes(*view.attributeItem, *view.attributesContent,
                      screens.services.attributes.GetSkinRelevantAttributes(skin));
    }
    const auto showTime = [this, &screens, &config] {
        const auto left = config.EndAt() - screens.services.caches.Clock.ToDateTime();
        TView().time->SetText(screens.Say("time_left", {PrettyStringFromSeconds(left, screens.services.texts)}));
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

void UIReturnRewardViewController::ShowTime() {
    const auto left = unlockTime - screens.services.caches.Clock.ToDateTime();
    const bool isWaiting = left >= TimeSpan::zero();
    TView().go->Object().SetActive(!isWaiting);
    TView().time->Object().Parent()->SetActive(isWaiting);
    if (isWaiting) TView().time->SetText(PrettyStringFromSeconds(left, screens.services.texts));
}

void UIReturnRewardViewController::Claim() {
    if (!IsReady()) return;
    const auto receive = [this, asked = TView().go->DisableWhileHeld()](const Metagame::PurchaseReward& reward,
                                                                        bool wasOwned) {
        screens.services.analytics.ClaimedReturnReward();
        wasOwned ? PlayCardAnimation(reward.PackReward.ItemReward().first) : LeaveNow();
    };
    screens.services.clients.CreateMetagameShopClient()->ClaimNewbieReward(WhileAlive(this, receive));
}

// Shows the card flying to the player's team. This is for players who already owned the card and have received more
// copies.
void UIReturnRewardViewController::PlayCardAnimation(const std::string& itemId) {
    TView().transitionEnter->Object().SetActive(false);
    UIFxActionPlayer& card = *TView().card;
    card.Object().Get<Platform::Picture>()->SetSprite(
        Metagame::ItemAssetsManager::Of(GetEngine()).GetItemSprite(itemId));
    card.Object().SetActive(true);
    card.Play(0.0, WhileAlive(this, [this] { LeaveNow(); }));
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

void UIInviteNewPlayerViewController::Setup() {
    const bool canClaim = screens.services.caches.InviteFriendOfferCache.IsAvailable();
    TView().claimButton->Object().SetActive(canClaim);
    TView().notAvailableButton->SetActive(!canClaim);
}

void UIInviteNewPlayerViewController::Share() {
    const std::string text = screens.Say("battle_invite_message", {BuildSettings::Current().appUrl});
    UI::Framework::Of(GetEngine())
        .OpenAddress("mailto:?subject=" + Utils::EscapeUriData(screens.Say("battle_invite_title")) +
                     "&body=" + Utils::EscapeUriData(text));
    screens.services.analytics.ClickedInvite();
    screens.services.caches.InviteFriendOfferCache.MarkSend();
}

void UIInviteNewPlayerViewController::Claim() {
    if (!IsReady()) return;
    const auto receive = [this, asked = TView().claimButton->DisableWhileHeld()](const Metagame::PackRewardInfo&) {
        screens.services.caches.InviteFriendOfferCache.MarkClaimed();
        LeaveNow();
    };
    screens.services.clients.CreateMetagameShopClient()->ClaimInviteFriendReward(WhileAlive(this, receive));
}

}  // namespace Marrowvale
