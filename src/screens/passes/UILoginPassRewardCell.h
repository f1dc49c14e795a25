#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "screens/passes/PassSteps.h"
#include "screens/services/RewardLook.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// One gift of a day: taken, to be taken, or still to come.
class UILoginPassGift final : public Platform::Behaviour {
public:
    enum class State { Later, Ready, Taken };

    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<Platform::Text> number, name;
    Platform::Ref<Platform::SceneObject> received, locked;
    bool isGolden = false;  // of the half that is bought

    Platform::Event<>& Clicked() const { return Object().Get<Platform::Button>()->onClick; }
    void Setup(const RewardLook& gift, State state, bool isLocked, const Localization& texts);

    FIELDS(picture, number, name, received, locked, isGolden)
};

// A day of the pass: its two gifts, and between them the way to the next day.
class UILoginPassRewardCell final : public Platform::Behaviour {
public:
    Platform::Ref<UILoginPassGift> gift, extraGift;
    Platform::Ref<Platform::SceneObject> medal;
    Platform::Ref<Platform::Text> targetNumber;
    Platform::Ref<Platform::SceneObject> wayHere, wayOn;  // from the day before, and to the next one
    Platform::Ref<Platform::Button> buyButton;
    Platform::Ref<Platform::Text> costLabel;

    void Setup(const ScreenServices& services, const PassStep& step, bool isFirst, const PassStep* next);

    FIELDS(gift, extraGift, medal, targetNumber, wayHere, wayOn, buyButton, costLabel)
};

}  // namespace Marrowvale
