#pragma once

#include "gameplay/simulation/gestures/ITouchScreen.h"
#include "stage/Stage.h"

namespace Gameplay {

// The touch screen of the game's window. A program has one:
//
//   services.touchScreen = &ServiceOf<StageTouchScreen>(engine);
class StageTouchScreen final : public ITouchScreen {
public:
    explicit StageTouchScreen(Platform::Engine& engine) : stage(*Platform::Stage::Of(engine)) {}

    Platform::Vector2 Size() const override {
        return {static_cast<float>(stage.screen.Width()), static_cast<float>(stage.screen.Height())};
    }
    // Swipes were tuned on devices where the game fills the whole screen. Treat the window as such a screen, 8.3 inches
    // high, so that a swipe over the same share of the window has the same effect on every monitor.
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
