#pragma once

#include "platform/tween/Tween.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Slider.h"
#include "ui/views/RegularView.h"

// Shows the goal of a lesson, and the player's progress towards it.
class UIGameplayTutorialProgressView final : public Marrowvale::UI::RegularView {
public:
    // Shows a new goal. The text is goalTextMulti, in which the placeholder {0} is replaced by the goal. goalTextSingle
    // is ignored.
    void GoalSetup(int32_t goal, const std::string& goalTextSingle, const std::string& goalTextMulti);
    // Updates the player's progress. Fades out the panel once the goal is reached.
    void GoalUpdate(int32_t score);
    void GoalComplete() { GoalUpdate(goal); }

    void OnCreated() override { panel->alpha = 0.0f; }  // hidden until a goal is set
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
    Platform::Ref<Platform::Slider> bar;  // stays at 0 for goals of 2 or 4, which show separate steps
    Platform::Ref<Platform::RectTransform> marker;
    Platform::Ref<Platform::Text> scoreLabel, goalLabel;
    Platform::Ref<Platform::RectTransform> steps2, steps4;
    Steps stepOf2, stepOf4;

    int32_t goal = 1;
    std::string goalTextMulti;
    Platform::Tween fade;
};
