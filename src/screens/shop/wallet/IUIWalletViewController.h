#pragma once

#include <cstdint>
#include <functional>

#include "platform/math/Vector2.h"

namespace Marrowvale::UI {
class View;
}

namespace Marrowvale {

// Shows coins and gems that fly from a point in the world to the wallet. The numbers in the wallet increase as the
// coins and gems arrive.
class IUICurrencyAnimator {
public:
    using Completion = std::function<void()>;

    virtual ~IUICurrencyAnimator() = default;
    // The next two functions take the amount before the change as their first argument, because the caches might
    // already contain the new amount. If the delta is 0, completion is never called.
    virtual void RunCoinsAnimation(int64_t coins, int32_t coinsDelta, Platform::Vector2 origin,
                                   Completion completion) = 0;
    virtual void RunGemsAnimation(int32_t gems, int32_t gemsDelta, Platform::Vector2 origin, Completion completion) = 0;
    // Call the next two functions only if the caches already contain the new coins or gems, because these functions
    // calculate the amount before the change from the caches.
    virtual void RunCoinsAnimation(int32_t coinsDelta, Platform::Vector2 origin, Completion completion) = 0;
    virtual void RunGemsAnimation(int32_t gemsDelta, Platform::Vector2 origin, Completion completion) = 0;
};

// The actions of the wallet's buttons. If an action is empty, its button is disabled.
struct WalletActions {
    std::function<void()> openProfile, openShopCoins, openShopGems, openRanking, openOptions;
};

// The wallet: a bar that shows the player's coins, gems and trophies. Screens that are open above each other share one
// wallet. Each screen adds itself with one of the functions below, which determine how the wallet looks on that screen.
class IUIWalletViewController : public IUICurrencyAnimator {
public:
    virtual float Height() const = 0;  // in canvas units
    virtual void SetupCallbacks(WalletActions actions) = 0;
    virtual void PlayEnterAnimation() = 0;
    virtual void PlayLeaveAnimation() = 0;

    virtual void AddOnView(UI::View& view) = 0;
    virtual void AddStaticOnView(UI::View& view) = 0;  // with disabled buttons
    virtual void AddPursesOnView(UI::View& view) = 0;  // shows only coins and gems, beside the back button
    virtual void AddHiddenOnView(UI::View& view) = 0;
    // Removes the wallet from a screen's view. If this is the view to which the wallet was added first, the wallet
    // closes.
    virtual void RemoveFromView(UI::View& view) = 0;

    virtual void SetVisible(bool visible) = 0;
    virtual void OpenShopGems() = 0;
};

// A wallet that does nothing, for screens that show no wallet.
class NullWalletViewController final : public IUIWalletViewController {
public:
    void RunCoinsAnimation(int64_t, int32_t, Platform::Vector2, Completion) override {}
    void RunGemsAnimation(int32_t, int32_t, Platform::Vector2, Completion) override {}
    void RunCoinsAnimation(int32_t, Platform::Vector2, Completion) override {}
    void RunGemsAnimation(int32_t, Platform::Vector2, Completion) override {}
    float Height() const override { return 0.0f; }
    void SetupCallbacks(WalletActions) override {}
    void PlayEnterAnimation() override {}
    void PlayLeaveAnimation() override {}
    void AddOnView(UI::View&) override {}
    void AddStaticOnView(UI::View&) override {}
    void AddPursesOnView(UI::View&) override {}
    void AddHiddenOnView(UI::View&) override {}
    void RemoveFromView(UI::View&) override {}
    void SetVisible(bool) override {}
    void OpenShopGems() override {}
};

}  // namespace Marrowvale
