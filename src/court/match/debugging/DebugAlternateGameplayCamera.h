#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"

namespace Gameplay {

// Lets a developer switch between a match's two camera rigs, by double-clicking the button or pressing the space key.
// When the game starts, the button is hidden. It appears when the first match starts.
class DebugAlternateGameplayCamera final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Button> button;

    void OnClick();

    void OnCreated() override;
    void OnStart() override;
    void OnFrame() override;

    FIELDS(button)

private:
    void SwapCameras() const;

    Platform::Subscription click;
    int clickCount = 0;
    double lastClick = 0.0;
};

}  // namespace Gameplay
