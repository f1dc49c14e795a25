#pragma once

#include <functional>

#include "model/shop/PackRewardInfo.h"
#include "platform/loop/Event.h"
#include "platform/math/Vector2.h"

namespace Marrowvale {

class IUICurrencyAnimator;

// Presents a reward that the player has claimed: first its cards and skins, then its coins and gems, which fly to the
// wallet.
class UIBaseRewardClaimHandler final {
public:
    Platform::Event<> Failed;

    using Next = std::function<void()>;
    using ShowOne = std::function<void(const std::string& id, Next next)>;
    // Callbacks that show a card or a new skin, and then call `next`. If a callback is empty, such rewards aren't
    // shown.
    ShowOne showItem, showSkin;

    // Sets the wallet to which coins and gems fly, and the point where they start. Without a wallet, nothing flies.
    void Bind(IUICurrencyAnimator* newAnimator, Platform::Vector2 newPosition) {
        animator = newAnimator;
        animatorPosition = newPosition;
    }
    // This object must exist until success is called.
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
