#include "screens/passes/UILoginPassPopupViewController.h"

#include <algorithm>

#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/text/MetagameUtil.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/passes/LoginPassOffer.h"
#include "screens/passes/PassScreens.h"
#include "screens/shop/wallet/FlyOrigin.h"
#include "screens/shop/wallet/Payments.h"
#include "screens/shop/wallet/RewardFlight.h"
#include "ui/widgets/SlideTo.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Metagame::PassCardType;
using Platform::WhileAlive;

UILoginPassPopupViewController::UILoginPassPopupViewController(UILoginPassPopupView& view,
                                                               UIViewControllerFactory& screens,
                                                               const LoginPassRequest& request)
    : PopupViewController(view),
      screens(screens),
      hub(request.hub),
      client(screens.services.clients.CreatePlayerPassCardClient()) {
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.help->onClick, [this] { TView().helpTip->SetActive(!TView().helpTip->IsActive()); });
    Subscribe(view.buyLoginVip->onClick, [this] {
        if (IsReady()) BuyLoginVip();
    });
    Subscribe(view.Updated, [this] { ShowTime(); });
    RefreshLoginPass();
    ShowHero();
    ShowTime();
}

void UILoginPassPopupViewController::Present() {
    hub.Wallet().AddOnView(GetView());
    PopupViewController::Present();
    if (const auto first = FirstClaimable(steps))
        SlideTo(*TView().loginScroller, *cells.at(*first)->Object().Get<Platform::RectTransform>());
}

void UILoginPassPopupViewController::Dismiss() { hub.Wallet().RemoveFromView(GetView()); }

void UILoginPassPopupViewController::RefreshLoginPass() {
    const auto& caches = screens.services.caches;
    const auto& pass = caches.PassCardCache.LoginPassCard();
    shown = {pass.StartDate, pass.TotalScore, pass.HasExtraReward};
    const auto* config = screens.services.configs.PassCardConfig.GetPassCardConfigByType(PassCardType::LOGIN);
    if (!config) return;
    const std::string tour = caches.PlayerCache.HighestUnlockedTour(screens.services.configs.TourConfig).TourId;
    steps = StepsOf(pass, *config, screens.services.configs.PassCardConfig.GetCoinsMapDataByTourId(tour),
                    caches.Clock.ToDateTime());
    const auto isOwned = [&](const std::string& id) { return caches.PlayerInventoryCache.HasSkin(id); };
    for (PassStep& step : steps)
        if (!step.isExtraReceived) step.extraReward.ReplaceOwnedSkins(isOwned);
    while (cells.size() < steps.size()) {
        auto& cell = TView().day->Create<UILoginPassRewardCell>(TView().days->Object());
        const size_t step = cells.size();
        taps.push_back(cell.gift->Clicked().Add([this, step] { Touch(step, false); }));
        taps.push_back(cell.extraGift->Clicked().Add([this, step] { Touch(step, true); }));
        taps.push_back(cell.buyButton->onClick.Add([this, step] { ConfirmBuyScore(steps.at(step)); }));
        cells.push_back(&cell);
    }
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->Object().SetActive(i < steps.size());
        if (i >= steps.size()) continue;
        cells[i]->Setup(screens.services, steps[i], i == 0, i + 1 < steps.size() ? &steps[i + 1] : nullptr);
    }
    TView().loginPoint->SetText("<color=ball>" + std::to_string(pass.TotalScore) + "</color>/7");
    TView().vipOffer->SetActive(!pass.HasExtraReward);
    // Once the player has the pass, all gifts are free. On servers without a store, this is true from the start.
    TView().freeTitle->SetActive(!pass.HasExtraReward);
    TView().helpText->SetText(screens.Say(pass.HasExtraReward ? "pass_bought_text" : "pass_help"));
    TView().priceLabel->SetText(LoginPassOffer::PriceOf(screens));
}

void UILoginPassPopupViewController::ShowTime() {
    const auto& caches = screens.services.caches;
    const auto left = caches.PassCardCache.LoginPassCard().EndDate - caches.Clock.ToDateTime();
    const std::string time =
        Metagame::MetagameUtil::PrettyStringFromSeconds(std::max(left, TimeSpan::zero()), screens.services.texts);
    TView().loginLeftTime->SetText(screens.Say("time_left", {time}));
    // Refresh if the pass has changed. This happens at midnight, when a new day or week starts. It can also happen when
    // a payment completes after its popup was closed.
    const auto& pass = caches.PassCardCache.LoginPassCard();
    const Shown before = shown;
    if (before == Shown{pass.StartDate, pass.TotalScore, pass.HasExtraReward}) return;
    RefreshLoginPass();
    if (before.start != pass.StartDate) ShowHero();
}

// Shows a character in the outfit that the pass contains. If the pass contains no outfit, shows the player's own
// character.
void UILoginPassPopupViewController::ShowHero() {
    using enum Metagame::ItemAssetsManager::CharacterPose;
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    for (const PassStep& step : steps) {
        const std::string skin = step.extraReward.SkinReward();
        if (skin.empty()) continue;
        const auto& outfit = screens.services.configs.SkinsConfig.GetSkinConfig(skin);
        TView().hero->SetSprite(art.GetCharacterSpriteBySkin(outfit.EquippableItemId, skin, Victory));
        return;
    }
    const auto& deck = screens.services.caches.PlayerInventoryCache.ActiveDeck();
    TView().hero->SetSprite(art.GetCharacterSprite(art.GetVisualItemAssets(deck), Victory));
}

