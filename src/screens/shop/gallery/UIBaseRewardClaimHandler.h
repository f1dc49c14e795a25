#pragma once

#include <functional>

#include "model/shop/PackRewardInfo.h"
#include "platform/loop/Event.h"
#include "platform/math/Vector2.h"

namespace Marrowvale {

class IUICurrencyAnimator;

// Shows a reward that the player has claimed: first the cards and skins, one after another, and then the coins and
// gems, which fly to the wallet.
class UIBaseRewardClaimHandler final {
public:
    Platform::Event<> Failed;

    using Next = std::function<void()>;
    using ShowOne = std::function<void(const std::string& id, Next next)>;
    // The next two callbacks show one card and one new skin. They must call `next` afterwards. If a callback is empty,
    // rewards of that kind aren't shown.
    ShowOne showItem, showSkin;

    // Sets the animator that lets coins and gems fly to the wallet, and the position where they start. If the animator
    // is null, coins and gems aren't shown.
    void Bind(IUICurrencyAnimator* newAnimator, Platform::Vector2 newPosition) {
        animator = newAnimator;
        animatorPosition = newPosition;
    }
    // Shows the reward, then calls success. This object must exist until then.
    void ShowPrizes(const Metagame::PurchaseReward& reward, Next success);
    void OnFailed() { Failed(); }

private:
    struct Prize {
        ShowOne show;
        std::string id;
    };
    void ShowNext(std::vector<Prize> prizes, const Metagame::PackRewardInfo& currencies, Next success);

    IUICurrencyAnimator* animator = nullptr;
    Platform::Vector2 animatorPosition;
};

}  // namespace Marrowvale
