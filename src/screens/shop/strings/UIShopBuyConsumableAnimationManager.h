#pragma once

#include <functional>

#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "ui/animation/UIFxActionPlayer.h"

namespace Marrowvale {

// A card with the picture of a racket string or another item. It flies to the label that shows the number of cards.
class UIShopBuyConsumableAnimationCard final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> imgString;
    Platform::Ref<Platform::Text> lblQuantity;

    FIELDS(imgString, lblQuantity)
};

// Makes cards fly to a label after a purchase or a prize. The number on the label increases with each card that
// arrives.
class UIShopBuyConsumableAnimationManager final : public Platform::UiBehaviour {
public:
    using QuantityUpdated = std::function<void(int32_t quantity)>;
    // The point in world space where the cards start, and what the cards show.
    struct Source {
        Platform::Vector3 place;
        std::shared_ptr<const Platform::Sprite> cardIcon;
        int32_t cardQuantity = 0;
    };

    void Setup(int32_t ownedCopies);
    // Makes cards fly after a purchase: six cards, times the multiplier. ownedCopies is the number of copies after the
    // purchase.
    void CardsBuyStart(int32_t ownedCopies, float multiplier, const Source& pack, QuantityUpdated onUpdated);
    // Makes six cards fly for a prize. Unlike CardsBuyStart(), this function doesn't store ownedCopies as the starting
    // number for the next purchase.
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
