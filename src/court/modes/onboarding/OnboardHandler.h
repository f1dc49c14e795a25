#pragma once

#include <functional>
#include <string>

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// Numbers the steps of the tutorial, and reports finished exercises to the back-end.
class OnboardHandler final {
public:
    // Reports a finished step to the back-end.
    using FinishTutorialStep =
        std::function<void(const std::string& tutorial, int32_t step, std::function<void()> success)>;
    explicit OnboardHandler(FinishTutorialStep finishStep) : finishStep(std::move(finishStep)) {}

    // Appends a step to the tutorial.
    void AddStep(GameStateEntity& step);
    void FinishPointsPractice(std::function<void()> success) const { Finish(1, std::move(success)); }
    void FinishStrongStrokesPractice(std::function<void()> success) const { Finish(0, std::move(success)); }

private:
    void Finish(int32_t step, std::function<void()> success) const {
        finishStep("gameplay_startup_tutorial", step, std::move(success));
    }

    const FinishTutorialStep finishStep;
    int32_t index = 0;
};

}  // namespace Gameplay
