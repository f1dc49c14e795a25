#pragma once

#include <cstdint>
#include <functional>

#include "platform/math/Vector2.h"

namespace Marrowvale::UI {
class View;
}

namespace Marrowvale {

// Lets coins and gems fly from a point in the world to the wallet. The number there increases as they arrive.
class IUICurrencyAnimator {
public:
    using Completion = std::function<void()>;

    virtual ~IUICurrencyAnimator() = default;
    // Use these two if the caches may already contain the new amount. The first argument is the amount before the
    // change. If the delta is 0, completion is never called.
    virtual void RunCoinsAnimation(int64_t coins, int32_t coinsDelta, Platform::Vector2 origin,
                                   Completion completion) = 0;
    virtual void RunGemsAnimation(int32_t gems, int32_t gemsDelta, Platform::Vector2 origin, Completion completion) = 0;
    // Use these two for coins or gems that the player has just received.
    virtual void RunCoinsAnimation(int32_t coinsDelta, Platform::Vector2 origin, Completion completion) = 0;
    virtual void RunGemsAnimation(int32_t gemsDelta, Platform::Vector2 origin, Completion completion) = 0;
};

// The actions of the wallet's buttons. A button without an action is disabled.
struct WalletActions {
    std::function<void()> openProfile, openShopCoins, openShopGems, openRanking, openOptions;
};

// The bar that shows what the player owns. All screens that are open above each other share one bar. Each screen adds
// itself in the way in which it needs the bar, and the last one that was added determines how the bar looks.
class IUIWalletViewController : public IUICurrencyAnimator {
public:
    virtual float Height() const = 0;  // in units of its canvas
    virtual void SetupCallbacks(WalletActions actions) = 0;
    virtual void PlayEnterAnimation() = 0;
    virtual void PlayLeaveAnimation() = 0;

    virtual void AddOnView(UI::View& view) = 0;
    virtual void AddStaticOnView(UI::View& view) = 0;  // disables the buttons
    virtual void AddPursesOnView(UI::View& view) = 0;  // only coins and gems, next to the screen's back button
    virtual void AddHiddenOnView(UI::View& view) = 0;
    // The bar is closed when the view that was added first is removed.
    virtual void RemoveFromView(UI::View& view) = 0;

    virtual void SetVisible(bool visible) = 0;
    virtual void OpenShopGems() = 0;
};

// Does nothing, for screens without a bar.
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
