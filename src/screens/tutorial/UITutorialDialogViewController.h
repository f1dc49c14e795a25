#pragma once

#include <optional>

#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

class UITutorialDialogView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::Text> title, clickToExitText;
    Platform::Ref<Platform::Button> background;
    Platform::Ref<UIFxActionPlayer> enter, leave, page;
    Platform::Ref<Platform::SceneObject> swipe;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CanvasView::Describe(self, visit);
        visit("title", self.title);
        visit("clickToExit", self.clickToExitText);
        visit("background", self.background);
        visit("enter", self.enter);
        visit("leave", self.leave);
        visit("page", self.page);
        visit("swipe", self.swipe);
    }
};

// What the coach says over the court. A tap leads on; the back key does not.
class UITutorialDialogViewController : public Marrowvale::UI::ViewControllerImplementation<UITutorialDialogView> {
public:
    UITutorialDialogViewController(UITutorialDialogView& view, const std::string& clickToExit);

    virtual void Setup(const std::string& text, std::function<void()> onDismiss);
    // The next page of the same dialog.
    void ChangeCurrentText(const std::string& text);
    // With a hand, in degrees to the right of straight ahead.
    void ShowSwipe(std::optional<float> angle);
    // What the next tap does, perhaps once the dialog has gone.
    void SetDismissCallback(std::function<void()> onDismiss, bool playTransition);

    void Present() override { TView().enter->Play(); }

private:
    std::function<void()> onDismiss;
};
