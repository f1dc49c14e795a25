#pragma once

#include <functional>

#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/ViewTemplate.h"

namespace Marrowvale {

// A card that flies away after a purchase. The UIFxActionPlayer on the same object defines its path.
class UIShopBuyCardAnimation final : public Platform::UiBehaviour {
public:
    // Creates a card from the template, and destroys it when it has arrived.
    static void Fly(const Platform::ViewTemplate& card, Platform::SceneObject& holder, double delay,
                    std::function<void()> onArrived = {});
    // Starts six cards one after another. onEnd is called when the last one has arrived.
    static void FlySix(const Platform::ViewTemplate& card, Platform::SceneObject& holder, std::function<void()> onEnd);

    static void Describe(auto&, auto&&) {}
};

}  // namespace Marrowvale
