#pragma once

#include <functional>

#include "model/cards/attributes/UIItemAttributeData.h"
#include "screens/cards/widgets/ItemCardData.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"

namespace Marrowvale {

// Shows a racket string in a single row, for lists that have no room for cards.
class UIEquipConsumableCellView final : public Platform::UiBehaviour {
public:
    void Setup(const ConsumableCardData& string, bool isRecommended, bool isEquipped);
    // Adds an icon for each attribute.
    void SetupAttributes(const Metagame::AttributeList& attributes);
    void SetOwnedQuantity(int32_t copies);
    void SetupCardClickCallback(std::function<void()> callback);
    void TransitionEnter(double delay) { Object().Get<UIFxActionPlayer>()->Play(delay); }

    FIELDS(image, nameLabel, quantityLabel, buffLabel, infinity, recommendedTag, equippedTag, attributeHolder,
           attribute)

private:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> nameLabel, quantityLabel, buffLabel;
    Platform::Ref<Platform::SceneObject> infinity, recommendedTag, equippedTag, attributeHolder;
    const Platform::ViewTemplate* attribute = nullptr;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
