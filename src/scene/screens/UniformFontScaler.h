#pragma once

#include <algorithm>
#include <limits>

#include "stage/ui/text/Text.h"

// Gives several texts that shrink to fit the same font size, which is the smallest that any of them needs.
class UniformFontScaler final : public Platform::Behaviour {
public:
    std::vector<Platform::Ref<Platform::Text>> targets;

    // Call this again after the texts have changed. Texts that have already got their size here no longer shrink to
    // fit.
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
