#pragma once

#include <functional>

#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/ViewTemplate.h"

namespace Marrowvale {

// A card that flies out of what was bought, as the UIFxActionPlayer beside it says.
class UIShopBuyCardAnimation final : public Platform::UiBehaviour {
public:
    // Makes one from the template, which goes when it has arrived.
    static void Fly(const Platform::ViewTemplate& card, Platform::SceneObject& holder, double delay,
                    std::function<void()> onArrived = {});
    // Several, one after the other. The end comes with the last one.
    static void FlySix(const Platform::ViewTemplate& card, Platform::SceneObject& holder, std::function<void()> onEnd);

    static void Describe(auto&, auto&&) {}
};

}  // namespace Marrowvale