void UILoginPassPopupViewController::Touch(size_t index, bool isExtra) {
    const PassStep step = steps.at(index);
    const UILoginPassRewardCell& cell = *cells.at(index);
    const UILoginPassGift& gift = isExtra ? *cell.extraGift : *cell.gift;
    if (isExtra ? step.CanClaimExtra() : step.CanClaim()) return Claim(step, isExtra, gift);
    if (isExtra && !step.isBought) screens.services.wireframe.ShowMessage(screens.Say("unlock_advanced_reward"));
    TView().stringInfo->Show(screens.services, (isExtra ? step.extraReward : step.reward).ItemReward().first, gift);
}

void UILoginPassPopupViewController::Claim(const PassStep& step, bool isExtra, const UILoginPassGift& gift) {
    const std::pair claim(step.target, isExtra);
    if (!claims.insert(claim).second) return;
    const Platform::Vector2 origin = FlyOrigin(gift.picture->GetRect());
    const auto receive = [this, claim, origin](const Metagame::PackRewardInfo& reward, bool hadSkin) {
        claims.erase(claim);
        RefreshLoginPass();
        Receive(reward, hadSkin, origin);
    };
    const auto fail = [this, claim](const std::string& code, const boost::json::object&) {
        claims.erase(claim);
        Logger::LogError("claim loginpass {Extra}reward failed for {Code}", claim.second ? "extra " : "", code);
    };
    const auto& caches = screens.services.caches;
    client->Claim(PassCardType::LOGIN,
                  caches.PlayerCache.HighestUnlockedTour(screens.services.configs.TourConfig).TourId, step.target,
                  isExtra ? Metagame::PlayerPassCardClient::PassCardRewardType_Extra
                          : Metagame::PlayerPassCardClient::PassCardRewardType_Base,
                  WhileAlive(this, receive), WhileAlive(this, fail));
}

void UILoginPassPopupViewController::Receive(const Metagame::PackRewardInfo& reward, bool hadSkin,
                                             Platform::Vector2 origin) {
    AnimateReward(screens.services, reward, origin, hub.Wallet(), *TView().flight);
    const auto& inventory = screens.services.caches.PlayerInventoryCache;
    const std::string skin = reward.SkinReward();
    if (skin.empty() || hadSkin) return;
    // If the new outfit is for the character that the player uses, put it on at once.
    const Metagame::PlayerItem character = inventory.GetEquippedCharacter();
    if (character && character->ItemId == screens.services.configs.SkinsConfig.GetSkinConfig(skin).EquippableItemId)
        screens.services.clients.CreateMetagamePlayerClient()->EquipSkin(skin, inventory.ActiveDeckId());
}

void UILoginPassPopupViewController::ConfirmBuyScore(const PassStep& step) {
    if (isBuyingScore || !IsReady()) return;
    auto& popup = screens.services.basicFactory.CreateGenericPopupViewController();
    const auto close = [&popup] { popup.Close(); };
    const auto buy = [this, step, &popup] {
        popup.Close();
        BuyScore(step);
    };
    using enum GenericPopupButtonStyle;
    popup.SetupTwoButtons(
        {screens.Say("restoration_rewards"),
         step.pointsToBuy == 1 ? screens.Say("buy_restore_confirm_one")
                               : screens.Say("buy_restore_confirm", {std::to_string(step.pointsToBuy)})},
        {screens.Say("popup_button_no"), close, Gray, Audio::ButtonAudioType::Cancel},
        {std::to_string(step.cost), buy, Green, Audio::ButtonAudioType::Confirm},
        {"", close, Blue, Audio::ButtonAudioType::Back});
    popup.SetRightIconState(true);
    PresentViewController(popup);
}

void UILoginPassPopupViewController::BuyScore(const PassStep& step) {
    const auto buy = [this, step] {
        if (std::exchange(isBuyingScore, true)) return;
        const auto end = [this](auto&&...) {
            isBuyingScore = false;
            RefreshLoginPass();
        };
        const auto refuse = [this, end](const std::string& code, const auto&) {
            end();
            // The back-end reports a conflict if the pass expired before the player confirmed the purchase.
            const bool isOver = code == Server::PitayaCodes::Conflict;
            screens.services.wireframe.ShowMessage(screens.Say(isOver ? "offer_has_ended" : "popup_title_error"));
            client->Refresh(PassCardType::LOGIN);
        };
        client->Convert(PassCardType::LOGIN, step.target, step.cost, WhileAlive(this, end), WhileAlive(this, refuse));
    };
    PayWithGems(
        screens, *this, hub.Wallet(),
        {.cost = step.cost, .location = "popup_missing_gems_buy", .pay = buy, .reason = "GemsPromotionForChangeName"});
}

void UILoginPassPopupViewController::BuyLoginVip() {
    const auto thank = [this] {
        RefreshLoginPass();
        PresentViewController(screens.Create(PassCardVipPurchasedRequest{}));
    };
    PresentViewController(screens.Create(LoginPassOfferRequest{WhileAlive(this, thank)}));
}

}  // namespace Marrowvale
