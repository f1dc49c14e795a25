#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"

namespace Gameplay {

// Lets a developer change between the two camera rigs of a match: by a double click on its button, or by letting go of
// the space key. It shows itself with the next match.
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
