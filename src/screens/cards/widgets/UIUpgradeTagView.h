#pragma once

#include "platform/data/Fields.h"
#include "ui/animation/UIFxActionPlayer.h"

namespace Marrowvale {

// The arrow on a card that can be upgraded. Its animation begins with an intro and then loops.
class UIUpgradeTagView final : public Platform::UiBehaviour {
public:
    void StartUpgradeAnimation();
    void StopUpgradeAnimation();

    FIELDS(intro, loop)

private:
    Platform::Ref<UIFxActionPlayer> intro, loop;
    bool isAnimating = false;
};

}  // namespace Marrowvale
