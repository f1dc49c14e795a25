#pragma once

#include "gameplay/simulation/gestures/ITouchScreen.h"
#include "stage/Stage.h"

namespace Gameplay {

// Treats the game's window as a touch screen. Get the shared instance with ServiceOf<StageTouchScreen>(engine).
class StageTouchScreen final : public ITouchScreen {
public:
    explicit StageTouchScreen(Platform::Engine& engine) : stage(*Platform::Stage::Of(engine)) {}

    Platform::Vector2 Size() const override {
        return {static_cast<float>(stage.screen.Width()), static_cast<float>(stage.screen.Height())};
    }
    // Returns the pixels per inch that the window would have if it were 8.3 inches high. Swipes were tuned on screens
    // of this height. On every monitor, a swipe across the same part of the window therefore has the same effect.
    float Dpi() const override {
        constexpr float Inches = 8.3f;
        return static_cast<float>(stage.screen.Height()) / Inches;
    }
    const std::vector<Platform::Touch>& Touches() const override { return stage.input.Touches(); }
    bool IsInterface(Platform::Vector2 position) const override;

private:
    Platform::Stage& stage;
};

}  // namespace Gameplay
