#pragma once

#include <functional>

#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/ViewTemplate.h"

namespace Marrowvale {

// A card that flies away after a purchase. Its path is defined by the UIFxActionPlayer on the same object.
class UIShopBuyCardAnimation final : public Platform::UiBehaviour {
public:
    // Creates a card from the template and makes it fly. Destroys the card when it has arrived.
    static void Fly(const Platform::ViewTemplate& card, Platform::SceneObject& holder, double delay,
                    std::function<void()> onArrived = {});
    // Makes six cards fly, one shortly after another. onEnd is called when the last card has arrived.
    static void FlySix(const Platform::ViewTemplate& card, Platform::SceneObject& holder, std::function<void()> onEnd);

    static void Describe(auto&, auto&&) {}
};

}  // namespace Marrowvale
