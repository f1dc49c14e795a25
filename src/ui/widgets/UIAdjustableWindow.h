#pragma once

#include "stage/ui/layout/UiBehaviour.h"

// A window that contains a text field. The window moves up if the on-screen keyboard would cover its lower edge.
class UIAdjustableWindow final : public Platform::UiBehaviour {
public:
    void OnFrame() override { AdjustWindowHeightAccordingToKeyboard(); }

private:
    void AdjustWindowHeightAccordingToKeyboard();

    float lifted = 0.0f;
};
