#include "screens/shop/strings/UIShopBuyCardAnimation.h"

#include <random>

#include "platform/loop/Engine.h"
#include "screens/services/MenuMusic.h"
#include "ui/animation/UIFxActionPlayer.h"

namespace Marrowvale {

void UIShopBuyCardAnimation::Fly(const Platform::ViewTemplate& card, Platform::SceneObject& holder, double delay,
                                 std::function<void()> onArrived) {
    auto& flying = card.Create<UIShopBuyCardAnimation>(holder);
    constexpr float Spread = 80.0f;  // cards start at most this far to either side
    std::uniform_real_distribution<float> anywhere(-Spread, Spread);
    flying.GetRect().SetAnchoredPosition(flying.GetRect().AnchoredPosition() +
                                         Platform::Vector2(anywhere(holder.GetEngine().random), 0.0f));
    flying.Object().Get<UIFxActionPlayer>()->Play(delay, [&flying, onArrived = std::move(onArrived)] {
        ServiceOf<Audio::MetagamePlayer>(flying.GetEngine()).PlayCardEarn();
        flying.Object().Destroy();
        if (onArrived) onArrived();
    });
}

void UIShopBuyCardAnimation::FlySix(const Platform::ViewTemplate& card, Platform::SceneObject& holder,
                                    std::function<void()> onEnd) {
    constexpr int Last = 5;
    constexpr double Apart = 0.05;
    for (int i = 0; i < Last; ++i) Fly(card, holder, i * Apart);
    Fly(card, holder, Last * Apart, std::move(onEnd));
}

}  // namespace Marrowvale
