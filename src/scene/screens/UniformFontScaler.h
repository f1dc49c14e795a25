#pragma once

#include <algorithm>
#include <limits>

#include "stage/ui/text/Text.h"

// Gives several texts the same font size. This is the smallest size that any of them has after it was shrunk to fit
// into its box.
class UniformFontScaler final : public Platform::Behaviour {
public:
    std::vector<Platform::Ref<Platform::Text>> targets;

    // Calculates the common font size, and applies it. Call this again after the texts have changed, because they no
    // longer shrink automatically after the first call.
    void SetupFontSize() {
        float size = std::numeric_limits<float>::infinity();
        for (const auto& text : targets) {
            if (text) size = std::min(size, text->UsedFontSize());
        }
        for (const auto& text : targets) {
            if (!text) continue;
            Platform::TextSettings settings = text->Settings();
            settings.fontSize = size;
            settings.smallestSize = 0.0f;
            text->SetSettings(settings);
        }
    }

    void OnStart() override { SetupFontSize(); }
};
