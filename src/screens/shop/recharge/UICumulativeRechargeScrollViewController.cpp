/*
 * Builds one row per configured step, fills the rows from a RechargeTrack, and lets the player
 * claim gifts from them. Rows and track steps share their indexes, so ShowTrack() replaces both
 * together, while ShowSteps() recomputes the track and repaints the existing rows. The view's
 * frame event drives ShowTime(), which also notices when a new track has begun. A claim goes to
 * the shop client, and its reply refreshes the rows before the reward flies to the wallet.
 */
#include "screens/shop/recharge/UICumulativeRechargeScrollViewController.h"

#include <cmath>

#include "core/util/NumberText.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/text/MetagameUtil.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/widgets/UIMatchingAttribute.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/shop/wallet/FlyOrigin.h"
#include "screens/shop/wallet/RewardFlight.h"
#include "stage/ui/Ui.h"
#include "ui/widgets/SlideTo.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

namespace {

std::string Dollars(float amount) {
    // Whole amounts lose their decimals: 5 becomes "$5", but 4.99 stays "$4.99".
    const bool isWhole = amount == std::round(amount);
    return "$" + Utils::FormatFixed(amount, isWhole ? 0 : 2);
}

}  // namespace

void UICumulativeRechargeRewardItem::Setup(const ScreenServices& services, const RewardLook& thing) {
    iconOfReward->SetSprite(thing.picture);
    numberOfReward->SetText(thing.number);
    // Small templates have no name and stop here. A template with a name must also have the
    // attribute container and its item template, because both are dereferenced below.
    if (!nameOfReward) return;
    nameOfReward->SetText(thing.name);
    const auto attributes = thing.kind == RewardLook::Kind::Skin
                                ? services.attributes.GetSkinRelevantAttributes(thing.id)
                                : Metagame::AttributeList();
    // The container is hidden when no attributes were added, which includes every item that isn't
    // a skin.
    attributesContent->SetActive(!AddAttributes(*attributeItem, *attributesContent, attributes).empty());
}

void UICumulativeRechargeRewardCell::Setup(const RechargeTrack::Step& step) {
    auto& views = Platform::Ui::Of(GetEngine()).views;
    views.Repaint(*point, step.isReached ? "PassDay.reached" : "PassDay");
    // The order sets the priority: a claimable or claimed gift loses its gold look even if it
    // contains a skin.
    views.Repaint(*card, step.CanClaim()           ? "PassGift.ready"
                         : step.isClaimed          ? "PassGift.taken"
                         : step.reward->HasSkins() ? "PassGift.gold"
                                                   : "PassGift");
    // Repainting the card has also changed the colours of its button and its tick, so restore these colours.
    views.Repaint(claimButton->Object(), "Button.green");
    views.Repaint(*haveReceived, "PassTick");
    rewardTitle->SetText(Dollars(step.target));
    upBar->SetFillAmount(step.filledBefore);
    downBar->SetFillAmount(step.filledAfter);
    downGround->SetActive(!step.isLast);
    claimButton->Object().SetActive(step.CanClaim());
    haveReceived->SetActive(step.isClaimed);
}

UICumulativeRechargeScrollViewController::UICumulativeRechargeScrollViewController(
    UICumulativeRechargeScrollView& view, UIViewControllerFactory& screens,
    const CumulativeRechargeScrollRequest& request)
    : PopupViewController(view),
      screens(screens),
      hub(request.hub),
      leadsToSkin(request.leadsToSkin),
      shop(screens.services.clients.CreateMetagameShopClient()) {
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.shop->onClick,
              [this] { Leave(WhileAlive(&hub, [&hub = hub] { hub.Presenter().GoToShopInitial(); })); });
    Subscribe(view.Updated, [this] { ShowTime(); });
    // ShowTrack() sets `end`, which ShowTime() compares with the config and uses for the
    // countdown, so it runs first.
    ShowTrack();
    ShowTime();
    auto& cache = screens.services.caches.PlayerRechargePromotionCache;
    cache.MarkSeenButtonRechargePromotion();
    cache.MarkSeenScrollerRechargePromotion();
    // Observers are notified after both marks are set, so that they don't see one of the
    // promotion's hints as still unseen.
    cache.NotifyObserversForChangeTipState();
}

void UICumulativeRechargeScrollViewController::Present() {
    hub.Wallet().AddStaticOnView(GetView());
    PopupViewController::Present();
    // StepToScrollTo() returns 0 even for an empty track, so the index is valid only if there are
    // rows.
    if (!cells.empty())
        SlideTo(*TView().cellScroller,
                *cells[track.StepToScrollTo(leadsToSkin)]->Object().Get<Platform::RectTransform>());
    // When the popup opens, the ball on the progress bar rolls from the previous gift to the player's current progress.
    constexpr float Seconds = 0.75f;
    GetEngine()
        .tweens
        .FromTo(0.0f, track.Progress(), Seconds, [&bar = *TView().progressBar](float share) { bar.SetValue(share); })
        .SetEase(Platform::Ease::OutCubic)
        .SetObject(*TView().progressBar);
}

void UICumulativeRechargeScrollViewController::Dismiss() { hub.Wallet().RemoveFromView(GetView()); }

// The order matters: AddSteps() needs an empty `cells` to number its rows from 0, ShowSteps()
// fills those rows and computes `track`, and ShowHero() reads the new `track`.
void UICumulativeRechargeScrollViewController::ShowTrack() {
    end = screens.services.configs.PlayerRechargePromotionConfig.EndAt();
    for (const auto& cell : std::exchange(cells, {})) cell->Object().Destroy();
    AddSteps();
    ShowSteps();
    ShowHero();
}

