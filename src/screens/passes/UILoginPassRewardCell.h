#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "screens/passes/PassSteps.h"
#include "screens/services/RewardLook.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// The reward for one day of the login pass. It has been claimed, is ready to be claimed, or is still to come.
class UILoginPassGift final : public Platform::Behaviour {
public:
    enum class State { Later, Ready, Taken };

    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<Platform::Text> number, name;
    Platform::Ref<Platform::SceneObject> received, locked;
    bool isGolden = false;  // whether this is an extra reward, for players who have bought the pass

    Platform::Event<>& Clicked() const { return Object().Get<Platform::Button>()->onClick; }
    void Setup(const RewardLook& gift, State state, bool isLocked, const Localization& texts);

    FIELDS(picture, number, name, received, locked, isGolden)
};

// One day of the login pass, with its two rewards and the lines that connect it to the neighbouring days.
class UILoginPassRewardCell final : public Platform::Behaviour {
public:
    Platform::Ref<UILoginPassGift> gift, extraGift;
    Platform::Ref<Platform::SceneObject> medal;
    Platform::Ref<Platform::Text> targetNumber;
    Platform::Ref<Platform::SceneObject> wayHere, wayOn;  // the lines from the previous day and to the next day
    Platform::Ref<Platform::Button> buyButton;
    Platform::Ref<Platform::Text> costLabel;

    void Setup(const ScreenServices& services, const PassStep& step, bool isFirst, const PassStep* next);

    FIELDS(gift, extraGift, medal, targetNumber, wayHere, wayOn, buyButton, costLabel)
};

}  // namespace Marrowvale
