/*
 * Fills a general popup with texts, colours and sounds, and runs the action of the button that is
 * tapped. One of the two public setup methods stores the actions and must run before Present(),
 * which needs to know whether the popup reports an error. Taps on the buttons, and Back(), end in
 * Press().
 */
#include "ui/popup/UIGenericPopupViewController.h"

#include "stage/ui/Ui.h"
#include "ui/popup/MessageHeight.h"
#include "ui/views/Framework.h"

using namespace Platform;

void UIGenericPopupView::SetMessage(const std::string& text) {
    ShowMessage(text, *message, *messageArea, *this, {.lowest = 130.0f, .highest = 900.0f});
}

void UIGenericPopupView::Setup(const Button& button, const Text& label, const GenericPopupButton& data) {
    label->SetText(data.text);
    button->soundType = data.sound;
    // The order must match GenericPopupButtonStyle, whose value is the index. Blue is 2, for
    // example, which gives "Button.blue".
    constexpr const char* Colors[] = {"", "grey", "blue", "green", "red", "orange"};
    const std::string color = Colors[static_cast<size_t>(data.style)];
    if (!color.empty()) Marrowvale::UI::Framework::Of(GetEngine()).Views().Repaint(button->Object(), "Button." + color);
}

UIGenericPopupViewController::UIGenericPopupViewController(UIGenericPopupView& view)
    : ViewControllerImplementation(view) {
    // The actions are still empty here. Each handler reads its member at the time of the tap, so
    // it finds what the setup stored later.
    Subscribe(view.left->onClick, [this] { Press(leftAction); });
    Subscribe(view.right->onClick, [this] { Press(rightAction); });
    Subscribe(view.main->onClick, [this] { Press(mainAction); });
    Subscribe(view.close->onClick, [this] { Back(); });
}

void UIGenericPopupViewController::SetupStyle(const GenericPopupStyle& style, bool hasTwoButtons,
                                              const GenericPopupButton& close) {
    TView().twoButtonsPanel->SetActive(hasTwoButtons);
    TView().singleButtonPanel->SetActive(!hasTwoButtons);
    TView().title->SetText(style.title);
    TView().SetMessage(style.text);
    // An error takes precedence, so an error with two buttons shows the warning sign and not the
    // question mark.
    const char* picture = style.isError ? "warning" : hasTwoButtons ? "question" : "notice";
    TView().picture->SetSprite(Ui::Of(GetEngine()).sprites.Load(picture));
    isError = style.isError;
    // Only the action and the sound of the close button are used. Its text and style are ignored.
    closeAction = close.action;
    TView().close->soundType = close.sound;
}

void UIGenericPopupViewController::SetupSingleButton(const GenericPopupStyle& style, const GenericPopupButton& main,
                                                     const GenericPopupButton& close) {
    SetupStyle(style, false, close);
    // A popup's only button is never blue. Keep the colour from the template instead.
    GenericPopupButton only = main;
    if (only.style == GenericPopupButtonStyle::Blue) only.style = GenericPopupButtonStyle::None;
    TView().Setup(TView().main, TView().mainText, only);
    mainAction = main.action;
}

void UIGenericPopupViewController::SetupTwoButtons(const GenericPopupStyle& style, const GenericPopupButton& left,
                                                   const GenericPopupButton& right, const GenericPopupButton& close) {
    SetupStyle(style, true, close);
    TView().Setup(TView().left, TView().leftText, left);
    TView().Setup(TView().right, TView().rightText, right);
    // Hides the icon again on each setup, so a caller who wants it must call
    // SetRightIconState(true) afterwards.
    SetRightIconState(false);
    leftAction = left.action;
    rightAction = right.action;
}

void UIGenericPopupViewController::SetRightIconState(bool shown) {
    if (TView().rightIcon) TView().rightIcon->SetActive(shown);
}

void UIGenericPopupViewController::Present() {
    TView().transitionEnter->Play();
    if (isError) Marrowvale::UI::Framework::Of(GetEngine()).playErrorMessage();
}

void UIGenericPopupViewController::Back() {
    // Press() would play the closing animation even for an empty action, so this check keeps a
    // popup without a close action open.
    if (closeAction) Press(closeAction);
}

// Runs the button's action, then plays the closing animation. The action might already have closed the popup.
void UIGenericPopupViewController::Press(const std::function<void()>& action) {
    // Runs a copy, because the action may set up this popup again and so replace the stored
    // function while it is running.
    if (const auto running = action) running();
    TView().transitionEnter->PlayReverse();
}
