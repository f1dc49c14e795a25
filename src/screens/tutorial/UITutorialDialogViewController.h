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

// Shows a text of the tutorial's coach on top of the court. A tap anywhere calls the current callback, which shows the
// next text or closes the dialog. The back key does nothing.
class UITutorialDialogViewController : public Marrowvale::UI::ViewControllerImplementation<UITutorialDialogView> {
public:
    UITutorialDialogViewController(UITutorialDialogView& view, const std::string& clickToExit);

    virtual void Setup(const std::string& text, std::function<void()> onDismiss);
    // Turns to the next page of the dialog, which contains this text.
    void ChangeCurrentText(const std::string& text);
    // Shows a hand that swipes in this direction. 0 degrees is straight ahead, and positive angles are to the right.
    // Without an angle, the hand is hidden.
    void ShowSwipe(std::optional<float> angle);
    // Sets the callback for the next tap. If playTransition is true, the callback runs after the dialog has faded out.
    void SetDismissCallback(std::function<void()> onDismiss, bool playTransition);

    void Present() override { TView().enter->Play(); }

private:
    std::function<void()> onDismiss;
};
