/*
 * Writes the current frame rate to a text every frame.
 */
#pragma once

#include <cstdio>

#include "platform/data/Fields.h"
#include "platform/loop/Engine.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

class FPSLogger final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> text;

    void OnFrame() override {
        char shown[32];
        // The smoothed frame time keeps the number readable. For example, 0.02 seconds give
        // "50.0fps".
        std::snprintf(shown, sizeof shown, "%.1ffps", 1.0f / GetEngine().time.smoothDeltaTime);
        text->SetText(shown);
    }

    FIELDS(text)
};

}  // namespace Gameplay
