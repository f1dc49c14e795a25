#pragma once

#include "platform/data/Fields.h"
#include "platform/loop/Engine.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

class UITutorialGoalView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::Text> goal;
    Platform::Ref<Platform::Button> background;
    Platform::Ref<UIFxActionPlayer> enter;

    FIELDS_AFTER(CanvasView, goal, background, enter)
};

// Shows the goal of the next lesson. It disappears after a moment or when the player taps.
class UITutorialGoalViewController final : public Marrowvale::UI::ViewControllerImplementation<UITutorialGoalView> {
public:
    static constexpr float SecondsShown = 1.5f;

    UITutorialGoalViewController(UITutorialGoalView& view, const std::string& goal, std::function<void()> onDismiss)
        : ViewControllerImplementation(view) {
        view.goal->SetText(goal);
        view.enter->Play();
        view.GetEngine().tweens.Wait(SecondsShown, onDismiss).SetObject(view);
        Subscribe(view.background->onClick, std::move(onDismiss));
    }
};
