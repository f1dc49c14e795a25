#pragma once

#include <algorithm>
#include <limits>

#include "stage/ui/text/Text.h"

// Gives several texts that shrink to their rooms one font size: that of the smallest.
class UniformFontScaler final : public Platform::Behaviour {
public:
    std::vector<Platform::Ref<Platform::Text>> targets;

    // Again after the texts have changed; texts that were given their size before no longer shrink.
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
