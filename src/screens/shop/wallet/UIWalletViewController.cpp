#include "screens/shop/wallet/UIWalletViewController.h"

#include <algorithm>

#include "core/tasks/Singleton.h"
#include "core/util/NumberText.h"
#include "court/sound/menu/MetagameAudioCollection.h"
#include "metagame/caches/CacheCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/PeopleArt.h"
#include "screens/shop/wallet/UIBuyCoinsPopUpViewController.h"
#include "screens/shop/wallet/UIGemsPromotionViewController.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

using namespace Platform;

namespace {

std::string Count(int64_t number) { return Utils::FormatNumber(static_cast<double>(number), {.isGrouped = true}); }

}  // namespace

void UIWalletView::Setup(int64_t coins, int32_t gems, int32_t trophies) {
    for (const Completion& completion : StopFlying()) GetEngine().tweens.Wait(0.0f, completion);
    labelCoins->SetText(Count(coins));
    labelGems->SetText(Count(gems));
    labelTrophies->SetText(Count(trophies));
}

void UIWalletView::SetupCallbacks(const WalletActions& newActions, const std::function<void()>& openTooltip) {
    if (tooltip) tooltip->Destroy();
    actions = newActions;
    clicks.clear();
    const auto bind = [this](Button& button, const std::function<void()>& action) {
        button.disabledTint = Color::White;
        button.SetInteractable(static_cast<bool>(action));
        if (action) clicks.push_back(button.onClick.Add(action));
    };
    bind(*buttonProfile, actions.openProfile);
    bind(*buttonBuyCoins, actions.openShopCoins);
    bind(*buttonBuyGems, actions.openShopGems);
    bind(*buttonOpenRanking, actions.openRanking);
    bind(*buttonOptions, actions.openOptions);
    bind(*buttonTooltip, openTooltip);
    // If these buttons have no action, hide them instead of only disabling them.
    buttonBuyCoins->Object().SetActive(static_cast<bool>(actions.openShopCoins));
    buttonBuyGems->Object().SetActive(static_cast<bool>(actions.openShopGems));
    buttonOptions->Object().SetActive(static_cast<bool>(actions.openOptions));
}

void UIWalletView::ShowTooltip(const Metagame::PlayerLeagueInfo& league, const std::string& name) {
    tooltip = &tooltipTemplate->Create<UITooltipWalletView>(*tooltipPlace);
    tooltip->SetupLeague(league, name, actions.openRanking);
    tooltip->SetupSettings(actions.openOptions);
    tooltip->Show();
}

void UIWalletView::ShowOnlyPurses(bool only) {
    for (const auto& group : besidePurses) group->SetActive(!only);
    constexpr float RoomOfOthers = 327.0f;
    purses->SetAnchoredPosition({only ? RoomOfOthers : 0.0f, purses->AnchoredPosition().y});
}

void UIWalletView::AddAsSubview(UI::View* newParent) {
    parent = newParent;
    if (newParent) SetDepth(newParent->GetDepth() + 0.5f);
}

void UIWalletView::Fly(Text& label, Picture& target, int64_t count, int32_t delta, Vector2 origin,
                       void (Animator::*run)(), Completion completion) {
    // If other coins or gems are still flying, wait for half of their remaining time before the new ones start.
    float timeLeft = 0.0f;
    std::erase_if(flights, [](const Flight& flight) { return !flight.animator; });
    for (const Flight& flight : flights) timeLeft = std::max(timeLeft, flight.animator->GetAnimationTimeLeft());

    auto& animator = currencyAnimator->Create<Animator>(Object().GetScene());
    flights.push_back({&animator, completion});
    label.SetText(Count(count));
    const Vector3 place = target.Object().transform.Position();
    const auto arrive = [label = Ref<Text>(&label), shown = count,
                         sounds = &ServiceOf<Audio::MetagamePlayer>(GetEngine()),
                         isGems = run == &Animator::RunGems](int units, Vector2) mutable {
        shown += units;
        if (label) label->SetText(Count(shown));
        isGems ? sounds->PlayGemEarn() : sounds->PlayGoldEarn();
    };
    animator.Setup(delta, origin, {place.x, place.y}, arrive);
    animator.SetDepth(GetDepth() + 0.5f);
    animator.SetDelay(timeLeft * 0.5f);
    animator.SetCompletionCallback(
        [this, &animator, label = Ref<Text>(&label), total = count + delta, completion = std::move(completion)] {
            std::erase_if(flights, [&animator](const Flight& flight) { return flight.animator == &animator; });
            animator.Object().Destroy();
            label->SetText(Count(total));
            if (completion) completion();
        });
    (animator.*run)();
}

