#pragma once

#include <functional>

#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "ui/animation/UIFxActionPlayer.h"

namespace Marrowvale {

// A card of a string on its way to the counter.
class UIShopBuyConsumableAnimationCard final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> imgString;
    Platform::Ref<Platform::Text> lblQuantity;

    FIELDS(imgString, lblQuantity)
};

// Counts strings up as their cards fly in, from what they were bought with, or from a prize.
class UIShopBuyConsumableAnimationManager final : public Platform::UiBehaviour {
public:
    using QuantityUpdated = std::function<void(int32_t quantity)>;
    // Where a group begins, in the world, and what its cards show.
    struct Source {
        Platform::Vector3 place;
        std::shared_ptr<const Platform::Sprite> cardIcon;
        int32_t cardQuantity = 0;
    };

    void Setup(int32_t ownedCopies);
    // A larger multiplier is more cards. The owned copies are those after the purchase.
    void CardsBuyStart(int32_t ownedCopies, float multiplier, const Source& pack, QuantityUpdated onUpdated);
    // Beside purchases, which still count to what they did.
    void CardsGetStart(int32_t ownedCopies, const Source& prize);

    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("lblCardQuantity", self.lblCardQuantity, Platform::MayBeMissing);
        visit("animationCard", self.animationCard);
        visit("animationGlow", self.animationGlow, Platform::MayBeMissing);
        visit("animationEquipQuantityGlow", self.animationEquipQuantityGlow, Platform::MayBeMissing);
    }

private:
    void Fly(const Source& source, double delay, float share);
    void Land(float share);

    Platform::Ref<Platform::Text> lblCardQuantity;
    const Platform::ViewTemplate* animationCard = nullptr;
    Platform::Ref<UIFxActionPlayer> animationGlow, animationEquipQuantityGlow;

    float currentNumberOfCards = 0.0f;
    int32_t currentNumberOfCardsTarget = 0, currentNumberOfCardsInFlight = 0;
    bool animationRunning = false;
    QuantityUpdated onQuantityUpdated;
};

}  // namespace Marrowvale
