#include "court/hud/practice/UIGameplayTutorialProgressView.h"

#include <algorithm>

#include "ecs/generated/components/hud.h"
#include "platform/loop/Engine.h"

using Platform::RectTransform;
using Platform::Ref;

namespace {

std::string WithNumber(std::string text, const std::string& number) {
    const size_t place = text.find("{0}");
    return place == std::string::npos ? text : text.replace(place, 3, number);
}

}  // namespace

void UIGameplayTutorialProgressView::GoalSetup(int32_t newGoal, const std::string&, const std::string& textMulti) {
    fade.Kill();
    fade = {};
    panel->alpha = 1.0f;
    goal = std::max(1, newGoal);
    goalTextMulti = textMulti;
    steps2->Object().SetActive(goal == 2);
    steps4->Object().SetActive(goal == 4);
    for (const Steps* steps : {&stepOf2, &stepOf4}) {
        for (const Ref<RectTransform>& step : *steps) step->Object().SetActive(false);
    }
    GoalUpdate(0);
}

void UIGameplayTutorialProgressView::GoalUpdate(int32_t score) {
    const float share = std::min(1.0f, static_cast<float>(score) / static_cast<float>(goal));
    const bool inSteps = goal == 2 || goal == 4;
    if (inSteps && score >= 1 && score <= goal) {
        (goal == 2 ? stepOf2 : stepOf4).at(static_cast<size_t>(score) - 1)->Object().SetActive(true);
    }
    bar->SetValue(inSteps ? 0.0f : share);
    marker->SetAnchors({share, 0.5f});
    scoreLabel->SetText(std::to_string(score));
    goalLabel->SetText(WithNumber(goalTextMulti, "<color=#ff7800>" + std::to_string(goal) + "</color>"));
    if (score >= goal && !fade.IsActive() && !fade.IsComplete()) {
        constexpr float Seconds = 1.0f;
        fade = GetEngine().tweens.FromTo(1.0f, 0.0f, Seconds, [this](float alpha) { panel->alpha = alpha; });
    }
}

void UIGameplayTutorialProgressVisualComponent::GoalUpdate(int32_t score) const { Instance->GoalUpdate(score); }
void UIGameplayTutorialProgressVisualComponent::GoalComplete() const { Instance->GoalComplete(); }
