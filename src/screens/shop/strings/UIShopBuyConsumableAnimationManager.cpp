#include "screens/shop/strings/UIShopBuyConsumableAnimationManager.h"

#include <cmath>

#include "platform/loop/Engine.h"
#include "screens/services/MenuMusic.h"

namespace Marrowvale {

namespace {

constexpr int CardsPerAnimationGroup = 6;

void Shine(const Platform::Ref<UIFxActionPlayer>& glow) {
    if (!glow) return;
    glow->Object().SetActive(true);
    glow->Play(0.0, [glow] { glow->Object().SetActive(false); });
}

}  // namespace

void UIShopBuyConsumableAnimationManager::Setup(int32_t ownedCopies) {
    currentNumberOfCards = static_cast<float>(ownedCopies);
    currentNumberOfCardsTarget = ownedCopies;
}

void UIShopBuyConsumableAnimationManager::CardsBuyStart(int32_t ownedCopies, float multiplier, const Source& pack,
                                                        QuantityUpdated onUpdated) {
    constexpr double Apart = 0.05;
    animationRunning = true;
    Shine(animationGlow);
    const int count = static_cast<int>(multiplier * CardsPerAnimationGroup);
    const auto added = static_cast<float>(ownedCopies - currentNumberOfCardsTarget);
    for (int i = count; i > 0; --i) Fly(pack, i * Apart, added / static_cast<float>(count));
    onQuantityUpdated = std::move(onUpdated);
    currentNumberOfCardsTarget = ownedCopies;
}

void UIShopBuyConsumableAnimationManager::CardsGetStart(int32_t ownedCopies, const Source& prize) {
    constexpr double Apart = 0.2;
    const auto added = static_cast<float>(ownedCopies - currentNumberOfCardsTarget);
    for (int i = 0; i < CardsPerAnimationGroup; ++i) Fly(prize, i * Apart, added / CardsPerAnimationGroup);
}

// Makes a card fly to the label that shows the number of cards. If there is no such label, the card flies to the centre
// of this view.
void UIShopBuyConsumableAnimationManager::Fly(const Source& source, double delay, float share) {
    constexpr float Seconds = 0.6f, Above = 55.0f;
    auto& card = animationCard->Create<UIShopBuyConsumableAnimationCard>(Object());
    card.imgString->SetSprite(source.cardIcon);
    card.lblQuantity->SetText(std::to_string(source.cardQuantity));
    ++currentNumberOfCardsInFlight;
    auto& transform = card.Object().transform;
    const Platform::Vector3 from = Object().transform.ToLocal(source.place) + Platform::Vector3(0.0f, Above, 0.0f);
    const Platform::Vector3 to = lblCardQuantity
                                     ? Object().transform.ToLocal(lblCardQuantity->Object().transform.Position())
                                     : Platform::Vector3();
    transform.localPosition = from;
    GetEngine()
        .tweens
        .FromTo(0.0f, 1.0f, Seconds,
                [&transform, from, to](float way) { transform.localPosition = from + (to - from) * way; })
        .SetDelay(static_cast<float>(delay))
        .SetEase(Platform::Ease::InQuad)
        .SetObject(card)
        .OnComplete([this, &card, share] {
            card.Object().Destroy();
            Land(share);
        });
}

void UIShopBuyConsumableAnimationManager::Land(float share) {
    ServiceOf<Audio::MetagamePlayer>(GetEngine()).PlayCardEarn();
    --currentNumberOfCardsInFlight;
    currentNumberOfCards += share;
    const auto rounded = static_cast<int32_t>(std::nearbyint(currentNumberOfCards));
    if (lblCardQuantity) lblCardQuantity->SetText("x" + std::to_string(rounded));
    if (onQuantityUpdated) onQuantityUpdated(rounded);
}

void UIShopBuyConsumableAnimationManager::OnFrame() {
    if (!animationRunning || currentNumberOfCardsInFlight > 0) return;
    animationRunning = false;
    Shine(animationEquipQuantityGlow);
}

}  // namespace Marrowvale