void UICumulativeRechargeScrollViewController::AddSteps() {
    const auto& services = screens.services;
    for (const auto& step : services.configs.PlayerRechargePromotionConfig.Steps()) {
        auto& cell = TView().rewardCell->Create<UICumulativeRechargeRewardCell>(*TView().cells);
        // The click handlers keep the index rather than a reference to the step, because
        // ShowSteps() replaces the track's steps after each successful claim.
        const size_t index = cells.size();
        Subscribe(cell.claimButton->onClick, [this, index] { Claim(index); });
        const auto things = DescribeReward(services, step.Reward);
        // The small template serves three or more items.
        const auto& view = things.size() == 1   ? *cell.rewardItem
                           : things.size() == 2 ? *cell.pairItem
                                                : *cell.smallItem;
        for (const RewardLook& thing : things) {
            auto& item = view.Create<UICumulativeRechargeRewardItem>(*cell.rewardContent);
            item.Setup(services, thing);
            // The id is copied because `things` lasts only for this pass of the loop.
            Subscribe(item.Clicked(), [this, index, id = thing.id, &item] { Touch(index, id, item); });
        }
        cells.push_back(&cell);
    }
}

void UICumulativeRechargeScrollViewController::ShowSteps() {
    const auto& cache = screens.services.caches.PlayerRechargePromotionCache;
    // The track points to the rewards in the config instead of copying them, and asks the cache
    // about each target again, so a refresh picks up new claims.
    track = RechargeTrack::Of(screens.services.configs.PlayerRechargePromotionConfig.Steps(), cache.GetReceivesNum(),
                              [&cache](float target) { return cache.HasReawrdCliamedByTarget(target); });
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Setup(track.steps.at(i));
    TView().progressBarNum->SetText(Dollars(track.spent));
    const float missing = track.Missing();
    TView().numToNextStep->SetText(missing > 0.0f ? screens.Say("cumulative_recharge_next_rewards", {Dollars(missing)})
                                                  : "");
}

void UICumulativeRechargeScrollViewController::ShowTime() {
    // Each month has its own reward track. Show the new track when the month ends.
    if (screens.services.configs.PlayerRechargePromotionConfig.EndAt() != end) {
        ShowTrack();
        // ShowTrack() leaves the bar alone because Present() animates it on opening. A track that
        // changes while the popup is open has to set it here.
        TView().progressBar->SetValue(track.Progress());
    }
    const auto left = end - screens.services.caches.Clock.ToDateTime();
    // The clock can pass `end` before the config moves on, so negative time is shown as zero.
    const std::string time =
        Metagame::MetagameUtil::PrettyStringFromSeconds(std::max(left, TimeSpan::zero()), screens.services.texts);
    TView().timeLabel->SetText(screens.Say("time_left", {time}));
}

// If the gifts include a skin, shows a picture of the character who wears it.
void UICumulativeRechargeScrollViewController::ShowHero() {
    // The loop doesn't stop at the first skin, so the last step with a skin decides the picture.
    // This is also the step that StepToScrollTo() picks when `leadsToSkin` is set. Without skins,
    // the picture stays as it was.
    for (const RechargeTrack::Step& step : track.steps) {
        if (!step.reward->HasSkins()) continue;
        const std::string skin = step.reward->SkinReward();
        const std::string& character = screens.services.configs.SkinsConfig.GetSkinConfig(skin).EquippableItemId;
        TView().hero->SetSprite(Metagame::ItemAssetsManager::Of(GetEngine()).GetCharacterSpriteBySkin(character, skin));
    }
}

// Shows the item's details in either case. If the step isn't reached yet, a message also says how
// much spending unlocks it.
void UICumulativeRechargeScrollViewController::Touch(size_t index, const std::string& itemId,
                                                     const UICumulativeRechargeRewardItem& item) {
    const RechargeTrack::Step& step = track.steps.at(index);
    if (!step.isReached) {
        screens.services.wireframe.ShowMessage(
            screens.Say("cumulative_recharge_rewards_unlock", {Dollars(step.target)}));
    }
    TView().stringInfo->Show(screens.services, itemId, item);
}

void UICumulativeRechargeScrollViewController::Claim(size_t index) {
    const float target = track.steps.at(index).target;
    // The step stays claimable until the reply refreshes the track, so `claims` stops a second tap
    // from sending the same request again.
    if (!track.steps[index].CanClaim() || !claims.insert(target).second) return;
    // The origin is worked out before the request, because a new track can destroy this row before
    // the reply arrives. For the same reason the callbacks identify the gift by its target, not by
    // its index.
    const Platform::Vector2 origin = FlyOrigin(*cells[index]->rewardContent->Get<Platform::RectTransform>());
    const auto receive = [this, target, origin](const Metagame::PurchaseReward& reward) {
        claims.erase(target);
        ShowSteps();
        AnimateReward(screens.services, reward.PackReward, origin, hub.Wallet(), *TView().flight);
    };
    // Both callbacks use this controller, so WhileAlive guards them in case the popup is gone by
    // then. A failure releases the target, which lets the player try again.
    shop->ClaimPlayerRechargeReward(target, WhileAlive(this, receive),
                                    WhileAlive(this, [this, target](auto&&...) { claims.erase(target); }));
}

}  // namespace Marrowvale
