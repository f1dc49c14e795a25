#pragma once

#include "stage/ui/layout/UiBehaviour.h"

// A window in which a player types. It moves up as long as the keyboard on the screen would cover its foot.
class UIAdjustableWindow final : public Platform::UiBehaviour {
public:
    void OnFrame() override { AdjustWindowHeightAccordingToKeyboard(); }

private:
    void AdjustWindowHeightAccordingToKeyboard();

    float lifted = 0.0f;
};
