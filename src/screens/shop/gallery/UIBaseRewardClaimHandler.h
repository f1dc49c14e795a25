#pragma once

#include <functional>

#include "model/shop/PackRewardInfo.h"
#include "platform/loop/Event.h"
#include "platform/math/Vector2.h"

namespace Marrowvale {

class IUICurrencyAnimator;

// Presents what a player has claimed: first its cards and outfits, then its coins and gems, which fly into his wallet.
class UIBaseRewardClaimHandler final {
public:
    Platform::Event<> Failed;

    using Next = std::function<void()>;
    using ShowOne = std::function<void(const std::string& id, Next next)>;
    // How a card and a new outfit are shown, which is the screen's; it calls what comes next. None: they are not shown.
    ShowOne showItem, showSkin;

    // Where coins and gems fly from, and to. Without a wallet nothing flies.
    void Bind(IUICurrencyAnimator* newAnimator, Platform::Vector2 newPosition) {
        animator = newAnimator;
        animatorPosition = newPosition;
    }
    // It must live until the success comes, when coins and gems fly.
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
