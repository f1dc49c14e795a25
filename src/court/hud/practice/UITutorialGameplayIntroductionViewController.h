#pragma once

#include "court/hud/scores/UIGameplayScoreChangeView.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

// Shows new players the score of 0 : 0 before their first point.
class UITutorialGameplayIntroductionView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<UIGameplayScoreChangeView> scoreChangeView;

    void Show() override;
    void Destroy() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CanvasView::Describe(self, visit);
        visit("scoreChange", self.scoreChangeView);
    }
};

class UITutorialGameplayIntroductionViewController final
    : public Marrowvale::UI::ViewControllerImplementation<UITutorialGameplayIntroductionView> {
public:
    UITutorialGameplayIntroductionViewController(UITutorialGameplayIntroductionView& view,
                                                 const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor,
                                                 UIBlurCamera* courtBlur, float intermissionDuration);

    // Calls onSeen once the introduction has been shown. If it has already been shown, calls onSeen immediately.
    void Ready(std::function<void()> onSeen);

private:
    void CheckFinished();

    std::function<void()> callback;
    bool finished = false;
};
