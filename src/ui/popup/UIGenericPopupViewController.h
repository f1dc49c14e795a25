#pragma once

#include <functional>
#include <string>

#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"
#include "ui/widgets/UIAnimatedButton.h"

// The colour of a popup's button. None keeps the colour from the popup's template.
enum class GenericPopupButtonStyle { None, Gray, Blue, Green, Red, Orange };

// A button of a popup. Its action must close the popup, because the tap itself only plays the closing animation. The
// close button needs no text, and does nothing if its action is empty.
struct GenericPopupButton {
    std::string text;
    std::function<void()> action;
    GenericPopupButtonStyle style = GenericPopupButtonStyle::None;
    Audio::ButtonAudioType sound = Audio::ButtonAudioType::Default;
};

struct GenericPopupStyle {
    std::string title;
    std::string text;
    bool isError = false;  // plays the error sound and shows a warning sign
};

class UIGenericPopupView final : public Marrowvale::UI::CanvasView {
public:
    using Button = Platform::Ref<UIAnimatedButton>;
    using Text = Platform::Ref<Platform::Text>;

    Text title, message;
    Platform::Ref<Platform::ScrollArea> messageArea;
    Platform::Ref<Platform::SceneObject> twoButtonsPanel, singleButtonPanel, rightIcon;
    Button left, right, main, close;
    Text leftText, rightText, mainText;
    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    void SetMessage(const std::string& text);
    void Setup(const Button& button, const Text& label, const GenericPopupButton& data);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CanvasView::Describe(self, visit);
        visit("title", self.title);
        visit("message", self.message);
        visit("messageArea", self.messageArea);
        visit("twoButtonsPanel", self.twoButtonsPanel);
        visit("singleButtonPanel", self.singleButtonPanel);
        visit("rightIcon", self.rightIcon, Platform::MayBeMissing);
        visit("left", self.left);
        visit("leftText", self.leftText);
        visit("right", self.right);
        visit("rightText", self.rightText);
        visit("main", self.main);
        visit("mainText", self.mainText);
        visit("close", self.close);
        visit("picture", self.picture);
        visit("transitionEnter", self.transitionEnter);
    }
};

// A popup for questions, notices and errors. Set it up, then present it on the current screen:
//
//   popup.SetupSingleButton({"Oh no", "The net is gone."}, {"Try again", [&popup] { popup.Close(); }}, {});
//   screen.PresentViewController(popup);
class UIGenericPopupViewController final : public Marrowvale::UI::ViewControllerImplementation<UIGenericPopupView> {
public:
    explicit UIGenericPopupViewController(UIGenericPopupView& view);

    void SetupSingleButton(const GenericPopupStyle& style, const GenericPopupButton& main,
                           const GenericPopupButton& close);
    void SetupTwoButtons(const GenericPopupStyle& style, const GenericPopupButton& left,
                         const GenericPopupButton& right, const GenericPopupButton& close);
    void UpdateText(const std::string& text) { TView().SetMessage(text); }
    void SetRightIconState(bool shown);

    void Present() override;
    // Runs the close button's action.
    void Back() override;
    bool IsPopup() const override { return true; }

private:
    void SetupStyle(const GenericPopupStyle& style, bool hasTwoButtons, const GenericPopupButton& close);
    void Press(const std::function<void()>& action);

    bool isError = false;
    std::function<void()> leftAction, rightAction, mainAction, closeAction;
};