std::vector<UIWalletView::Completion> UIWalletView::StopFlying() {
    std::vector<Completion> waiting;
    for (const Flight& flight : std::exchange(flights, {})) {
        if (!flight.animator) continue;
        flight.animator->Object().Destroy();
        if (flight.completion) waiting.push_back(flight.completion);
    }
    return waiting;
}

void UIWalletView::PlayAnimation(bool enters) {
    constexpr float Seconds = 0.3f, Apart = 0.05f;
    auto& tweens = GetEngine().tweens;
    std::vector<SceneObject*> parts;
    for (const auto& group : bar->Object().Children()) {
        for (const auto& part : group->Children()) parts.push_back(part.get());
    }
    for (size_t i = 0; i < parts.size(); ++i) {
        SceneObject& part = *parts[i];
        tweens.Kill(part);
        const float from = enters ? 0.0f : 1.0f;
        if (enters) part.transform.localScale = Vector3::Zero;
        tweens
            .FromTo(from, 1.0f - from, Seconds,
                    [&part](float scale) { part.transform.localScale = {scale, scale, scale}; })
            .SetObject(part)
            .SetEase(enters ? Ease::OutBack : Ease::InBack)
            .SetDelay(static_cast<float>(i) * Apart);
    }
}

void UIWalletViewController::Present() {
    observation =
        services.caches.PlayerCache.AddCacheObserverCallback([this](const auto& player) { ShowPlayer(player); });
    deckObservation =
        services.caches.PlayerInventoryCache.AddCacheObserverCallback([this](const auto&) { ShowFace(); });
}

void UIWalletViewController::ShowFace() {
    const auto& deck = services.caches.PlayerInventoryCache.ActiveDeck();
    TView().profileImage->SetSprite(
        ServiceOf<PeopleArt>(GetEngine())
            .Avatar(services.caches.PlayerCache.AvatarName(),
                    Metagame::ItemAssetsManager::Of(GetEngine()).GetVisualItemAssets(deck)));
}

void UIWalletViewController::ShowPlayer(const Metagame::IPlayerCacheReadonly& player) {
    TView().Setup(player.SoftCurrency(), player.HardCurrency(), player.Trophies());
    TView().labelName->SetText(RichText::Escape(player.Name()));
    TView().regionView->SetSprite(ServiceOf<PeopleArt>(GetEngine()).Flag(player.RegionId()));
    ShowFace();
}

float UIWalletViewController::Height() const {
    const RectTransform& bar = *TView().bar;
    return bar.Size().y - bar.AnchoredPosition().y;
}

void UIWalletViewController::SetupCallbacks(WalletActions newActions) {
    actions = std::move(newActions);
    UpdateCallbacksOnView(true);
}

void UIWalletViewController::UpdateCallbacksOnView(bool isInteractable) {
    if (!isInteractable) return TView().SetupCallbacks({}, {});
    TView().SetupCallbacks(actions, [this] { OpenTooltip(); });
}

void UIWalletViewController::Add(WalletUsage usage) {
    usages.push_back(usage);
    Apply(usage);
}

void UIWalletViewController::Apply(const WalletUsage& usage) {
    SetVisible(!usage.isHidden);
    TView().ShowOnlyPurses(usage.hasOnlyPurses);
    UpdateCallbacksOnView(usage.isInteractable);
    TView().AddAsSubview(usage.view.Get());
}

void UIWalletViewController::RemoveFromView(UI::View& view) {
    const auto found = std::ranges::find(usages, &view, [](const WalletUsage& usage) { return usage.view.Get(); });
    if (usages.empty() || found == usages.begin()) return Close();
    if (found != usages.end()) usages.erase(found);
    Apply(usages.back());
}

void UIWalletViewController::OpenTooltip() {
    const auto& league = services.caches.LeagueCache.GetCurrentLeague();
    TView().ShowTooltip(league, services.texts.GetName(league.NameKey));
}

void UIWalletViewController::RunCoinsAnimation(int32_t delta, Vector2 origin, Completion completion) {
    RunCoinsAnimation(services.caches.PlayerCache.SoftCurrency() - delta, delta, origin, std::move(completion));
}

void UIWalletViewController::RunGemsAnimation(int32_t delta, Vector2 origin, Completion completion) {
    RunGemsAnimation(services.caches.PlayerCache.HardCurrency() - delta, delta, origin, std::move(completion));
}

}  // namespace Marrowvale
