#pragma once

#include <cstdint>
#include <functional>

#include "platform/math/Vector2.h"

namespace Marrowvale::UI {
class View;
}

namespace Marrowvale {

// Lets coins and gems fly from a place in the world into the player's purse, whose number goes up as they arrive.
class IUICurrencyAnimator {
public:
    using Completion = std::function<void()>;

    virtual ~IUICurrencyAnimator() = default;
    // From what he had before, for when the caches know the new amount already. Without anything to add nobody is
    // called.
    virtual void RunCoinsAnimation(int64_t coins, int32_t coinsDelta, Platform::Vector2 origin,
                                   Completion completion) = 0;
    virtual void RunGemsAnimation(int32_t gems, int32_t gemsDelta, Platform::Vector2 origin, Completion completion) = 0;
    // The same for what he has just got.
    virtual void RunCoinsAnimation(int32_t coinsDelta, Platform::Vector2 origin, Completion completion) = 0;
    virtual void RunGemsAnimation(int32_t gemsDelta, Platform::Vector2 origin, Completion completion) = 0;
};

// Where the wallet's buttons lead. One without an action cannot be pressed.
struct WalletActions {
    std::function<void()> openProfile, openShopCoins, openShopGems, openRanking, openOptions;
};

// The bar with what the player owns, which a whole stack of screens shares. Each screen says how it wants the bar while
// it is up; the last one decides.
class IUIWalletViewController : public IUICurrencyAnimator {
public:
    virtual float Height() const = 0;  // in units of its canvas
    virtual void SetupCallbacks(WalletActions actions) = 0;
    virtual void PlayEnterAnimation() = 0;
    virtual void PlayLeaveAnimation() = 0;

    virtual void AddOnView(UI::View& view) = 0;
    virtual void AddStaticOnView(UI::View& view) = 0;  // its buttons rest
    virtual void AddPursesOnView(UI::View& view) = 0;  // coins and gems alone, beside the screen's own back button
    virtual void AddHiddenOnView(UI::View& view) = 0;
    // The bar ends with the view that had it first.
    virtual void RemoveFromView(UI::View& view) = 0;

    virtual void SetVisible(bool visible) = 0;
    virtual void OpenShopGems() = 0;
};

// For screens without a bar.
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
