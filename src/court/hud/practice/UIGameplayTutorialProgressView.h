#pragma once

#include "platform/tween/Tween.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Slider.h"
#include "ui/views/RegularView.h"

// What there is to reach in a lesson, and how much of it the player has.
class UIGameplayTutorialProgressView final : public Marrowvale::UI::RegularView {
public:
    // Texts with a place for the number.
    void GoalSetup(int32_t goal, const std::string& goalTextSingle, const std::string& goalTextMulti);
    // The panel fades away once the goal is reached.
    void GoalUpdate(int32_t score);
    void GoalComplete() { GoalUpdate(goal); }

    void OnCreated() override { panel->alpha = 0.0f; }  // until there is a goal
    void OnDestroyed() override { fade.Kill(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("panel", self.panel);
        visit("bar", self.bar);
        visit("marker", self.marker);
        visit("score", self.scoreLabel);
        visit("goal", self.goalLabel);
        visit("two", self.steps2);
        visit("four", self.steps4);
        visit("ofTwo", self.stepOf2);
        visit("ofFour", self.stepOf4);
    }

private:
    using Steps = std::vector<Platform::Ref<Platform::RectTransform>>;

    Platform::Ref<Platform::CanvasGroup> panel;
    Platform::Ref<Platform::Slider> bar;  // where the goal has not just a few steps
    Platform::Ref<Platform::RectTransform> marker;
    Platform::Ref<Platform::Text> scoreLabel, goalLabel;
    Platform::Ref<Platform::RectTransform> steps2, steps4;
    Steps stepOf2, stepOf4;

    int32_t goal = 1;
    std::string goalTextMulti;
    Platform::Tween fade;
};
