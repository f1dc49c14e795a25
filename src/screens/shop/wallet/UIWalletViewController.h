#pragma once

#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "screens/shop/wallet/UITooltipWalletView.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"
#include "ui/widgets/CurrencyAnimationController.h"

namespace Metagame {
class IPlayerCacheReadonly;
}
namespace Platform {
class ViewTemplate;
}

namespace Marrowvale {

class UIWalletView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> labelName, labelCoins, labelGems, labelTrophies;
    Platform::Ref<Platform::Picture> profileImage, regionView, imageCoins, imageGems;
    Platform::Ref<Platform::Button> buttonProfile, buttonOptions, buttonBuyCoins, buttonBuyGems, buttonOpenRanking;
    Platform::Ref<Platform::Button> buttonTooltip;
    Platform::Ref<Platform::RectTransform> bar;  // its elements appear one after another
    Platform::Ref<Platform::RectTransform> purses;
    std::vector<Platform::Ref<Platform::SceneObject>> besidePurses;
    Platform::Ref<Platform::SceneObject> tooltipPlace;
    const Platform::ViewTemplate* currencyAnimator = nullptr;
    const Platform::ViewTemplate* tooltipTemplate = nullptr;

    // Shows these amounts. First stops all flying coins and gems and calls their completion callbacks, because their
    // animations would otherwise continue to count from the old amounts.
    void Setup(int64_t coins, int32_t gems, int32_t trophies);
    // Sets the actions of the buttons. Closes an open tooltip, because its actions might be out of date.
    void SetupCallbacks(const WalletActions& actions, const std::function<void()>& openTooltip);
    void ShowTooltip(const Metagame::PlayerLeagueInfo& league, const std::string& name);
    // Sets whether the wallet shows only the coins and gems. If so, they move into the space of the hidden parts.
    void ShowOnlyPurses(bool only);
    // Draws the wallet in front of this view, but doesn't make it a child of the view.
    void AddAsSubview(UI::View* newParent) override;

    using Completion = IUICurrencyAnimator::Completion;
    void RunCoinsAnimation(int64_t coins, int32_t delta, Platform::Vector2 origin, Completion completion) {
        Fly(*labelCoins, *imageCoins, coins, delta, origin, &Metagame::CurrencyAnimationController::RunCoins,
            std::move(completion));
    }
    void RunGemsAnimation(int64_t gems, int32_t delta, Platform::Vector2 origin, Completion completion) {
        Fly(*labelGems, *imageGems, gems, delta, origin, &Metagame::CurrencyAnimationController::RunGems,
            std::move(completion));
    }
    void PlayAnimation(bool enters);
    void OnDestroyed() override { StopFlying(); }

    FIELDS_AFTER(CanvasView, labelName, labelCoins, labelGems, labelTrophies, profileImage, regionView, imageCoins,
                 imageGems, buttonProfile, buttonOptions, buttonBuyCoins, buttonBuyGems, buttonOpenRanking,
                 buttonTooltip, bar, purses, besidePurses, tooltipPlace, currencyAnimator, tooltipTemplate)

private:
    using Animator = Metagame::CurrencyAnimationController;
    void Fly(Platform::Text& label, Platform::Picture& target, int64_t count, int32_t delta, Platform::Vector2 origin,
             void (Animator::*run)(), Completion completion);
    // Stops all flying coins and gems, and returns their completion callbacks.
    std::vector<Completion> StopFlying();

    WalletActions actions;
    std::vector<Platform::Subscription> clicks;
    struct Flight {
        Platform::Ref<Animator> animator;
        Completion completion;
    };
    std::vector<Flight> flights;
    Platform::Ref<UITooltipWalletView> tooltip;
};

class UIWalletViewController final : public UI::ViewControllerImplementation<UIWalletView>,
                                     public IUIWalletViewController {
public:
    UIWalletViewController(UIWalletView& view, UIViewControllerFactory& screens)
        : ViewControllerImplementation(view), services(screens.services) {}

    void Present() override;
    void Dismiss() override {
        observation.End();
        deckObservation.End();
    }

    float Height() const override;
    void SetupCallbacks(WalletActions newActions) override;
    void PlayEnterAnimation() override { TView().PlayAnimation(true); }
    void PlayLeaveAnimation() override { TView().PlayAnimation(false); }
    void AddOnView(UI::View& view) override { Add({&view}); }
    void AddStaticOnView(UI::View& view) override { Add({.view = &view, .isInteractable = false}); }
    void AddPursesOnView(UI::View& view) override { Add({.view = &view, .hasOnlyPurses = true}); }
    void AddHiddenOnView(UI::View& view) override { Add({.view = &view, .isHidden = true, .isInteractable = false}); }
    void RemoveFromView(UI::View& view) override;
    void SetVisible(bool visible) override { TView().Object().SetActive(visible); }
    void OpenShopGems() override {
        if (actions.openShopGems) actions.openShopGems();
    }
    // Opens a tooltip below the player's trophies. It shows the player's league.
    void OpenTooltip();
    void RunCoinsAnimation(int64_t coins, int32_t delta, Platform::Vector2 origin, Completion completion) override {
        if (delta != 0) TView().RunCoinsAnimation(coins, delta, origin, std::move(completion));
    }
    void RunGemsAnimation(int32_t gems, int32_t delta, Platform::Vector2 origin, Completion completion) override {
        if (delta != 0) TView().RunGemsAnimation(gems, delta, origin, std::move(completion));
    }
    void RunCoinsAnimation(int32_t delta, Platform::Vector2 origin, Completion completion) override;
    void RunGemsAnimation(int32_t delta, Platform::Vector2 origin, Completion completion) override;

private:
    struct WalletUsage {
        Platform::Ref<UI::View> view;
        bool isHidden = false;
        bool isInteractable = true;
        bool hasOnlyPurses = false;
    };
    void Add(WalletUsage usage);
    void Apply(const WalletUsage& usage);
    void UpdateCallbacksOnView(bool isInteractable);
    void ShowPlayer(const Metagame::IPlayerCacheReadonly& player);
    void ShowFace();

    const ScreenServices& services;
    WalletActions actions;
    std::vector<WalletUsage> usages;  // removing the first element closes the wallet
    Platform::Subscription observation, deckObservation;
};

}  // namespace Marrowvale
